/*
 * Computes a keyed hash of a message as text, after reducing both the message and the secret to
 * ASCII.
 */
#include "Hotfix/Net/HMACSHA256Helper.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

namespace Hotfix {

std::string HMACSHA256Helper::CreateToken(std::string_view message, std::string_view secret) {
    const auto ascii = [](std::string_view text) {
        std::string plain;
        for (const char c : text) {
            const auto byte = static_cast<unsigned char>(c);
            // UTF-8 continuation bytes have the form 10xxxxxx and are dropped, so the two bytes C3
            // A9 of "é" give a single '?'.
            if ((byte & 0xC0) != 0x80) plain += byte < 0x80 ? c : '?';  // one for each character
        }
        return plain;
    };
    const std::string key = ascii(secret), data = ascii(message);
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int length = 0;
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
         reinterpret_cast<const unsigned char*>(data.data()), data.size(), digest, &length);
    // Base64 turns the 32 digest bytes into 44 characters and a final zero, which the returned
    // length leaves out.
    unsigned char text[EVP_MAX_MD_SIZE * 2];
    return {reinterpret_cast<char*>(text),
            static_cast<std::size_t>(EVP_EncodeBlock(text, digest, static_cast<int>(length)))};
}

}  // namespace Hotfix
