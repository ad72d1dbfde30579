/*
 * Draws the world map as a row of numbered forts, greys out what the player hasn't reached, and
 * opens a chapter's details on a tap. Each time the map is shown, it first decides whether the
 * newest chapter has yet to be entered. If so, that chapter starts out grey and a timed sequence
 * scrolls to it and lights it up; otherwise the map just jumps there. The details window runs the
 * same entry check twice, once to draw its button and again when the button is tapped.
 */
#include "Hotfix/Adventure/Windows/UIWorldMapComponent.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/UIGrayComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

// A fort

void UIWorldMapFortComponent::Awake() {
    mUI().AddComponent<UIGrayComponent>();
    // Captures the component rather than the id, because SetInfo assigns mapId later.
    OnClick(*mUI().RootObject, [this] { UIComponent::Instance().Show("UIMapInformation", mapId); });
}

void UIWorldMapFortComponent::SetInfo(int newMapId, int newestMap) {
    mapId = newMapId;
    const map_info* const map = LevelHelper::GetMapInfo(mapId);
    nameTxt->SetText(map ? LanguageHelper::Get(map->name) : "");
    const bool isDone = LevelHelper::LastLevelIsPassInMap(mapId);
    // A chapter that is neither finished nor the newest gets no effect, which is why SetActive
    // tests the handle.
    if (!isDone && mapId != newestMap) return;
    UIAssetComponent* const assets = mUI().AssetComponent();
    effect = assets ? assets->GetPrefabInstance(isDone ? "map_chapter_finish" : "map_chapter_battle",
                                                mUI().RootObject.Get())
                    : nullptr;
}

void UIWorldMapFortComponent::SetActive(bool isActive) {
    mUI().GetComponent<UIGrayComponent>()->SetGray(*mUI().RootObject, !isActive);
    if (effect) effect->SetActive(isActive);
}

// The map

void UIWorldMapComponent::Awake() {
    gray = &mUI().AddComponent<UIGrayComponent>();
    const int newest = LevelHelper::GetNewestMap();
    mapEnter->EachChild([&](SceneObject& object) {
        auto& fort = UIHelper::CreateComponent<UIWorldMapFortComponent>(mUI(), object);
        forts.push_back(&fort);
        // The size is read after push_back, so the first child becomes chapter 1. The children of
        // mapEnter must therefore be in the order of the chapter ids.
        fort.SetInfo(static_cast<int>(forts.size()), newest);
    });
}

// Ids start at 1 and the vector at 0: chapter 3 is forts[2]. The null for an id out of range also
// ends the loop over the forts in Show.
UIWorldMapFortComponent* UIWorldMapComponent::Fort(int mapId) const {
    const bool exists = mapId >= 1 && mapId <= std::ssize(forts);
    return exists ? forts[static_cast<std::size_t>(mapId) - 1] : nullptr;
}

UIWorldMapComponent::News UIWorldMapComponent::FindNews(int newest) const {
    const map_info* const now = LevelHelper::GetMapInfo(newest);
    // Chapter 1 isn't new, even if the server hasn't sent the current chapter.
    const map_info* const before = newest > 1 ? LevelHelper::GetMapInfo(newest - 1) : nullptr;
    // If the newest chapter is the current one, the player has already entered it. A missing row
    // for either chapter also counts as no news, so the map skips the sequence.
    if (!now || !before || newest == MainLevelComponent::Instance().CurMap()) return News::None;
    return now->c_region != before->c_region ? News::Region : News::Chapter;
}

Engine::Task<> UIWorldMapComponent::Show() {
    const int newest = LevelHelper::GetNewestMap(), newestRegion = LevelHelper::GetGetNewestRegion();
    const News news = FindNews(newest);
    for (int number = 1; SceneObject* const object = region->Child(number - 1); ++number) {
        // With 3 as the newest region, regions from 4 on are grey. If region 3 itself is the news,
        // it is grey too until ShowNews clears it.
        gray->SetGray(*object, news == News::Region ? number >= newestRegion : number > newestRegion);
    }
    for (int mapId = 1; UIWorldMapFortComponent* const fort = Fort(mapId); ++mapId) {
        // With 5 as the newest chapter, forts 1 to 5 are lit, but only 1 to 4 if the sequence is
        // still to light up fort 5.
        fort->SetActive(news == News::None ? mapId <= newest : mapId < newest);
    }
    stopInputObj->SetActive(news != News::None);
    if (news == News::None) {
        JumpTo(newest);
    } else {
        co_await ShowNews(newest, news);
    }
}

Engine::Task<> UIWorldMapComponent::ShowNews(int newest, News news) {
    auto& timer = TimeHelper::Timer();
    // The chapter before exists, because FindNews reports news only if the newest chapter is above
    // 1.
    JumpTo(newest - 1);
    co_await timer.WaitAsync(330);
    constexpr float seconds = 0.5f;
    const Engine::Vector2 place = PlaceOf(newest);
    Engine::TweenLocalPosition(*bgScrollRect->Content(), {place.x, place.y, 0}, seconds);
    // Waits as long as the tween runs, 0.5 s or 500 ms, so that the scrolling is over before the
    // region and the fort light up. Both times come from the same constant and must stay equal.
    co_await timer.WaitAsync(static_cast<int>(seconds * 1000));
    bgScrollRect->StopMovement();
    if (news == News::Region) {
        co_await timer.WaitAsync(500);
        if (SceneObject* const land = region->Child(LevelHelper::GetGetNewestRegion() - 1)) {
            gray->SetGray(*land, false);
        }
    }
    co_await timer.WaitAsync(500);
    if (UIWorldMapFortComponent* const fort = Fort(newest)) fort->SetActive(true);
    stopInputObj->SetActive(false);
}

void UIWorldMapComponent::JumpTo(int mapId) {
    const Engine::Vector2 place = PlaceOf(mapId);
    bgScrollRect->Content()->transform.SetLocalPosition({place.x, place.y, 0});
    bgScrollRect->StopMovement();
}

// Returns the content's position that centres the fort, as far as the map's edges allow.
Engine::Vector2 UIWorldMapComponent::PlaceOf(int mapId) const {
    const UIWorldMapFortComponent* const fort = Fort(mapId);
    if (!fort) return {};
    // The content moves opposite to the fort's position, by at most half of what it exceeds the
    // viewport. If it is 2000 wide in a viewport of 1000, room.x is 500: a fort at 300 gives -300,
    // one at 700 gives -500. If the content is the smaller one, room is negative; the max then
    // makes both bounds 0, since std::clamp requires a lower bound that isn't above the upper one.
    const Engine::Vector2 room =
        (bgScrollRect->Content()->transform.Size() - bgScrollRect->Viewport().transform.Size()) * 0.5f;
    const Engine::Vector3 place = fort->mUI().RootObject->transform.LocalPosition();
    return {-std::clamp(place.x, -std::max(room.x, 0.0f), std::max(room.x, 0.0f)),
            -std::clamp(place.y, -std::max(room.y, 0.0f), std::max(room.y, 0.0f))};
}

// A chapter

void UIMapInformationComponent::Awake() {
    Say({{"titleTxt", LanguageKey::MAP_AREA_TAG}});
    mUI().AddComponent<UIGrayComponent>();
    OnClick(
        "closeBtn", [this] { Close(); }, Press::Plain);
    OnClick(
        "enterBtn", [this] { Enter(); }, Press::Plain, Silent);
}

void UIMapInformationComponent::OnShow(const WindowData& data) {
    mapId = data.Get<int>(0);
    const map_info* const map = LevelHelper::GetMapInfo(mapId);
    if (!map) throw std::runtime_error("there is no chapter " + std::to_string(mapId));
    mapName->SetText(LanguageHelper::Get(map->name));
    unlockCondition->SetText(LanguageHelper::Get(map->unlock_conditions));
    profiles->SetText(LanguageHelper::Get(map->desc));
    const int first = LevelHelper::GetMapFirstLevel(mapId);
    // Both ends count: levels 11 to 20 make 10. If the next level is 14, then 14 - 11 = 3 are
    // done. The clamp gives 0 for a chapter that lies ahead and the total for one that lies
    // behind.
    const int total = LevelHelper::GetMapFinalLevel(mapId) - first + 1;
    const bool isAllDone = LevelHelper::LastLevelIsPassInMap(mapId);  // there is no level after the last one
    const int done =
        isAllDone ? total : std::clamp(MainLevelComponent::Instance().NextLevel() - first, 0, total);
    completion->SetText(LanguageHelper::Get(LanguageKey::COMPLETION) + " : " + std::to_string(done) + "/" +
                        std::to_string(total));

    bool isPassed = false;
    // CanInMap also fills isPassed, so it must run before the button's text is chosen. The flag
    // matters only if entry is refused: it tells a passed chapter from a locked one.
    const bool canEnter = LevelHelper::CanInMap(mapId, isPassed);
    enterBtn->SetInteractable(canEnter);
    mUI().GetComponent<UIGrayComponent>()->SetAllGray(enterBtn->Owner(), !canEnter);
    enterBtnTxt->SetText(LanguageHelper::Get(canEnter   ? LanguageKey::MAP_ADVANCE_BTN
                                             : isPassed ? LanguageKey::MAP_OPENED_BTN
                                                        : LanguageKey::MAP_LOCKED_BTN));
}

void UIMapInformationComponent::Enter() {
    bool isPassed = false;
    auto& levels = MainLevelComponent::Instance();
    if (!LevelHelper::CanInMap(mapId, isPassed)) {
        ShowSystemTips(LevelHelper::IsMapUnlock(mapId) ? LanguageKey::LEVEL_PASS_TIPS
                                                       : LanguageKey::MAP_IS_LOCK);
    } else if (mapId == levels.CurMap()) {
        levels.GotoIdle();
    } else {
        // GotoNextMap takes no chapter id, so this branch relies on the check above to admit no
        // chapter but the current and the next one.
        levels.GotoNextMap().Forget();
    }
}

}  // namespace Hotfix
