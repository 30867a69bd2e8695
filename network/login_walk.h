// The way of a new installation to its access token.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// How far the login has come, which is also the kind of token that is held.
NAMED_ENUM(RESTAPIConnectionState, int, Unknown, Factory, Register, Login, Refresh, Access)

/// Three requests lead from Factory over Register and Login to Access; the answer to each brings the token for the
/// next. A player who is known on this device stands at Access from the start.
class LoginWalk {
public:
    using State = RESTAPIConnectionState;

    /// Where the next request leaves from; Unknown while nobody is to log in.
    State At() const { return state; }
    bool HasArrived() const { return state == State::Access; }
    /// The kind of the last token that an answer has brought.
    State TokenType() const { return tokenType; }

    /// A token has come, from the server or from an earlier run.
    void Arrive(State at) { state = tokenType = at; }
    /// Goes on from a token of an earlier run, but only when Begin is called.
    void RestAt(State at) { tokenType = at; }

    /// Begins when a login is asked for. A player who was registered, but has never got in, isn't registered again.
    void Begin() {
        m_timesBegunAnew = 0;
        state = tokenType == State::Login ? State::Login : State::Factory;
    }
    /// Begins anew, because a token on the way isn't accepted. Returns false, and ends, if that happens again and
    /// again.
    bool BeginAnew() {
        constexpr int kMostTimes = 2;
        tokenType = State::Unknown;
        state = ++m_timesBegunAnew > kMostTimes ? State::Unknown : State::Factory;
        return state == State::Factory;
    }
    /// Ends without a token, until the next Begin.
    void End() { state = State::Unknown; }

private:
    State state = State::Unknown;
    State tokenType = State::Unknown;
    int m_timesBegunAnew = 0;
};

}  // namespace gridlane
