#pragma once

#include <map>
#include <string>
#include <string_view>

namespace gridlane {

/// Texts with gaps that have names.
class CorvexStringUtility {
public:
    using Replacements = std::map<std::string, std::string, std::less<>>;

    /// {name} becomes the value of that name; one that has no value stays as it is.
    static std::string NamedStringReplacement(std::string_view text, const Replacements& replacements);
    /// After that "Won{bonus?} plus {bonus}{end?}!" keeps what stands between the markers only when there is a bonus.
    /// Whatever its name, every second marker ends a section.
    static std::string NamedStringPredicatedReplacement(std::string_view text, const Replacements& replacements);
};

}  // namespace gridlane
