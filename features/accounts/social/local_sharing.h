// The stand-in for the share sheet and for Facebook's dialogs on this machine: it asks the player, and writes what was
// shared to the folder shared/ of the data folder.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace gridlane {

struct LocalSharing {
    enum class Outcome { Shared, Cancelled, Failed };
    struct Post {
        std::string title{};  // the title of the question
        std::string text{};
        std::string details{};  // written to the file below the text, but not shown
        std::filesystem::path picture{};
    };

    /// Answers in a later frame, in the way that LocalAccounts::sharing says. If a dialog is open, it waits for that
    /// first.
    static void Offer(Post post, std::function<void(Outcome)> answered);
};

}  // namespace gridlane
