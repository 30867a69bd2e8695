// Facebook's stand-in on this machine: its accounts are the people of a settings file.
#pragma once

#include "features/accounts/social/facebook_sdk.h"
#include "features/accounts/social/local_accounts.h"

namespace gridlane {

// Implements the Facebook interface without any network, from the people in LocalAccounts. Whether
// somebody is signed in is decided by m_token alone: Grant fills it, LogOut empties it, and the
// profile, the graph and the inherited IsLoggedIn depend on it. Init has to run first for an
// earlier sign-in to be restored. Calls that have no meaning on this machine do nothing.
class LocalFacebook : public IFacebookSdk {
public:
    void Init(std::function<void()> done, std::function<void(bool)> hidesGame) override;
    bool IsInitialized() const override { return m_isInitialized; }
    void ActivateApp() override {}
    void LogIn(const std::vector<std::string>& permissions, std::function<void(const SignInResult&)> answered) override;
    void LogOut() override;
    // Points into m_token, so the pointer must not be kept beyond LogOut.
    const AccessToken* CurrentAccessToken() const override { return m_token ? &*m_token : nullptr; }
    std::optional<Profile> CurrentProfile() const override;
    void Graph(const std::string& query, bool posts, const Form& form,
               std::function<void(const GraphResult&)> answered) override;
    void LoadPicture(const std::string& address, std::function<void(std::shared_ptr<Texture>)> loaded) override;
    void FeedShare(const std::string& link, const std::string& caption, DialogAnswered answered) override;
    void AppRequest(const std::string& message, const std::string& title, const std::string& filter,
                    DialogAnswered answered) override;
    void SetDataProcessingOptions(const std::vector<std::string>&) override {}
    void SetAdvertiserTrackingEnabled(bool) override {}

private:
    using Person = LocalAccounts::Person;

    static const LocalAccounts::Provider& Accounts() { return LocalAccounts::Current().facebook; }
    /// Signs the person in if nobody is, and adds these permissions to those granted since the sign-in.
    void Grant(const Person& person, const std::vector<std::string>& permissions);
    // Needs a token; Graph checks that before it calls this.
    std::string Answer(const std::string& query, bool posts, const Form& form);

    bool m_isInitialized = false;
    std::optional<AccessToken> m_token;
    // Scores posted while the program runs. They are held in memory only and go before those of
    // the settings file.
    std::map<std::string, int64_t> m_scores;  // by person
};

}  // namespace gridlane
