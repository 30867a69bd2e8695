// Works on whole lists of a player's cards, for game modes and screens.
#pragma once

#include <span>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/race_types.h"
#include "engine/core/guid.h"

namespace gridlane {

class IPlayerDeckService;

class CardRecordUtils {
public:
    /// Up to five cards that can race now, whose hand ratings add up to the level or a little less.
    static CardRecordList PickRandomHandForLevel(const CardRecordList& cards, int desiredLevel,
                                                 const CardRecordList& exclude = {});

    /// The cards of the group, see CardFiltering::GetCardsUsingFilters. All cards when there is no group.
    static CardRecordList GetCardsUsingCardGroupData(const CardRecordList& cards, const CardGroupData* group);
    /// The cards that are in all of the groups.
    static CardRecordList GetCardsUsingCardGroupDatas(const CardRecordList& cards,
                                                      std::span<const CardGroupData* const> groups);

    /// Finds the kept cards of a hand by their identifiers. Always returns five, with null for each that isn't kept.
    static CardRecordList CreateCardRecordsArrayFromGuids(const IPlayerDeckService& deck, std::span<const GUID> guids);

    /// Adds cards that were won to the garage or the holding pool, as the server has decided.
    static void AddCarsToHoldingPool(const CardRecordList& cards);
    static bool DoesCardRecordExist(const CardRecordList& cards, const CardRecord& card);
    static bool IsCardLegendary(const CardRecord& card, bool useLegacyTier);

    /// Multiplied by a corner's radius this gives the square of the highest speed through it, in m/s.
    /// `frictionCoefficient` is that of the card's tyres on this surface in the race.
    static float GetRadiusToSpeedSquaredScalar(const CardRecord& card, SurfaceType surface, float frictionCoefficient);
};

}  // namespace gridlane
