// Turns the cells in which designers say which cards they mean into filters.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "cards/filters/card_filtering.h"

namespace gridlane {

/// Each function adds a filter for the property of that path, and returns whether it did: an empty cell adds none.
/// Numbers are written as "3", "10-20", ">=5" or "<5"; a number that can't be read counts as 0.
class CardFilterImportUtils {
public:
    using Filters = std::vector<CardFilterParams>;

    static bool AddIntParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddFloatParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddGUIDParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddBoolParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddStringParam(std::string_view cell, const std::string& path, Filters& filters);
    /// The cell must be the exact name of a value; any other text raises DataImportException.
    template <NamedEnum E>
    static bool AddEnumParam(std::string_view cell, const std::string& path, Filters& filters) {
        return AddEnumParam(cell, TypeOf<E>(), path, filters);
    }
    /// "&0x12" demands all of these bits. Any other text is logged and adds no filter.
    static bool AddBitMaskParam(std::string_view cell, const std::string& path, Filters& filters);

private:
    template <class T>
    static bool AddNumberParam(std::string_view cell, const std::string& path, Filters& filters);
    static bool AddEnumParam(std::string_view cell, const EnumType& type, const std::string& path, Filters& filters);
};

}  // namespace gridlane
