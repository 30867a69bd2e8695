#include "network/session_token.h"

#include "network/base64.h"

namespace gridlane {

SessionToken::SessionToken(std::string token) : m_text(std::move(token)) {
    std::vector<std::string_view> parts;
    std::string_view rest = m_text;
    while (!rest.empty()) {
        size_t end = std::min(rest.find('.'), rest.size());
        if (end > 0) {
            parts.push_back(rest.substr(0, end));
        }
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    if (parts.size() != 3) {
        Log::Error(fmt::format("Invalid token! Incorrect number of parts detected: {} - expected 3", parts.size()));
        return;
    }
    Json claims = Json::parse(FromBase64(parts[1]).value_or(""), nullptr, false);
    if (claims.is_object()) {
        m_claims = std::move(claims);
    } else {
        Log::Error("Invalid token! Its body can't be read");
    }
}

std::string SessionToken::TextClaim(const char* name) const {
    auto claim = m_claims.find(name);
    return claim != m_claims.end() && claim->is_string() ? claim->get<std::string>() : "";
}

std::vector<std::string> SessionToken::ListClaim(const char* name) const {
    std::vector<std::string> list;
    auto claim = m_claims.find(name);
    if (claim != m_claims.end() && claim->is_array()) {
        for (const Json& item : *claim) {
            list.push_back(item.is_string() ? item.get<std::string>() : "");
        }
    }
    return list;
}

void SessionToken::ForgetSocialAccount(std::string_view socialType) {
    std::vector<std::string> types = SocialTypes();
    auto position = std::ranges::find(types, socialType) - types.begin();
    for (const char* list : {"socialTypes", "socialIds"}) {
        if (auto claim = m_claims.find(list);
            claim != m_claims.end() && static_cast<size_t>(position) < claim->size()) {
            claim->erase(static_cast<size_t>(position));
        }
    }
}

std::string_view SessionToken::SocialTypeOf(ESocialProvider provider) {
    switch (provider) {
        case ESocialProvider::k_eFacebook:
            return "facebook";
        case ESocialProvider::k_eGooglePlayGameServices:
            return "googleplay";
        case ESocialProvider::k_eAmazon:
            return "amazon";
        case ESocialProvider::k_eApple:
            return "applesignin";
        default:
            return "";
    }
}

}  // namespace gridlane
