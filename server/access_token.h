// The signed texts by which the server knows its players again.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

/// A new installation walks from the first to the last; all game requests need the last.
NAMED_ENUM(TokenKind, int, Registration, Login, Access)

struct AccessToken {
    TokenKind kind = TokenKind::Access;
    std::string userId{};                    // none before registration
    std::vector<std::string> socialTypes{};  // providers attached to the account
    std::vector<std::string> socialIds{};    // the account at each of them
    int64_t expiresAt = 0;                   // Unix seconds
};

class TokenSigner {
public:
    explicit TokenSigner(std::string key) : m_key(std::move(key)) {}

    /// Three parts of base64, with a point between them: the kind of signature, the claims, the signature.
    std::string Sign(const AccessToken& token) const;
    /// None for a text that wasn't signed with this key. Whether the token has expired is for the caller to ask.
    std::optional<AccessToken> Check(std::string_view text) const;

private:
    std::string m_key;
};

}  // namespace gridlane
