// Callbacks that belong to whoever plays now.
#pragma once

#include <concepts>
#include <utility>

namespace gridlane {

/// Counts the players of this run: the root moves it on when a game is deleted or somebody else logs in.
class PlayerOfThisRun {
public:
    static int Number() { return s_number; }
    static void Next() { ++s_number; }

private:
    static inline int s_number = 0;
};

/// Makes a callback that does nothing once somebody else plays. For what is still to be shown or handed over when a
/// popup is gone: a change of player removes all popups, and the next one mustn't get the last one's prizes. Also for
/// answers of other servers than the game's, which may come late.
template <class Function>
auto ForThisPlayer(Function function) {
    return [number = PlayerOfThisRun::Number(), function = std::move(function)]<class... A>(A&&... arguments) mutable
        requires std::invocable<Function&, A...>
    {
        if (PlayerOfThisRun::Number() == number) {
            function(std::forward<A>(arguments)...);
        }
    };
}

}  // namespace gridlane
