/*
 * Packs the claims of a token into a signed text and reads them back. Sign joins a head and the
 * claims with a point and lets Signed add the signature. Check goes the other way and reads the
 * claims only after WithoutSignature has accepted the text.
 */
#include "server/access_token.h"

#include "engine/core/json.h"
#include "network/base64.h"
#include "network/signature.h"

namespace gridlane {

namespace {

std::string Unpadded(std::string text) {
    // For a text of nothing but padding the search gives npos, and npos + 1 is 0, so everything
    // goes.
    text.erase(text.find_last_not_of('=') + 1);
    return text;
}

}  // namespace

std::string TokenSigner::Sign(const AccessToken& token) const {
    Json claims{{"userId", token.userId},
                {"tokenType", ToText(token.kind)},
                {"socialTypes", token.socialTypes},
                {"socialIds", token.socialIds},
                {"exp", token.expiresAt}};
    std::string text = Unpadded(ToBase64(R"({"alg":"HS256"})")) + "." + Unpadded(ToBase64(claims.dump()));
    return Signed(text, m_key);
}

std::optional<AccessToken> TokenSigner::Check(std::string_view text) const {
    std::optional<std::string> parts = WithoutSignature(text, m_key);
    if (!parts) {
        return std::nullopt;
    }
    Json claims = Json::parse(FromBase64(parts->substr(parts->find('.') + 1)).value());
    return AccessToken{.kind = EnumFromText<TokenKind>(claims.at("tokenType").get<std::string>()).value(),
                       .userId = claims.at("userId"),
                       .socialTypes = claims.at("socialTypes"),
                       .socialIds = claims.at("socialIds"),
                       .expiresAt = claims.at("exp")};
}

}  // namespace gridlane
