#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Model {

// The KCP protocol: reliable messages in order, over unreliable datagrams. A message is split into segments.
// Each has this little-endian header:
//
//    conversation u32, command u8, remaining fragments u8, free window u16, time u32, sequence number u32,
//    next expected number u32, length u32
//
// Tuned for low latency: small segments, outOfOrder retransmission, limited only by the peer's window.
class KCP {
public:
    static constexpr std::size_t Overhead = 24, Mtu = 470, MostPayload = Mtu - Overhead;
    static constexpr std::size_t MostFragments = 255;

    using Output = std::function<void(std::string_view datagram)>;
    KCP(std::uint32_t conversation, Output output) : conversation(conversation), output(std::move(output)) {}

    // Returns false if the message needs more than 255 segments.
    bool Send(std::string_view message);
    // Returns the next complete message, if there is one.
    std::optional<std::string> Recv();
    // Processes a datagram. Returns false if it is damaged; the segments before the damage count.
    bool Input(std::string_view datagram);
    // Sends what is due. `now` is in milliseconds and may wrap around.
    void Update(std::uint32_t now);

private:
    enum Command : std::uint8_t { Push = 81, Ack = 82, AskWindow = 83, TellWindow = 84 };
    struct Segment {
        Command command = Push;
        std::uint8_t fragment = 0;  // remaining fragments of the message
        std::uint16_t window = 0;
        std::uint32_t time = 0, number = 0, expected = 0;
        std::string payload;

        std::uint32_t resendTime = 0, timeout = 0;
        int overtaken = 0;  // number of times that a later segment was acknowledged
        int sent = 0;
    };

    static bool Read(std::string_view& datagram, Segment& segment);
    void Write(const Segment& segment);
    void SendOut();
    void Flush();
    void AskForWindow();
    bool IsDue(Segment& segment);
    void RemoveAcknowledged(std::uint32_t number);
    void UpdateTimeout(std::int32_t roundTrip);
    void Receive(Segment segment);
    void MoveInOrder();  // moves segments without gaps to `received`
    std::uint16_t FreeWindow() const;

    const std::uint32_t conversation;
    const Output output;
    std::string datagram;  // being filled

    std::deque<Segment> sendQueue, unacknowledged;  // not sent yet, and not acknowledged yet
    std::uint32_t nextNumber = 0;                   // of the next segment to send
    std::uint32_t peerWindow = 32;

    std::deque<Segment> outOfOrder, received;  // after a gap, and complete messages or parts
    std::uint32_t expected = 0;
    std::vector<std::pair<std::uint32_t, std::uint32_t>> acknowledgements;  // number and time of each

    std::uint32_t now = 0, flushTime = 0;
    bool isStarted = false;
    std::uint32_t timeout = 200, smoothTrip = 0, tripSpread = 0;
    bool asksWindow = false, tellsWindow = false;
    std::uint32_t askTime = 0, askPause = 0;
};

}  // namespace Model
