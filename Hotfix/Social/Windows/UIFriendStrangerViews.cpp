/*
 * Draws two lists of players who aren't friends, one of recommendations and one of incoming
 * requests, with the same kind of cell. The lists hold only ids; each cell looks its player up in
 * FriendComponent when it is rendered, so that component stays the single source of the data. Taps
 * go back to FriendComponent as requests, acceptances or refusals. Show starts a list from the
 * top, while Refresh rebuilds the ids and keeps the scroll position.
 */
#include "Hotfix/Social/Windows/UIFriendStrangerViews.h"

#include <charconv>

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"

namespace Hotfix {

void UIFriendStrangerInfoComponent::Awake() {
    Say({{"invitationTxt", LanguageKey::FRIEND_RELATIONSHIP_INVITATION_BTN_TXT},
         {"agreeTxt", LanguageKey::FRIEND_RELATIONSHIP_AGREE_BTN_TXT},
         {"disagreeTxt", LanguageKey::FRIEND_RELATIONSHIP_DISAGREE_BTN_TXT}});
}

void UIFriendStrangerInfoComponent::Show(const player_info& player, bool isInitiative, std::int64_t time) {
    // Remembers who this cell showed before, as cells are reused. From 0 to 7 is a first use and
    // from 7 to 7 a plain redraw, so neither pauses; from 7 to 9 another player has slid under the
    // finger, so taps are held back for a moment.
    const std::int64_t before = std::exchange(shownSid, player.sid());
    constexpr int pauseTime = 100;  // short, as some players answer everybody quickly
    if (before != 0 && before != shownSid) pause.Start(pauseTime);
    // The id is copied into the callback because `player` is a reference that may not outlive this
    // call, while the tap comes later.
    head->SetInfo(player.img(), FriendHelper::LevelOf(player),
                  [sid = player.sid()] { FriendComponent::Instance().ShowPlayerInformation(sid).Forget(); });
    nameTxt->SetText(TextHelper::AsTyped(player.player_name()));
    // Exactly one of the two button groups is visible: the invitation for recommended players, or
    // the answers for a request.
    initiative->SetActive(isInitiative);
    passive->SetActive(!isInitiative);
    timeTxt->SetText(time == 0 ? "" : TimeHelper::GetPastTimeTextByTimestamp(time));
}

void UIFriendRecommendViewComponent::Awake() {
    Say({{"placeholderTxt", LanguageKey::FRIEND_RECOMMEND_INPUT_TIP},
         {"searchTxt", LanguageKey::FRIEND_RECOMMEND_SEARCH_BTN_TXT},
         {"tipTxt", LanguageKey::FRIEND_RECOMMEND_TIP1}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::FRIEND_RECOMMEND_LIST_NULL_TIP));
    OnClick("searchBtn", [this] { Search(); });
    list->cellSound = Silent;
    list->OnCellRender = [](UIFriendStrangerInfoComponent& cell, std::int64_t sid) {
        const auto& all = FriendComponent::Instance().GetRecommends();
        // The player may have left the recommendations since the ids were collected. The cell then
        // keeps what it showed until the next refresh.
        const auto found = std::ranges::find(all, sid, &player_info::sid);
        if (found != all.end()) cell.Show(*found, true, 0);
    };
    list->OnCellClick = [](UIFriendStrangerInfoComponent& cell, SceneObject& button, std::int64_t sid) {
        // Taps on other parts of the cell do nothing, and neither does a tap right after the cell
        // changed to another player.
        if (!cell.IsInvitationButton(button) || cell.HasJustChanged()) return;
        FriendComponent::Instance().SendRequest(sid).Forget();
    };
}

void UIFriendRecommendViewComponent::Show() {
    list->RemoveAll();  // scroll back to the top
    Refresh();
    input->SetText("");
}

void UIFriendRecommendViewComponent::Refresh() {
    std::vector<std::int64_t> sids;
    for (const player_info& each : FriendComponent::Instance().GetRecommends()) sids.push_back(each.sid());
    emptyTip->SetActive(sids.empty());
    list->RefreshCells(std::move(sids));  // keep the place: invited players disappear
}

// Ignores texts that aren't ids.
void UIFriendRecommendViewComponent::Search() {
    // The text is copied before the field is cleared, and the pointers below point into this copy.
    const std::string text = input->GetText();
    input->SetText("");
    std::int64_t sid = 0;
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, sid);
    // The whole text must be one number: "123" is sent, but "12a" stops at the "a", an empty text
    // gives an error, and so does a number too large for 64 bits.
    if (error == std::errc() && stop == end) FriendComponent::Instance().SendRequest(sid).Forget();
}

void UIFriendRequestViewComponent::Awake() {
    Say({{"allRefuseTxt", LanguageKey::FRIEND_REQUEST_REFUSE_ALL_BTN_TXT}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::FRIEND_REQUEST_LIST_NULL_TIP));
    OnClick("allRefuseBtn", [] {
        // Refuses the requests known at the moment of the tap, not those that were listed at the
        // last refresh.
        std::vector<std::int64_t> sids;
        for (const auto& each : FriendComponent::Instance().GetRequests())
            sids.push_back(each.applicant().sid());
        FriendComponent::Instance().RefuseRequest(std::move(sids)).Forget();
    });
    list->cellSound = Silent;
    list->OnCellRender = [](UIFriendStrangerInfoComponent& cell, std::int64_t sid) {
        const auto& all = FriendComponent::Instance().GetRequests();
        const auto found =
            std::ranges::find(all, sid, [](const applicant_info& each) { return each.applicant().sid(); });
        if (found != all.end()) cell.Show(found->applicant(), false, found->time());
    };
    list->OnCellClick = [this](UIFriendStrangerInfoComponent& cell, SceneObject& button, std::int64_t sid) {
        // Whatever is tapped other than the agree button counts as a refusal, so a further button
        // in this cell would need its own case here.
        if (!cell.HasJustChanged()) Answer(cell.IsAgreeButton(button), sid);
    };
}

void UIFriendRequestViewComponent::Show() {
    list->RemoveAll();  // scroll back to the top
    Refresh();
}

void UIFriendRequestViewComponent::Refresh() {
    std::vector<std::int64_t> sids;
    for (const auto& each : FriendComponent::Instance().GetRequests()) sids.push_back(each.applicant().sid());
    emptyTip->SetActive(sids.empty());
    list->RefreshCells(std::move(sids));  // keep the place: requests arrive at any time
    // Runs on each refresh, so requests that arrive while the list is shown count as seen too.
    FriendComponent::Instance().RequestsSeen();
}

void UIFriendRequestViewComponent::Answer(bool isAgreed, std::int64_t sid) {
    auto& friends = FriendComponent::Instance();
    // The row may be out of date by the time it is tapped, so the current state is checked before
    // anything is sent. An existing friendship is tested first and wins over an expired request;
    // both cases show a tip and rebuild the list.
    if (friends.CheckFriend(sid)) {
        ShowSystemTips(LanguageKey::FRIEND_CHECK_RELATIONSHIP_TIP_1);
        Refresh();
    } else if (!friends.CheckRequestAvailable(sid)) {
        ShowSystemTips(LanguageKey::FRIEND_REQUEST_OVERDUE_TIP);
        Refresh();
    } else if (isAgreed) {
        friends.AcceptRequest(sid).Forget();
    } else {
        // A single refusal uses the same call as "refuse all", with a list of one id.
        friends.RefuseRequest({sid}).Forget();
    }
}

}  // namespace Hotfix
