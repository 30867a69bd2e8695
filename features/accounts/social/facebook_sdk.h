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
        std::string error{};  // empty: none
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
    /// What a sign-in tells by itself, without a question to the graph.
    struct Profile {
        std::string userId{}, name{}, email{}, imageAddress{};
    };
    using Form = std::map<std::string, std::string>;

    /// `hidesGame` hears false when the library covers the game with a page of its own, and true afterwards.
    virtual void Init(std::function<void()> done, std::function<void(bool isGameShown)> hidesGame) = 0;
    virtual bool IsInitialized() const = 0;
    virtual void ActivateApp() = 0;

    /// Asks the player, also for permissions beyond those given before.
    virtual void LogIn(const std::vector<std::string>& permissions,
                       std::function<void(const SignInResult&)> answered) = 0;
    virtual void LogOut() = 0;
    bool IsLoggedIn() const { return CurrentAccessToken() != nullptr; }
    /// Null while nobody is signed in. A sign-in outlives the program.
    virtual const AccessToken* CurrentAccessToken() const = 0;
    virtual std::optional<Profile> CurrentProfile() const = 0;

    /// Posts the form, or gets what the query names.
    virtual void Graph(const std::string& query, bool posts, const Form& form,
                       std::function<void(const GraphResult&)> answered) = 0;
    /// Null when there is no picture at that address, or of that person.
    virtual void LoadPicture(const std::string& address, std::function<void(std::shared_ptr<Texture>)> loaded) = 0;

    using DialogAnswered = std::function<void(const DialogResult&)>;
    /// The player posts a link.
    virtual void FeedShare(const std::string& link, const std::string& caption, DialogAnswered answered) = 0;
    /// The player invites friends: all, "app_users" or "app_non_users".
    virtual void AppRequest(const std::string& message, const std::string& title, const std::string& filter,
                            DialogAnswered answered) = 0;

    /// "LDU" limits what may be done with the player's data.
    virtual void SetDataProcessingOptions(const std::vector<std::string>& options) = 0;
    virtual void SetAdvertiserTrackingEnabled(bool enabled) = 0;
};

}  // namespace gridlane
