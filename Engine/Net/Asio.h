#pragma once

// Boost.Asio as the network's source files use it. Slow to compile: no header includes this one but those
// that are themselves only for such source files, and those include nothing of Boost before it.

// What it finds out by itself for g++ only.
#define BOOST_ASIO_HAS_CO_AWAIT 1
#define BOOST_ASIO_HAS_STD_COROUTINE 1

#ifdef __SANITIZE_THREAD__
#define BOOST_ASIO_DISABLE_FENCED_BLOCK 1  // the thread sanitizer knows locks, not fences
#endif

// g++ 12 takes the coroutines' own allocation for a mistake once it has inlined half of it.
#pragma GCC diagnostic ignored "-Wmismatched-new-delete"

#include <boost/asio.hpp>

namespace Engine::Net {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

// For a co_await that gives its error instead of throwing it.
inline auto To(error_code& error) { return asio::redirect_error(asio::use_awaitable, error); }

}  // namespace Engine::Net
