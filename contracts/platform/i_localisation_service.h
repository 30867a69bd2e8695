// Texts in the player's language.
#pragma once

#include <string>
#include <vector>

#include "engine/core/param.h"
#include "foundation/injectable.h"

namespace gridlane {

class ILocalisationService : public IInjectable {
public:
    /// The text for a key; the key itself when it has no text.
    virtual std::string Localise(const std::string& key) const = 0;
    /// The text for a key, with the arguments in place of {0}, {1}...
    virtual std::string LocaliseFormat(const std::string& key, const std::vector<Param>& arguments) const = 0;
};

}  // namespace gridlane
