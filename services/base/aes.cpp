#include "services/base/aes.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <memory>

namespace services {

namespace {

constexpr int kRounds = 1000;
constexpr std::size_t kBlock = 16, kKey = 32;  // bytes

unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::optional<std::string> Run(const AES& settings, std::string_view text, bool encrypt) {
    if (settings.password.empty() || settings.salt.empty() || settings.initVector.size() != kBlock) return std::nullopt;
    std::array<unsigned char, kKey> key;
    PKCS5_PBKDF2_HMAC_SHA1(settings.password.data(), static_cast<int>(settings.password.size()), Bytes(settings.salt),
                           static_cast<int>(settings.salt.size()), kRounds, kKey, key.data());
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string result(text.size() + kBlock, '\0');
    int size = 0, rest = 0;
    const bool done =
        EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), Bytes(settings.initVector), encrypt) &&
        EVP_CipherUpdate(context.get(), Bytes(result), &size, Bytes(text), static_cast<int>(text.size())) &&
        EVP_CipherFinal_ex(context.get(), Bytes(result) + size, &rest);
    if (!done) return std::nullopt;
    result.resize(static_cast<std::size_t>(size + rest));
    return result;
}

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string bytes(text.size(), '\0');
    const int size = EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
    if (size <= 0) return std::nullopt;
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(static_cast<std::size_t>(size) - padding);
    return bytes;
}

}  // namespace

std::optional<std::string> AES::Encrypt(std::string_view text) const {
    const std::optional<std::string> bytes = Run(*this, text, true);
    return bytes ? std::optional(ToBase64(*bytes)) : std::nullopt;
}

std::optional<std::string> AES::Decrypt(std::string_view base64) const {
    std::string whole(base64);
    std::ranges::replace(whole, ' ', '+');  // as it looks after it was part of an address
    const std::optional<std::string> bytes = FromBase64(whole);
    std::optional<std::string> text = bytes ? Run(*this, *bytes, false) : std::nullopt;
    while (text && text->ends_with('\0')) text->pop_back();
    return text;
}

}  // namespace services
