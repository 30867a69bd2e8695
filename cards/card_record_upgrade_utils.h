// Chooses the card, and the part of it, that an upgrade for watching an advert goes to.
#pragma once

#include <optional>

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"

namespace gridlane {

class IPlayerDeckService;

/// Only upgrades that cost no more than `maxCost` count. Until the upgrade tutorial is complete, single adverts never
/// upgrade the engine, and the ladder of adverts upgrades nothing else. Gearing is never offered.
class CardRecordUpgradeUtils {
public:
    struct Choice {
        std::shared_ptr<CardRecord> card{};
        CardUpgradeType part{};
    };

    /// For a single advert: one of the cards that the player uses most, always the same one for the same seed. Null
    /// when none can be upgraded. The part is chosen after the advert, by AvailableUpgradeTypeForRewardedAdUpgrade.
    static std::shared_ptr<CardRecord> FindSuitableCarForRewardedAd(const IPlayerDeckService& deck, int maxCost,
                                                                    bool isTutorialComplete, int seed);
    /// For the ladder of adverts: a card, and its cheapest part that isn't far upgraded yet.
    static std::optional<Choice> FindSuitableCarForProgressiveAds(const IPlayerDeckService& deck, int maxCost,
                                                                  bool isTutorialComplete, int seed);

    /// The cheapest part that can be upgraded; the engine when there is none.
    static CardUpgradeType AvailableUpgradeTypeForRewardedAdUpgrade(const CardRecord& card, int maxCost,
                                                                    bool isTutorialComplete);
    static bool CardRecordEligibleForUpgrade(const CardRecord& card, int maxCost, bool isTutorialComplete);
    static bool HasEligibleUpgradeOfType(const CardRecord& card, CardUpgradeType part, int maxCost,
                                         bool isTutorialComplete);
    static bool CanCardBeUpgradedWithoutFusingByUpgradeType(const CardRecord& card, CardUpgradeType part);

private:
    static constexpr CardUpgradeType ValidUpgradeTypes[] = {CardUpgradeType::Engine, CardUpgradeType::Weight,
                                                            CardUpgradeType::Chassis};
    static constexpr int kMaxNotation9UpgradeFromValue = 5;

    static CardRecordList EligibleCards(const IPlayerDeckService& deck, int maxCost, bool isTutorialComplete);
    static bool CanProgressiveAdsUpgrade(const CardRecord& card, CardUpgradeType part, int maxCost,
                                         bool isTutorialComplete);
    static bool IsValidProgressiveAdsCandidate(const CardRecord& card, int maxCost, bool isTutorialComplete);
};

}  // namespace gridlane
