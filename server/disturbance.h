// Makes the server answer as a bad day would, so that one can see how the game takes it.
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
    int status = 0;         // this instead of an answer, and the request isn't carried out
    std::string message{};  // the text that comes with the status
    bool broken = false;    // half of the answer; on a web socket the connection breaks in mid-message
    bool expired = false;   // as if the token's life were over
    bool lost = false;      // only on an open web socket: its next message that must not be missed isn't sent
    Json with{};            // these values in the answer, in place of the server's own

    MEMBERS(Disturbance, late, never, status, message, broken, expired, lost, with)

    /// {"status": 503, "late": 1.5}. Raises std::invalid_argument for a word that it doesn't know.
    static Disturbance Read(const Json& json);
};

/// Which requests are disturbed, and how. A request may also bring its own disturbance, in the header "Disturb".
class DisturbanceScript {
public:
    /// [{"path": "api/game/*", "skip": 3, "times": 2, "status": 503}, ...]: two requests below that path, after three
    /// that go well. Without "times" it is one; 0 is all of them. The first rule that applies counts.
    void Add(const Json& rules);
    Disturbance Next(std::string_view path, std::string_view header = "");
    /// [{"path": "api/clubevents/map", "lost": true}] counts the messages on the sockets of that path, not requests.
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
