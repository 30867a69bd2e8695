#pragma once

#include <string>
#include <string_view>

#include "engine/core/format.h"

namespace gridlane {

/// Writes records as lines of comma-separated values.
struct StringUtils {
    /// Appends the names of the record's members if `fieldName` is set, or else their values.
    template <class T>
    static void ToCSVString(const T& target, std::string& builder, bool fieldName) {
        std::string_view comma;
        T::Members([&](std::string_view name, auto member) {
            builder += comma;
            builder += EscapeCsvValue(fieldName ? std::string(name) : FormatValue(target.*member).ToText());
            comma = ",";
        });
    }
    static std::string EscapeCsvValue(std::string value);
};

}  // namespace gridlane
