// May the player be interrupted now? Everything that comes by itself asks this: banners, news, offers, rewards,
// stories, and the end of an event, a battle or a season.
#pragma once

#include <functional>

#include "foundation/injectable.h"

namespace gridlane {

/// What wants to come, from what takes least to what takes most.
enum class Interruption : uint8_t {
    Banner,   // lies above the screen for a moment, and takes nothing away
    Popup,    // is read or answered, and then the player goes on; also leads away from a screen that has lost its sense
    Journey,  // takes the player to a screen that has nothing to do with what they are doing
};

class IInterruptions : public IInjectable {
public:
    /// Never while a lesson, a story or a link leads the player, or while a pack that they have paid for is on its way.
    /// A popup also waits until no other is open and the screen is still; a journey until a match and its prizes are
    /// over. What is only news can give way to a "no".
    virtual bool MayInterrupt(Interruption by) const = 0;
    /// For what the player must be told: calls `begin` as soon as it may interrupt, one thing at a time. It may be out
    /// of date by then, so `begin` has to look again. It is dropped only when another player logs in.
    virtual void InTurn(Interruption by, std::function<void()> begin) = 0;
};

}  // namespace gridlane
