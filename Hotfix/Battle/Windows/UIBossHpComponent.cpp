/*
 * Keeps one bar per boss part, created at the first call for that part and reused afterwards. A
 * hit sets the bar's value, restarts its fade and places it, and the frame update then moves the
 * visible bars along with the body.
 */
#include "Hotfix/Battle/Windows/UIBossHpComponent.h"

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Slider.h"
#include "Hotfix/Battle/PictureStage.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {
namespace {
constexpr float seenSeconds = 1.5f, fadeSeconds = 0.5f;
constexpr float leastWay = 4;  // in pixels: ignore the small movements of an idle body
}  // namespace

void UIBossHpComponent::UpdateBossPartHp(const Creature& boss, int part) {
    Bar& bar = partHpDict[part];
    if (!bar.object) bar.object = &UIHelper::AddChild(*partHp, *mUI().RootObject);
    bar.boss = &boss;
    const std::int64_t left = boss.Data.GetPartHp(part), whole = boss.Data.GetPartMaxHp(part);
    // Broken and untouched parts show no bar. This also keeps a maximum of 0 out of the division
    // below. 30 of 120 gives 0.25.
    if (left <= 0 || left >= whole) return bar.object->SetActive(false);
    bar.object->Get<Engine::Slider>()->SetValue(static_cast<float>(left) / static_cast<float>(whole));
    PlayAlphaAnimation(bar);
    Place(bar, part);
}

void UIBossHpComponent::PlayAlphaAnimation(Bar& bar) {
    auto& group = *bar.object->Get<Engine::OpacityGroup>();
    // A hit during the old fade must stop it, or it would go on lowering the alpha and hide the
    // bar too early.
    bar.fading.Kill();
    group.alpha = 1;
    bar.object->SetActive(true);
    bar.fading = Engine::TweenAlpha(group, 0, fadeSeconds).SetDelay(seenSeconds);
    bar.fading.OnComplete([object = bar.object] { object->SetActive(false); });
}

void UIBossHpComponent::UpdateHpPosition() {
    for (const auto& [part, bar] : partHpDict) {
        if (bar.object->IsActive()) Place(bar, part);
    }
}

void UIBossHpComponent::Place(const Bar& bar, int part) const {
    const Body* const body = PictureStage::BodyOf(*bar.boss);
    if (!body || !body->HasModel()) return bar.object->SetActive(false);
    const Engine::Vector3 there =
        mUI().RootObject->transform.ToLocal(Model::CameraComponent::Instance().WorldToUIWorld(
            *mUI().Window()->OwnerCanvas, body->PartPoint(part).transform.Position(), 0, 0));
    Engine::Transform& place = bar.object->transform;
    // The distance is taken from the last applied position, so a slow drift adds up until it
    // reaches 4 pixels and the bar follows.
    if ((there - place.LocalPosition()).Length() >= leastWay) place.SetLocalPosition(there);
}

}  // namespace Hotfix
