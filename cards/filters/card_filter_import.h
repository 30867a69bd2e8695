// Makes filters of the cells in which designers say which cards they mean.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "cards/filters/card_filtering.h"

namespace gridlane {

/// Each adds one filter for the property of that path, or none for an empty cell, and returns whether it did.
/// Numbers: "3", "10-20", ">=5", "<5". What can't be read counts as 0.
class CardFilterImportUtils {
public:
    using Filters = std::vector<CardFilterParams>;

    static bool AddIntParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddFloatParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddGUIDParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddBoolParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddStringParam(std::string_view cell, const std::string& path, Filters& filters);
    /// The exact name of a value; raises DataImportException for any other text.
    template <NamedEnum E>
    static bool AddEnumParam(std::string_view cell, const std::string& path, Filters& filters) {
        return AddEnumParam(cell, TypeOf<E>(), path, filters);
    }
    /// "&0x12": all of these bits. Another text is logged and adds nothing.
    static bool AddBitMaskParam(std::string_view cell, const std::string& path, Filters& filters);

private:
    template <class T>
    static bool AddNumberParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddEnumParam(std::string_view cell, const EnumType& type, const std::string& path, Filters& filters);
};

}  // namespace gridlane
