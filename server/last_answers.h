// When an answer gets lost, the game sends the same request again. It must not be carried out twice.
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
    /// None unless this very request was the player's last.
    std::optional<std::string> Find(ServerPlayer& player, const WebRequest& request) const;
    /// For as long as the server runs.
    void Remember(const ServerPlayer& player, const WebRequest& request, const std::string& answer);
    /// If the request has changed the player, its answer is saved in the same step: a server that dies before it has
    /// answered knows the repeat when it is back.
    static void AddToChanges(ServerPlayer& player, const WebRequest& request, const std::string& answer);

private:
    struct Remembered {
        std::string fingerprint;
        std::string answer;
    };

    std::map<std::string, Remembered> m_byPlayer;
};

}  // namespace gridlane
