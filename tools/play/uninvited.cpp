#include "tools/play/uninvited.h"

namespace gridlane {

const char* WayToDecline(const std::string& place) {
    // Whoever adds such a popup enters it here, in the order of the alphabet.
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
        {"ToSPopup", "Agree"},  // there is no other way on
        {"TutorialLockedBoxPopup", "Wait"},
        {"TutorialSpecialOfferPopup", "Close"},
    };
    auto way = kWays.find(place);
    return way == kWays.end() ? nullptr : way->second;
}

}  // namespace gridlane
