#pragma once

// Boost.Asio with this project's settings. Slow to compile: include it only in the network's source files and
// their private headers, before any other Boost header.

// Boost detects these for g++ only.
#define BOOST_ASIO_HAS_CO_AWAIT 1
#define BOOST_ASIO_HAS_STD_COROUTINE 1

#ifdef __SANITIZE_THREAD__
#define BOOST_ASIO_DISABLE_FENCED_BLOCK 1  // ThreadSanitizer understands locks, but no fences
#endif

// g++ 12 warns by mistake if it inlines only one of a coroutine's operator new and delete.
#pragma GCC diagnostic ignored "-Wmismatched-new-delete"

#include <boost/asio.hpp>

namespace Engine::Net {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

// Completion token for a co_await that stores its error instead of throwing it.
inline auto To(error_code& error) { return asio::redirect_error(asio::use_awaitable, error); }

}  // namespace Engine::Net
