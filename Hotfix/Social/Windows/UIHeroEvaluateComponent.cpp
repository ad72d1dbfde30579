/*
 * Lets the player write a title, a text and a star rating for a hero, then sends them once a
 * confirmation is accepted. OnShow fixes the hero and the type of comment; that type decides
 * whether a reward is shown and whether leaving needs a confirmation. The confirmation callbacks
 * work on copies or on the window's name, so they don't depend on this window's members.
 */
#include "Hotfix/Social/Windows/UIHeroEvaluateComponent.h"

#include "Engine/Core/Utf16.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"

namespace Hotfix {

void UIHeroEvaluateComponent::Awake() {
    Say({{"HeadLineText", LanguageKey::W_EVALUATION_TITLE},
         {"rewardText", LanguageKey::W_EVALUATION_REWARD_TAG},
         {"titleDefaultText", LanguageKey::W_EVALUATION_TITLE_DEFAULT},
         {"contentDefaultText", LanguageKey::W_EVALUATION_TEXT_DEFAULT},
         {"scoreText", LanguageKey::W_EVALUATION_OVERALL_RATING_TAG},
         {"sendTxt", LanguageKey::W_EVALUATION_SUBMIT_BTN}});
    OnClick("closeBtn", [this] { Leave(); });
    OnClick("sendBtn", [this] { Send(); });
    const auto count = [this](const std::string&) {
        // Counts UTF-16 units rather than bytes or visible characters: "é" as one code point
        // counts 1, while most emoji count 2 or more. The text comes from the field and not from
        // the argument, which is why the call with "" below gives the right first value.
        contentLimitText->SetText(Engine::Format("{0}/{1}", Engine::ToUtf16(contentInput->GetText()).size(),
                                                 contentInput->characterLimit));
    };
    contentInput->onChanged.Add(count);
    count("");
    stars->cellSound = Silent;
    stars->OnCellClick = [this](UIHeroEvaluateStarItemComponent&, SceneObject&, int index) {
        // Indices start at 0 and ratings at 1, so a tap on index 2 stores 3 and fills three stars.
        // The rating can't be taken back to 0.
        stars->Show(evaluateStar = index + 1);
    };
}

void UIHeroEvaluateComponent::OnShow(const WindowData& data) {
    tid = data.Get<int>(0);
    evaluateType = data.Get<int>(1);
    // Fills the stars from the stored rating, which starts at 3, so a player who never taps them
    // sends 3.
    stars->Show(evaluateStar);
    const auto& hero = ConfigComponent::GetOrEmpty<role_proto>(tid);
    head->ShowRaceQualityOnly(tid, hero.star, hero.ele, hero.quality);
    const bool isRewarded = evaluateType == HeroCommentDefine::EVALUATE_TYPE_REWARD;
    rewardGroup->SetActive(isRewarded);
    if (!isRewarded) return;
    // The hero's quality selects the award row, and its loot id gives the rewards. Only the count
    // of the first one is shown; with no rewards the label keeps its text.
    const auto rewards =
        LootHelper::GetLootRewardInfos(ConfigComponent::GetOrEmpty<award_evaluation>(hero.quality).loot_id);
    if (!rewards.empty()) diamondText->SetText(std::to_string(rewards.front().count()));
}

void UIHeroEvaluateComponent::Leave() {
    // Without a reward nothing is lost by leaving, so the window closes at once. Otherwise the
    // player must first confirm giving the reward up.
    if (evaluateType != HeroCommentDefine::EVALUATE_TYPE_REWARD) return Close();
    UIConfirmData question{.content = LanguageHelper::Get(LanguageKey::W_EVALUATION_REWARD_GIVE_UP_TAG),
                           .yesBtnText = LanguageHelper::Get(LanguageKey::W_EVALUATION_GIVE_UP_Y_BTN),
                           .noBtnText = LanguageHelper::Get(LanguageKey::W_EVALUATION_GIVE_UP_N_BTN)};
    question.callback = [](bool yes) {
        if (yes) UIComponent::Instance().Hide("UIHeroEvaluate");
    };
    UIComponent::Instance().Show("UIConfirm", question);
}

void UIHeroEvaluateComponent::Send() {
    const std::string title = titleInput->GetText(), content = contentInput->GetText();
    // The title is checked before the text, so with both empty only the tip for the title appears.
    if (title.empty()) return ShowSystemTips(LanguageKey::W_EVALUATION_TITLE_EMPTY_TIP);
    if (content.empty()) return ShowSystemTips(LanguageKey::W_EVALUATION_TEXT_EMPTY_TIP);
    UIConfirmData question{
        .content = LanguageHelper::Get(LanguageKey::W_EVALUATION_CONFIRM_SUBMISSION_TAG),
        .yesBtnText = LanguageHelper::Get(LanguageKey::W_EVALUATION_CONFIRM_SUBMISSION_Y_BTN),
        .noBtnText = LanguageHelper::Get(LanguageKey::W_EVALUATION_CONFIRM_SUBMISSION_N_BTN)};
    // The values are copied when the question is asked, so what is sent is exactly what was
    // checked above, whatever happens to the fields meanwhile.
    question.callback = [title, content, type = evaluateType, hero = tid, star = evaluateStar](bool yes) {
        if (yes) HeroCommentComponent::Instance().SendHeroComment(type, hero, title, content, star).Forget();
    };
    UIComponent::Instance().Show("UIConfirm", question);
}

}  // namespace Hotfix
