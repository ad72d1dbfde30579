/*
 * Connects two toggles with the music and sound volumes of the model's audio component, which
 * holds the real state. Showing goes from the volumes to the toggles without raising their events,
 * and a switch by the player goes back through OnSwitched.
 */
#include "Hotfix/Profile/Windows/UISettingComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Model/View/AudioComponent.h"

namespace Hotfix {

namespace {

enum AudioType : int { Sound = 1, Music = 2 };  // as in the analytics events

}  // namespace

void UISettingComponent::Awake() {
    Say({{"titleText", LanguageKey::PLAYER_MUSIC_SETTING_TITLE},
         {"musicText", LanguageKey::MUSIC},
         {"soundText", LanguageKey::SOUND}});
    ShowVolumes();
    musicToggle->onChanged.Add([this](bool isOn) { OnSwitched(Music, isOn); });
    soundToggle->onChanged.Add([this](bool isOn) { OnSwitched(Sound, isOn); });
    if (Find<SceneObject>("closeBtn")) {  // missing in the panel
        OnClick("closeBtn", [this] { Close(); });
    }
}

void UISettingComponent::Show() {
    ShowVolumes();
    // From here on OnSwitched reports changes.
    audioInited = true;
}

void UISettingComponent::ShowVolumes() {
    const auto& audio = Model::AudioComponent::Instance();
    // A toggle knows two states, so a volume of 0.3 appears as off and 0.8 as on.
    musicToggle->SetOnSilently(audio.MusicVolume() > 0.5f);
    soundToggle->SetOnSilently(audio.SoundVolume() > 0.5f);
}

void UISettingComponent::OnSwitched(int type, bool isOn) {
    ClickSound().Play();
    auto& audio = Model::AudioComponent::Instance();
    // Switching on sets the full volume; an earlier value in between isn't restored.
    const float volume = isOn ? 1 : 0;
    type == Music ? audio.SetMusicVolume(volume) : audio.SetSoundVolume(volume);
    if (audioInited) DataCollectHelper::SwitchAudioEvent(type, isOn);
}

}  // namespace Hotfix
