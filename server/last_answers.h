// Recognises repeated requests. When an answer gets lost, the game sends the same request again, and the server must
// not carry it out twice.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "server/players.h"
#include "server/web_server.h"

namespace gridlane {

/// Each player's last answer, with a fingerprint of the request's nonce, path and body.
class LastAnswers {
public:
    /// The answer, if this very request was the player's last one.
    std::optional<std::string> Find(ServerPlayer& player, const WebRequest& request) const;
    /// Remembers the answer for as long as the server runs.
    void Remember(const ServerPlayer& player, const WebRequest& request, const std::string& answer);
    /// If the request has changed anything, the answer is saved in the same transaction as the changes, so that the
    /// server still recognises the repeat if it dies before it has answered. Otherwise this does nothing.
    static void AddToChanges(ServerPlayer& player, const WebRequest& request, const std::string& answer);

private:
    struct Remembered {
        std::string fingerprint;
        std::string answer;
    };

    std::map<std::string, Remembered> m_byPlayer;
};

}  // namespace gridlane
