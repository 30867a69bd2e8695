// Makes the server answer late, wrongly or not at all, to show how the game copes with a bad day.
#pragma once

#include <string>
#include <vector>

#include "engine/core/json.h"
#include "engine/core/members.h"

namespace gridlane {

/// What goes wrong with one request, or with the next message on a web socket.
struct Disturbance {
    double late = 0;        // seconds before the answer
    bool never = false;     // the request is carried out, its answer gets lost
    int status = 0;         // answers with this status, without carrying the request out
    std::string message{};  // the text that comes with the status
    bool broken = false;    // sends only half of the answer; on a web socket the connection breaks in mid-message
    bool expired = false;   // treats the player's token as expired
    bool lost = false;      // only for web sockets: drops the next message that the game must not miss
    Json with{};            // replaces these values of the answer

    MEMBERS(Disturbance, late, never, status, message, broken, expired, lost, with)

    /// Reads {"status": 503, "late": 1.5}. Throws std::invalid_argument for a word that it doesn't know.
    static Disturbance Read(const Json& json);
};

/// Which requests are disturbed, and how. A request may also bring its own disturbance, in the header "Disturb".
class DisturbanceScript {
public:
    /// [{"path": "api/game/*", "skip": 3, "times": 2, "status": 503}, ...] lets three requests below that path go well
    /// and disturbs the next two. Without "times" only one is disturbed; with 0 all are. The first rule that applies
    /// counts.
    void Add(const Json& rules);
    Disturbance Next(std::string_view path, std::string_view header = "");
    /// With [{"path": "api/clubevents/map", "lost": true}], messages on the sockets of that path are counted, not
    /// requests.
    bool LosesNextMessage(std::string_view path) { return NextOf(path, Subject::Message).lost; }

private:
    enum class Subject { Request, Message };
    Disturbance NextOf(std::string_view path, Subject subject);

    struct Rule {
        std::string path;
        int skip;
        int times;
        Disturbance disturbance;
    };
    std::vector<Rule> m_rules;
};

/// In the pattern, "{name}" stands for one step of the path, and a "*" at the end for all that follows.
bool MatchesPath(std::string_view pattern, std::string_view path);

}  // namespace gridlane
