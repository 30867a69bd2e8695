// The accounts with which a person at this machine can sign in to the social providers.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/core/members.h"

namespace gridlane {

/// How a provider answers when somebody signs in. Ask shows a dialog.
NAMED_ENUM(SignInAnswer, int, Ask, Accept, Cancel, Fail, Never)

/// Read from data/settings/social_accounts.json. At a provider without people nobody can sign in.
struct LocalAccounts {
    struct Person {
        std::string id{};
        std::string name{};
        std::string picture{};  // the name of an asset; may be empty
        int64_t score = -1;     // on the leaderboard; below 0 without one
        MEMBERS(Person, id, name, picture, score)
    };
    struct Provider {
        std::vector<Person> people{};  // the first is the one who signs in, the others are friends who play too
        std::string answer = "Ask";    // a SignInAnswer
        float secondsToAnswer = 0.5f;
        MEMBERS(Provider, people, answer, secondsToAnswer)

        /// Null when there is no such person.
        const Person* Find(const std::string& id) const;
        /// The callback comes in a later frame, or not at all if the answer is Never.
        void SignIn(const std::string& providerName, std::function<void(SignInAnswer)> answered) const;
    };
    Provider facebook{};
    Provider playGames{};
    std::string sharing = "Ask";  // what share, feed and request dialogs do: a SignInAnswer
    MEMBERS(LocalAccounts, facebook, playGames, sharing)

    static LocalAccounts& Current();
};

}  // namespace gridlane
