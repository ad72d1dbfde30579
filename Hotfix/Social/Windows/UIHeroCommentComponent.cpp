/*
 * Lists the comments on one hero under two tabs, with at most one comment expanded. ShowType
 * fetches a tab's comments into `comments`, Refresh turns them into list positions, and the cells
 * read the comment at their position back from the current tab. Positions are therefore valid only
 * for `curTabId`, while the open comment and likes go by comment id. OnShow must store the hero's
 * id before a fetch can use it.
 */
#include "Hotfix/Social/Windows/UIHeroCommentComponent.h"

#include <numeric>

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIHeroCommentItemComponent::Show(const hero_comment_info& comment, bool isExpanded) {
    head->SetInfo(comment.player_img(), comment.player_level());
    titleText->SetText(TextHelper::AsTyped(comment.title()));
    stars->Show(comment.star());
    // A comment can be liked once: the state 1 both disables the button and picks the other icon.
    const bool isLiked = comment.like_state() == 1;
    likeBtn->SetInteractable(!isLiked);
    likeIcon->SetSprite(
        mUI().AtlasComponent().GetHeroEvaluateSprite(isLiked ? "evaluate_Snap_over" : "evaluate_Snap"));
    likeText->SetText(std::to_string(comment.like()));

    contentGroup->SetActive(isExpanded);
    contentText->SetText(TextHelper::AsTyped(comment.content()));
    nameText->SetText(LanguageHelper::Get(LanguageKey::R_EVALUATION_USERNAME) +
                      TextHelper::AsTyped(comment.player_name()));
    timeTxt->SetText(LanguageHelper::Get(LanguageKey::R_EVALUATION_DATE) +
                     TimeHelper::FormatDate(comment.comment_time(), "{0:yyyy/MM/dd HH:mm:ss}"));
}

void UIHeroCommentComponent::Awake() {
    Say({{"HeadLineText", LanguageKey::R_EVALUATION_TITLE},
         {"evaluateText", LanguageKey::R_EVALUATION_WRITE_BTN},
         {"emptyText", LanguageKey::R_EVALUATION_TOO_FEW}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick(*evaluateBtn, [this] { Write(); });
    emptyText->SetActive(false);
    list->OnCellRender = [this](UIHeroCommentItemComponent& cell, int position) {
        const auto& comment = comments[curTabId][static_cast<std::size_t>(position)];
        // Expansion is decided by id, so a cell reused for another comment folds up by itself.
        cell.Show(comment, comment.id() == openCommentId);
    };
    list->OnCellClick = [this](UIHeroCommentItemComponent& cell, SceneObject& button, int position) {
        // The id is copied, because Like goes on after this handler has returned.
        const std::string id = comments[curTabId][static_cast<std::size_t>(position)].id();
        if (cell.IsLikeButton(button)) return Like(id).Forget();
        // A second tap on the open comment closes it. With "a" open, tapping "a" gives an empty
        // id, while tapping "b" closes "a" and opens "b" in one step.
        openCommentId = openCommentId == id ? "" : id;
        Refresh();
        // If a long comment before this one was open, this one has moved up.
        if (!openCommentId.empty() && list->GetFirstIndex() >= position) list->SkipToCell(position);
    };
    tabs->OnTabInitCallback = [](int index, UITabItemComponent& tab) {
        tab.ShowTab(LanguageHelper::Get(index == 0 ? LanguageKey::R_EVALUATION_NEW_BTN
                                                   : LanguageKey::R_EVALUATION_HOT_BTN));
    };
    tabs->Init(2, [this](bool isSelect, int index, UITabItemComponent&) {
        // The callback also runs for the tab that loses the selection, which must not load
        // anything.
        if (!isSelect) return;
        openCommentId.clear();
        ShowType(index == 0 ? HeroCommentDefine::COMMENT_TYPE_NEW : HeroCommentDefine::COMMENT_TYPE_HOT)
            .Forget();
    });
}

void UIHeroCommentComponent::OnShow(const WindowData& data) {
    heroTid = data.Get<int>(0);
    // Only the presence of a second argument counts; its value isn't read.
    if (data.Count() > 1) evaluateBtn->SetActive(false);
}

void UIHeroCommentComponent::OnAsyncLoad(int step) {
    if (step == 1) ShowType(curTabId).Forget();
}

// Each type is fetched once.
Engine::Task<> UIHeroCommentComponent::ShowType(int type) {
    curTabId = type;
    list->RemoveAll();  // scroll back to the top
    if (!comments.contains(type)) {
        // The player can change tabs during this wait. The reply is stored under the `type` it was
        // asked for, and Refresh then draws whichever tab is current. A failed request stores
        // nothing and leaves without a refresh.
        auto fetched = co_await HeroCommentComponent::Instance().RequestComments(type, heroTid);
        if (!fetched) co_return;
        comments[type] = std::move(*fetched);
    }
    Refresh();
}

void UIHeroCommentComponent::Refresh() {
    std::vector<int> positions(comments[curTabId].size());
    // The list gets plain positions: three comments become 0, 1 and 2.
    std::iota(positions.begin(), positions.end(), 0);
    // The hint is meant for few comments, not just for none: it shows with 3 and is gone with 4.
    // It also gives way while a comment is open.
    emptyText->SetActive(positions.size() <= 3 && openCommentId.empty());
    list->RefreshLoopList(std::move(positions));
}

Engine::Task<> UIHeroCommentComponent::Like(std::string id) {
    if (!co_await HeroCommentComponent::Instance().Like(id)) co_return;
    // The same comment can be loaded under both types, so each copy is updated. This keeps the
    // count and the icon right after a change of tab without fetching again.
    for (auto& [type, all] : comments) {
        const auto found = std::ranges::find(all, id, &hero_comment_info::id);
        if (found == all.end()) continue;
        found->set_like(Arithmetic::Add(found->like(), 1));
        found->set_like_state(1);
    }
    list->RefreshCells();
}

void UIHeroCommentComponent::Write() {
    const auto& own = HeroCommentComponent::Instance();
    if (!own.IsRecordHeroTid(heroTid)) return ShowSystemTips(LanguageKey::W_EVALUATION_LEVEL_LIMIT);
    if (!own.IsCanCommentToday(heroTid)) return ShowSystemTips(LanguageKey::W_EVALUATION_TIME_LIMIT);
    // Copied before Close, so that nothing of this window is read after it has been closed.
    const int tid = heroTid;
    Close();
    UIComponent::Instance().Show("UIHeroEvaluate", tid, HeroCommentDefine::EVALUATE_TYPE_CONDITION);
}

}  // namespace Hotfix
