// Whether what the server has told still holds.
#pragma once

#include <functional>
#include <optional>

#include "engine/core/date_time.h"

namespace gridlane {

/// What the server tells changes with time: after an hour it may be out of date, and when a new day begins it certainly
/// is. Both go by the server's clock, so also after a night in which the window was minimised or the machine slept.
///
/// Whoever asks the server for such a thing has one of these, says Asked and Answered, and needs no timer: as soon as
/// its knowledge is out of date, or a minute after a request that failed, it is told to ask again.
class Freshness {
public:
    /// `ask` sends the request again. If this is a bad moment it may do nothing, and is called again in the next frame.
    template <class T>
    Freshness(T* owner, void (T::*ask)()) : Freshness([owner, ask] { (owner->*ask)(); }) {}
    Freshness(const Freshness&) = delete;
    Freshness& operator=(const Freshness&) = delete;
    ~Freshness();

    void Asked();
    void Answered() { m_isAnswered = true; }
    /// False before the first request, for which the start of the game sees.
    bool IsOutOfDate() const;

    /// The game calls it in each frame while a player is logged in and no request is open. So one that has no answer
    /// has failed.
    static void AskAgainWhereOutOfDate();

private:
    explicit Freshness(std::function<void()> ask);

    std::function<void()> m_ask;
    std::optional<DateTime> m_asked;  // when the last request was sent, by the server's clock
    bool m_isAnswered = false;
};

}  // namespace gridlane
