/*
 * Sets up the model scene and the logic scene linked to it, with the record components but no
 * windows, and closes both after the test. Requests of the logic reach gameServerCall, which looks
 * up the test's answer by message type. Pushes take the other way, from a message to the
 * dispatcher. Recorded events collect in one static string.
 */
#include "Tests/Support/GameRecords.h"

#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Net/OpcodeRegistry.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Units/NumericWatcherComponent.h"
#include "Model/Config/ConfigComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimeHelper.h"

namespace {

// Wraps a message that is already there in a task, as gameServerCall has to return one.
Engine::Task<Hotfix::MessagePointer> Reply(Hotfix::MessagePointer message) { co_return message; }

}  // namespace

GameRecords::GameRecords(Model::ReadAsset tables) {
    Hotfix::AnyLogicStatic::ResetAll();
    Model::TimeHelper::UpdateServerTime(Model::TimeHelper::ClientNow());  // the last test may have moved it
    auto& host = Model::Game::Scene();
    host.AddComponent<Model::UIEventComponent>();
    host.AddComponent<Model::ConfigComponent>(std::move(tables));

    // Holds a pointer to this fixture, so it can be called only while the fixture lives. A type
    // without an answer gets a null reply.
    Hotfix::gameServerCall = [this](const google::protobuf::Message& request) {
        const auto answer = answers.find(request.GetDescriptor());
        return Reply(answer == answers.end() ? nullptr : answer->second(request));
    };

    auto& scene = Hotfix::Game::Scene();
    scene.ModelScene = &host;
    scene.AddComponent<Hotfix::NumericWatcherComponent>();
    scene.AddComponent<Hotfix::MessageDispatherComponent>();
    scene.AddComponent<Hotfix::LevelManagerComponent>();
    scene.AddComponent<Hotfix::RoleComponent>();
    scene.AddComponent<Hotfix::TeamManagerComponent>();
    Hotfix::Game::Player().AddComponent<Hotfix::PlayerComponent>(std::int64_t{1});
}

GameRecords::~GameRecords() {
    // Closed first, as the logic scene holds a pointer to the model scene.
    Hotfix::Game::Close();
    Model::Game::Close();
    // Static, so events that a test didn't fetch would otherwise show up in the next one.
    recorded.clear();
}

void GameRecords::PushHeroes(const std::vector<Hotfix::role_info>& heroes) {
    Hotfix::update_role_s2c push;
    push.mutable_roles()->Add(heroes.begin(), heroes.end());
    Push(push);
}

void GameRecords::PushItems(const std::vector<Hotfix::item_info>& items) {
    Hotfix::update_item_s2c push;
    push.mutable_items()->Add(items.begin(), items.end());
    Push(push);
}

Hotfix::role_info GameRecords::Hero(const std::string& sid, int tid, const Values& values) {
    Hotfix::role_info hero;
    hero.set_sid(sid);
    hero.set_tid(tid);
    for (const auto& [key, value] : values) {
        Hotfix::props& each = *hero.add_props();
        each.set_k(key);
        each.set_v(value);
    }
    return hero;
}

Hotfix::item_info GameRecords::Item(const std::string& sid, int tid, std::int64_t count) {
    Hotfix::item_info item;
    item.set_sid(sid);
    item.set_tid(tid);
    item.set_count(count);
    return item;
}

void GameRecords::Note(std::string_view name, const std::vector<std::string>& arguments) {
    recorded += std::string(name) + "(";
    // The text so far decides on the comma: right after the bracket there is none. The arguments 7
    // and 2 of an event A give "A(7,2) ".
    for (const std::string& argument : arguments) recorded += (recorded.ends_with('(') ? "" : ",") + argument;
    recorded += ") ";
}

void GameRecords::RegisterEvent(std::string_view id, std::shared_ptr<Framework::IEvent> handler) {
    Hotfix::Game::EventSystem().RegisterEvent(std::string(id), std::move(handler));
}

void GameRecords::Push(const std::shared_ptr<const google::protobuf::Message>& message) {
    // The opcode comes from the message's type, not from its `name` field, so tests needn't fill
    // that in.
    Hotfix::MessageDispatherComponent::Instance().Handle(Hotfix::OpcodeOf(*message->GetDescriptor()),
                                                         message);
}
