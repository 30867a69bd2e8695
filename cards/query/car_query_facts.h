// What queries ask of a car in another form than its row has it.
#pragma once

#include <string>

#include "cards/query/card_filtering_command_comparer.h"
#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// Worked out once for each car (CardData::QueryFacts), so that asking thousands of cards makes no text.
struct CarQueryFacts {
    explicit CarQueryFacts(const CardData& car);

    /// Whether a search, in lower case, is part of the car's name or of its maker's. A maker is also found by its whole
    /// name without accents.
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
