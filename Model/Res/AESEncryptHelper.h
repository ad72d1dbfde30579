#pragma once

#include <string>
#include <string_view>

#include "Engine/Scene/Fields.h"

namespace Model {

// The key of encrypted level data, on the object "Config" with the tables. It only keeps curious people out:
// every copy of the content has it.
class AESEncryptPassword : public Engine::Behaviour {
public:
    std::string CryptKey;  // 16, 24 or 32 bytes
    std::string CryptIV;   // 16 bytes
    void Describe(Engine::Fields& fields) override { fields("CryptKey", CryptKey)("CryptIV", CryptIV); }
};

// AES in CBC mode, with padding. Throws std::runtime_error if the key or the data is invalid.
class AESEncryptHelper {
public:
    AESEncryptHelper(std::string key, std::string iv) : key(std::move(key)), iv(std::move(iv)) {}
    // Uses the key from the tables, which must be loaded.
    static AESEncryptHelper Init();

    std::string Encrypt(std::string_view contentBytes) const;
    std::string Decipher(std::string_view contentBytes) const;

private:
    enum class Way { Decipher, Encrypt };
    std::string Run(std::string_view bytes, Way way) const;

    std::string key, iv;
};

}  // namespace Model
