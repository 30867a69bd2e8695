// The share sheet and Facebook's dialogs on this machine: a question, and what was shared in shared/ of the data
// folder.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace gridlane {

struct LocalSharing {
    enum class Outcome { Shared, Cancelled, Failed };
    struct Post {
        std::string title{};  // of the question
        std::string text{};
        std::string details{};  // written below the text, but not shown
        std::filesystem::path picture{};
    };

    /// Answers in a later frame, as LocalAccounts::sharing says. It waits for a dialog that is open.
    static void Offer(Post post, std::function<void(Outcome)> answered);
};

}  // namespace gridlane
