// Chooses among all cars of the game, and reads what they are tagged with.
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
    /// The car with that GUID, or any car of the group that has it. Null when there is neither.
    static const CardData* PickCardOrCardOfGroup(const GUID& carOrGroup);
    /// Opens a pack: its cards by hand rating, lowest first. None when the game has no cards for it.
    static CardDataList GetCardsUsingCardPackData(const CardPackData& pack);
    /// Null for a tier without normal cars.
    static const CardData* PickRandomCardForTier(int tier);
    /// Up to five normal cars whose hand ratings add up to the level or a little less.
    static CardDataList PickRandomHandForLevel(int desiredLevel, const CardDataList& exclude = {});
    /// Null, with an error in the log, for a car that the game doesn't have.
    static std::shared_ptr<CardRecord> CreateCardRecordFromServer(const CardRecordDto& record);
    /// Leaves out those of unknown cars.
    static CardRecordList CardRecordListFromDtoConvertion(const std::vector<std::shared_ptr<CardRecordDto>>& records);

    /// The tags of a car's tag text: "&0x12" has those of bits 4 and 1, in this order.
    static std::vector<const CardTagsData*> GetAllCardTags(std::string_view tags);
    /// Those that can be shown now and are of the wanted kind.
    static std::vector<const CardTagsData*> GetCardTags(std::string_view tags, bool visible, DateTime serverTime);
    /// Of these, the ones that may take the few places on a card, the most important first.
    static std::vector<const CardTagsData*> GetPrioritisedCardTags(std::string_view tags, bool visible,
                                                                   DateTime serverTime);
};

}  // namespace gridlane
