/*
 * Tests cards and bare cars against filter conditions, and sorts cards by one property.
 * FindCardProperty turns a filter's path into a getter, the getter reads a Param from the card,
 * and IsValid judges that Param by the filter's type. Bounds and sorting share Compare, which
 * gives a sign, or nothing when the two types don't go together. A path that leads to no property
 * makes its filter fail, for a single card as well as in a list.
 */
#include "cards/filters/card_filtering.h"

#include <algorithm>
#include <compare>

#include "cards/card_record.h"
#include "cards/card_upgrade_resolver.h"
#include "cards/filters/card_properties.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/compare.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

/// Enumerations compare by their numbers.
std::optional<int64_t> WholeNumber(const Param& value) {
    // Widening to 64 bits lets a 32-bit property meet a 64-bit bound, and an enumeration meet a
    // plain number.
    if (const auto* number = value.As<int32_t>()) {
        return *number;
    }
    if (const auto* named = value.As<EnumValue>()) {
        return named->value;
    }
    const auto* number = value.As<int64_t>();
    return number ? std::optional(*number) : std::nullopt;
}

// Whole numbers have a strong order and floats a partial one; both convert to partial_ordering, so
// one function serves every branch of Compare.
int Sign(std::partial_ordering order) {
    return order < 0 ? -1 : order > 0 ? 1 : 0;
}

/// Empty when the two values can't be compared.
std::optional<int> Compare(const Param& a, const Param& b) {
    std::optional<int64_t> wholeA = WholeNumber(a);
    std::optional<int64_t> wholeB = WholeNumber(b);
    if (wholeA && wholeB) {
        return Sign(*wholeA <=> *wholeB);
    }
    // Both sides must be floats: 3.0f against the whole number 3 gets past this line and ends as
    // not comparable, not as equal.
    if (a.As<float>() && b.As<float>()) {
        return Sign(*a.As<float>() <=> *b.As<float>());
    }
    if (a.As<std::string>() && b.As<std::string>()) {
        return Sign(CompareAlphabetically(*a.As<std::string>(), *b.As<std::string>()) <=> 0);
    }
    return std::nullopt;
}

/// `wanted` is the sign that the comparison must have for the value to pass.
bool IsBeyond(const Param& value, const Param& bound, bool inclusive, int wanted, std::string_view test) {
    std::optional<int> order = Compare(value, bound);
    // A bound of the wrong type rejects the value instead of letting it through, and the error is
    // logged again for each card that is tested.
    if (!order) {
        DebugUtils::LogErrorFromStatic(
            fmt::format("CardFiltering:{} type mismatch! {} vs {}", test, value.ToString(), bound.ToString()), test);
        return false;
    }
    // Multiplying by `wanted` lets one test serve both directions. For a maximum of 5, `wanted` is
    // -1: the value 4 gives order -1, the product is 1, and it passes. The value 5 gives 0 and
    // passes only if the bound is inclusive.
    return *order * wanted > 0 || (inclusive && *order == 0);
}

bool HasValue(const Param& value, const Param& wanted) {
    const auto* enumValue = value.As<EnumValue>();
    const auto* name = wanted.As<std::string>();
    // A name is looked up in the enumeration of the value itself, so the filter needn't say which
    // enumeration it means. All other pairs, such as two numbers or two texts, go to the == of
    // Param.
    return enumValue && name ? enumValue->type->ValueOf(*name) == enumValue->value : value == wanted;
}

bool IsValid(const Param& value, const CardFilterParams& filter) {
    const CardFilterParameters& parameters = filter.FilterParameters;
    // The bounds are tested in lambdas so that only those the filter type uses are compared; an
    // unset bound would otherwise be logged as a mismatch.
    auto isAboveMinimum = [&] {
        return IsBeyond(value, parameters.min, parameters.minInclusive, 1, "CompareGreaterThan");
    };
    auto isBelowMaximum = [&] {
        return IsBeyond(value, parameters.max, parameters.maxInclusive, -1, "CompareLessThan");
    };
    switch (filter.FilterType) {
        case CardFilterType::Value:
            return HasValue(value, parameters.value);
        case CardFilterType::Range:
            return isAboveMinimum() && isBelowMaximum();
        case CardFilterType::Minimum:
            return isAboveMinimum();
        case CardFilterType::Maximum:
            return isBelowMaximum();
        case CardFilterType::BitMask: {
            const auto* bits = value.As<int64_t>();
            auto mask = parameters.value.ValueOr<int64_t>(0);
            // All bits of the mask must be set: with the mask 0x12 the value 0x13 passes, but 0x10
            // fails. A mask of 0 passes every int64_t, while a value held as another type fails
            // whatever the mask.
            return bits && (*bits & mask) == mask;
        }
        case CardFilterType::None:
            break;
    }
    return false;
}

// The two overloads let FilterAny treat shared pointers to cards and plain pointers to cars alike.
// Neither checks for null, so the caller must do that first.
const CardRecord& Target(const std::shared_ptr<CardRecord>& card) {
    return *card;
}
const CardData& Target(const CardData* car) {
    return *car;
}

template <class Card, class List>
List FilterAny(const List& cards, const std::vector<CardFilterParams>& filters, CombinerType combiner) {
    // AND starts from a copy of the whole list and erases from it, filter by filter. OR starts
    // empty and runs each filter over the full input, so its result follows the order of the
    // filters first.
    List passed = combiner == CombinerType::AND ? cards : List();
    for (const CardFilterParams& filter : filters) {
        CardPropertyGetter<Card> get = FindCardProperty<Card>(filter.FilterPropertyPath);
        // The order of the && matters: the pointer and the getter are tested before either is
        // used. If the property isn't found, no card passes, which empties the list under AND and
        // adds nothing under OR.
        auto passes = [&](const auto& card) { return card && get && IsValid(get(Target(card)), filter); };
        if (combiner == CombinerType::AND) {
            std::erase_if(passed, std::not_fn(passes));
        } else if (combiner == CombinerType::OR) {
            std::ranges::copy_if(cards, std::back_inserter(passed), passes);
        }
    }
    return passed;
}

}  // namespace

bool CardFiltering::IsValidCardData(const CardData& car, const CardFilterParams& filter) {
    CardPropertyGetter<CardData> get = FindCardProperty<CardData>(filter.FilterPropertyPath);
    return get && IsValid(get(car), filter);
}

bool CardFiltering::IsValidCardRecord(const CardRecord& card, const CardFilterParams& filter) {
    CardPropertyGetter<CardRecord> get = FindCardProperty<CardRecord>(filter.FilterPropertyPath);
    return get && IsValid(get(card), filter);
}

// Stops at the first filter that fails, and passes the car if there are no filters. Each check
// looks its property up again, whereas GetCardsUsingFilters does so once per filter for the whole
// list.
bool CardFiltering::IsCardValidForFilters(const CardData& car, const std::vector<CardFilterParams>& filters) {
    return std::ranges::all_of(filters, [&](const auto& filter) { return IsValidCardData(car, filter); });
}

bool CardFiltering::IsCardValidForFilters(const CardRecord& card, const std::vector<CardFilterParams>& filters) {
    return std::ranges::all_of(filters, [&](const auto& filter) { return IsValidCardRecord(card, filter); });
}

CardRecordList CardFiltering::GetCardsUsingFilters(const CardRecordList& cards,
                                                   const std::vector<CardFilterParams>& filters,
                                                   CombinerType combiner) {
    return FilterAny<CardRecord>(cards, filters, combiner);
}

CardDataList CardFiltering::GetCardsUsingFilters(const CardDataList& cars, const std::vector<CardFilterParams>& filters,
                                                 CombinerType combiner) {
    return FilterAny<CardData>(cars, filters, combiner);
}

void CardFiltering::SortCardRecords(CardRecordList& cards, CardSortType sortType, std::string_view path) {
    CardPropertyGetter<CardRecord> get = FindCardProperty<CardRecord>(path);
    if (!get || sortType == CardSortType::None) {
        return;
    }
    CardUpgradeResolver::CalculateAhead(cards);  // callers that sort cards are about to show them
    std::vector<std::pair<Param, std::shared_ptr<CardRecord>>> sorted;
    for (const std::shared_ptr<CardRecord>& card : cards) {
        // Each value is read once and kept beside its card, so the comparisons don't call the
        // getter. The card is dereferenced unchecked: unlike the lists for filtering, this one
        // must hold no null pointers.
        sorted.emplace_back(get(*card), card);
    }
    // This is the sign that puts the first of two cards in front. Descending looks for 1 rather
    // than reversing an ascending result, which would also turn round cards with equal values.
    // Values that can't be compared count as equal through value_or(0).
    int before = sortType == CardSortType::Ascending ? -1 : 1;
    std::ranges::stable_sort(
        sorted, [before](const auto& a, const auto& b) { return Compare(a.first, b.first).value_or(0) == before; });
    std::ranges::transform(sorted, cards.begin(), [](const auto& entry) { return entry.second; });
}

std::string CardFiltering::SortTypeToString(CardSortType sortType) {
    switch (sortType) {
        case CardSortType::Ascending:
            return Localisation::Localise("CARDSORTTYPE_ASCENDING");
        case CardSortType::Descending:
            return Localisation::Localise("CARDSORTTYPE_DESCENDING");
        case CardSortType::None:
            break;
    }
    return "UNKNOWN SORT TYPE";
}

std::string_view CardFiltering::SortTypeToCharacter(CardSortType sortType) {
    return sortType == CardSortType::Ascending ? "∧" : sortType == CardSortType::Descending ? "∨" : "";
}

}  // namespace gridlane
