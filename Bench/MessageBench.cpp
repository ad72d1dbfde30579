/*
 * Compares three ways of handling the same serialized message. Runtime parses it with protocol
 * buffers into a known type, Pool lets MessagePool find the type and decode it, and Handler also
 * dispatches the result to a registered handler. Roster and SmallPush make the large and the small
 * message, and Frame turns either into bytes before the timing starts.
 */
#include <benchmark/benchmark.h>

#include "Engine/Core/Application.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Net/MessagePool.h"
#include "Hotfix/Net/OpcodeRegistry.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Model/Core/Game.h"

// From received bytes to the message's handler, compared with the protocol-buffers runtime decoding the same
// bytes. Must stay within 1.3 times the runtime's time, for large and for small messages.
namespace Hotfix {
namespace {

// Gives 24 characters for the numbers used here: 8 fixed ones and 16 digits. That is too long for
// the usual internal string buffers, so decoding has to allocate them.
std::string Sid(int number) { return "65f1c0de" + std::to_string(1'000'000'000'000'000 + number); }

// Holds 200 heroes with 4,000 attributes and 1,000 worn pieces. The sid numbers don't overlap:
// heroes use 0 to 199, gear 1001 to 2000 and artifacts 5000 to 5199.
get_bag_role_info_s2c Roster() {
    get_bag_role_info_s2c roster;
    roster.set_code(200);
    for (int i = 0; i < 200; ++i) {
        role_info& hero = *roster.add_roles();
        hero.set_sid(Sid(i));
        hero.set_tid(10'000 + i);
        for (int k = 1; k <= 20; ++k) {
            props& attribute = *hero.add_props();
            attribute.set_k(k * 10);
            attribute.set_v(i * k * 37);
        }
        for (int part = 1; part <= 5; ++part) {
            equiped_info& worn = *hero.add_equips();
            worn.set_pos(part);
            worn.set_equip_sid(Sid(1000 + i * 5 + part));
        }
        hero.set_artifact_sid(Sid(5000 + i));
    }
    return roster;
}

// A message like a push of three items, but of a type without a handler.
get_bag_item_info_s2c SmallPush() {
    get_bag_item_info_s2c push;
    for (int i = 0; i < 3; ++i) {
        item_info& item = *push.add_items();
        item.set_sid(Sid(i));
        item.set_tid(1'010'001 + i);
        item.set_count(5'000 * i + 1);
    }
    return push;
}

template <class Message>
std::string Frame(Message message) {
    // Decode receives nothing but the bytes, so the message must carry its own opcode.
    message.set_name(OpcodeOf<Message>());
    return message.SerializeAsString();
}

template <auto Make>
void Runtime(benchmark::State& state) {
    const std::string frame = Frame(Make());
    // Reused between iterations: parsing clears it but can keep its memory, which favours the
    // baseline.
    decltype(Make()) message;
    for (auto _ : state) {
        message.ParseFromString(frame);
        benchmark::DoNotOptimize(message);
    }
}

template <auto Make>
void Pool(benchmark::State& state) {
    const std::string frame = Frame(Make());
    for (auto _ : state) benchmark::DoNotOptimize(MessagePool::Instance().Decode(frame));
}

template <class Message>
struct Reader : AMHandler<Message> {
    // Does next to nothing, so the measured time is that of decoding and dispatching.
    void Run(std::shared_ptr<const Message> message) override { benchmark::DoNotOptimize(message); }
};

template <auto Make>
void Handler(benchmark::State& state) {
    using Message = decltype(Make());
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    // Set before the scene is first used here, so that the reader is known when the dispatcher is
    // added.
    Game::additions = {[](Registry& registry) { registry.Add<Reader<Message>>(); }};
    auto& dispatcher = Game::Scene().AddComponent<MessageDispatherComponent>();
    const std::string frame = Frame(Make());
    for (auto _ : state) {
        Received received = MessagePool::Instance().Decode(frame);
        dispatcher.Handle(received.opcode, std::move(received.message));
    }
    // Closes the games while app still exists. Clearing the additions afterwards keeps this reader
    // out of the next benchmark in the same process.
    Game::Close();
    Model::Game::Close();
    Game::additions.clear();
}

BENCHMARK(Runtime<Roster>);
BENCHMARK(Pool<Roster>);
BENCHMARK(Handler<Roster>);
BENCHMARK(Runtime<SmallPush>);
BENCHMARK(Pool<SmallPush>);
BENCHMARK(Handler<SmallPush>);

}  // namespace
}  // namespace Hotfix
