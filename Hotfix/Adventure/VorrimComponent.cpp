/*
 * Runs the exploration scene from loading to removal. Start ends the scene before it, adds a new
 * component and awaits CreateVorrim, which loads the map, then places the camera and the team and,
 * if the player controls the team, adds the bosses. Loading takes many frames, in which the scene
 * can be ended or replaced. Coroutines therefore check their references after a wait, and the
 * public methods do nothing for a part that doesn't exist yet. Dispose releases the teams and
 * monsters before the map on which they stand.
 */
#include "Hotfix/Adventure/VorrimComponent.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/CreatureTriggerComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/MonstersComponent.h"
#include "Hotfix/Adventure/Team.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/Windows/UIJoyStickComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/Story/StoryComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/Core/Init.h"
#include "Model/Core/RandomHelper.h"
#include "Model/Core/TimerComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"

namespace Hotfix {

using Engine::SceneObject;

// The order matters: Part searches the loaded map, the team needs a start position, and its
// components are added once its members are there. If the map or the start positions are missing,
// it returns early and leaves selfTeam null, which the other methods allow for.
Engine::Task<> VorrimComponent::CreateVorrim(bool isAutoExplore) {
    if (IsShared()) isAutoExplore = false;
    const auto& level = ConfigComponent::GetOrEmpty<base_level_proto>(levelId);
    const auto& chapter = ConfigComponent::GetOrEmpty<map_info>(level.c_map_id);
    const auto& scene = ConfigComponent::GetOrEmpty<scene_info_proto>(chapter.c_scene_id);
    Model::Map* const map =
        co_await Model::MapComponent::Instance().StartChange({scene.scene_name, chapter.c_level_prefab});
    if (!map) co_return;
    curMap = map;
    sky = Engine::Application::Current().scene.Find("Sky");
    InitMapEffect(scene.scene_effect_list).Forget();

    const SceneObject* const places = Part("TeamBornPos");
    if (!places || places->ChildCount() == 0) co_return;
    // Choose any but the last, which is used only if there is no other.
    const int count = std::max(places->ChildCount() - 1, 1);
    // The upper bound is exclusive. Four places give a count of 3 and an index from 0 to 2; a
    // single place gives a count of 1 and index 0.
    SceneObject* const place = places->Child(Model::RandomHelper::RandomNumber(0, count));
    InitCamera(*place, chapter.c_scene_id);

    // Kept for AddOneOtherTeam, which puts the teams of other players at the same place.
    teamBornTrans = place;
    selfTeam = &ComponentFactory::Create<Team>(place);
    const TeamData& mainTeam = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN);
    // A team that explores on its own is the one the idle manager knows, which can differ from the
    // main formation that the player has saved since.
    co_await Team::ChangeTeamMember(selfTeam, isAutoExplore
                                                  ? IdleManagerComponent::Instance().GetAllTeamMembers()
                                                  : mainTeam.GetAllTeamMembers());
    // SendTeamLeave relies on this component being absent in a scene for one player: it sends
    // nothing then.
    if (IsShared()) selfTeam->AddComponent<TeamStatusSyncComponent>();
    selfTeam->AddComponent<TeamAutoExploreComponent>().SetAutoExplore(isAutoExplore);
    // What follows is only for a team that the player controls, so a scene that explores on its
    // own has no bosses.
    if (isAutoExplore) co_return;
    selfTeam->AddComponent<TeamFollowComponent>();
    if (!MainLevelComponent::Instance().IsPassLevel(levelId)) co_await CreateBosses();
}

Engine::Task<> VorrimComponent::CreateBosses() {
    // Stored before the wait, so that Dispose also finds the monsters if the scene ends while they
    // load.
    monsters = &ComponentFactory::Create<MonstersComponent>();
    const std::vector<Body*> bosses =
        co_await MonstersComponent::CreateProtoBoss(monsters, levelId, LevelDefine::LEVEL_TYPE_MAIN);
    // Rooms are numbered from 0 in the order of the bosses: the first stands at
    // "BossBornPos/room0/BossPos". A missing place doesn't shift the others, as the number still
    // advances.
    for (int room = 0; Body* const boss : bosses) OnBossJoinVorrim(*boss, room++);
}

void VorrimComponent::OnBossJoinVorrim(Body& boss, int room) const {
    const SceneObject* const place = Part(Engine::Format("BossBornPos/room{0}/BossPos", room));
    if (!place) return;
    boss.InitPosAndRot(place->transform.Position(), place->transform.Rotation());
    boss.ShowInCamera();
    if (!boss.IsBoss() || IsShared()) return;  // ordinary monsters don't attack
    const auto& look = ConfigComponent::GetOrEmpty<monster_model_proto>(boss.GetLook().ModelId);
    // The team's approach raises these events, each at its own distance from the monster's table
    // row.
    boss.AddComponent<CreatureTriggerComponent>(std::vector<TriggerInfo>{
        {static_cast<float>(look.c_boss_warning_dis), EventIdType::BATTLE_START_WARNING},
        {static_cast<float>(look.c_boss_info_dis), EventIdType::BOSS_INFO_WARNING, true}});
}

// Looks up a part of the map by its path. Since a missing part is logged here, callers only have
// to check for null and leave out what depends on it.
SceneObject* VorrimComponent::Part(std::string_view name) const {
    SceneObject* const part = curMap ? curMap->GetConfigTransform(name) : nullptr;
    if (!part) Log::Error(Engine::Format("The scene of level {0} has no '{1}'", levelId, name));
    return part;
}

std::vector<SceneObject*> VorrimComponent::Rooms() const {
    std::vector<SceneObject*> rooms;
    if (const SceneObject* const all = Part("BossBornPos")) {
        all->EachChild([&](SceneObject& room) { rooms.push_back(&room); });
    }
    return rooms;
}

void VorrimComponent::InitCamera(const SceneObject& bornPlace, int sceneId) const {
    const auto& scene = ConfigComponent::GetOrEmpty<scene_info_proto>(sceneId);
    auto& camera = Model::CameraComponent::Instance();
    const SceneObject* const view = bornPlace.Find("InitCamera");
    // Without the view, the camera keeps its settings and loading goes on.
    if (!view)
        return Log::Error(Engine::Format("A start position of level {0} has no 'InitCamera'", levelId));
    camera.Init(view->transform.Position(), view->transform.EulerAngles(), static_cast<float>(scene.fov),
                static_cast<float>(scene.farclip));
    // The settings belong to the parent of the start positions, so they are the same whichever
    // position was chosen.
    camera.SetFollowCamera(bornPlace.Parent()->Get<Model::CameraFollowConfig>());
}

// Creates one effect per frame.
Engine::Task<> VorrimComponent::InitMapEffect(std::vector<int> effects) {
    // CreateVorrim doesn't wait for this coroutine, so the scene may be gone before the last
    // effect. The handle becomes null then, which is why it is checked before each one.
    const Engine::Handle<SceneObject> anchor(
        Engine::Application::Current().scene.FindByName("GlobleEffectPos"));
    for (const int effect : effects) {
        if (!anchor) co_return;
        Model::EffectComponent::Instance().ShowEffect(effect, anchor.Get());
        co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    }
}

void VorrimComponent::LateUpdate() {
    const Engine::Camera* const camera = Model::CameraComponent::Instance().MainCamera();
    if (!sky || !camera) return;
    const Engine::Vector3 eye = camera->Owner().transform.Position();
    // The sky follows the camera horizontally, so the player can't get closer to its edge, but
    // stays at height 0. A camera at (12, 8, -3) puts it at (12, 0, -3).
    sky->transform.SetPosition({eye.x, 0, eye.z});
}

void VorrimComponent::Pasuse() const {
    // The component is added only after the team's heroes have loaded. Until then, pausing has no
    // effect.
    auto* const walk = selfTeam ? selfTeam->GetComponent<TeamAutoExploreComponent>() : nullptr;
    if (walk) walk->PauseAutoExplore();
}

void VorrimComponent::Resume() const {
    auto* const walk = selfTeam ? selfTeam->GetComponent<TeamAutoExploreComponent>() : nullptr;
    if (walk) walk->ResumeAutoExplore();
}

Team* VorrimComponent::SelfTeam() const { return selfTeam.Get(); }

Body* VorrimComponent::Leader() const { return selfTeam ? selfTeam->Leader() : nullptr; }

void VorrimComponent::ChangeTeamMember(std::vector<TeamMemberData> infos) const {
    if (selfTeam) Team::ChangeTeamMember(selfTeam, std::move(infos)).Forget();
}

Engine::Task<> VorrimComponent::AddOneOtherTeam(std::string memberId, std::vector<TeamMemberData> infos) {
    if (!teamBornTrans) co_return;
    // A member has at most one team here, so a second arrival under the same id replaces the
    // first.
    RemoveOneOtherTeam(memberId);
    const Ref<Team> team = &ComponentFactory::Create<Team>(teamBornTrans.Get(), std::move(memberId));
    // Listed before its heroes load, so that RemoveOneOtherTeam and Dispose can find the team
    // during the wait.
    otherTeams.push_back(team);
    co_await Team::ChangeTeamMember(team, std::move(infos));
}

void VorrimComponent::RemoveOneOtherTeam(std::string_view memberId) {
    const auto found =
        std::ranges::find(otherTeams, memberId, [](const Ref<Team>& team) { return team->MemeberId(); });
    if (found == otherTeams.end()) return;
    // Copied, because erasing invalidates the iterator. The team leaves the list before it is
    // disposed, so the list doesn't keep a disposed team.
    const Ref<Team> team = *found;
    otherTeams.erase(found);
    team->Dispose();
}

void VorrimComponent::SendTeamLeave() const {
    auto* const status = selfTeam ? selfTeam->GetComponent<TeamStatusSyncComponent>() : nullptr;
    // The message contains the leader's position, so a team without heroes sends none.
    if (status && Leader()) status->SendStatusRequest({VorrimDefine::STATUS_LEAVE, 0, Leader()->Position()});
}

std::vector<Body*> VorrimComponent::Monsters() const {
    return monsters ? monsters->Monsters() : std::vector<Body*>();
}

void VorrimComponent::RemoveMonsters(const std::vector<Body*>& deadCreatures) const {
    if (monsters) monsters->RemoveRange(deadCreatures);
}

void VorrimComponent::ControlCreatureMove(Engine::Vector2 dir) const {
    if (selfTeam) selfTeam->ControlCreatureMove(dir);
}

void VorrimComponent::StopControlCreatureMove() const {
    if (selfTeam) selfTeam->StopControlCreatureMove();
}

void VorrimComponent::ForceStopCreatureMove() const {
    // The joystick is released first, as it could otherwise go on steering the team. The team is
    // stopped even if the window isn't open.
    if (auto* const window = UIComponent::Instance().Get("UIJoyStick"))
        window->GetComponent<UIJoyStickComponent>()->Stop();
    StopControlCreatureMove();
}

// Also runs for a scene that is only partly loaded, so each part is checked. The map manager may
// be gone already when the game shuts down.
void VorrimComponent::Dispose() {
    if (IsDisposed()) return;
    if (monsters) monsters->Dispose();
    for (const Ref<Team>& team : std::exchange(otherTeams, {})) team->Dispose();
    if (selfTeam) selfTeam->Dispose();
    auto* const maps = Model::MapComponent::InstanceOrNone();
    if (curMap && maps) maps->Clean();
    Component::Dispose();
}

// Start and end

namespace {

// Number of the latest call of Start. Each call keeps its own number and gives up after a wait if
// the two differ: if call 2 begins while call 1 is loading, call 1 finds 1 != 2 and returns
// without hiding the loading window that call 2 now needs.
int starts = 0;

// A later scene or a battle that replaces this one takes over the loading window.
Engine::Task<> Start(int levelId) {
    const int start = ++starts;
    auto& timer = TimeHelper::Timer();
    if (const Ref<VorrimComponent> before = VorrimComponent::InstanceOrNone()) {
        UIHelper::ShowLoadingUI();
        // Gives the loading window a frame to appear before the old scene is taken down.
        co_await timer.WaitAsync(GameDefine::FRAME_TIME_MS);
        if (start != starts || !before) co_return;
        // The old scene has to be removed before the new one is added below, as the component is a
        // singleton.
        Game::EventSystem().Run(EventIdType::EndVorrim);
    }
    UIHelper::ShowLoadingUI();
    const Ref<VorrimComponent> scene = &Game::Scene().AddComponent<VorrimComponent>(levelId);
    try {
        co_await scene->CreateVorrim(MainLevelComponent::Instance().IsIdle());
    } catch (const Engine::Cancelled&) {
        // Cancelling ends the whole coroutine. Other errors are only logged, so the steps below
        // still hide the loading window and the player gets whatever has loaded.
        throw;
    } catch (...) {
        Engine::LogCaught("Failed to load all of the exploration scene");
    }
    if (!scene || start != starts) co_return;
    UIHelper::HideLoadingUI();
    co_await timer.WaitAsync(GameDefine::FRAME_TIME_MS);
    // Checked again, since the scene may also have ended during this last frame.
    if (!scene || start != starts) co_return;
    const auto& levels = MainLevelComponent::Instance();
    Game::EventSystem().Run(EventIdType::SET_AUTO_EXPLORE, levels.IsIdle());
    // The idle scene has no dialogue: the player has already heard it.
    if (levels.IsIdle()) co_return;
    StoryComponent::Instance().CheckLevelDialogue(StoryDefine::level_start, levelId,
                                                  levels.IsPassLevel(levelId));
}

}  // namespace

void StartVorrimEvent::Run(int levelId, int /*levelType*/) {
    auto* const windows = UIComponent::InstanceOrNone();
    if (!windows) return;  // the rules also run without windows
    windows->HideAll();
    Start(levelId).Forget();
}

void EndVorrim_Event::Run() {
    // Without a scene, this does nothing, so callers can raise the event without checking. It also
    // keeps the effects, camera and audio from being cleaned when no exploration scene is running.
    if (!VorrimComponent::InstanceOrNone()) return;
    Model::EffectComponent::Instance().Clean();
    Model::CameraComponent::Instance().Clean();
    AudioComponent::Instance().Clean();
    Game::Scene().RemoveComponent<VorrimComponent>();
}

void OnReconnected::Run() {
    const auto* const scene = VorrimComponent::InstanceOrNone();
    // A scene with only the player's own team stays, as nobody else could have changed it.
    if (!scene || !scene->IsShared()) return;
    // The scene is ended before BattleEndHandle leads the player back, so the shared one is gone
    // by then.
    Game::EventSystem().Run(EventIdType::EndVorrim);
    LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN, nullptr, false);
}

void VorrimStopMove::Run() {
    if (const auto* scene = VorrimComponent::InstanceOrNone()) scene->ForceStopCreatureMove();
}

void Vorrim_Event::Run(bool isAutoExplore) {
    auto& windows = UIComponent::Instance();
    // Without this window, the player could do nothing in the scene.
    if (!windows.Show(isAutoExplore ? "UILevelChoose" : "UIJoyStick")) {
        Model::Init::OfferRestart().Forget();
        // Returning here also skips the events below, so neither the idle scene nor the login is
        // reported as finished.
        return;
    }
    if (isAutoExplore) {
        Game::EventSystem().Run(EventIdType::LOAD_IDLE_SCENE_FINISH);
    } else {
        windows.Show("UIStartVorrim", MainLevelComponent::Instance().CurLevel());
    }
    Game::EventSystem().Run(EventIdType::AUTO_LOGIN_FINISH);  // the login ends with the first scene
}

}  // namespace Hotfix
