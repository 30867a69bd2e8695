#include "server/access_token.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "engine/core/json.h"
#include "network/base64.h"

namespace gridlane {

namespace {

std::string Unpadded(std::string text) {
    text.erase(text.find_last_not_of('=') + 1);
    return text;
}

}  // namespace

std::string TokenSigner::SignatureOf(std::string_view text) const {
    unsigned char signature[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!HMAC(EVP_sha256(), m_key.data(), static_cast<int>(m_key.size()),
              reinterpret_cast<const unsigned char*>(text.data()), text.size(), signature, &size)) {
        throw std::runtime_error("A token can't be signed");
    }
    return Unpadded(ToBase64({reinterpret_cast<const char*>(signature), size}));
}

std::string TokenSigner::Sign(const AccessToken& token) const {
    Json claims{{"userId", token.userId},
                {"tokenType", ToText(token.kind)},
                {"socialTypes", token.socialTypes},
                {"socialIds", token.socialIds},
                {"exp", token.expiresAt}};
    std::string text = Unpadded(ToBase64(R"({"alg":"HS256"})")) + "." + Unpadded(ToBase64(claims.dump()));
    return text + "." + SignatureOf(text);
}

std::optional<AccessToken> TokenSigner::Check(std::string_view text) const {
    size_t first = text.find('.');
    size_t last = text.rfind('.');
    if (first == last) {
        return std::nullopt;
    }
    std::string expected = SignatureOf(text.substr(0, last));
    std::string_view signature = text.substr(last + 1);
    if (signature.size() != expected.size() || CRYPTO_memcmp(signature.data(), expected.data(), expected.size()) != 0) {
        return std::nullopt;
    }
    Json claims = Json::parse(FromBase64(text.substr(first + 1, last - first - 1)).value());
    return AccessToken{.kind = EnumFromText<TokenKind>(claims.at("tokenType").get<std::string>()).value(),
                       .userId = claims.at("userId"),
                       .socialTypes = claims.at("socialTypes"),
                       .socialIds = claims.at("socialIds"),
                       .expiresAt = claims.at("exp")};
}

}  // namespace gridlane
