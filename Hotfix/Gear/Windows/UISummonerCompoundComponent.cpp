/*
 * Lets the player pick companions of equal star and merge them into a new one. The sids in
 * `chosen` are the state behind both views: the slots show them in order, and the list marks them
 * among all candidates. Touches and AutoAdd change it and then call RefreshUI, which also drops
 * sids that are no longer candidates. Compound sends the sids once there are exactly NEED_NUMB of
 * them.
 */
#include "Hotfix/Gear/Windows/UISummonerCompoundComponent.h"

#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Gear/GearSort.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"

namespace Hotfix {
namespace {

// The lowest stars come first, in the list as well as in the groups that AutoAdd builds.
std::vector<SummonerData*> Candidates() {
    auto all = SummonerComponent::Instance().GetCompoundDatas();
    SortHelper::Sort(all, SortHelper::SortSummonerByStarAscend);
    return all;
}

}  // namespace

void UISummonerItemComponent::Show(const SummonerData* summoner, bool isChosen) {
    icon->mUI().SetActive(summoner != nullptr);
    select->SetActive(isChosen);
    if (!summoner) return;
    icon->ShowItemByConfig(summoner->Tid);
    icon->SetBlack(isChosen);
}

void UISummonerCompoundComponent::Awake() {
    Say({{"titleTxt", LanguageKey::SUMMONER_COMPOUND},
         {"composeBtnText", LanguageKey::SUMMONER_COMPOUND},
         {"autoBtnText", LanguageKey::ONE_KEY_ADD},
         {"infoText", "companion_merge"},
         {"tipTxt", LanguageKey::SUMMONER_COMPOUND_TIP3}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick("autoBtn", [this] { AutoAdd(); });
    OnClick("composeBtn", [this] { Compound().Forget(); });
    slots->OnCellRender = [this](UISummonerItemComponent& slot, int index) {
        // Slots past the end of `chosen` are drawn empty: with two chosen, indexes 0 and 1 are
        // filled and 2 is blank.
        const bool isFilled = index < std::ssize(chosen);
        slot.Show(isFilled ? SummonerComponent::Instance().Get(chosen[index]) : nullptr, false);
    };
    slots->OnCellClick = [this](UISummonerItemComponent&, SceneObject&, int index) {
        // Passes a copy, because OnTouch erases from `chosen` and a reference into it would not
        // survive that.
        if (index < std::ssize(chosen)) OnTouch(std::string(chosen[index]));
    };
    list->OnCellRender = [this](UISummonerItemComponent& cell, const std::string& sid) {
        cell.Show(SummonerComponent::Instance().Get(sid), IsChosen(sid));
    };
    list->OnCellClick = [this](UISummonerItemComponent&, SceneObject&, const std::string& sid) {
        // A copy here too, since OnTouch refills the list that this sid comes from.
        OnTouch(std::string(sid));
    };
}

void UISummonerCompoundComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshUI(); });
}

void UISummonerCompoundComponent::RefreshUI() {
    std::vector<std::string> sids;
    for (const SummonerData* summoner : Candidates()) sids.push_back(summoner->Sid);
    // Must come before the slots are drawn and before tidOf, which uses the result of Get without
    // a test.
    std::erase_if(chosen, [&](const std::string& sid) { return std::ranges::count(sids, sid) == 0; });
    list->RefreshLoopList(sids);
    slots->RefreshGroup(NEED_NUMB);
    // Three identical companions always become one of the same kind.
    const auto tidOf = [](const std::string& sid) { return SummonerComponent::Instance().Get(sid)->Tid; };
    const bool areAlike =
        chosen.size() == NEED_NUMB && std::ranges::all_of(chosen, [&](const std::string& sid) {
            return tidOf(sid) == tidOf(chosen.front());
        });
    infoText->SetActive(!areAlike);
    tipTxt->SetActive(areAlike);
}

void UISummonerCompoundComponent::OnTouch(const std::string& sid) {
    const auto& summoners = SummonerComponent::Instance();
    const SummonerData* const touched = summoners.Get(sid);
    if (!touched) return;
    // A second touch takes the companion out again. Only when nothing was erased is it a new
    // choice, which must match the star of the first one and is ignored when the slots are full.
    if (std::erase(chosen, sid) == 0) {
        if (!chosen.empty() && summoners.Get(chosen.front())->Star() != touched->Star())
            return ShowSystemTips(LanguageKey::SUMMONER_COMPOUND_TIP2);
        if (chosen.size() == NEED_NUMB) return;
        chosen.push_back(sid);
    }
    RefreshUI();
}

// Adds companions of the lowest star that has enough, preferably three identical ones.
void UISummonerCompoundComponent::AutoAdd() {
    const auto all = Candidates();
    if (all.size() < NEED_NUMB) return ShowSystemTips(LanguageKey::SUMMONER_COMPOUND_TIP4);
    if (chosen.size() == NEED_NUMB) return ShowSystemTips(LanguageKey::SUMMONER_COMPOUND_TIP5);
    // What the player has already chosen fixes the star, so only companions of that star are
    // grouped below.
    const SummonerData* const first =
        chosen.empty() ? nullptr : SummonerComponent::Instance().Get(chosen.front());
    std::map<int, std::vector<SummonerData*>> byStar;
    for (SummonerData* summoner : all) {
        if (!first || summoner->Star() == first->Star()) byStar[summoner->Star()].push_back(summoner);
    }
    // The map is ordered by star, so the first group that is large enough has the lowest one.
    for (auto& [star, group] : byStar) {
        if (group.size() < NEED_NUMB) continue;
        // Heroes keep theirs if there are enough others.
        const auto worn = std::ranges::stable_partition(group, [this](const SummonerData* summoner) {
            // Chosen companions count as free even if a hero wears them, so the erasure below
            // can't remove them from the group.
            return !summoner->IsEquiped || IsChosen(summoner->Sid);
        });
        // Of five with two worn, three remain and the worn ones are dropped. Of four with two
        // worn, only two would remain, so the worn ones stay in as well.
        if (group.size() - worn.size() >= NEED_NUMB) group.erase(worn.begin(), worn.end());
        const auto countOf = [&group](int tid) { return std::ranges::count(group, tid, &SummonerData::Tid); };
        const auto kind = std::ranges::find_if(group, [&](const SummonerData* summoner) {
            const auto isOfIt = [&](const std::string& sid) {
                return SummonerComponent::Instance().Get(sid)->Tid == summoner->Tid;
            };
            // A kind qualifies if it has enough members and everything chosen so far is of it.
            // With nothing chosen the first condition holds for each kind.
            return std::ranges::all_of(chosen, isOfIt) &&
                   countOf(summoner->Tid) >= static_cast<int>(NEED_NUMB);
        });
        if (kind != group.end()) {
            // The id is copied into the lambda, because erasing moves the elements that `kind`
            // points to.
            std::erase_if(group, [tid = (*kind)->Tid](const SummonerData* each) { return each->Tid != tid; });
        }
        for (const SummonerData* summoner : group) {
            // Tops up what is there without adding a companion twice. With one chosen, two more
            // are added.
            if (chosen.size() < NEED_NUMB && !IsChosen(summoner->Sid)) chosen.push_back(summoner->Sid);
        }
        return RefreshUI();
    }
    // Reached when no group was large enough. The tip depends on whether an earlier choice had
    // narrowed the search to one star.
    ShowSystemTips(first ? LanguageKey::SUMMONER_COMPOUND_TIP6 : LanguageKey::SUMMONER_COMPOUND_TIP7);
}

Engine::Task<> UISummonerCompoundComponent::Compound() {
    if (chosen.size() != NEED_NUMB) co_return ShowSystemTips(LanguageKey::SUMMONER_COMPOUND_TIP1);
    compound_summoner_c2s request;
    for (const std::string& sid : chosen) request.add_summoner_sids(sid);
    const auto reply = co_await Ask<compound_summoner_s2c>(request);
    // The choice is cleared whatever the reply, so after a failure the player starts again with
    // empty slots. Rewards are shown only if there is a reply.
    chosen.clear();
    RefreshUI();
    if (reply) ShowRewards(reply->rewards(), LanguageKey::PET);
}

}  // namespace Hotfix
