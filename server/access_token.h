// The signed texts by which players prove to the server who they are.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

/// A new installation gets these one after the other. Only with the last can it play.
NAMED_ENUM(TokenKind, int, Registration, Login, Access)

struct AccessToken {
    TokenKind kind = TokenKind::Access;
    std::string userId{};                    // empty before registration
    std::vector<std::string> socialTypes{};  // providers attached to the account
    std::vector<std::string> socialIds{};    // the account at each of them
    int64_t expiresAt = 0;                   // Unix seconds
};

class TokenSigner {
public:
    explicit TokenSigner(std::string key) : m_key(std::move(key)) {}

    /// Three parts of base64, with a point between them: the kind of signature, the claims, the signature.
    std::string Sign(const AccessToken& token) const;
    /// None for a text that wasn't signed with this key. An expired token is returned too: check `expiresAt` yourself.
    std::optional<AccessToken> Check(std::string_view text) const;

private:
    std::string m_key;
};

}  // namespace gridlane
