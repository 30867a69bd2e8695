// Going back, which the back key and the top bar's button do alike.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IBackButtonService : public IInjectable {
public:
    /// One step back from what the player sees: closes what lies in front, or leaves the screen.
    virtual void GoBack() = 0;
    /// Whether the player may leave what they see. False while it comes or goes, and while a popup must be answered.
    virtual bool MayLeave() const = 0;
    /// Lessons that can't be left switch going back off.
    virtual void SetActive(bool active) = 0;
    virtual bool IsActive() const = 0;
};

/// Something on a screen or popup that "back" closes first: a list that hangs open, a panel, a message. It need not be
/// announced anywhere.
class IClosesFirst {
public:
    virtual ~IClosesFirst() = default;
    /// Returns false if nothing is open.
    virtual bool CloseBeforeGoingBack() = 0;
};

}  // namespace gridlane
