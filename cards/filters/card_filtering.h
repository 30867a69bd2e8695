// Filters cards by their properties, and sorts them by one.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/param.h"

namespace gridlane {

NAMED_ENUM(CardFilterType, int, None = -1, Value, Range, Minimum, Maximum, BitMask)
NAMED_ENUM(CardSortType, int, None = -1, Ascending, Descending)

/// The condition for one property. Numbers compare only with numbers of the same type: an int with an int, a float with
/// a float.
struct CardFilterParameters {
    Param value{};  // for Value; the name of an enumeration's value is enough. For BitMask, the bits that must be set
    Param min{};
    Param max{};
    bool minInclusive = false;
    bool maxInclusive = false;
};

struct CardFilterParams {
    CardFilterType FilterType = CardFilterType::None;
    CardFilterParameters FilterParameters{};
    std::string FilterPropertyPath{};  // see FindCardProperty
};

/// How the filters of a list work together.
NAMED_ENUM(CombinerType, int, AND, OR)

class CardFiltering {
public:
    static bool IsValidCardData(const CardData& car, const CardFilterParams& filter);
    static bool IsValidCardRecord(const CardRecord& card, const CardFilterParams& filter);
    /// Whether the car passes all filters.
    static bool IsCardValidForFilters(const CardData& car, const std::vector<CardFilterParams>& filters);
    static bool IsCardValidForFilters(const CardRecord& card, const std::vector<CardFilterParams>& filters);

    /// With AND it returns the cards that pass all filters, and all cards if there are no filters. With OR it returns
    /// those that pass the first filter, then those that pass the second, and so on: a card may be listed several
    /// times, and without filters the list is empty.
    static CardRecordList GetCardsUsingFilters(const CardRecordList& cards,
                                               const std::vector<CardFilterParams>& filters, CombinerType combiner);
    static CardDataList GetCardsUsingFilters(const CardDataList& cars, const std::vector<CardFilterParams>& filters,
                                             CombinerType combiner);

    /// Cards with equal values keep their order. If the cards don't have the property, none moves.
    static void SortCardRecords(CardRecordList& cards, CardSortType sortType, std::string_view path);

    static std::string SortTypeToString(CardSortType sortType);
    /// The arrow that shows the direction of the sort.
    static std::string_view SortTypeToCharacter(CardSortType sortType);
};

}  // namespace gridlane
