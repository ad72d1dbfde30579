#pragma once

#include <string>

namespace Engine {

// Whoever sits between us and this address reads what is sent there, and answers in its name. Not so where it
// is encrypted (https, wss), a file, or on this machine itself. What is no address counts as one that isn't
// safe.
bool TravelsInTheClear(const std::string& address);

}  // namespace Engine
