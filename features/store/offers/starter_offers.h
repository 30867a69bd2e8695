// Chooses which of the server's offers greets a new player, and when.
#pragma once

#include <memory>
#include <optional>

#include "features/store/offers/offer_data.h"

namespace gridlane {

/// Each of four features names an early moment for the offer, which counts if exactly one of them is switched on. At
/// the latest, the offer comes when the player has unlocked the events or won the first location.
class StarterOffers {
public:
    static constexpr const char* kTutorialSpecialOfferShownKey = "TutorialSpecialOfferShown";
    static constexpr int kMaximumServerPriorityValue = 2147483646;

    /// Keeps only the starter offer that this player should get, and gives it the highest priority of all offers. If
    /// the default offer had to make way for that of a cohort, it is returned.
    static std::shared_ptr<OfferData> SanitiseStarterOffers(OfferList& offers);
    static bool AreDefaultConditionsMet();

    bool CanTriggerStarterOffer() const;
    /// Whether exactly one of those features is on. False until CanTriggerStarterOffer was called for the first time.
    bool HasStarterOfferTriggers() const { return m_starterOfferTriggerKillswitchCount == 1; }
    /// Returns true only once, when the conditions turn out to be met. From then on they count as met.
    bool NoticeConditionsMet();

private:
    bool m_areStarterOfferTriggerConditionsMet = false;
    mutable std::optional<int> m_starterOfferTriggerKillswitchCount;
};

}  // namespace gridlane
