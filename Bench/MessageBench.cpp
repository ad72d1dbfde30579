#include <benchmark/benchmark.h>

#include "Hotfix/Net/MessagePool.h"
#include "Hotfix/Net/OpcodeRegistry.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/items.pb.h"

// From received bytes to a decoded message, beside what the protocol-buffers runtime needs for the same
// bytes. The pool must stay within 1.3 times the runtime, for a large message and for a small one.
namespace Hotfix {
namespace {

std::string Sid(int number) { return "65f1c0de" + std::to_string(1'000'000'000'000'000 + number); }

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

update_item_s2c SmallPush() {
    update_item_s2c push;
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
    message.set_name(OpcodeOf<Message>());
    return message.SerializeAsString();
}

template <auto Make>
void Runtime(benchmark::State& state) {
    const std::string frame = Frame(Make());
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

BENCHMARK(Runtime<Roster>);
BENCHMARK(Pool<Roster>);
BENCHMARK(Runtime<SmallPush>);
BENCHMARK(Pool<SmallPush>);

}  // namespace
}  // namespace Hotfix
