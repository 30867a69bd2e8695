/*
 * Signs texts with HMAC-SHA256. Checking means signing again: WithoutSignature cuts the text off,
 * passes it to Signed with the same key and compares the two results whole.
 */
#include "network/signature.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <sys/random.h>

#include "network/base64.h"

namespace gridlane {

std::string NewSigningKey() {
    std::string key(32, '\0');
    if (getentropy(key.data(), key.size()) != 0) {
        throw std::runtime_error("The system gives no random numbers");
    }
    return key;
}

std::string Signed(std::string_view text, std::string_view key) {
    unsigned char signature[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
              reinterpret_cast<const unsigned char*>(text.data()), text.size(), signature, &size)) {
        throw std::runtime_error("A token can't be signed");
    }
    std::string padded = ToBase64({reinterpret_cast<const char*>(signature), size});
    // The 32 bytes of a SHA-256 signature become 44 characters of base64, the last of them '='.
    // Cutting there leaves 43.
    return fmt::format("{}.{}", text, padded.substr(0, padded.find('=')));
}

std::optional<std::string> WithoutSignature(std::string_view signedText, std::string_view key) {
    // The last point divides, because the text may contain points but base64 doesn't. Without a
    // point everything counts as text, and the sizes below differ by 44.
    std::string text(signedText.substr(0, signedText.rfind('.')));
    std::string expected = Signed(text, key);
    // The sizes come first, because CRYPTO_memcmp reads the same number of bytes from both. Its
    // time doesn't show where they differ.
    bool isRight =
        signedText.size() == expected.size() && CRYPTO_memcmp(signedText.data(), expected.data(), expected.size()) == 0;
    return isRight ? std::optional(std::move(text)) : std::nullopt;
}

}  // namespace gridlane
