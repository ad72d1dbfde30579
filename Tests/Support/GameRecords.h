#pragma once

#include <gtest/gtest.h>

#include <numeric>

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Application.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Model/Config/ConfigTables.h"
#include "Model/UI/UIEventComponent.h"
#include "Practice/Pack/Content.h"

// A fixture with the records of the game logic, the test's own tables, and no windows. Server messages are
// passed directly to the message handlers.
class GameRecords : public testing::Test {
protected:
    explicit GameRecords(Model::ReadAsset tables);
    ~GameRecords() override;

    // Handles a message as the session handles a push.
    template <class Message>
    void Push(const Message& message) {
        Push(std::shared_ptr<const google::protobuf::Message>(std::make_shared<const Message>(message)));
    }
    void Push(const std::shared_ptr<const google::protobuf::Message>& message);
    void PushHeroes(const std::vector<Hotfix::role_info>& heroes);
    void PushItems(const std::vector<Hotfix::item_info>& items);

    // Answers requests of one type in place of the game server. The reply's code is 200 by default. All other
    // requests get no reply.
    template <class Request, class Reply>
    void Answer(std::function<Reply(const Request&)> answer) {
        answers[Request::descriptor()] = [answer =
                                              std::move(answer)](const google::protobuf::Message& request) {
            auto reply = std::make_shared<Reply>(answer(static_cast<const Request&>(request)));
            if (reply->code() == 0) reply->set_code(200);
            return reply;
        };
    }

    using Values = std::map<int, std::int64_t>;
    static Hotfix::role_info Hero(const std::string& sid, int tid, const Values& values = {});
    static Hotfix::item_info Item(const std::string& sid, int tid, std::int64_t count = 1);

    // Records each event with its arguments.
    template <class... A>
    void Record(const Hotfix::WindowEvent<A...>& event) {
        Model::UIEventComponent::Instance().AddListener(
            event, [id = event.id](A... arguments) { Note(id, {TextOf(arguments)...}); });
    }
    template <class... A>
    void Record(const Hotfix::Event<A...>& event) {
        RegisterEvent(event.id, std::make_shared<Listener<A...>>(event.id));
    }
    // Returns the events since the last call: "UpdateRoleSkill(7) UpdateRole() ".
    static std::string Recorded() { return std::exchange(recorded, {}); }

    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};

private:
    // The start-up texts, which determine the language.
    std::unique_ptr<Engine::Bundle> resources =
        Engine::Bundle::Load(Practice::PackFolder() / "Application" / "Resources.bundle");

    template <class... A>
    struct Listener : Framework::AEvent<A...> {
        explicit Listener(std::string_view id) : id(id) {}
        void Run(A... arguments) override { Note(id, {TextOf(arguments)...}); }
        std::string_view id;
    };
    static std::string TextOf(const std::string& text) { return text; }
    static std::string TextOf(std::int64_t number) { return std::to_string(number); }
    static std::string TextOf(const std::vector<std::string>& texts) {
        return std::accumulate(texts.begin(), texts.end(), std::string());
    }
    static void Note(std::string_view name, const std::vector<std::string>& arguments);
    static void RegisterEvent(std::string_view id, std::shared_ptr<Framework::IEvent> handler);

    inline static std::string recorded;
    using AnswerMessage =
        std::function<std::shared_ptr<const google::protobuf::Message>(const google::protobuf::Message&)>;
    std::map<const google::protobuf::Descriptor*, AnswerMessage> answers;
};
