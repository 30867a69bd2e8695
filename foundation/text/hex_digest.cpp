/*
 * Hashes a text with OpenSSL in one call and writes each byte as two digits, so SHA-256 gives 64
 * characters and MD5 gives 32.
 */
#include "foundation/text/hex_digest.h"

#include <openssl/evp.h>

namespace gridlane {

static std::string HexDigest(const EVP_MD* method, std::string_view text) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    unsigned length = 0;
    EVP_Digest(text.data(), text.size(), digest.data(), &length, method, nullptr);
    std::string digits;
    for (unsigned i = 0; i < length; ++i) {
        // The fixed width keeps leading zeros: 10 becomes "0a".
        digits += fmt::format("{:02x}", digest[i]);
    }
    return digits;
}

std::string Sha256Hex(std::string_view text) {
    return HexDigest(EVP_sha256(), text);
}

std::string Md5Hex(std::string_view text) {
    return HexDigest(EVP_md5(), text);
}

}  // namespace gridlane
