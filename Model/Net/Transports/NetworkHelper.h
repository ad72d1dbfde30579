#pragma once

#include "Engine/Net/Asio.h"

// To be included in source files of transports only.
namespace Model::NetworkHelper {

// Parses "127.0.0.1:8000". Without a port, that is 0. Throws std::runtime_error for anything else.
template <class EndPoint>
EndPoint ToIPEndPoint(const std::string& text) {
    const auto colon = text.rfind(':');
    const std::string port = colon == text.npos ? "0" : text.substr(colon + 1);
    boost::system::error_code error;
    const auto address = boost::asio::ip::make_address(text.substr(0, colon), error);
    std::uint16_t number = 0;
    const auto [end, problem] = std::from_chars(port.data(), port.data() + port.size(), number);
    if (error || problem != std::errc{} || end != port.data() + port.size())
        throw std::runtime_error("'" + text + "' is not an IP address with a port");
    return {address, number};
}

template <class EndPoint>
std::string ToText(const EndPoint& end) {
    return end.address().to_string() + ":" + std::to_string(end.port());
}

}  // namespace Model::NetworkHelper
