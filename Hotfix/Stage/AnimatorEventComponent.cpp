/*
 * Turns frames of a body's animations into effects, sounds, camera shakes and windows. Awake hooks
 * into the animator, which reports a state and a frame; OnFrame combines them with the model into
 * a key and carries out the row found for it. Started effects are remembered until Dispose removes
 * them. PlayCameraAnim works apart from these rows: it records the camera's pose and recovers it
 * when the animation ends.
 */
#include "Hotfix/Stage/AnimatorEventComponent.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Stage/Body.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/BattleProtoHelper.h"
#include "Model/View/ActionNameDefine.h"
#include "Model/View/AudioComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"

namespace Hotfix {

using Model::ActionNameDefine;
using Model::CameraComponent;

void AnimatorEventComponent::Awake() {
    body = GetParent<Body>();
    body->Animator().OnAnimEventUpdate = [this](const std::string& state, int frame) {
        OnFrame(state, frame);
    };
}

void AnimatorEventComponent::PlayCameraAnim(int fov, int farClip, void (*then)()) {
    Model::AnimatorComponent& animator = body->Animator();
    animator.PlayCameraAnim(fov, farClip);
    // If no camera animation has started, no pose is recorded and `then` isn't called.
    if (!animator.IsPlayingCameraAnim()) return;
    animator.OnFinCb = [then] {
        // Recover comes first, so a camera change made by `then` isn't overridden by this call.
        CameraComponent::Instance().Recover(CameraComponent::BEFORE_ANIMATION_POSE, true);
        then();
    };
    CameraComponent::Instance().Record(CameraComponent::BEFORE_ANIMATION_POSE);
}

void AnimatorEventComponent::OnFrame(const std::string& state, int frame) {
    // Model 101, state "attack" and frame 12 give "101-attack-12". A frame without such a row has
    // no event.
    const std::string key =
        std::to_string(body->GetLook().ModelId) + "-" + state + "-" + std::to_string(frame);
    const auto* const event = ConfigComponent::Get<anim_event_proto>(key);
    if (!event) return;
    const std::vector<int>& numbers = event->int_param_list;
    // Checks the length before numbers are read by index. A row that is too short is logged and
    // skipped, and the animation goes on.
    const auto need = [&](std::size_t count) {
        if (numbers.size() >= count) return true;
        Engine::WriteLog(Engine::LogLevel::Error, "anim_event_proto " + key + " has too few numbers");
        return false;
    };
    auto& windows = UIComponent::Instance();
    switch (event->type) {
        case ActionNameDefine::ANIM_EVENT_TYPE_ADD_EFFECT:
            for (const int id : numbers) {
                // The returned ids are kept because Dispose needs them to end the effects.
                effectList.push_back(Model::EffectComponent::Instance().ShowEffect(id, &body->Model()));
            }
            break;
        case ActionNameDefine::ANIM_EVENT_TYPE_PLAY_SOUND:
            if (need(1)) Model::AudioComponent::Instance().Play(numbers[0]);
            break;
        case ActionNameDefine::ANIM_EVENT_TYPE_SHAKE_CAMERA:
            if (!need(3)) break;
            // The first two numbers are thousandths, so 500 is passed as 0.5. The third is passed
            // as it is.
            CameraComponent::Instance().ShakeCamera(static_cast<float>(numbers[0]) / 1000,
                                                    static_cast<float>(numbers[1]) / 1000, numbers[2]);
            break;
        case ActionNameDefine::ANIM_EVENT_TYPE_SHOW_UI:
            for (const std::string& name : event->str_param_list) {
                if (name == "UIBattleStart") {
                    // This window also gets a name to display, found through the look's Tid, which
                    // is a monster_case for bosses.
                    const auto* const boss = BattleProtoHelper::GetMonsterResTemplate(body->GetLook().Tid);
                    windows.Show(name, LanguageHelper::Get(boss ? boss->c_name : std::string()));
                } else {
                    windows.Show(name);
                }
            }
            break;
        case ActionNameDefine::ANIM_EVENT_TYPE_HIDE_UI:
            for (const std::string& name : event->str_param_list) windows.Hide(name);
            break;
        default:
            break;
    }
}

void AnimatorEventComponent::Dispose() {
    if (IsDisposed()) return;
    // The effect component may already be gone when everything is shut down; then there is nothing
    // to remove.
    if (auto* const effects = Model::EffectComponent::InstanceOrNone()) {
        for (const std::int64_t id : effectList) effects->RemoveEffect(id);
    }
    Component::Dispose();
}

}  // namespace Hotfix
