// Facts about a car that queries ask for, in the form in which they compare them.
#pragma once

#include <string>

#include "cards/query/card_filtering_command_comparer.h"
#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// Worked out once for each car (CardData::QueryFacts), so that a query over thousands of cards builds no texts.
struct CarQueryFacts {
    explicit CarQueryFacts(const CardData& car);

    /// Whether a search text, in lower case, is part of the car's name or of its maker's. A maker is also found by its
    /// whole name without accents.
    bool IsFoundBy(const std::string& search) const {
        return names.find(search) != std::string::npos || search == plainMakerName;
    }

    // The texts are in lower case.
    std::string names;
    std::string plainMakerName;
    std::string tyreType;
    TagMask tags;
};

}  // namespace gridlane
