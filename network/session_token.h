// The text by which the server knows the player, and what it says about them.
#pragma once

#include <string>
#include <vector>

#include "contracts/accounts/social_provider.h"
#include "engine/core/json.h"

namespace gridlane {

/// A token has three parts with points between them. The middle one holds the claims; only the server can check the
/// rest.
class SessionToken {
public:
    /// What the server says to a token that it hasn't signed: it doesn't know the player.
    static constexpr std::string_view kUnknownToken = "Invalid token";

    SessionToken() = default;
    /// Reads a token. If it can't be read, that is logged, without the token itself, and it claims nothing.
    explicit SessionToken(std::string token);

    const std::string& Text() const { return m_text; }

    /// These are empty when the token doesn't claim them.
    std::string UserId() const { return TextClaim("userId"); }
    std::string Type() const { return TextClaim("tokenType"); }
    std::vector<std::string> SocialTypes() const { return ListClaim("socialTypes"); }
    std::vector<std::string> SocialIDs() const { return ListClaim("socialIds"); }

    /// Removes a social account from the claims, until the server sends another token.
    void ForgetSocialAccount(std::string_view socialType);

    /// The server's name for a provider, such as "facebook"; empty for a provider to which accounts can't be linked.
    static std::string_view SocialTypeOf(ESocialProvider provider);

private:
    std::string TextClaim(const char* name) const;
    std::vector<std::string> ListClaim(const char* name) const;

    std::string m_text;
    Json m_claims = Json::object();
};

}  // namespace gridlane
