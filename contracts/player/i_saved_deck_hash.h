// The hash by which the server sees whether the player's cards have changed since the last run.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/routine.h"
#include "foundation/injectable.h"

namespace gridlane {

class ISavedDeckHash : public IInjectable {
public:
    /// Calculates the hash of the cards that the last run has stored.
    virtual Routine CalculateSavedDeckHashAsync() = 0;
    /// The hash, once it is known.
    virtual std::optional<std::string> DeckHash() const = 0;
};

}  // namespace gridlane
