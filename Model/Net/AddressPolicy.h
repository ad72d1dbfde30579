#pragma once

#include <string>

namespace Model {

// Release builds speak with no server in the clear: whoever sits on the line could answer in its name, with
// other content, another player's account or another game. Returns what the publisher has to change, or
// nothing when this address is well.
std::string RefusalReason(const std::string& address);

}  // namespace Model
