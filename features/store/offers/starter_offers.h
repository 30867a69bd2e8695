// The offer that greets a new player: which of the server's it is, and from when on.
#pragma once

#include <memory>
#include <optional>

#include "features/store/offers/offer_data.h"

namespace gridlane {

/// Four features name the moment. While exactly one of them is on it may come early; at the latest it comes when the
/// player has unlocked the events or won the first location.
class StarterOffers {
public:
    static constexpr const char* kTutorialSpecialOfferShownKey = "TutorialSpecialOfferShown";
    static constexpr int kMaximumServerPriorityValue = 2147483646;

    /// Leaves the one that the player is to get, above all other offers. Returns the default one when it has given way
    /// to that of a cohort.
    static std::shared_ptr<OfferData> SanitiseStarterOffers(OfferList& offers);
    static bool AreDefaultConditionsMet();

    bool CanTriggerStarterOffer() const;
    /// False until the conditions were first asked for.
    bool HasStarterOfferTriggers() const { return m_starterOfferTriggerKillswitchCount == 1; }
    /// True once, when it finds them met; from then on they stay so.
    bool NoticeConditionsMet();

private:
    bool m_areStarterOfferTriggerConditionsMet = false;
    mutable std::optional<int> m_starterOfferTriggerKillswitchCount;
};

}  // namespace gridlane
