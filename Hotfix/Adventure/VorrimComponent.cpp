#include "Hotfix/Adventure/VorrimComponent.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/Team.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/Windows/UIJoyStickComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Core/TimeHelper.h"
#include "Hotfix/Guide/StoryComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/Core/RandomHelper.h"
#include "Model/Core/TimerComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"

namespace Hotfix {

using Engine::SceneObject;

Engine::Task<> VorrimComponent::CreateVorrim() {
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
    // Any but the last, which is only taken when there is no other.
    const int count = std::max(places->ChildCount() - 1, 1);
    SceneObject* const place = places->Child(Model::RandomHelper::RandomNumber(0, count));
    InitCamera(*place, chapter.c_scene_id);

    Team& team = ComponentFactory::Create<Team>();
    selfTeam = &team;
    const bool isAutoExplore = MainLevelComponent::Instance().IsIdle();
    const TeamData& mainTeam = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN);
    co_await Team::CreateSelfTeam(
        &team,
        isAutoExplore ? IdleManagerComponent::Instance().GetAllTeamMembers() : mainTeam.GetAllTeamMembers(),
        place);
    if (Body* const leader = selfTeam->Leader()) {
        Model::CameraComponent::Instance().SetFollowTarget(&leader->Model(), true);
    }
    selfTeam->ShowTeamMemebers();
    selfTeam->AddComponent<TeamAutoExploreComponent>().SetAutoExplore(isAutoExplore);
}

SceneObject* VorrimComponent::Part(std::string_view name) const {
    SceneObject* const part = curMap ? curMap->GetConfigTransform(name) : nullptr;
    if (!part) Log::Error(Engine::Format("The land of level {0} has no '{1}'", levelId, name));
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
    if (!view)
        return Log::Error(Engine::Format("A place in the land of level {0} has no 'InitCamera'", levelId));
    camera.Init(view->transform.Position(), view->transform.EulerAngles(), static_cast<float>(scene.fov),
                static_cast<float>(scene.farclip));
    camera.SetFollowCamera(bornPlace.Parent()->Get<Model::CameraFollowConfig>());
}

// One a frame.
Engine::Task<> VorrimComponent::InitMapEffect(std::vector<int> effects) {
    const Engine::Handle<SceneObject> anchor = Engine::Application::Current().scene.Find("GlobleEffectPos");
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
    sky->transform.SetPosition({eye.x, 0, eye.z});
}

void VorrimComponent::Pasuse() const {
    auto* const walk = selfTeam ? selfTeam->GetComponent<TeamAutoExploreComponent>() : nullptr;
    if (walk) walk->PauseAutoExplore();
}

void VorrimComponent::Resume() const {
    auto* const walk = selfTeam ? selfTeam->GetComponent<TeamAutoExploreComponent>() : nullptr;
    if (walk) walk->ResumeAutoExplore();
}

void VorrimComponent::ControlCreatureMove(Engine::Vector2 dir) const {
    if (selfTeam) selfTeam->ControlCreatureMove(dir);
}

void VorrimComponent::StopControlCreatureMove() const {
    if (selfTeam) selfTeam->StopControlCreatureMove();
}

void VorrimComponent::ForceStopCreatureMove() const {
    if (auto* const window = UIComponent::Instance().Get("UIJoyStick"))
        window->GetComponent<UIJoyStickComponent>()->Stop();
    StopControlCreatureMove();
}

void VorrimComponent::Dispose() {
    if (IsDisposed()) return;
    if (selfTeam) selfTeam->Dispose();
    auto* const maps = Model::MapComponent::InstanceOrNone();
    if (curMap && maps) maps->Clean();
    Component::Dispose();
}

// Its life

namespace {

Engine::Task<> Start(int levelId) {
    auto& timer = TimeHelper::Timer();
    if (VorrimComponent::InstanceOrNone()) {
        UIHelper::ShowLoadingUI();
        co_await timer.WaitAsync(GameDefine::FRAME_TIME_MS);
        Game::EventSystem().Run(EventIdType::EndVorrim);
    }
    UIHelper::ShowLoadingUI();
    const Ref<VorrimComponent> scene = &Game::Scene().AddComponent<VorrimComponent>(levelId);
    try {
        co_await scene->CreateVorrim();
    } catch (const Engine::Cancelled&) {
        throw;  // the loading window belongs to whoever took its place
    } catch (...) {
        Engine::LogCaught("The exploration scene isn't whole");
    }
    if (!scene) co_return;
    UIHelper::HideLoadingUI();
    co_await timer.WaitAsync(GameDefine::FRAME_TIME_MS);
    if (!scene) co_return;
    const auto& levels = MainLevelComponent::Instance();
    Game::EventSystem().Run(EventIdType::SET_AUTO_EXPLORE, levels.IsIdle());
    // Who only rests here has heard it.
    if (levels.IsIdle()) co_return;
    StoryComponent::Instance().CheckLevelDialogue(StoryDefine::level_start, levelId,
                                                  levels.IsPassLevel(levelId));
}

}  // namespace

void StartVorrimEvent::Run(int levelId, int /*levelType*/) {
    auto* const windows = UIComponent::InstanceOrNone();
    if (!windows) return;  // the rules run without a picture too
    windows->HideAll();
    Start(levelId).Forget();
}

void EndVorrim_Event::Run() {
    if (!VorrimComponent::InstanceOrNone()) return;
    Model::EffectComponent::Instance().Clean();
    Model::CameraComponent::Instance().Clean();
    AudioComponent::Instance().Clean();
    Game::Scene().RemoveComponent<VorrimComponent>();
}

void VorrimStopMove::Run() {
    if (const auto* scene = VorrimComponent::InstanceOrNone()) scene->ForceStopCreatureMove();
}

void Vorrim_Event::Run(bool isAutoExplore) {
    if (isAutoExplore) {
        UIComponent::Instance().Show("UILevelChoose");
        Game::EventSystem().Run(EventIdType::LOAD_IDLE_SCENE_FINISH);
    } else {
        UIComponent::Instance().Show("UIStartVorrim", MainLevelComponent::Instance().CurLevel());
    }
    Game::EventSystem().Run(EventIdType::AUTO_LOGIN_FINISH);  // the login ends with the first scene
}

}  // namespace Hotfix
