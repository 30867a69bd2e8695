// Texts in the player's language.
#pragma once

#include <string>
#include <vector>

#include "engine/core/param.h"
#include "foundation/injectable.h"

namespace gridlane {

class ILocalisationService : public IInjectable {
public:
    /// A key that has no text gives itself.
    virtual std::string Localise(const std::string& key) const = 0;
    /// Fills {0}, {1}... of the text.
    virtual std::string LocaliseFormat(const std::string& key, const std::vector<Param>& arguments) const = 0;
};

}  // namespace gridlane
