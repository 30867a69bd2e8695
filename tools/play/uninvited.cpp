#include "tools/play/uninvited.h"

namespace gridlane {

const char* WayToDecline(const std::string& place) {
    // If you add such a popup, enter it here, in alphabetical order.
    static const std::map<std::string, const char*> kWays{
        {"AgeGate", "Group3"},
        {"ConsentDialog", "Deny"},
        {"CrossPromoPopup", "Close"},
        {"DailyRewardClaimPopup", "Close"},
        {"HomeScreenOfferPopup", "Close"},
        {"InterstitialPopup", "Close"},
        {"RateUsPopup", "No"},
        {"RateUsPopup_v2", "No"},
        {"RewardedAdPopup", "No"},
        {"StarterOfferPopup", "Close"},
        {"TargetedAdsPopup", "No"},
        {"ToSPopup", "Agree"},  // the player can't go on without agreeing
        {"TutorialLockedBoxPopup", "Wait"},
        {"TutorialSpecialOfferPopup", "Close"},
    };
    auto way = kWays.find(place);
    return way == kWays.end() ? nullptr : way->second;
}

}  // namespace gridlane
