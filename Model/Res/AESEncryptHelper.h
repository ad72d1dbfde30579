#pragma once

#include <string>
#include <string_view>

#include "Engine/Scene/Fields.h"

namespace Model {

// The key of enciphered level data, on the object "Config" that holds the tables. Every copy of the content
// carries it: it keeps the data from curious eyes, and nothing secret.
class AESEncryptPassword : public Engine::Behaviour {
public:
    std::string CryptKey;  // 16, 24 or 32 bytes
    std::string CryptIV;   // 16 bytes
    void Describe(Engine::Fields& fields) override { fields("CryptKey", CryptKey)("CryptIV", CryptIV); }
};

// AES in CBC mode, padded to whole blocks. Throws std::runtime_error where key or bytes don't fit.
class AESEncryptHelper {
public:
    AESEncryptHelper(std::string key, std::string iv) : key(std::move(key)), iv(std::move(iv)) {}
    // With the key of the tables, which must be loaded.
    static AESEncryptHelper Init();

    std::string Encrypt(std::string_view contentBytes) const;
    std::string Decipher(std::string_view contentBytes) const;

private:
    enum class Way { Decipher, Encrypt };
    std::string Run(std::string_view bytes, Way way) const;

    std::string key, iv;
};

}  // namespace Model
