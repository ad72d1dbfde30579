/*
 * Feeds arbitrary bytes to one of four local servers and aborts if an HTTP server closes without
 * an answer. The HTTP component, the message service and the stream service are created once and
 * serve all inputs, while the datagram service is new each time. The servers work only when they
 * are updated, so every request brings a function that does this.
 */
#include "Tests/Support/RawPeer.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Model/Core/Game.h"
#include "Model/Net/Transports/HService.h"
#include "Model/Net/Transports/HttpComponent.h"
#include "Model/Net/Transports/KService.h"
#include "Model/Net/Transports/TService.h"

using namespace Model;

namespace {

struct Order {
    int Id = 0;
    std::string name;
    std::vector<int> numbers;
    using json = JsonFields<&Order::Id, &Order::name, &Order::numbers>;
};

class Clerk : public AHttpHandler {
public:
    void Describe(HttpRoutes& routes) override {
        // The names are in the order of the parameters of Get.
        routes.Get("/get", &Clerk::Get, {"id", "name"});
        routes.Post("/post", &Clerk::Post);
    }
    HttpResult Get(int id, std::string name) { return Ok(name, std::int64_t{id}); }
    Order Post(Order order) { return order; }
};

int PortOf(const std::string& address) {
    // Port 0 lets the system choose, so the real port has to be read from the address. atoi stops
    // at a slash after the number.
    const std::string from = address.substr(address.rfind(':') + 1);
    return std::atoi(from.c_str());
}

void Echo(const std::shared_ptr<AChannel>& channel) {
    // A shared pointer in the callback would make the channel own itself, and it would never be
    // freed.
    channel->ReadCallback = [raw = channel.get()](const Packet& packet) { raw->Send(packet); };
}

struct Servers {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    HttpComponent& http =
        Game::Scene().AddComponent<HttpComponent>(HttpConfig{"http://127.0.0.1:0/"}, AppType::Gate);
    HService messages{"http://127.0.0.1:0/"};
    TService stream{"127.0.0.1:0"};

    Servers() {
        messages.AcceptCallback = Echo;
        stream.AcceptCallback = Echo;
    }
};

// Sends datagrams: after a greeting, each begins with its length.
void SendDatagrams(Engine::Application& app, std::string_view bytes) {
    KService service("127.0.0.1:0");
    service.AcceptCallback = Echo;
    RawUdpPeer peer(PortOf(service.Address()));
    peer.Send(RawUdpPeer::Words({1, 5000}));
    service.Update();
    // Without an accepted channel, the datagrams below would test nothing.
    if (service.Count() != 1) std::abort();
    while (!bytes.empty()) {
        // For the bytes 2, 'a', 'b', 0 this sends "ab" and then an empty datagram. A length beyond
        // the end takes what is left.
        const std::size_t length = static_cast<std::uint8_t>(bytes.front());
        bytes.remove_prefix(1);
        peer.Send(bytes.substr(0, length));
        // Removing more than there is would be undefined.
        bytes.remove_prefix(std::min(length, bytes.size()));
        app.Step();
        service.Update();
    }
}

}  // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    Engine::SetLogLevel(static_cast<Engine::LogLevel>(static_cast<int>(Engine::LogLevel::Error) + 1));
    // Has to happen before the first input, which creates the servers and the scene.
    Game::additions.push_back([](Framework::Registry& registry) { registry.Add<Clerk>(AppType::Gate, ""); });
    return 0;
}

// Bytes for the servers that a client can start. The first byte selects the server. Every connection must be
// answered or closed.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static Servers servers;
    if (size == 0) return 0;
    const std::string_view bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
    switch (data[0] % 4) {
        case 0:
            if (RawPeer::Ask(servers.http.Port(), bytes, [] { servers.http.Update(); }).empty()) std::abort();
            break;
        case 1:
            if (RawPeer::Ask(PortOf(servers.messages.Address()), bytes, [] {
                    servers.messages.Update();
                }).empty())
                std::abort();
            break;
        case 2:
            // Silence is a valid reaction to an incomplete packet, so the answer isn't checked.
            RawPeer::Ask(PortOf(servers.stream.Address()), bytes, [] { servers.stream.Update(); });
            break;
        case 3:
            SendDatagrams(servers.app, bytes);
            break;
    }
    return 0;
}
