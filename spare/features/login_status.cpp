/*
 * Writes the sign-in state and the masked token of a provider into its labels, once on the first
 * frame for Facebook and Google and then at each signal. Signing in and signing out share one
 * handler, because ShowStatus asks CorvexSocial for the current state instead of relying on the
 * kind of signal.
 */
#include "spare/features/login_status.h"

#include "features/accounts/social/corvex_social.h"

namespace gridlane {

DESCRIBED(LoginStatus)

static void ShowStatus(ESocialProvider provider, std::string_view name, Label& status, Label& token) {
    constexpr size_t kShown = 4;
    Log::Info(fmt::format("[LoginStatus] Updating login status for {}", name));
    bool isLoggedIn = CorvexSocial::Get()->IsLoggedIn(provider);
    std::string masked = isLoggedIn ? CorvexSocial::Get()->AccessToken(provider) : "";
    // A token of ten characters becomes six stars and its last four characters. The minimum keeps
    // the unsigned subtraction from wrapping around for short texts, such as the empty one of a
    // player who is signed out.
    std::fill_n(masked.begin(), masked.size() - std::min(masked.size(), kShown), '*');
    status.SetText(isLoggedIn ? "Logged In" : "Logged Out");
    token.SetText(masked);
}

void LoginStatus::OnFirstFrame() {
    m_facebookPanel->SetActive(true);
    Refresh(ESocialProvider::k_eFacebook);
    m_googlePanel->SetActive(true);
    Refresh(ESocialProvider::k_eGooglePlayGameServices);
}

void LoginStatus::OnEnabled() {
    // Both signals are removed again in OnDisabled, so a disabled component isn't called.
    CorvexSocial::NetworkLogInSuccess.Add(this, &LoginStatus::OnStatusChanged);
    CorvexSocial::NetworkLogOut.Add(this, &LoginStatus::OnStatusChanged);
}

void LoginStatus::OnDisabled() {
    CorvexSocial::NetworkLogInSuccess.Remove(this);
    CorvexSocial::NetworkLogOut.Remove(this);
}

void LoginStatus::OnStatusChanged(ESocialProvider provider) {
    Log::Info("[LoginStatus] Login status changed for " + ToText(provider));
    Refresh(provider);
}

void LoginStatus::Refresh(ESocialProvider provider) {
    switch (provider) {
        case ESocialProvider::k_eFacebook:
            return ShowStatus(provider, "Facebook", *m_facebookLoginStatus, *m_facebookAuthToken);
        case ESocialProvider::k_eGooglePlayGameServices:
            return ShowStatus(provider, "GPGS", *m_googleLoginStatus, *m_googleAuthToken);
        case ESocialProvider::k_eApple:
            return ShowStatus(provider, "Apple Sign In", *m_appleLoginStatus, *m_appleAuthToken);
        default:
            // An unknown provider is only logged, and all labels keep their texts.
            Log::Error("[LoginStatus] Unable to update provider, not implemented: " + ToText(provider));
    }
}

}  // namespace gridlane
