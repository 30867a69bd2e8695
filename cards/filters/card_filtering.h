// Tests cards one property at a time, and sorts them by one.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/param.h"

namespace gridlane {

NAMED_ENUM(CardFilterType, int, None = -1, Value, Range, Minimum, Maximum, BitMask)
NAMED_ENUM(CardSortType, int, None = -1, Ascending, Descending)

/// What a property must be like. Only numbers of the same kind compare: an int with an int, a float with a float.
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
    /// Whether it passes all of them.
    static bool IsCardValidForFilters(const CardData& car, const std::vector<CardFilterParams>& filters);
    static bool IsCardValidForFilters(const CardRecord& card, const std::vector<CardFilterParams>& filters);

    /// Of AND, the cards that pass all filters; all cards without any. Of OR, those that pass the first, then those
    /// that pass the second...: a card may come several times, and without filters none comes.
    static CardRecordList GetCardsUsingFilters(const CardRecordList& cards,
                                               const std::vector<CardFilterParams>& filters, CombinerType combiner);
    static CardDataList GetCardsUsingFilters(const CardDataList& cars, const std::vector<CardFilterParams>& filters,
                                             CombinerType combiner);

    /// Cards of equal value keep their order; all do when they don't have the property.
    static void SortCardRecords(CardRecordList& cards, CardSortType sortType, std::string_view path);

    static std::string SortTypeToString(CardSortType sortType);
    /// An arrow.
    static std::string_view SortTypeToCharacter(CardSortType sortType);
};

}  // namespace gridlane
