// The popup "CRCPlayerSummaryPopup", which tells what the player was given for cards that had to be set back.
#pragma once

#include <string>

namespace gridlane {

/// Its parameter is a CRCSummaryUIFlowHelper, whose RefreshUI it calls.
class ICRCPlayerSummaryPopup {
public:
    /// The tokens as "held/awarded".
    struct TierSummary {
        std::string upgradeText{};
        std::string fuseText{};
        std::string cardsText{};
    };

    virtual ~ICRCPlayerSummaryPopup() = default;
    virtual void ShowTierSummary(int tier, const TierSummary& summary) = 0;
};

}  // namespace gridlane
