#pragma once

#include <string>
#include <string_view>

namespace Hotfix {

struct HMACSHA256Helper {
    // Returns the message's HMAC-SHA256 in Base64.
    static std::string CreateToken(std::string_view message, std::string_view secret);
};

}  // namespace Hotfix
