/*
 * Supplies the war's fixed figures, its calendar of seasons, the translation between faction
 * numbers and ids, and the random step behind Dice. Config and Seasons build their objects on the
 * first call and hand out the same ones afterwards. The ids come from the design table, so a
 * faction's number must match its row there.
 */
#include "server/clubs/war_rules.h"

#include "features/clubs/tables/club_data_list.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

const ClubEventConfig& war_rules::Config() {
    static const ClubEventConfig::ScoreThresholds thresholds{{100, 500}, {1000, 1000}, {3000, 2000}};
    // The rules count in seconds and these fields in milliseconds: a longest battle of 1200
    // becomes 1200000, a holding time of 600 becomes 600000.
    static const ClubEventConfig config{.ClubRewardMultiplierDurationMins = 24 * 60,
                                        .ClubRewardMultiplierHardCurrencyCost = 50,
                                        .ClubRewardMultiplierForSoftCurrency = 2,
                                        .ClubRewardMultiplierForClubXP = 2,
                                        .ClubEventDurationMS = kLongestBattle * 1000,
                                        .WinConditionHoldDurationAttackerMs = kHoldingTime * 1000,
                                        .WinConditionHoldDurationDefenderMs = kHoldingTime * 1000,
                                        .ClubEventUnlockMinTrophyScore = 0,
                                        .ClubEventUnlockMinRQ = 150,
                                        .ClubEventsDailyFactionPointsCap = 600,
                                        .DefenderScoreThresholds = thresholds,
                                        .AttackerScoreThresholds = thresholds};
    return config;
}

const Calendar& war_rules::Seasons() {
    static const Calendar seasons = Calendar::Every("Club seasons", TimeSpan::FromDays(7));
    return seasons;
}

GUID war_rules::FactionId(int faction) {
    return faction == kNoFaction ? GUID::Invalid : DesignTable<ClubDataList>()->Clubs().at(faction).m_id;
}

// Searches through FactionId, so both directions rely on the same table rows.
int war_rules::FactionOf(const GUID& id) {
    for (int faction = 0; faction < kFactions; ++faction) {
        if (FactionId(faction) == id) {
            return faction;
        }
    }
    return kNoFaction;
}

/// This is SplitMix64, whose whole state is a single number.
uint64_t Dice::Next() {
    // Only this addition changes the state, wrapping around on overflow; the mixing below works on
    // a copy. Changing any constant would alter the course of saved wars.
    uint64_t mixed = state += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    return mixed ^ (mixed >> 31);
}

}  // namespace gridlane
