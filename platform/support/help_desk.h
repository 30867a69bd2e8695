// A customer-support service, as an interface with just what the game needs.
#pragma once

#include <map>
#include <string>

#include "engine/core/json_fwd.h"
#include "engine/core/signal.h"

namespace gridlane {

/// CorvexSupport builds the configurations.
class IHelpDesk : public Object {
public:
    using Texts = std::map<std::string, std::string>;

    /// Raised when the player is back in the game.
    Signal<> Closed;

    virtual void Install(const std::string& appId, const std::string& domain, const Json& configuration) = 0;
    /// `userData` has "userId", and perhaps "userName" and "userEmail".
    virtual void Login(const Texts& userData) = 0;
    virtual void ShowFAQs(const Json& configuration) = 0;
    virtual void ShowFAQSection(const std::string& section, const Json& configuration) = 0;
    virtual void ShowSingleFAQ(const std::string& question, const Json& configuration) = 0;
    virtual void ShowConversation(const Json& configuration) = 0;
    virtual void RegisterPushToken(const std::string& token) = 0;
    virtual void HandlePush(const Texts& data) = 0;
};

}  // namespace gridlane
