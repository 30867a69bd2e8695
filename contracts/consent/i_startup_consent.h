// What the start of the game asks about the player's data.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IAnalyticsService;

/// Forgets the player's age and answers on SaveGameDeleted, which may come before this service is injected.
class IStartupConsent : public IInjectable {
public:
    /// Whether the law of the player's region asks for a consent dialog. It is shown before the game exists, and
    /// replaces the game's own question.
    virtual bool MustHaveCmp() const = 0;
    /// Asks whether adverts may be chosen by what the player does. Returns false, and asks nothing, when that is
    /// decided already, or when the consent dialog decides it.
    virtual bool TryShowTargetedAdsPopup() = 0;
    /// Reports what the player answered while the program started.
    virtual void SendBootAnalytics(IAnalyticsService& analytics) = 0;
    /// Takes over what the player's profile on the server says.
    virtual void SetDataUseLimited(bool isLimited) = 0;
};

}  // namespace gridlane
