/*
 * Answers questions about cars from the loaded design tables and keeps no state of its own. The
 * picking functions narrow the car list to candidates and leave the choice to chance, with null
 * for an empty choice of a single car. Records from the server become cards only after their car
 * is found in the table. The tag functions build on one another: the bits are turned into tags,
 * those that can't be shown are removed, and the rest is put in order of priority.
 */
#include "cards/card_data_utils.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "cards/random_hand.h"
#include "cards/tables/card_tags_list.h"
#include "engine/program/random.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "network/records/card_records.h"

namespace gridlane {

CardDataList CardDataUtils::GetCardsUsingCardGroupData(const CardGroupData& group) {
    return CardFiltering::GetCardsUsingFilters(DesignTable<CardList>()->NormalCards(), group.GetCardDataFilterParams(),
                                               group.Combiner());
}

const CardData* CardDataUtils::PickCardOrCardOfGroup(const GUID& carOrGroup) {
    // Groups are asked first. A group without cars gives null, and the GUID isn't then looked up
    // among the cars.
    if (const CardGroupData* group = DesignTable<CardGroupList>()->GetEntryByGuid(carOrGroup)) {
        CardDataList cars = GetCardsUsingCardGroupData(*group);
        return cars.empty() ? nullptr : Random::Pick(cars);
    }
    return DesignTable<CardList>()->GetEntryByGuid(carOrGroup);
}

const CardData* CardDataUtils::PickRandomCardForTier(int tier) {
    const CardDataList& cars = DesignTable<CardList>()->GetNormalCardsForTier(tier);
    return cars.empty() ? nullptr : Random::Pick(cars);
}

CardDataList CardDataUtils::PickRandomHandForLevel(int desiredLevel, const CardDataList& exclude) {
    // A copy, because the excluded cars are erased from it and the table's own list has to stay
    // whole.
    CardDataList pool = DesignTable<CardList>()->NormalCards();
    // Cars are compared by address, so the excluded ones must be pointers to rows of the present
    // table.
    std::erase_if(pool, [&](const CardData* car) { return std::ranges::count(exclude, car) > 0; });
    return PickRandomHand(pool, desiredLevel, &CardData::HandRating);
}

std::shared_ptr<CardRecord> CardDataUtils::CreateCardRecordFromServer(const CardRecordDto& record) {
    GUID car(*record.cardId);
    if (!car.IsValid()) {
        DebugUtils::LogErrorFromStatic(
            "[CardDataUtils]::CreateCardRecord - Cannot create card record. Expected cardGuid to not be invalid");
        return nullptr;
    }
    if (!DesignTable<CardList>()->HasEntryForGuid(car)) {
        DebugUtils::LogErrorFromStatic(fmt::format(
            "[CardDataUtils]::CreateCardRecord - Cannot create card record. Does the card {} exist?", car.ToString()));
        return nullptr;
    }
    return std::make_shared<CardRecord>(record);
}

CardRecordList CardDataUtils::CardRecordListFromDtoConvertion(
    const std::vector<std::shared_ptr<CardRecordDto>>& records) {
    CardRecordList cards;
    for (const std::shared_ptr<CardRecordDto>& record : records) {
        // Null records are left out too, so the result can be shorter than the input and positions
        // in the two don't correspond.
        if (auto card = record ? CreateCardRecordFromServer(*record) : nullptr) {
            cards.push_back(std::move(card));
        }
    }
    return cards;
}

std::vector<const CardTagsData*> CardDataUtils::GetAllCardTags(std::string_view tags) {
    std::vector<const CardTagsData*> found;
    auto* table = DesignTable<CardTagsList>();
    std::optional<int64_t> bits = ParseTagBits(tags);
    // Text that can't be parsed is logged and then treated as 0, so the result is empty.
    if (!bits) {
        DebugUtils::LogErrorFromStatic(fmt::format("Invalid tag bitset! - {}", tags), "GetCardTags");
    }
    // Goes through the 16 hexadecimal digits from the highest down, but through the bits of a
    // digit from the lowest up. So 0x13 gives the tags of bits 4, 0 and 1, in that order.
    for (int digit = 15; table && digit >= 0; --digit) {
        for (int bit = digit * 4; bit < digit * 4 + 4; ++bit) {
            // The shift binds tighter than the &, so this tests a single bit. A set bit without a
            // tag in the table is skipped.
            const CardTagsData* tag = bits.value_or(0) >> bit & 1 ? table->GetCardTag(bit) : nullptr;
            if (tag) {
                found.push_back(tag);
            }
        }
    }
    return found;
}

std::vector<const CardTagsData*> CardDataUtils::GetCardTags(std::string_view tags, bool visible, DateTime serverTime) {
    std::vector<const CardTagsData*> found = GetAllCardTags(tags);
    std::erase_if(found, [&](const CardTagsData* tag) { return !tag->CanTagBeShown(serverTime, visible); });
    return found;
}

std::vector<const CardTagsData*> CardDataUtils::GetPrioritisedCardTags(std::string_view tags, bool visible,
                                                                       DateTime serverTime) {
    std::vector<const CardTagsData*> found = GetCardTags(tags, visible, serverTime);
    // A negative priority takes a tag out, while 0 keeps it.
    std::erase_if(found, [](const CardTagsData* tag) { return tag->ShowPriority() < 0; });
    // Stable, so tags of equal priority keep the order of GetAllCardTags.
    std::ranges::stable_sort(found, std::greater(), &CardTagsData::ShowPriority);
    return found;
}

}  // namespace gridlane
