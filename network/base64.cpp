/*
 * Turns bytes into base64 text and back with OpenSSL's block functions, and corrects the sizes
 * that these work with.
 */
#include "network/base64.h"

#include <openssl/evp.h>

namespace gridlane {

std::string ToBase64(std::string_view bytes) {
    // One place more for the zero byte that OpenSSL writes at the end: 4 bytes need 9 places, of
    // which 8 remain.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    int size = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                               reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
    text.resize(static_cast<size_t>(size));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string padded(text);
    padded.append((4 - padded.size() % 4) % 4, '=');
    std::string bytes(padded.size() / 4 * 3, '\0');
    int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                               reinterpret_cast<const unsigned char*>(padded.data()), static_cast<int>(padded.size()));
    // "QQ" was filled up to "QQ==", so missing is 2 and 1 of the 3 decoded bytes remains. An empty
    // text gives 0.
    size_t missing = padded.size() - padded.find_last_not_of('=') - 1;
    if (size < 0 || missing > 2) {
        return std::nullopt;
    }
    bytes.resize(static_cast<size_t>(size) - missing);  // OpenSSL counts the bytes of the "=" too
    return bytes;
}

}  // namespace gridlane
