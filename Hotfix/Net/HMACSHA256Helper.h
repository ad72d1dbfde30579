#pragma once

#include <string>
#include <string_view>

namespace Hotfix {

struct HMACSHA256Helper {
    // Signs the text; Base64.
    static std::string CreateToken(std::string_view message, std::string_view secret);
};

}  // namespace Hotfix
