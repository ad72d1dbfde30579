/*
 * Decides from the scheme and host of a URL whether its traffic is exposed, leaving the parsing to
 * libcurl.
 */
#include "Engine/Net/Address.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <memory>

#include "Engine/Core/Format.h"

namespace Engine {
namespace {

bool IsThisMachine(const std::string& host) {
    in_addr address{};
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == 127;
    return host == "localhost" || host == "[::1]";
}

}  // namespace

bool IsInsecure(const std::string& address) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), &curl_url_cleanup);
    const auto part = [&](CURLUPart which) {
        char* text = nullptr;
        if (curl_url_get(url.get(), which, &text, 0) != CURLUE_OK) return std::string();
        const std::unique_ptr<char, decltype(&curl_free)> owner(text, &curl_free);
        return ToLower(text);
    };
    // The flag lets schemes through that libcurl itself can't transfer, so that wss is judged
    // below instead of failing here.
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK)
        return true;
    const std::string scheme = part(CURLUPART_SCHEME);
    return scheme != "https" && scheme != "wss" && scheme != "file" && !IsThisMachine(part(CURLUPART_HOST));
}

}  // namespace Engine
