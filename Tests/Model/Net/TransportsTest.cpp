/*
 * Checks the packet transports over KCP and TCP, from the protocol and the parser up to services
 * and channels. Exchange holds the test that both services must pass: connect, send a message
 * there and back, then disconnect. The KCP class is also tested without sockets, with vectors as a
 * bad network, and the service with raw datagrams from a peer and a stranger. Nothing arrives by
 * itself: the tests must keep updating the services, and the stepped clock lets timeouts of many
 * seconds pass quickly.
 */
#include "Tests/Support/RawPeer.h"

#include <gtest/gtest.h>

#include <thread>

#include "Engine/Core/Application.h"
#include "Model/Core/Game.h"
#include "Model/Net/Transports/KCP.h"
#include "Model/Net/Transports/KService.h"
#include "Model/Net/Transports/NetworkComponent.h"
#include "Model/Net/Transports/PacketParser.h"
#include "Model/Net/Transports/TService.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Model;

namespace {

// With 20,003 bytes, the message is much longer than a network frame, so it has to be split and
// put together again.
const Packet message{7, 1003, std::string(20'000, 'x') + "end"};

// Sends a message to the server and back.
template <class Service>
void Exchange() {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    Service server("127.0.0.1:0"), client;
    std::shared_ptr<AChannel> accepted;
    server.AcceptCallback = [&](const std::shared_ptr<AChannel>& channel) {
        // Keeps the server's end, whose error callback is set further down.
        accepted = channel;
        // A plain pointer, because a channel that is owned by its own callback would never be
        // freed.
        channel->ReadCallback = [raw = channel.get()](const Packet& packet) { raw->Send(packet); };
    };
    const auto channel = client.ConnectChannel(server.Address());
    std::optional<Packet> answer;
    channel->ReadCallback = [&](const Packet& packet) {
        // The server returns both packets, so this exception comes first. The real message must
        // still arrive after it.
        if (packet.Opcode == 1) throw std::runtime_error("the callback failed");
        answer = packet;
    };
    ExpectedLog expected{"the callback failed"};
    channel->Send({0, 1, "this one fails"});
    channel->Send(message);
    // Returns whether the condition came true within 2000 rounds of at least a millisecond. Both
    // services need their updates here, since they share this thread.
    const auto run = [&](const auto& until) {
        for (int i = 0; i < 2000 && !until(); ++i) {
            app.Step();
            client.Update();
            server.Update();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return until();
    };
    ASSERT_TRUE(run([&] { return answer.has_value(); }));
    EXPECT_EQ(*answer, message);
    int error = 0;
    // Set before the client's end is disposed, so that the server's end can report the
    // disconnection. Afterwards, neither service may keep a channel.
    accepted->ErrorCallback = [&](int why) { error = why; };
    channel->Dispose();
    EXPECT_TRUE(run([&] { return error != 0; }));
    EXPECT_EQ(error, ErrorCode::ERR_SocketDisconnected);
    EXPECT_EQ(server.Count() + client.Count(), 0u);
    EXPECT_THROW(channel->Send(message), std::logic_error);
}

}  // namespace

TEST(Transports, KcpSurvivesLostDuplicatedAndReorderedDatagrams) {
    std::vector<std::string> toB, toA;
    KCP a(1, [&](std::string_view datagram) { toB.emplace_back(datagram); });
    KCP b(1, [&](std::string_view datagram) { toA.emplace_back(datagram); });
    // A fixed start makes the losses the same in each run, so that a failure can be repeated.
    std::uint32_t dice = 1;
    const auto carry = [&](std::vector<std::string>& datagrams, KCP& to) {
        // Empties the queue first. What isn't delivered below is gone, and the sender has to
        // notice that and repeat it.
        auto all = std::exchange(datagrams, {});
        for (std::size_t i = 0; i < all.size(); ++i) {
            dice = dice * 1664525 + 1013904223;
            // Takes the upper 8 bits, as the lower ones of such a generator repeat after short
            // periods. Of the 256 values, 0 to 63 lose the datagram, 64 to 127 swap it with the
            // last one, and 64 to 159 deliver it twice.
            const auto what = dice >> 24;
            if (what < 64) continue;
            if (what < 128) std::swap(all[i], all.back());
            to.Input(all[i]);
            if (what < 160) to.Input(all[i]);
        }
    };
    std::vector<std::string> sent, got;
    // Each text has its own letter, from 'a' to 'e', so texts that are mixed up or out of order
    // can't be equal to the sent ones.
    for (std::size_t size : {1, 446, 447, 65'535, 3})
        sent.emplace_back(size, static_cast<char>('a' + sent.size()));
    for (const auto& text : sent) EXPECT_TRUE(a.Send(text));
    // A message of 256 full payloads is refused as a whole.
    EXPECT_FALSE(a.Send(std::string(256 * KCP::MostPayload, 'x')));
    // The clock starts 256 before the end of the 32-bit range. The 26th step takes it past zero to
    // 4, so the protocol must cope with a time that wraps around.
    for (std::uint32_t now = 0xffffff00; got.size() < sent.size() && now != 60'000; now += 10) {
        a.Update(now);
        b.Update(now);
        carry(toB, b);
        carry(toA, a);
        while (auto text = b.Recv()) got.push_back(std::move(*text));
    }
    // A plain comparison, because EXPECT_EQ would print texts of up to 65,535 letters.
    EXPECT_TRUE(got == sent) << got.size();
    EXPECT_FALSE(b.Input("short"));
}

TEST(Transports, KcpIgnoresOtherSenders) {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    KService service("127.0.0.1:0");
    std::vector<std::shared_ptr<AChannel>> accepted;
    std::vector<int> errors;
    service.AcceptCallback = [&](const std::shared_ptr<AChannel>& channel) {
        accepted.push_back(channel);
        channel->ErrorCallback = [&](int error) { errors.push_back(error); };
    };
    const std::string address = service.Address();
    const int port = std::stoi(address.substr(address.rfind(':') + 1));
    RawUdpPeer peer(port), stranger(port);
    constexpr std::uint32_t SYN = 1, ACK = 2, FIN = 3;
    const auto words = RawUdpPeer::Words;
    // One update lies between sending and reading, so the result is the service's immediate
    // answer, or empty if it ignored the datagram.
    const auto say = [&](RawUdpPeer& who, const std::string& datagram) {
        who.Send(datagram);
        service.Update();
        return who.Read();
    };
    // The ACK may get lost, so the peer repeats its SYN. The stranger has the same id by chance.
    EXPECT_EQ(say(peer, words({SYN, 5000})), words({ACK, 5000, 1001}));
    EXPECT_EQ(say(peer, words({SYN, 5000})), words({ACK, 5000, 1001}));
    EXPECT_EQ(say(stranger, words({SYN, 5000})), words({ACK, 5000, 1002}));
    // Three datagrams to ignore: a SYN with a byte too many, one that is too short, and a FIN with
    // the right ids of the peer's channel that comes from the stranger's address.
    say(peer, words({SYN, 5000}) + "x");
    say(peer, "abc");
    say(stranger, words({FIN, 5000, 1001}));
    EXPECT_EQ(accepted.size(), 2u);
    EXPECT_EQ(service.Count(), 2u);

    // Speaks for the peer on channel 1001. Update makes it send what was queued.
    KCP kcp(1001, [&](std::string_view datagram) { peer.Send(datagram); });
    kcp.Send("ab");  // too short for an opcode
    kcp.Update(1);
    service.Update();
    // Exactly one error so far, so the ignored datagrams above have caused none.
    EXPECT_EQ(errors, std::vector{ErrorCode::ERR_PacketParserError});
    // The same kind of FIN works for the stranger's own channel. The other channel has already
    // gone with its parser error, which leaves none.
    say(stranger, words({FIN, 5000, 1002}));
    EXPECT_EQ(errors.back(), ErrorCode::ERR_SocketDisconnected);
    EXPECT_EQ(service.Count(), 0u);

    // Until its SYN is acknowledged, all other datagrams for a channel are ignored.
    const auto channel = service.ConnectChannel(peer.Address());
    int end = 0;
    channel->ErrorCallback = [&](int error) { end = error; };
    const auto id = static_cast<std::uint32_t>(channel->Id);
    while (!peer.Read().empty()) {
    }
    // Data from the right address but before the ACK, then an ACK from the wrong address. Neither
    // may connect the channel.
    say(peer, words({id, 81, 0, 0, 0, 0, 0}));
    say(stranger, words({ACK, id, 7}));
    EXPECT_FALSE(channel->IsConnected());
    const auto framesUntilTheEnd = [&] {
        int frames = 0;
        // Steps move the clock by a frame without real waiting. The limit of 100 seconds ends the
        // loop if no error comes.
        for (; end == 0 && frames < 100 * Engine::Clock::FramesPerSecond; ++frames) {
            app.Step();
            service.Update();
        }
        return frames;
    };
    EXPECT_NEAR(framesUntilTheEnd(), 5 * Engine::Clock::FramesPerSecond, 2);
    // The reset is needed for the next measurement, which would otherwise end at once with 0
    // frames.
    EXPECT_EQ(std::exchange(end, 0), ErrorCode::ERR_KcpConnectFail);

    const auto silent = service.ConnectChannel(peer.Address());
    silent->ErrorCallback = [&](int error) { end = error; };
    // This time the ACK comes from the right peer, which then stays silent. A connected channel is
    // given 40 seconds instead of 5.
    say(peer, words({ACK, static_cast<std::uint32_t>(silent->Id), 7}));
    EXPECT_TRUE(silent->IsConnected());
    EXPECT_NEAR(framesUntilTheEnd(), 40 * Engine::Clock::FramesPerSecond, 2);
    EXPECT_EQ(end, ErrorCode::ERR_KcpTimeout);
}

TEST(Transports, MessagesCanArriveInPiecesOfAnySize) {
    const std::string stream = PacketParser::Framed({1, 2, "first"}) + PacketParser::Framed({3, 4, ""});
    // Goes from single bytes to the whole stream at once, so lengths, headers and bodies are cut
    // at every possible place.
    for (std::size_t piece = 1; piece <= stream.size(); ++piece) {
        PacketParser parser;
        std::vector<Packet> found;
        for (std::size_t at = 0; at < stream.size(); at += piece) {
            // One piece can complete two packets, hence the inner loop. The second packet has an
            // empty body and must be found as well.
            parser.Write(std::string_view(stream).substr(at, piece));
            while (auto packet = parser.Parse()) found.push_back(std::move(*packet));
        }
        EXPECT_EQ(found, (std::vector<Packet>{{1, 2, "first"}, {3, 4, ""}})) << piece;
    }
    PacketParser parser;
    // The explicit size keeps the zero byte, where a plain literal would end. These two bytes are
    // enough for the parser to throw, without waiting for more.
    parser.Write(std::string("\x02\0", 2));
    EXPECT_THROW(parser.Parse(), std::length_error);
}

TEST(Transports, ReadCallbacksCanDisposeTheService) {
    Client client;
    client.Start();
    KService server("127.0.0.1:0");
    server.AcceptCallback = [](const std::shared_ptr<AChannel>& channel) { channel->Send(message); };
    auto& network = Game::Scene().AddComponent<NetworkComponent>(NetworkProtocol::KCP);
    const auto channel = network.Create(server.Address());
    // Removes the component, and with it the service, in the middle of the service's own update.
    // The test's shared pointer keeps the channel alive for the check below.
    channel->ReadCallback = [](const Packet&) { Game::Scene().RemoveComponent<NetworkComponent>(); };
    EXPECT_TRUE(client.Until([&] {
        server.Update();
        return channel->IsDisposed();
    }));
}

TEST(Transports, PeersThatNeverPauseCannotBlockTheMainLoop) {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    constexpr int endless = 100'000;
    TService service("127.0.0.1:0");
    int received = 0;
    // Both ends return what they get, so one packet would go back and forth without a pause. The
    // limit ends this even if an update doesn't return before.
    const auto echo = [&](const std::shared_ptr<AChannel>& channel) {
        channel->ReadCallback = [&, raw = channel.get()](const Packet& packet) {
            if (++received < endless) raw->Send(packet);
        };
    };
    service.AcceptCallback = echo;
    const auto channel = service.ConnectChannel(service.Address());
    echo(channel);
    channel->Send({0, 1, "again"});
    while (received == 0) service.Update();
    // The loop stops after the first update that delivered something. That update must have
    // returned although more packets kept coming.
    EXPECT_LT(received, endless);
}

TEST(Transports, KcpChannelsExchangeMessages) { Exchange<KService>(); }
TEST(Transports, TcpChannelsExchangeMessages) { Exchange<TService>(); }
