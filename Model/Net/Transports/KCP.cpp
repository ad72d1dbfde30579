/*
 * Turns messages into numbered segments and back, and resends those whose acknowledgement doesn't
 * come. Send only queues; Update calls Flush, which packs acknowledgements, window messages and
 * due data into datagrams for the output callback. Input takes the peer's datagrams apart: it
 * removes acknowledged segments, notes what to acknowledge, and sorts new data for Recv. Nothing
 * leaves without Update, so the owner must keep calling it.
 */
#include "Model/Net/Transports/KCP.h"

#include <algorithm>

namespace Model {
namespace {

constexpr std::uint32_t SendWindow = 256, ReceiveWindow = 256;
constexpr std::uint32_t Interval = 10;  // ms between flushes
constexpr std::uint32_t ShortestTimeout = 30, LongestTimeout = 60'000;
constexpr int FastResendAfter = 2;  // for a fast retransmission
constexpr std::uint32_t FirstAskPause = 7000, LongestAskPause = 120'000;

// Sequence numbers and times wrap around.
std::int32_t Difference(std::uint32_t later, std::uint32_t earlier) {
    // The sign stays right across the wrap while the two are less than 2^31 apart: 2 is 4 after
    // 0xFFFFFFFE.
    return static_cast<std::int32_t>(later - earlier);
}

template <class T>
void Put(std::string& bytes, T value) {
    for (std::size_t i = 0; i < sizeof(T); ++i) bytes += static_cast<char>(value >> (8 * i) & 0xff);
}
template <class T>
T Take(std::string_view& bytes) {
    T value = 0;
    for (std::size_t i = 0; i < sizeof(T); ++i)
        value = static_cast<T>(value | static_cast<T>(static_cast<std::uint8_t>(bytes[i])) << (8 * i));
    bytes.remove_prefix(sizeof(T));
    return value;
}

}  // namespace

bool KCP::Read(std::string_view& datagram, Segment& segment) {
    if (datagram.size() < Overhead) return false;
    Take<std::uint32_t>(datagram);  // the conversation: the caller has checked it
    segment.command = static_cast<Command>(Take<std::uint8_t>(datagram));
    segment.fragment = Take<std::uint8_t>(datagram);
    segment.window = Take<std::uint16_t>(datagram);
    segment.time = Take<std::uint32_t>(datagram);
    segment.number = Take<std::uint32_t>(datagram);
    segment.expected = Take<std::uint32_t>(datagram);
    const auto length = Take<std::uint32_t>(datagram);
    // A length beyond the datagram's end must fail here, because remove_prefix past the end is
    // undefined.
    if (length > datagram.size() || segment.command < Push || segment.command > TellWindow) return false;
    segment.payload = datagram.substr(0, length);
    datagram.remove_prefix(length);
    return true;
}

void KCP::Write(const Segment& segment) {
    // A full payload fills a datagram alone, 24 + 446 = 470 bytes, while up to 19 bare
    // acknowledgements share one.
    if (datagram.size() + Overhead + segment.payload.size() > Mtu) SendOut();
    Put(datagram, conversation);
    Put(datagram, static_cast<std::uint8_t>(segment.command));
    Put(datagram, segment.fragment);
    // The window and the expected number are read now, not from the segment, so a resent segment
    // carries current values.
    Put(datagram, FreeWindow());
    Put(datagram, segment.time);
    Put(datagram, segment.number);
    Put(datagram, expected);
    Put(datagram, static_cast<std::uint32_t>(segment.payload.size()));
    datagram += segment.payload;
}

void KCP::SendOut() {
    // The buffer is emptied before the callback runs, and the view it gets is valid only during
    // the call.
    if (!datagram.empty()) output(std::exchange(datagram, {}));
}

bool KCP::Send(std::string_view message) {
    // Rounds up, and an empty message still takes one segment. 1000 bytes make (1000 + 445) / 446
    // = 3 segments, with the fragments 2, 1 and 0.
    const std::size_t count = std::max<std::size_t>(1, (message.size() + MostPayload - 1) / MostPayload);
    if (count > MostFragments) return false;
    for (std::size_t left = count; left > 0; --left) {
        Segment& segment = sendQueue.emplace_back();
        segment.fragment = static_cast<std::uint8_t>(left - 1);
        segment.payload = message.substr(0, MostPayload);
        message.remove_prefix(segment.payload.size());
    }
    return true;
}

std::optional<std::string> KCP::Recv() {
    if (received.empty()) return std::nullopt;
    const std::size_t count = received.front().fragment + std::size_t{1};
    if (received.size() < count) return std::nullopt;
    const bool wasFull = received.size() >= ReceiveWindow;
    std::string message;
    for (std::size_t i = 0; i < count; ++i) {
        message += received.front().payload;
        received.pop_front();
    }
    // Freed places are refilled first. Only if some stay free must the peer, which may have seen a
    // window of 0, hear of it.
    MoveInOrder();
    if (wasFull && received.size() < ReceiveWindow) tellsWindow = true;
    return message;
}

bool KCP::Input(std::string_view bytes) {
    std::optional<std::uint32_t> newest;
    bool isWhole = true;
    while (!bytes.empty()) {
        Segment segment;
        isWhole = Read(bytes, segment);
        if (!isWhole) break;
        peerWindow = segment.window;
        // The expected number acknowledges everything before it, which makes up for lost single
        // acknowledgements.
        while (!unacknowledged.empty() && Difference(segment.expected, unacknowledged.front().number) > 0)
            unacknowledged.pop_front();
        if (segment.command == Ack) {
            // An acknowledgement returns the time of the transmission it answers, so resent
            // segments can be measured too.
            if (Difference(now, segment.time) >= 0) UpdateTimeout(Difference(now, segment.time));
            RemoveAcknowledged(segment.number);
            if (!newest || Difference(segment.number, *newest) > 0) newest = segment.number;
        } else if (segment.command == Push) {
            // Beyond the window, a segment is dropped without an acknowledgement, so the peer will
            // send it again. Older ones are acknowledged again, since the first acknowledgement
            // may have been lost.
            if (Difference(segment.number, expected + ReceiveWindow) >= 0) continue;
            acknowledgements.emplace_back(segment.number, segment.time);
            if (Difference(segment.number, expected) >= 0) Receive(std::move(segment));
        } else if (segment.command == AskWindow) {
            tellsWindow = true;
        }
    }
    // Counts once per datagram, however many acknowledgements it holds.
    for (Segment& segment : unacknowledged) {
        if (newest && Difference(*newest, segment.number) > 0) ++segment.overtaken;
    }
    return isWhole;
}

void KCP::RemoveAcknowledged(std::uint32_t number) {
    const auto found = std::ranges::find(unacknowledged, number, &Segment::number);
    if (found != unacknowledged.end()) unacknowledged.erase(found);
}

void KCP::UpdateTimeout(std::int32_t roundTrip) {
    const auto trip = static_cast<std::uint32_t>(roundTrip);
    // 0 means that nothing is measured yet. A first trip of 100 gives a spread of 50 and a timeout
    // of 100 + 200 = 300. A second one of 60 gives a spread of (150 + 40) / 4 = 47, a smooth trip
    // of (700 + 60) / 8 = 95 and a timeout of 283.
    if (smoothTrip == 0) {
        smoothTrip = trip;
        tripSpread = trip / 2;
    } else {
        const std::uint32_t difference = trip > smoothTrip ? trip - smoothTrip : smoothTrip - trip;
        tripSpread = (3 * tripSpread + difference) / 4;
        smoothTrip = std::max<std::uint32_t>(1, (7 * smoothTrip + trip) / 8);
    }
    timeout = std::clamp(smoothTrip + std::max(Interval, 4 * tripSpread), ShortestTimeout, LongestTimeout);
}

void KCP::Receive(Segment segment) {
    // Searches from the back, where a segment that comes in order belongs. The queue stays sorted
    // and without duplicates.
    auto place = outOfOrder.end();
    while (place != outOfOrder.begin() && Difference(std::prev(place)->number, segment.number) > 0) --place;
    const bool isKnown = place != outOfOrder.begin() && std::prev(place)->number == segment.number;
    if (!isKnown) outOfOrder.insert(place, std::move(segment));
    MoveInOrder();
}

void KCP::MoveInOrder() {
    // Stops at a gap or when `received` is full. `expected` doesn't pass the segments that stay
    // behind.
    while (!outOfOrder.empty() && outOfOrder.front().number == expected && received.size() < ReceiveWindow) {
        received.push_back(std::move(outOfOrder.front()));
        outOfOrder.pop_front();
        ++expected;
    }
}

std::uint16_t KCP::FreeWindow() const {
    return static_cast<std::uint16_t>(ReceiveWindow - std::min<std::size_t>(ReceiveWindow, received.size()));
}

void KCP::Update(std::uint32_t time) {
    now = time;
    // Negative means too early. At -10,000 or below, the clock has jumped, so it flushes at once
    // instead of waiting for the old time.
    const std::int32_t late = Difference(now, flushTime);
    if (isStarted && late < 0 && late > -10'000) return;
    isStarted = true;
    flushTime = now + Interval;
    Flush();
}

// While the peer's window is 0, asks for it at growing intervals.
void KCP::AskForWindow() {
    // The first question comes 7 s after a window of 0 was noticed, the next ones after 10.5 s and
    // 15.75 s more, up to 120 s. Without them, a lost TellWindow could stop new data for good.
    if (peerWindow > 0) {
        askPause = 0;
    } else if (askPause == 0) {
        askPause = FirstAskPause;
        askTime = now + askPause;
    } else if (Difference(now, askTime) >= 0) {
        askPause = std::min(askPause + askPause / 2, LongestAskPause);
        askTime = now + askPause;
        asksWindow = true;
    }
}

bool KCP::IsDue(Segment& segment) {
    // With a steady timeout of 200, a segment waits 200, then 300, then 400 ms. Once two datagrams
    // have acknowledged later segments, it goes out early, and its timeout doesn't grow.
    if (segment.sent == 0) {
        segment.timeout = timeout;
    } else if (Difference(now, segment.resendTime) >= 0) {
        segment.timeout += timeout / 2;
    } else if (segment.overtaken < FastResendAfter) {
        return false;
    }
    segment.overtaken = 0;
    ++segment.sent;
    segment.resendTime = now + segment.timeout;
    return true;
}

void KCP::Flush() {
    for (const auto& [number, time] : std::exchange(acknowledgements, {})) {
        Segment acknowledgement;
        acknowledgement.command = Ack;
        acknowledgement.number = number;
        acknowledgement.time = time;
        Write(acknowledgement);
    }
    AskForWindow();
    Segment word;
    word.command = AskWindow;
    if (std::exchange(asksWindow, false)) Write(word);
    word.command = TellWindow;
    if (std::exchange(tellsWindow, false)) Write(word);

    // The window counts from the oldest unacknowledged number, not by segments in flight: with 10
    // in front and a peer window of 32, numbers up to 41 may go. With a window of 0, nothing new
    // goes, but old segments are still resent.
    const std::uint32_t first = unacknowledged.empty() ? nextNumber : unacknowledged.front().number;
    const std::uint32_t end = first + std::min(SendWindow, peerWindow);
    for (; !sendQueue.empty() && Difference(end, nextNumber) > 0; sendQueue.pop_front()) {
        unacknowledged.push_back(std::move(sendQueue.front()));
        unacknowledged.back().number = nextNumber++;
    }
    for (Segment& segment : unacknowledged) {
        if (!IsDue(segment)) continue;
        segment.time = now;
        Write(segment);
    }
    SendOut();
}

}  // namespace Model
