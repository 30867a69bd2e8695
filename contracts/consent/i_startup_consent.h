// What the start of the game asks about the player's data.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IAnalyticsService;

/// The player's age and answers are forgotten on SaveGameDeleted, which may come before this service is injected.
class IStartupConsent : public IInjectable {
public:
    /// In this region a consent dialog, shown before the game exists, decides in place of the game's own question.
    virtual bool MustHaveCmp() const = 0;
    /// Asks whether advertising may follow the player. False when that is decided, or the consent dialog decides it.
    virtual bool TryShowTargetedAdsPopup() = 0;
    /// Reports what the player answered while the program started.
    virtual void SendBootAnalytics(IAnalyticsService& analytics) = 0;
    /// What the player's profile on the server says.
    virtual void SetDataUseLimited(bool isLimited) = 0;
};

}  // namespace gridlane
