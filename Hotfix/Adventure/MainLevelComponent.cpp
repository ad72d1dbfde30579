/*
 * Derives the next level, its chapter and the level to explore from the highest passed main level,
 * and sends the player there by raising StartVorrim. The server's reply sets the passed level and
 * the chapter. GotoIdle and GotoNewLevel choose where to go; GotoLevel stores the choice as the
 * current level, which GotoIdle later compares with the scene.
 */
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

int MapOf(int levelId) { return ConfigComponent::GetOrEmpty<base_level_proto>(levelId).c_map_id; }

}  // namespace

int MainLevelComponent::NextLevel() const {
    if (lastPassLevel == 0) return ConstHelper::GetConst(ConstProtoDefine::LEVEL_MAIN_START_LEVEL);
    const bool isEnd = lastPassLevel == ConstHelper::GetConst(ConstProtoDefine::LEVEL_MAIN_END_LEVEL);
    // Main levels are numbered in sequence, so the next is the id plus 1. The end level is its own
    // successor.
    return isEnd ? lastPassLevel : Arithmetic::Add(lastPassLevel, 1);
}

int MainLevelComponent::NextMap() const { return MapOf(NextLevel()); }

bool MainLevelComponent::IsCurMapPass() const {
    // 0 means that no level was passed, so it must not be compared with a final level.
    return lastPassLevel != 0 && lastPassLevel == LevelHelper::GetMapFinalLevel(curMap) &&
           LevelHelper::IsLevelUnlock(NextLevel(), LevelDefine::LEVEL_TYPE_MAIN);
}

void MainLevelComponent::UpdateData(int levelId, int mapId) {
    // The progress must be updated first, since a `mapId` of 0 derives the chapter from it.
    AddPassLevel(levelId);
    UpdateMapData(mapId);
}

void MainLevelComponent::UpdateMapData(int mapId) {
    curMap = mapId != 0 ? mapId : MapOf(lastPassLevel != 0 ? lastPassLevel : NextLevel());
}

Engine::Task<bool> MainLevelComponent::SendGetLevelDataRequest() {
    const Ref<MainLevelComponent> self = this;
    const get_level_common_info_c2s request;
    const auto reply = co_await Ask<get_level_common_info_s2c>(request);
    // The component may be disposed while the reply is awaited.
    if (!self) co_return false;
    // If the server refuses, the login continues, and the player begins in the first chapter.
    UpdateData(reply ? reply->max_level() : 0, reply ? reply->section() : 0);
    co_return reply != nullptr;
}

void MainLevelComponent::GotoIdle() {
    const auto* const scene = VorrimComponent::InstanceOrNone();
    if (scene && scene->LevelId() == curLevel) {  // even if it is still loading
        UIComponent::Instance().GoTo("UILevelChoose");
    } else {
        GotoNewLevel();
    }
}

void MainLevelComponent::GotoNewLevel() {
    isIdle = true;
    // The player stays on the last level of a chapter until he moves on himself.
    const int map = lastPassLevel != 0 ? MapOf(lastPassLevel) : 0;
    // The chapter test lets GotoNextMap through. With the final level of chapter 1 passed, the
    // player stays while `curMap` is 1, but once it is 2, the next level starts.
    const bool stays =
        lastPassLevel != 0 && map >= curMap && lastPassLevel == LevelHelper::GetMapFinalLevel(map);
    GotoLevel(stays ? lastPassLevel : NextLevel(), LevelDefine::LEVEL_TYPE_MAIN);
}

void MainLevelComponent::GotoLevel(int levelId, int levelType) {
    curLevel = levelId;
    Game::EventSystem().Run(EventIdType::StartVorrim, levelId, levelType);
}

Engine::Task<> MainLevelComponent::GotoNextMap() {
    const Ref<MainLevelComponent> self = this;
    const int map = NextMap();
    record_level_section_info_c2s request;
    request.set_section(map);
    const auto reply = co_await Ask<record_level_section_info_s2c>(request);
    // Without a reply, the chapter and the current level remain as they were.
    if (!self || !reply) co_return;
    UpdateMapData(map);
    GotoLevel(NextLevel(), LevelDefine::LEVEL_TYPE_MAIN);
}

}  // namespace Hotfix
