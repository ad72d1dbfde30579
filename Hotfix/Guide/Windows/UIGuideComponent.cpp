/*
 * Draws the current guide node over the screen and turns taps into progress. `SetUIInfo` resets
 * the state for a node. From then on each `Update` looks for the target, asks `FindObstacle` what
 * is in the way, and shows the node, hides it or steps aside. `OnPointerClick` asks
 * `GuideComponent` whether a tap counts before it delivers the tap to the control beneath. Effects
 * live apart from the nodes, in a map by key, and are placed anew in each update.
 */
#include "Hotfix/Guide/Windows/UIGuideComponent.h"

#include "Engine/Core/Format.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Input.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/Story/StoryComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/Core/Log.h"
#include "Model/UI/MonoBaseTouch.h"

namespace Hotfix {
namespace {

// Milliseconds until the overlay stops blocking the player. If there is no target by then, the guide ends.
constexpr int forTarget = 2800, forCovered = 500, forEvent = 5000;

constexpr float handReach = 160;  // from the middle of its target; canvas units

// Takes the centre of the rectangle, so an object with its origin at an edge is still met in the
// middle.
Engine::Vector3 MiddleOf(const SceneObject& object) {
    return object.transform.ToWorld(object.transform.LocalRect().Center());
}

Engine::Vector2 OnScreen(const SceneObject& object) {
    return Engine::Vector2(Engine::Camera::Interface().WorldToScreen(MiddleOf(object)));
}

}  // namespace

void UIGuideComponent::Awake() {
    circularMask = &UIHelper::CreateComponent<UIGuideMaskCircularComponent>(mUI(), mask->Owner());
    rectMask = &UIHelper::CreateComponent<UIGuideMaskRectComponent>(mUI(), mask->Owner());
    haloEffect = mUI().AssetComponent()->GetPrefabInstance(
        std::string(UIEffectNameDefine::UI_GUIDE_HAND_CIRCLE), handHaloRoot.Get());
    auto& touch = mUI().RootObject->GetOrAdd<Model::MonoBaseTouch>();
    // The touch component keeps this handler, so it checks that the window still exists.
    touch.OnHandlePointerClick = [self = Ref(this)](const Engine::PointerEvent& event) {
        if (self) self->OnPointerClick(event);
    };
    SetUIInfo(nullptr);
}

// The fields are reset before `ShowNode`, which reads them through `IsBlocking`. A node that
// blocks gets the transparent layer right away, while its target is still being looked for.
void UIGuideComponent::SetUIInfo(const guide_node_proto* newNode) {
    node = newNode;
    target = nullptr;
    isAside = isLogged = false;
    waited = 0;
    ShowNode(false);
    if (node) StoryComponent::Instance().CheckGuideDialogue(node->Id);
}

bool UIGuideComponent::IsBlocking() const { return node && node->is_constraint_input == 1 && !isAside; }

// A blocking node has either the dark mask, with `is_mask` 1 for the circle and 2 for the
// rectangle, or the transparent layer. Once the overlay has stepped aside it has neither. With
// true, `target` must be set, because the mask and the hand use it; `Follow` passes true only when
// `FindObstacle` has found nothing in the way.
void UIGuideComponent::ShowNode(bool value) {
    isShown = value;
    const bool isDark = value && IsBlocking() && (node->is_mask == 1 || node->is_mask == 2);
    // The image must be enabled and a shape active before the target is set, since `SetTarget`
    // ignores an inactive shape. That is also why both shapes can be given the target below.
    mask->SetEnabled(isDark);
    circularMask->SetActive(isDark && node->is_mask == 1);
    rectMask->SetActive(isDark && node->is_mask == 2);
    if (isDark) {
        circularMask->SetTarget(*target);
        rectMask->SetTarget(*target);
    }
    transparent->SetActive(IsBlocking() && !isDark);

    const bool hasHand = value && node->finger_state != 0;
    if (hasHand) {
        Point();
        handObj->SetLastSibling();
        if (haloEffect) {  // restart it
            haloEffect->SetActive(false);
            haloEffect->SetActive(true);
        }
    }
    handObj->SetActive(hasHand);
}

// With the lower edge at -540, a target whose middle is at -420 is 120 away, less than
// `handReach`, so the hand goes above it. At -300 the distance is 240 and it stays below.
bool UIGuideComponent::IsHandAbove(const SceneObject& object) const {
    const Engine::Transform& root = mUI().RootObject->transform;
    return object.transform.RectIn(root).Center().y - root.LocalRect().y < handReach;
}

// `finger_state` is the horizontal scale, so -1 mirrors the hand. The vertical scale turns it over
// for targets near the lower edge.
void UIGuideComponent::Point() {
    handObj->transform.SetLocalScale(
        {static_cast<float>(node->finger_state), IsHandAbove(*target) ? -1.0f : 1.0f, 1});
    handObj->transform.SetPosition(MiddleOf(*target));
}

// Tests only the middle of the screen. While the node blocks, the mask or the transparent layer
// should be hit there, so anything else is in front. Without a blocking layer the test would mean
// nothing, hence false.
bool UIGuideComponent::IsCovered() const {
    const SceneObject* const front = Engine::ObjectAt(Engine::Screen::Size() / 2);
    return IsBlocking() && front && !front->IsDescendantOf(*mUI().RootObject);
}

UIGuideComponent::Obstacle UIGuideComponent::FindObstacle() const {
    // A node without a button has this obstacle for as long as it lasts, so its mask and hand
    // aren't shown.
    if (node->button_url.empty()) return {"an event", forEvent};
    if (!target) return {"its target", forTarget};
    if (!target->IsActiveInHierarchy()) return {"a hidden target", forCovered};
    if (node->is_constraint_input == 1 && node->interactive != 1) return {};  // any tap will do
    for (const SceneObject* hit : Engine::ObjectsAt(OnScreen(*target))) {
        if (hit->IsDescendantOf(*mUI().RootObject)) continue;
        // The first hit outside the overlay decides. With a patience of 0, a blocking overlay
        // steps aside in the same update.
        if (!hit->IsDescendantOf(*target)) return {"a target behind '" + hit->Name() + "'", 0};
        const SceneObject* const pressed = Engine::PressTarget(const_cast<SceneObject*>(hit));
        const auto* const control = pressed ? pressed->Get<Engine::Control>() : nullptr;
        if (control && !control->IsInteractable()) return {"a target that can't be pressed", forCovered};
        return {};
    }
    return {"a target that isn't visible", forCovered};
}

void UIGuideComponent::Update(int milliseconds) {
    if (node) Follow(milliseconds);
    for (auto& [key, effect] : createEffectDic) Place(effect, milliseconds);
}

// Compares the node with what is on the screen, once per update. `waited` grows while an obstacle
// lasts and the player is held up, and at the obstacle's patience the guide ends or the overlay
// steps aside. At 100 ms per update, a missing target ends the guide in the 28th update.
void UIGuideComponent::Follow(int milliseconds) {
    if (!target && !node->button_url.empty()) target = GuideComponent::Instance().Find(node->button_url);
    const Obstacle obstacle = FindObstacle();
    if (obstacle.name.empty()) {
        waited = 0;
        // Only on a change: calling `ShowNode` in each update would restart the shrinking of the
        // mask and the halo.
        if (isAside || !isShown) {
            isAside = false;
            ShowNode(true);
        }
        if (handObj->IsActive()) Point();
        return;
    }
    const bool isMissing = !target && !node->button_url.empty();
    // A node that doesn't constrain input may wait without limit, unless its target is missing.
    const bool isFree = node->is_constraint_input != 1 && !isMissing;
    // Time under cover isn't counted, but `waited` isn't cleared either. After 400 of 500 ms, a
    // covered overlay goes on at 400 once it is free again.
    if (isAside || IsCovered() || isFree) {
        if (isShown) ShowNode(false);
        return;  // the player isn't blocked
    }
    waited += milliseconds;
    if (waited < obstacle.patience) return;
    if (isMissing) return GiveUp();
    // Must be set before `ShowNode(false)`, which would otherwise leave the transparent layer on.
    // It is cleared when the obstacle has gone or a new node is set up.
    isAside = true;
    ShowNode(false);
    // The overlay may step aside several times during a node, but only the first time is logged.
    if (node->is_constraint_input == 1 && !std::exchange(isLogged, true)) {
        Model::Log::Info(Engine::Format("The guide stops blocking the player: node {0} waits for {1}",
                                        node->Id, obstacle.name));
    }
}

void UIGuideComponent::GiveUp() {
    Log::Error(Engine::Format("路径配置错误，请检查\n Url:{0}", node->button_url));
    GuideComponent::Instance().AbnormalClose(true);
}

// For a node that isn't interactive, the tap is used up here. Otherwise the first hit outside the
// overlay is the only one tried.
void UIGuideComponent::OnPointerClick(const Engine::PointerEvent& event) {
    auto& guide = GuideComponent::Instance();
    if (!guide.TriggerIsInteractive()) {
        guide.CheckNodeTriggerByClickNoInteractive();
        return;
    }
    for (SceneObject* const hit : Engine::ObjectsAt(event.position)) {
        if (hit->IsDescendantOf(*mUI().RootObject)) continue;
        // Looked up before the node passes, because passing may change the windows. The handle
        // then tells whether the object is still there.
        const Engine::Handle<SceneObject> pressed = Engine::PressTarget(hit);
        // This may end the guide and dispose this window.
        if (!guide.CheckNodeTriggerByButton(*hit) || !pressed) return;
        using Engine::PointerKind;
        // A `MonoBaseTouch` gets the whole sequence of down, up and click, other controls the
        // click alone. Each step may destroy the object, so the handle is tested before the next.
        if (pressed->Get<Model::MonoBaseTouch>()) {
            Engine::Deliver(*pressed, PointerKind::Down, event.position);
            if (pressed) Engine::Deliver(*pressed, PointerKind::Up, event.position);
        }
        if (pressed) Engine::Deliver(*pressed, PointerKind::Click, event.position);
        return;
    }
}

// Effects

UIGuideComponent::Effect* UIGuideComponent::CreateUIEffect(const std::string& key, const std::string& asset,
                                                           const std::string& url) {
    // Returns null if the key is in use or there is no instance of the asset, so callers must
    // check. The pointer stays valid until the entry is erased, as entries of a `std::map` don't
    // move.
    if (createEffectDic.contains(key)) {
        Log::Warning(Engine::Format("引导中创建的UI特效出现重复的key值 ： {0} , 特效名 ： {1}", key, asset));
        return nullptr;
    }
    SceneObject* const object = mUI().AssetComponent()->GetPrefabInstance(asset, mUI().RootObject.Get());
    if (!object) return nullptr;
    // Hidden until `Place` has a position for it.
    object->SetActive(false);
    return &(createEffectDic[key] = {.object = object, .url = url});
}

void UIGuideComponent::CreateUIEffectTypeDefault(const std::string& key, const std::string& asset,
                                                 const std::string& url) {
    CreateUIEffect(key, asset, url);
}

void UIGuideComponent::CreateUIEffectTypeS2E(const std::string& key, const std::string& asset,
                                             const std::string& startUrl, const std::string& endUrl,
                                             int seconds) {
    Effect* const effect = CreateUIEffect(key, asset, startUrl);
    if (!effect) return;
    effect->endUrl = endUrl;
    // At least one second, because a duration of 0 means an effect that stands still.
    effect->duration = std::max(seconds, 1) * 1000;
}

void UIGuideComponent::GuideCreatureUIEffectTypeBubble(const std::string& key, const std::string& asset,
                                                       const std::string& url,
                                                       const std::string& languageKey) {
    Effect* const effect = CreateUIEffect(key, asset, url);
    const auto* const parts = effect ? effect->object->Get<Engine::ReferenceCollector>() : nullptr;
    // Without these parts the effect stays, but is placed like a default one.
    if (!parts) return;
    effect->bubble = parts->Find<SceneObject>("bubble");
    if (auto* const text = parts->Find<Text>("contentTxt")) text->SetText(LanguageHelper::Get(languageKey));
}

void UIGuideComponent::DeleteUIEffect(const std::string& key) {
    // The entry goes even if its object has already been destroyed, so the key is free again.
    const auto found = createEffectDic.extract(key);
    if (found.empty()) {
        return Log::Warning(Engine::Format("引导过程中删除UI特效时，删除了一个不存在的key ：{0}", key));
    }
    if (found.mapped().object) found.mapped().object->Destroy();
}

// Looks up the paths in each update, so an effect vanishes with its target and returns with it.
// Its age stands still meanwhile. A bubble also needs the node to be shown.
void UIGuideComponent::Place(Effect& effect, int milliseconds) const {
    if (!effect.object) return;
    auto& guide = GuideComponent::Instance();
    const SceneObject* const start = guide.Find(effect.url);
    const SceneObject* const end = effect.endUrl.empty() ? start : guide.Find(effect.endUrl);
    const bool isSeen = start && end && start->IsActiveInHierarchy() && !isAside && !IsCovered() &&
                        (!effect.bubble || isShown);
    if (effect.object->IsActive() != isSeen) effect.object->SetActive(isSeen);
    if (!isSeen) return;
    effect.age += milliseconds;
    // With a duration of 2000 and an age of 2500, `way` is 500 / 2000 = 0.25, a quarter of the way
    // on the second round.
    const float way = effect.duration == 0 ? 0
                                           : static_cast<float>(effect.age % effect.duration) /
                                                 static_cast<float>(effect.duration);
    effect.object->transform.SetPosition(Engine::Lerp(MiddleOf(*start), MiddleOf(*end), way));
    if (!effect.bubble) return;

    // Above the target, or below it if there isn't enough space; clear of the hand.
    constexpr float distance = 44, margin = 16;
    const Engine::Transform& root = mUI().RootObject->transform;
    const Engine::Rect there = start->transform.RectIn(root), screen = root.LocalRect();
    const Engine::Vector2 half = effect.bubble->transform.Size() / 2;
    // How far the bubble's middle may be from the screen's. For a screen 1920 wide and a bubble of
    // 400 it is 960 - 200 - 16 = 744.
    const float room = screen.width / 2 - half.x - margin;
    const float x = std::clamp(there.Center().x, screen.Center().x - room, screen.Center().x + room);
    // A bubble 120 high needs 44 + 120 + 16 = 180 above the target. With the screen's top at 540,
    // the target must end below 360.
    const bool isAbove = there.Max().y + distance + 2 * half.y + margin < screen.Max().y;
    const float above = IsHandAbove(*start) ? there.Center().y + handReach : there.Max().y;
    // The hand may hang under the target, so the lower of its edge and the hand's reach counts.
    // With the middle at 400 and the edge at 350, that is 240.
    const float below = std::min(there.y, there.Center().y - handReach);
    const float y = isAbove ? above + distance + half.y : below - distance - half.y;
    effect.bubble->transform.SetPosition(root.ToWorld({x, y, 0}));
}

}  // namespace Hotfix
