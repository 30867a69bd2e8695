#include "network/sign_in_token.h"

#include <cstdlib>

#include "network/base64.h"
#include "network/signature.h"

namespace gridlane {

namespace {

/// The key. It is read before main(), while no other thread can read the environment.
const std::string s_key = [] {
    constexpr const char* kName = "GRIDLANE_SIGN_IN_KEY";
    const char* given = std::getenv(kName);
    std::string key = given && *given ? given : ToBase64(NewSigningKey());
    setenv(kName, key.c_str(), 1);
    return key;
}();

}  // namespace

std::string NewSignInToken(std::string_view socialType, std::string_view id) {
    return Signed(id, s_key + std::string(socialType));
}

std::optional<std::string> CheckSignInToken(std::string_view socialType, std::string_view token) {
    return WithoutSignature(token, s_key + std::string(socialType));
}

}  // namespace gridlane
