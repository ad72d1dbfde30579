/*
 * Turns a card from its back to the hero on its face, with a length and lights that depend on the
 * hero's quality. SetCard fills in the hero and loads the lights, Deal fades the card in, and
 * PlayRotateAnim flips it after a tap or a call from the result window, then calls rotateComplete.
 * qualityCache links these steps: SetLight picks the lights by it, so Hide must run before SetCard
 * brings another quality.
 */
#include "Hotfix/Draws/Windows/UIPrizeDrawResultMemberComponent.h"

#include "Engine/Animation/Tween.h"
#include "Engine/Figures/SkeletonGraphic.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {
namespace {

constexpr float zoomSeconds = 0.2f;

// The length of the turn alone; the zoom before it adds 0.2 seconds. Quality 7 turns as long as 5
// and 6 but has no entry in RankOf, so it shows no lights.
float FlipSeconds(int quality) {
    switch (quality) {
        case 3:
            return 1;
        case 4:
            return 2;
        case 5:
        case 6:
        case 7:
            return 3;
    }
    return 0.5f;
}

// The light effects of a quality. Their parents' names end with the letter, their templates' with the colour.
struct Rank {
    std::string letter, colour;
};
const Rank* RankOf(int quality) {
    static const std::map<int, Rank> ranks{
        {3, {"B", "blue"}}, {4, {"A", "purple"}}, {5, {"S", "gold"}}, {6, {"SS", "red"}}};
    const auto found = ranks.find(quality);
    return found == ranks.end() ? nullptr : &found->second;
}
// Indexed by Light, so the order must match that enum.
constexpr std::string_view lightNames[] = {"back", "front", "flip"};

}  // namespace

void UIPrizeDrawResultMemberComponent::Awake() {
    OnClick(
        "backBtn", [this] { PlayRotateAnim(); }, Press::Plain);
}

void UIPrizeDrawResultMemberComponent::SetCard(int roleId) {
    if (std::exchange(roleIdCache, roleId) == roleId) return;
    const auto& role = ConfigComponent::GetOrEmpty<role_proto>(roleId);
    namTxt->SetText(LanguageHelper::Get(role.c_name));
    ShowPortrait(ConfigComponent::GetOrEmpty<role_model_res>(roleId));
    raceImg->SetSprite(RoleHelper::RoleRaceIcon(mUI(), role.ele));
    // Another hero of the same quality keeps the frame, colours and lights that are already there.
    if (std::exchange(qualityCache, role.quality) == role.quality) return;
    qualityImg->SetSprite(RoleHelper::RoleQualityIcon(mUI(), role.quality));
    for (Image* part : {frameImg.Get(), bgImg.Get(), nameBgImg.Get()}) {
        part->SetColor(RoleHelper::RoleQualityColor(role.quality));
    }
    LoadLights();
}

void UIPrizeDrawResultMemberComponent::ShowPortrait(const role_model_res& look) {
    auto& assets = *mUI().AssetComponent();
    // The template has either an animated figure or a picture.
    if (auto* const figure = dynamic_cast<Engine::SkeletonGraphic*>(portraitRimg.Get())) {
        figure->SetData(assets.GetAsset<Engine::SkeletonData>(look.c_model, look.c_model + "_SkeletonData"));
        return figure->Initialize();
    }
    portraitRimg->SetTexture(assets.GetAsset<Engine::Texture>(look.c_card));
    CreatureHelper::SetPortraitCorrect(*portraitRimg);
}

// Quality 5 puts the prefab "ui_prizedraw_back_gold" under "backEffectS", and likewise for front
// and flip. A holder with a child was filled earlier and is left as it is.
void UIPrizeDrawResultMemberComponent::LoadLights() {
    const Rank* const rank = RankOf(qualityCache);
    if (!rank) return;
    for (const std::string_view name : lightNames) {
        auto* const holder = Find<SceneObject>(std::string(name) + "Effect" + rank->letter);
        if (!holder || holder->ChildCount() > 0) continue;
        holder->SetActive(false);
        mUI().AssetComponent()->GetPrefabInstance("ui_prizedraw_" + std::string(name) + "_" + rank->colour,
                                                  holder);
    }
}

void UIPrizeDrawResultMemberComponent::SetLight(Light light, bool isOn) {
    const Rank* const rank = RankOf(qualityCache);
    if (!rank) return;
    const std::string name(lightNames[static_cast<std::size_t>(light)]);
    if (auto* const holder = Find<SceneObject>(name + "Effect" + rank->letter)) holder->SetActive(isOn);
}

void UIPrizeDrawResultMemberComponent::Hide() {
    for (const Light light : {Light::Back, Light::Front, Light::Flip}) SetLight(light, false);
    // A flipped card is left at 180 degrees and would otherwise be dealt turned round.
    cardRoot->transform.SetLocalEulerAngles({});
    mUI().SetActive(false);
}

void UIPrizeDrawResultMemberComponent::Deal() {
    SetCardFrontState(false);
    backBtn->SetInteractable(false);
    auto& opacity = *cardRoot->Get<Engine::OpacityGroup>();
    // Transparent before it becomes active, or the card would flash up before the fade.
    opacity.alpha = 0;
    mUI().SetActive(true);
    Engine::TweenAlpha(opacity, 1, 0.5f).OnComplete([this] { backBtn->SetInteractable(true); });
}

void UIPrizeDrawResultMemberComponent::SetCardFrontState(bool isFront) {
    face->SetActive(isFront);
    back->SetActive(!isFront);
    // Allows the next flip: PlayRotateAnim ignores calls from its start until the card is put face
    // down again.
    if (!isFront) isFlipped = false;
}

void UIPrizeDrawResultMemberComponent::PlayRotateAnim() {
    // The state of the button isn't enough here: FlipAll calls this directly, and the fade of Deal
    // may enable the button after a flip has begun.
    if (std::exchange(isFlipped, true)) return;
    backBtn->SetInteractable(false);
    SetLight(Light::Back, true);
    SetLight(Light::Flip, true);
    SceneObject& cardBack = backBtn->Owner();
    const float half = FlipSeconds(qualityCache) / 2;
    // Times count from the start of the sequence. At quality 3, half is 0.5: the back swells and
    // shrinks until 0.2, the card is edge-on at 0.7, where the sides are swapped unseen, and the
    // turn ends at 1.2.
    Engine::Sequence(*cardRoot)
        .Insert(0, Engine::TweenScale(cardBack, {1.1f, 1.1f, 1}, zoomSeconds / 2))
        .Insert(zoomSeconds / 2, Engine::TweenScale(cardBack, {1, 1, 1}, zoomSeconds / 2))
        .Insert(zoomSeconds, Engine::TweenRotation(*cardRoot, {0, 90, 0}, half))
        .Insert(zoomSeconds + half,
                [this] {
                    SetCardFrontState(true);
                    SetLight(Light::Back, false);
                    SetLight(Light::Front, true);
                })
        .Insert(zoomSeconds + half, Engine::TweenRotation(*cardRoot, {0, 180, 0}, half))
        .OnComplete([this] {
            SetLight(Light::Flip, false);
            rotateComplete();
        });
}

}  // namespace Hotfix
