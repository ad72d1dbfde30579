/*
 * Forwards each call unchanged to the host's AudioComponent, which has the same class name in the
 * namespace Model.
 */
#include "Hotfix/Res/AudioComponent.h"

#include "Model/View/AudioComponent.h"

namespace Hotfix {
namespace {

// Fetched anew for each call, so no reference to the host is kept here.
Model::AudioComponent& Host() { return Model::AudioComponent::Instance(); }

}  // namespace

void AudioComponent::Play(int soundId) { Host().Play(soundId); }
void AudioComponent::PlayAsync(int soundId) { Host().PlayAsync(soundId); }
void AudioComponent::Stop(int soundId, bool fadeout) { Host().Stop(soundId, fadeout); }
bool AudioComponent::IsPlaying(int soundId) const { return Host().IsPlaying(soundId); }
void AudioComponent::Clean() { Host().Clean(); }

}  // namespace Hotfix
