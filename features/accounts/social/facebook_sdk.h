// What the game needs of Facebook's own library.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/view/texture.h"

namespace gridlane {

/// All answers come in a later frame.
class IFacebookSdk : public Object {
public:
    struct SignInResult {
        std::string error{};  // empty when there is none
        bool isCancelled = false;
    };
    struct GraphResult {
        std::string error{};
        std::string text{};  // JSON
    };
    struct DialogResult {
        std::string error{};
        bool isCancelled = false;
        std::string rawText{};
        bool HasSucceeded() const { return error.empty() && !isCancelled; }
    };
    struct AccessToken {
        std::string text;  // a secret
        std::vector<std::string> permissions;
    };
    /// What a sign-in tells about the player without a query to the graph.
    struct Profile {
        std::string userId{}, name{}, email{}, imageAddress{};
    };
    using Form = std::map<std::string, std::string>;

    /// `hidesGame` is called with false when the library covers the game with a page of its own, and with true
    /// afterwards.
    virtual void Init(std::function<void()> done, std::function<void(bool isGameShown)> hidesGame) = 0;
    virtual bool IsInitialized() const = 0;
    virtual void ActivateApp() = 0;

    /// Asks the player to sign in, or to grant permissions beyond those given before.
    virtual void LogIn(const std::vector<std::string>& permissions,
                       std::function<void(const SignInResult&)> answered) = 0;
    virtual void LogOut() = 0;
    bool IsLoggedIn() const { return CurrentAccessToken() != nullptr; }
    /// Null while nobody is signed in. A sign-in outlives the program.
    virtual const AccessToken* CurrentAccessToken() const = 0;
    virtual std::optional<Profile> CurrentProfile() const = 0;

    /// Posts the form, or fetches what the query names.
    virtual void Graph(const std::string& query, bool posts, const Form& form,
                       std::function<void(const GraphResult&)> answered) = 0;
    /// The callback gets null when there is no picture at that address, or none of that person.
    virtual void LoadPicture(const std::string& address, std::function<void(std::shared_ptr<Texture>)> loaded) = 0;

    using DialogAnswered = std::function<void(const DialogResult&)>;
    /// Opens the dialog in which the player posts a link.
    virtual void FeedShare(const std::string& link, const std::string& caption, DialogAnswered answered) = 0;
    /// Opens the dialog in which the player invites friends. The filter is empty for all, "app_users" or
    /// "app_non_users".
    virtual void AppRequest(const std::string& message, const std::string& title, const std::string& filter,
                            DialogAnswered answered) = 0;

    /// "LDU" limits what may be done with the player's data.
    virtual void SetDataProcessingOptions(const std::vector<std::string>& options) = 0;
    virtual void SetAdvertiserTrackingEnabled(bool enabled) = 0;
};

}  // namespace gridlane
