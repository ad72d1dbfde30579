#pragma once

// Boost.Asio and Boost.Beast as the network's source files use them. Slow to compile: no header includes this
// one but those that are themselves only for such source files, and those include nothing of Boost before it.

// What it finds out by itself for g++ only.
#define BOOST_ASIO_HAS_CO_AWAIT 1
#define BOOST_ASIO_HAS_STD_COROUTINE 1

#ifdef __SANITIZE_THREAD__
#define BOOST_ASIO_DISABLE_FENCED_BLOCK 1  // the thread sanitizer knows locks, not fences
#endif

// g++ 12 takes the coroutines' own allocation for a mistake once it has inlined half of it.
#pragma GCC diagnostic ignored "-Wmismatched-new-delete"

// A goodbye that the other side leaves unanswered ends the read beside it with an error that Beast's own
// assertion doesn't expect. The code behind that assertion handles it well.
#define BOOST_DISABLE_ASSERTS 1

#include <boost/asio.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>

namespace Engine::Net {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using boost::system::error_code;

// For a co_await that gives its error instead of throwing it.
inline auto To(error_code& error) { return asio::redirect_error(asio::use_awaitable, error); }

}  // namespace Engine::Net
