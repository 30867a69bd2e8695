// What modes and screens do with whole lists of a player's cards.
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

    /// See CardFiltering::GetCardsUsingFilters. Without a group, all of them.
    static CardRecordList GetCardsUsingCardGroupData(const CardRecordList& cards, const CardGroupData* group);
    /// Those that are in all of the groups.
    static CardRecordList GetCardsUsingCardGroupDatas(const CardRecordList& cards,
                                                      std::span<const CardGroupData* const> groups);

    /// The kept cards of a hand by their identifiers: always five, null for those that aren't kept.
    static CardRecordList CreateCardRecordsArrayFromGuids(const IPlayerDeckService& deck, std::span<const GUID> guids);

    /// Sends cards that were won where they belong, the garage or the holding pool.
    static void AddCarsToHoldingPool(const CardRecordList& cards);
    static bool DoesCardRecordExist(const CardRecordList& cards, const CardRecord& card);
    static bool IsCardLegendary(const CardRecord& card, bool useLegacyTier);

    /// Times the radius of a corner this is the square of the highest speed through it, in m/s. `frictionCoefficient`
    /// is that of the card's tyres on this surface in the race.
    static float GetRadiusToSpeedSquaredScalar(const CardRecord& card, SurfaceType surface, float frictionCoefficient);
};

}  // namespace gridlane
