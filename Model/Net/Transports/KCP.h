#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Model {

// The KCP protocol: whole messages over datagrams that get lost, doubled or out of order. A message travels
// in segments, each with this header, lower bytes first:
//
//     conversation u32, command u8, fragments to come u8, free window u16, time u32, number u32,
//     next expected number u32, length u32
//
// It is set for speed: small segments, sent again early, as many at once as the peer has room for.
class KCP {
public:
    static constexpr std::size_t Overhead = 24, Mtu = 470, MostPayload = Mtu - Overhead;
    static constexpr std::size_t MostFragments = 255;

    using Output = std::function<void(std::string_view datagram)>;
    KCP(std::uint32_t conversation, Output output) : conversation(conversation), output(std::move(output)) {}

    // False: it would need more than 255 segments.
    bool Send(std::string_view message);
    // The next whole message.
    std::optional<std::string> Recv();
    // A datagram of the peer; false when it is no whole one. What came before the fault counts.
    bool Input(std::string_view datagram);
    // Sends what is due. The time is in milliseconds and may wrap around.
    void Update(std::uint32_t now);

private:
    enum Command : std::uint8_t { Push = 81, Ack = 82, AskWindow = 83, TellWindow = 84 };
    struct Segment {
        Command command = Push;
        std::uint8_t fragment = 0;  // how many of the message follow
        std::uint16_t window = 0;
        std::uint32_t time = 0, number = 0, expected = 0;
        std::string payload;

        std::uint32_t resendTime = 0, timeout = 0;
        int skipped = 0;  // later ones that have arrived
        int sent = 0;
    };

    static bool Read(std::string_view& datagram, Segment& segment);
    void Write(const Segment& segment);
    void SendOut();
    void Flush();
    void AskForWindow();
    bool IsDue(Segment& segment);
    void Acknowledged(std::uint32_t number);
    void Measure(std::int32_t roundTrip);
    void Receive(Segment segment);
    void TakeOver();  // what follows without a gap
    std::uint16_t FreeWindow() const;

    const std::uint32_t conversation;
    const Output output;
    std::string datagram;  // being filled

    std::deque<Segment> waiting, onTheWay;  // to the peer; the second in the order of their numbers
    std::uint32_t nextNumber = 0;           // of the next one sent
    std::uint32_t peerWindow = 32;

    std::deque<Segment> early, arrived;  // the second without gaps
    std::uint32_t expected = 0;
    std::vector<std::pair<std::uint32_t, std::uint32_t>> owed;  // acknowledgements: number and time

    std::uint32_t now = 0, flushTime = 0;
    bool isStarted = false;
    std::uint32_t timeout = 200, smoothTrip = 0, tripSpread = 0;
    bool asksWindow = false, tellsWindow = false;
    std::uint32_t askTime = 0, askPause = 0;
};

}  // namespace Model
