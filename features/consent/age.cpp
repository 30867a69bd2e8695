/*
 * Turns an age group into display text and into a row of permissions, and keeps the chosen group
 * in the player's prefs as its enum number. Both lookups accept a number outside the four known
 * groups: the text becomes "N/A", and the permissions come from the last row.
 */
#include "features/consent/age.h"

#include "platform/corvex_player_prefs.h"

namespace gridlane {

std::string_view ToAgeGroupUIString(AgeGroup group) {
    switch (group) {
        case AgeGroup::AgeGroup0:
            return "0-12";
        case AgeGroup::AgeGroup1:
            return "13-15";
        case AgeGroup::AgeGroup2:
            return "16-17";
        case AgeGroup::AgeGroup3:
            return "18+";
        default:
            return "N/A";
    }
}

const AgeRestrictions& AgeRestrictions::Of(AgeGroup group) {
    static constexpr AgeRestrictions kRestrictions[]{
        // name                       att    dialog tracking ads  child
        {"ZeroToTwelveStrategy", false, false, false, false, true},
        {"ThirteenToFifteenStrategy", false, false, false, false, false},
        {"SixteenToSeventeenStrategy", false, true, true, true, false},
        {"EighteenAndAboveStrategy", true, true, true, true, false},
        {"AgeGroupDefaultStrategy", false, false, false, false, true},
    };
    bool isKnown = group >= AgeGroup::AgeGroup0 && group <= AgeGroup::AgeGroup3;
    // The first four rows follow the enum's numbers, so a known group is its own index: AgeGroup2
    // is 2 and gives the row for 16 and 17. None (-1) or a stray stored number gives row 4, which
    // has the same flags as row 0.
    return kRestrictions[isKnown ? static_cast<int>(group) : 4];
}

AgeGroup AgeLocalStorageStrategy::GetAgeGroup() const {
    // The fallback -1 is AgeGroup::None, so a player without a stored age counts as not asked.
    return static_cast<AgeGroup>(CorvexPlayerPrefs::GetInt("PlayerAgeGroup", -1, false));
}

void AgeLocalStorageStrategy::SetAgeGroup(AgeGroup group) {
    CorvexPlayerPrefs::SetInt("PlayerAgeGroup", static_cast<int>(group), false);
}

}  // namespace gridlane
