#pragma once

#include <string>

namespace Model {

// Release builds refuse unencrypted connections, because attackers could take over accounts or send other
// content. Returns what the publisher has to change, or an empty string if the address is allowed.
std::string RefusalReason(const std::string& address);

}  // namespace Model
