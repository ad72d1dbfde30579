/*
 * Encrypts and deciphers level data through OpenSSL's EVP interface. Init takes key and IV from
 * the loaded "Config" object, and both public directions share Run, which checks the lengths,
 * processes the whole input in one go and returns a new string.
 */
#include "Model/Res/AESEncryptHelper.h"

#include <openssl/evp.h>

#include "Model/Res/ResourcesComponent.h"

namespace Model {

AESEncryptHelper AESEncryptHelper::Init() {
    const auto* config = ResourcesComponent::Instance().GetAsset<Engine::SceneObject>("Config");
    const auto* password = config ? config->Get<AESEncryptPassword>() : nullptr;
    if (!password) throw std::runtime_error("the tables have no key for level data");
    return {password->CryptKey, password->CryptIV};
}

std::string AESEncryptHelper::Encrypt(std::string_view contentBytes) const {
    return Run(contentBytes, Way::Encrypt);
}
std::string AESEncryptHelper::Decipher(std::string_view contentBytes) const {
    return Run(contentBytes, Way::Decipher);
}

std::string AESEncryptHelper::Run(std::string_view bytes, Way way) const {
    // The key's length alone selects the AES variant; other lengths leave the cipher null and
    // throw below.
    const EVP_CIPHER* const cipher = key.size() == 16   ? EVP_aes_128_cbc()
                                     : key.size() == 24 ? EVP_aes_192_cbc()
                                     : key.size() == 32 ? EVP_aes_256_cbc()
                                                        : nullptr;
    if (!cipher || iv.size() != 16) throw std::runtime_error("the key for level data has the wrong length");
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                             EVP_CIPHER_CTX_free);
    // The EVP calls take unsigned bytes. Only `result` is written through such a pointer; key, IV
    // and input are just read.
    const auto pointer = [](const std::string_view text) {
        return reinterpret_cast<unsigned char*>(const_cast<char*>(text.data()));
    };
    // Padding adds 1 to 16 bytes, so one extra block is enough: 20 bytes become 32, and 32 become
    // 48.
    std::string result(bytes.size() + 16, '\0');
    int written = 0, last = 0;
    if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, pointer(key), pointer(iv), way == Way::Encrypt) ||
        !EVP_CipherUpdate(context.get(), pointer(result), &written, pointer(bytes),
                          static_cast<int>(bytes.size())) ||
        !EVP_CipherFinal_ex(context.get(), pointer(result) + written, &last)) {
        throw std::runtime_error("level data is damaged or has another key");
    }
    // Cuts the spare space. Deciphering those 32 bytes writes 16 in the update and 4 in the final
    // step, which leaves the original 20.
    result.resize(static_cast<std::size_t>(written + last));
    return result;
}

}  // namespace Model
