#pragma once

#include "Engine/Net/Asio.h"

// Only for source files of the network.
namespace Engine::Net {

enum class LineItem {
    Message,
    Ping,
    Raw,    // bytes that bypass the websocket
    Close,  // says goodbye and waits for the answer
    Cut     // ends the connection
};

// A websocket and what waits to be sent over it: Beast sends one thing at a time. Whatever is sent while
// nothing else is on its way sets out at once, before the next thing is read: the answer to a ping can't
// overtake it. Only on the thread that runs the stream.
template <class Stream>
class Line : public std::enable_shared_from_this<Line<Stream>> {
public:
    template <class... Arguments>
    explicit Line(Arguments&&... arguments) : stream(std::forward<Arguments>(arguments)...) {
        stream.binary(true);
        stream.auto_fragment(false);  // one frame a message, and nothing comes in between
    }

    // Does nothing once sending has failed.
    void Send(LineItem kind, std::string bytes = {}) {
        if (error) return;
        queue.push_back({kind, std::move(bytes)});
        if (queue.size() == 1) Begin();
    }
    void End() {
        error = asio::error::operation_aborted;
        beast::get_lowest_layer(stream).close();
    }

    Stream stream;
    error_code error;  // why nothing is sent any more

private:
    struct Item {
        LineItem kind;
        std::string bytes;
    };

    void Begin() {
        const Item& item = queue.front();  // stays there while it is on its way
        const auto bytes = asio::buffer(item.bytes);
        const auto done = [line = this->shared_from_this()](error_code failure, std::size_t = 0) {
            line->Finish(failure);
        };
        switch (item.kind) {
            case LineItem::Message:
                return stream.async_write(bytes, done);
            case LineItem::Ping:
                return stream.async_ping(websocket::ping_data(item.bytes), done);
            case LineItem::Raw:
                return asio::async_write(beast::get_lowest_layer(stream), bytes, done);
            case LineItem::Close:
                return stream.async_close(websocket::close_code::normal, done);
            case LineItem::Cut:
                return End();
        }
    }
    void Finish(error_code failure) {
        if (!error) error = failure;
        queue.pop_front();
        if (!error && !queue.empty()) Begin();
    }

    std::deque<Item> queue;
};

}  // namespace Engine::Net
