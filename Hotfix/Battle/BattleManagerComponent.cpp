#include "Hotfix/Battle/BattleManagerComponent.h"

#include "Engine/Async/Completion.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleEvents.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Model/Core/IdGenerater.h"

namespace Hotfix {

namespace {

// The stages of a battle at which dialogues can play.
struct Story {
    static constexpr int Start = 1;
    static constexpr int Won = 4, Lost = 5;
    static constexpr int LeavesWinner = 6, LeavesLoser = 7;
};

// Without a seed, the battle can't be replayed as the server played it. Use a random one.
std::shared_ptr<const battle_result> WithSeed(std::shared_ptr<const battle_result> result) {
    if (result->rd_seed() != 0) return result;
    auto seeded = std::make_shared<battle_result>(*result);
    seeded->set_rd_seed(Model::IdGenerater::GenerateId());
    return seeded;
}

// Tears the loading screen apart, so that the boss's arena appears behind it.
Engine::Awaitable<> TearLoadingUI() {
    const auto torn = std::make_shared<Engine::Completion<>>();
    UIComponent::Instance().ShowLoadingTransfer("BattleStart", [torn] { torn->SetResult(); });
    UIComponent::Instance().Hide("UILoading");
    return torn->Wait();
}

// Awaits a part of the show. If it fails, logs why and returns false: the player must not be stuck in the battle.
template <class Result>
Engine::Task<bool> Succeeds(Engine::Task<Result> part, std::string failure) {
    try {
        if constexpr (std::is_void_v<Result>) {
            co_await part;
            co_return true;
        } else {
            co_return co_await part;
        }
    } catch (const Engine::Cancelled&) {
        throw;
    } catch (...) {
        Engine::LogCaught(failure);
    }
    co_return false;
}

void SetEngineTimeScale(float scale) { Engine::Application::Current().clock.timeScale = scale; }

}  // namespace

struct BattleManagerComponent::Running {
    explicit Running(std::shared_ptr<const battle_result> of)
        : config(WithSeed(std::move(of))),
          show(MakeShow()),
          battle(ConfigComponent::Tables(), *config, *show, events) {}

    const std::shared_ptr<const battle_result> config;
    const std::unique_ptr<BattleShow> show;
    BattleEvents events;
    Hotfix::Battle battle;
};

const Battle& BattleManagerComponent::Battle() const { return running->battle; }
const battle_result& BattleManagerComponent::Config() const { return *running->config; }
bool BattleManagerComponent::IsBossBattle() const {
    return Config().battle_type() == BattleDefine::BATTLE_TYPE_BOSS;
}

void BattleManagerComponent::Awake(std::shared_ptr<const battle_result> result) {
    running = std::make_shared<Running>(std::move(result));  // may throw if tables are damaged
    UIComponent::Instance().HideAll();
    BGMComponent::Instance().Stop();  // the battle has its own music
    UIHelper::ShowLoadingUI();
    Play().Forget();
}

Engine::Task<> BattleManagerComponent::Play() {
    const auto held = running;
    bool isShown = co_await Succeeds(held->show->Prepare(held->battle), "The battle couldn't be prepared");
    // A battle may start while the first scene loads, which would have completed the login.
    if (!UIHelper::MayShowLoading) Game::EventSystem().Run(EventIdType::AUTO_LOGIN_FINISH);
    isShown = isShown && co_await Succeeds(Enter(), "The entrance of a battle failed");
    if (!isShown) UIHelper::HideLoadingUI();
    if (isLeaving) co_return;
    if (!isShown) {
        // Show the message after the window has opened to which the player returns.
        const auto saySo = []() -> Engine::Task<> {
            ShowSystemTips(LanguageHelper::Get("battle_not_shown"));
            co_return;
        };
        LevelManagerComponent::Instance().BattleEndHandle(held->config->level_type(), saySo, false);
        co_return;
    }
    SetBattleTimeScale(battleTimeScale);
    held->show->PlayStory(Story::Start, nullptr, [self = Ref<BattleManagerComponent>(this), held] {
        if (!self) return;
        held->battle.Start();
        self->isPlaying = true;
    });
}

Engine::Task<> BattleManagerComponent::Enter() {
    const auto held = running;
    if (IsBossBattle()) {
        co_await TearLoadingUI();
    } else {
        UIHelper::HideLoadingUI();
    }
    BGMComponent::Instance().PlayBattleMusic(held->config->level_id(), held->config->level_type());
    // Read the speed now, as the HUD shows it from the start, but apply it only after the entrance.
    const float usual =
        static_cast<float>(ConstHelper::GetConst(ConstProtoDefine::CONST_BATTLE_SPEED_1)) / 1000.0f;
    battleTimeScale = PlayerPrefsHelper::GetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, usual);
    co_await held->show->Open(held->battle);
}

void BattleManagerComponent::SetBattleTimeScale(float scale) {
    // Saved settings may contain invalid values.
    battleTimeScale = scale > 0.0f && scale <= 10.0f ? scale : 1.0f;
    SetEngineTimeScale(Speed() * running->battle.Time.TimeScale());
}

float BattleManagerComponent::Speed() const {
    return running->battle.Features.IsInBlackRoom() ? 1.0f : battleTimeScale;
}

void BattleManagerComponent::Update() {
    const auto held = running;
    const auto scale = [&] { return Speed() * held->battle.Time.TimeScale(); };
    const float scaleBefore = scale();
    // The development menu pauses the game while it is open, then continues it at normal speed.
    if (isPlaying && scaleBefore != 0.0f) {
        if (Engine::Application::Current().clock.timeScale == 0.0f) return;
        SetEngineTimeScale(scaleBefore);
    }
    for (due += Speed(); isPlaying && due >= 1.0f && scale() == scaleBefore; due -= 1.0f) {
        held->battle.Frame();
        if (held != running) return;  // the battle has been left
        if (!held->battle.IsOver()) continue;
        isPlaying = false;
        SetBattleTimeScale(battleTimeScale);  // the last blow may have slowed the battle down
        Finish().Forget();
        return;
    }
    if (scale() != scaleBefore) {
        due = 0.0f;  // the animations continue at the new speed, too
        SetBattleTimeScale(battleTimeScale);
    }
    if (!isPlaying) due = 0.0f;
}

Engine::Task<> BattleManagerComponent::Finish() {
    const auto held = running;
    const int winner = held->config->win_faction();
    // Show the result even if this fails.
    co_await Succeeds(held->show->Close(held->battle, winner), "The closing scene of a battle failed");
    if (isLeaving) co_return;
    shownWinner = winner;
    held->show->PlayStory(winner == BattleDefine::FACTION_1 ? Story::Won : Story::Lost, nullptr, [] {
        SetEngineTimeScale(1.0f);  // windows must not run at the battle's speed
        Game::EventSystem().Run(EventIdType::BATTLE_RESULT_SHOW);
    });
}

void BattleManagerComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    running.reset();
    SetEngineTimeScale(1.0f);
}

void BattleClientMsgHander::Run(std::shared_ptr<const update_battle_result_s2c> message) {
    const std::shared_ptr<const battle_result> result(message, &message->result());
    BattleDefine::CLIENT_BATTLE_ID = result->id();
    Game::EventSystem().Run(EventIdType::BATTLE_RESULT_HANDLE, result);
    Game::EventSystem().Run(EventIdType::EndVorrim);
    Game::EventSystem().Run(EventIdType::BATTLE_START, result);
}

void BattleServerMsgHander::Run(std::shared_ptr<const battle_check_s2c> message) {
    auto result = std::make_shared<battle_result>();
    result->set_id(BattleDefine::CLIENT_BATTLE_ID + 1);
    result->set_level_id(message->level_id());
    result->set_level_type(message->level_type());
    result->set_battle_type(message->battle_type());
    result->set_rd_seed(message->rd_seed());
    *result->mutable_units() = message->units();
    BattleDefine::CLIENT_BATTLE_ID = result->id();
    Game::EventSystem().Run(EventIdType::EndVorrim);
    Game::EventSystem().Run(EventIdType::BATTLE_START,
                            std::shared_ptr<const battle_result>(std::move(result)));
}

void BattleStart_Event::Run(std::shared_ptr<const battle_result> result) {
    if (!BattleManagerComponent::MakeShow) return;
    Game::Scene().RemoveComponent<BattleManagerComponent>();
    Game::Scene().AddComponent<BattleManagerComponent>(std::move(result));
}

void BattleManagerComponent::AfterLeaving(std::function<void()> next) {
    auto* const battle = InstanceOrNone();
    if (!battle || !battle->isLeaving) return next();
    battle->afterLeaving = std::move(next);
}

void BattleManagerComponent::Leave() {
    if (std::exchange(isLeaving, true)) return;
    const auto held = running;
    UIComponent::Instance().HideAll();
    isPlaying = false;  // the battle must not continue behind its last dialogue
    const int winner = shownWinner.value_or(held->battle.Logic.WinFaction());
    const int story = winner == BattleDefine::FACTION_1 ? Story::LeavesWinner : Story::LeavesLoser;
    held->show->PlayStory(story, nullptr, [self = Ref<BattleManagerComponent>(this)] {
        if (!self) return;
        const auto next = std::exchange(self->afterLeaving, nullptr);
        Game::Scene().RemoveComponent<BattleManagerComponent>();
        if (next) next();
    });
}

void BattleEnd_Event::Run(std::int64_t battleId) {
    auto* battle = BattleManagerComponent::InstanceOrNone();
    if (battle && battle->Config().id() == battleId) battle->Leave();
}

}  // namespace Hotfix
