#pragma once

// As Asio.h, for the few that speak TLS.
#include "Engine/Net/Asio.h"

#include <boost/asio/ssl.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket/ssl.hpp>

namespace Engine::Net {

namespace ssl = boost::asio::ssl;

}  // namespace Engine::Net
