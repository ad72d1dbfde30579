/*
 * Implements what the transports share: checks before sending, delivery to callbacks, and removal
 * of channels. Dispose, OnError and Close all end in AService::Remove, which takes the channel out
 * of the map, clears its service pointer and then lets the transport close it.
 */
#include "Model/Net/Transports/AService.h"

#include <stdexcept>

#include "Engine/Core/Log.h"

namespace Model {

void AChannel::Send(const Packet& message) {
    if (IsDisposed()) throw std::logic_error("AChannel::Send: the channel is disposed");
    const std::size_t size = Packet::MinSize + message.Body.size();
    if (size > MostBytes()) throw std::length_error("packet size error: " + std::to_string(size));
    Transmit(message);
}

void AChannel::Dispose() {
    if (service) service->Remove(Id);
}

bool AChannel::OnRead(const Packet& message) {
    if (IsDisposed() || !ReadCallback) return true;
    try {
        ReadCallback(message);
        return true;
    } catch (...) {
        Engine::LogCaught("ReadCallback failed for opcode " + std::to_string(message.Opcode));
        return false;
    }
}

void AChannel::OnError(int error) {
    if (IsDisposed()) return;
    // Taken out before Dispose, so that the error is reported at most once, and to a callback that
    // already sees a disposed channel.
    const auto report = std::exchange(ErrorCallback, nullptr);
    Dispose();
    if (report) report(error);
}

void AService::Accept(const std::shared_ptr<AChannel>& channel) {
    Add(channel);
    if (isClosed) return Remove(channel->Id);
    try {
        if (AcceptCallback) AcceptCallback(channel);
    } catch (...) {
        Engine::LogCaught("AcceptCallback failed");
    }
}

void AService::Remove(std::int64_t id) {
    // The extracted entry keeps the channel alive until this function ends, even if the map had
    // the last reference. A repeated call finds nothing and returns.
    const auto entry = channels.extract(id);
    if (entry.empty()) return;
    AChannel& channel = *entry.mapped();
    channel.service = nullptr;
    channel.Close();
    channel.isConnected = false;
}

void AService::Close() {
    isClosed = true;
    while (!channels.empty()) Remove(channels.begin()->first);
}

}  // namespace Model
