#pragma once

#include <map>
#include <string>
#include <string_view>

namespace gridlane {

/// Fills texts with named gaps.
class CorvexStringUtility {
public:
    using Replacements = std::map<std::string, std::string, std::less<>>;

    /// Replaces each {name} by the value of that name. A name without a value stays as it is.
    static std::string NamedStringReplacement(std::string_view text, const Replacements& replacements);
    /// First does the same. Then the text may have optional parts: "Won{bonus?} plus {bonus}{end?}!" keeps what stands
    /// between the two markers only if there is a value for "bonus". Every second marker ends a part, whatever its
    /// name.
    static std::string NamedStringPredicatedReplacement(std::string_view text, const Replacements& replacements);
};

}  // namespace gridlane
