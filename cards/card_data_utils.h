// Picks cars from all cars of the game, and finds the tags that a car carries.
#pragma once

#include <string_view>

#include "contracts/cards/card_fwd.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"

namespace gridlane {

class CardTagsData;
struct CardRecordDto;

class CardDataUtils {
public:
    /// The normal cars of a group; see CardFiltering::GetCardsUsingFilters.
    static CardDataList GetCardsUsingCardGroupData(const CardGroupData& group);
    /// The car with that GUID or, if the GUID is that of a group, any car of the group. Null when there is neither.
    static const CardData* PickCardOrCardOfGroup(const GUID& carOrGroup);
    /// Opens a pack and returns its cards by hand rating, lowest first. Empty when the game has no cards for the pack.
    static CardDataList GetCardsUsingCardPackData(const CardPackData& pack);
    /// Null for a tier that has no normal cars.
    static const CardData* PickRandomCardForTier(int tier);
    /// Up to five normal cars whose hand ratings add up to the level or a little less.
    static CardDataList PickRandomHandForLevel(int desiredLevel, const CardDataList& exclude = {});
    /// Returns null and logs an error when the game doesn't have the record's car.
    static std::shared_ptr<CardRecord> CreateCardRecordFromServer(const CardRecordDto& record);
    /// Makes a card of each record, and leaves out those of unknown cars.
    static CardRecordList CardRecordListFromDtoConvertion(const std::vector<std::shared_ptr<CardRecordDto>>& records);

    /// The tags of a car's tag text: "&0x12" has those of bits 4 and 1, in this order.
    static std::vector<const CardTagsData*> GetAllCardTags(std::string_view tags);
    /// The car's tags of the wanted kind, visible or hidden, that may be shown at that time.
    static std::vector<const CardTagsData*> GetCardTags(std::string_view tags, bool visible, DateTime serverTime);
    /// The same tags without those that never take one of the few places on a card, the most important first.
    static std::vector<const CardTagsData*> GetPrioritisedCardTags(std::string_view tags, bool visible,
                                                                   DateTime serverTime);
};

}  // namespace gridlane
