// Panels of the platform's test application: signing in at the social providers.
#include "engine/assets/object_template.h"
#include "engine/core/log.h"
#include "engine/ui/label.h"
#include "features/accounts/social/corvex_social.h"
#include "tools/test_screens/enum_drop_down.h"

namespace gridlane {

namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;

class SocialTestPanel : public Component {
    DESCRIBE(SocialTestPanel, Component)
protected:
    // Creates the service here, as the other panels only call Get(), FacebookInfo as early as its
    // first frame.
    void OnCreated() override { CorvexSocial::Create(); }
};
DESCRIBED(SocialTestPanel)

/// Shows what the game asks of Facebook, and what Facebook tells about the player.
class FacebookInfo : public Component {
    DESCRIBE(FacebookInfo, Component, m_OAuthSelect, m_FacebookSettingsPanel, m_AppIdText, m_AccessTokenText,
             m_NameText, m_IDText, m_EmailText, m_PermissionsListPanel, m_PermissionPrefab)
public:
    // Reads all values anew from the service. Called when new user data arrives, and by
    // Authenticate after each login, failure or logout.
    void PopulateOutputs() const {
        constexpr size_t kShown = 4;  // how many characters of a secret are shown
        const CorvexSocial& social = *CorvexSocial::Get();
        const std::string token = social.AccessToken(kFacebook);
        // Shows the end of the token only: "abcdefgh" becomes "****efgh". A token of four
        // characters or fewer counts as "None", because its last four would be the whole of it.
        m_AccessTokenText->SetText(token.size() > kShown ? "****" + token.substr(token.size() - kShown) : "None");
        m_EmailText->SetText(social.PlayerUser()->m_sEmail);
        m_NameText->SetText(social.PlayerUser()->m_sName);
        m_IDText->SetText(social.GetUserSocialId(social.PlayerUser(), kFacebook));
    }

protected:
    void OnFirstFrame() override {
        m_OAuthSelect->changed.Add(this, &FacebookInfo::OnSelect);
        // The provider is ignored, since PopulateOutputs refreshes everything anyway.
        CorvexSocial::NewUserData.Add(this, [this](ESocialProvider) { PopulateOutputs(); });
        const FacebookProvider& facebook = CorvexSocial::Get()->Facebook();
        // One row for each permission. This runs only once, so the rows aren't doubled when the
        // panel is shown again.
        for (const std::string& permission : facebook.BasicPermissions()) {
            m_PermissionPrefab->Instantiate(m_PermissionsListPanel.Get()).Find<Label>()->SetText(permission);
        }
        m_AppIdText->SetText(facebook.AppKey());
    }

private:
    void OnSelect() {
        // The choice is read by position, so this drop-down must hold the options of
        // AddEnumOptions<ESocialProvider>, in that order. The panel's state is set only on a
        // change; until the first one it stays as it was.
        m_FacebookSettingsPanel->SetActive(ChosenEnumOption<ESocialProvider>(*m_OAuthSelect) == kFacebook);
    }

    Ref<DropDown> m_OAuthSelect;
    Ref<SceneObject> m_FacebookSettingsPanel;
    Ref<Label> m_AppIdText, m_AccessTokenText, m_NameText, m_IDText, m_EmailText;
    Ref<SceneObject> m_PermissionsListPanel;
    std::shared_ptr<ObjectTemplate> m_PermissionPrefab;
};
DESCRIBED(FacebookInfo)

class Authenticate : public Component {
    DESCRIBE(Authenticate, Component, m_socialProvider, m_FacebookInfo, LogIn, LogOut)
protected:
    // Done in the first frame and not in OnEnabled, which can run repeatedly and would add the
    // options again.
    void OnFirstFrame() override { AddEnumOptions<ESocialProvider>(*m_socialProvider); }
    // Subscriptions last only while the panel is enabled. OnDisabled has to remove each signal
    // that is added here, otherwise a hidden panel would go on logging, and one shown again would
    // log twice.
    void OnEnabled() override {
        CorvexSocial::NetworkLogInSuccess.Add(
            this, [this](ESocialProvider provider) { Tell("Successfully logged into ", provider); });
        CorvexSocial::NetworkLogInFail.Add(this,
                                           [this](ESocialProvider provider) { Tell("Failed to log into ", provider); });
        CorvexSocial::NetworkLogOut.Add(this, [this](ESocialProvider provider) { Tell("Logged out of ", provider); });
    }
    void OnDisabled() override {
        CorvexSocial::NetworkLogInSuccess.Remove(this);
        CorvexSocial::NetworkLogInFail.Remove(this);
        CorvexSocial::NetworkLogOut.Remove(this);
    }

private:
    // Refreshes after failures and logouts too, so that FacebookInfo doesn't keep showing an
    // earlier state. The reference is optional: without that panel the outcome is only logged.
    void Tell(const char* outcome, ESocialProvider provider) const {
        Log::Info(outcome + ToText(provider));
        if (m_FacebookInfo) {
            m_FacebookInfo->PopulateOutputs();
        }
    }
    // Logs the provider as a side effect, so each press of a button leaves a line before its
    // outcome.
    ESocialProvider Chosen() const {
        const auto provider = ChosenEnumOption<ESocialProvider>(*m_socialProvider);
        Log::Info("Social Provider: " + ToText(provider));
        return provider;
    }
    void LogIn() { CorvexSocial::Get()->LogIn(Chosen(), false); }
    void LogOut() { CorvexSocial::Get()->LogOut(Chosen()); }

    Ref<DropDown> m_socialProvider;
    OptionalRef<FacebookInfo> m_FacebookInfo;
};
DESCRIBED(Authenticate)

}  // namespace

}  // namespace gridlane
