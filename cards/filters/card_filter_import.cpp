/*
 * Turns the text of table cells into card filters and appends them to the caller's list. An empty
 * cell adds nothing and returns false, which tells the caller that there is no condition. Number
 * cells may hold a range or a limit; other cells become one value to compare with, or a bit mask.
 * Unreadable text is treated by kind: numbers become 0 and booleans false, an unknown enum name
 * throws, and a bad bit mask is logged and left out.
 */
#include "cards/filters/card_filter_import.h"

#include <algorithm>

#include "cards/tables/card_tags_list.h"
#include "foundation/data_import_exception.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/parse.h"

namespace gridlane {

namespace {

bool AddValue(Param value, const std::string& path, CardFilterImportUtils::Filters& filters) {
    filters.push_back({CardFilterType::Value, {.value = std::move(value)}, path});
    return true;
}

}  // namespace

// The body is visible only in this file, so another number type needs a wrapper here like
// AddIntParam.
template <class T>
bool CardFilterImportUtils::AddNumberParam(std::string_view cell, const std::string& path, Filters& filters) {
    if (cell.empty()) {
        return false;
    }
    auto read = [](std::string_view text) { return Parse<T>(text).value_or(0); };
    CardFilterParams filter{.FilterPropertyPath = path};
    if (std::ranges::count(cell, '-') == 1) {
        size_t dash = cell.find('-');
        // The braces matter: std::minmax of a list returns values, whereas with two arguments it
        // would return references to temporaries that are already gone. Sorting makes "7-3" the
        // same range as "3-7", with both ends included.
        auto [min, max] = std::minmax({read(cell.substr(0, dash)), read(cell.substr(dash + 1))});
        filter.FilterType = CardFilterType::Range;
        filter.FilterParameters = {.min = min, .max = max, .minInclusive = true, .maxInclusive = true};
    } else if (cell.starts_with('>')) {
        // ">=5" skips two characters and includes 5, while ">5" skips one and excludes it.
        bool inclusive = cell.starts_with(">=");
        filter.FilterType = CardFilterType::Minimum;
        filter.FilterParameters = {.min = read(cell.substr(inclusive ? 2 : 1)), .minInclusive = inclusive};
    } else if (cell.starts_with('<')) {
        bool inclusive = cell.starts_with("<=");
        filter.FilterType = CardFilterType::Maximum;
        filter.FilterParameters = {.max = read(cell.substr(inclusive ? 2 : 1)), .maxInclusive = inclusive};
    } else {
        return AddValue(read(cell), path, filters);
    }
    filters.push_back(std::move(filter));
    return true;
}

bool CardFilterImportUtils::AddIntParam(std::string_view cell, const std::string& path, Filters& filters) {
    return AddNumberParam<int>(cell, path, filters);
}

bool CardFilterImportUtils::AddFloatParam(std::string_view cell, const std::string& path, Filters& filters) {
    return AddNumberParam<float>(cell, path, filters);
}

bool CardFilterImportUtils::AddGUIDParam(std::string_view cell, const std::string& path, Filters& filters) {
    return !cell.empty() && AddValue(GUID(cell), path, filters);
}

bool CardFilterImportUtils::AddBoolParam(std::string_view cell, const std::string& path, Filters& filters) {
    return !cell.empty() && AddValue(Parse<bool>(cell).value_or(false), path, filters);
}

bool CardFilterImportUtils::AddStringParam(std::string_view cell, const std::string& path, Filters& filters) {
    return !cell.empty() && AddValue(cell, path, filters);
}

bool CardFilterImportUtils::AddEnumParam(std::string_view cell, const EnumType& type, const std::string& path,
                                         Filters& filters) {
    if (cell.empty()) {
        return false;
    }
    std::optional<int64_t> value = type.ValueOf(cell);
    if (!value) {
        // Thrown rather than returned as false, since false would look like an empty cell.
        throw DataImportException(fmt::format("'{}' is no {}", cell, type.Name()));
    }
    return AddValue(EnumValue(&type, static_cast<int32_t>(*value)), path, filters);
}

bool CardFilterImportUtils::AddBitMaskParam(std::string_view cell, const std::string& path, Filters& filters) {
    if (cell.empty()) {
        return false;
    }
    std::optional<int64_t> mask = ParseTagBits(cell);
    if (!mask) {
        DebugUtils::LogErrorFromStatic(fmt::format("Invalid bitmask! - {}", cell));
        return false;
    }
    // Not passed through AddValue, because that would mark the mask as a plain value.
    filters.push_back({CardFilterType::BitMask, {.value = *mask}, path});
    return true;
}

}  // namespace gridlane
