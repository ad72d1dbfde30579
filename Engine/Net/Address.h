#pragma once

#include <string>

namespace Engine {

// Returns true if traffic to this address could be read or changed on the way: anything but https, wss, file
// and loopback addresses. Malformed addresses count as insecure.
bool IsInsecure(const std::string& address);

}  // namespace Engine
