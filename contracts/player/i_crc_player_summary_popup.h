// The popup "CRCPlayerSummaryPopup". When the server had to reset the upgrades of some cards, it tells what the player
// was given for them.
#pragma once

#include <string>

namespace gridlane {

/// It is opened with a CRCSummaryUIFlowHelper, and calls its RefreshUI.
class ICRCPlayerSummaryPopup {
public:
    /// For one tier: the tokens of each kind as "held/awarded", and the number of cards that were reset.
    struct TierSummary {
        std::string upgradeText{};
        std::string fuseText{};
        std::string cardsText{};
    };

    virtual ~ICRCPlayerSummaryPopup() = default;
    virtual void ShowTierSummary(int tier, const TierSummary& summary) = 0;
};

}  // namespace gridlane
