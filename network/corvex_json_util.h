// Reads one value of an answer that came as untyped data.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/player/item_handle.h"
#include "engine/core/guid.h"
#include "engine/core/json.h"
#include "platform/time/time_utils.h"

namespace gridlane {

/// A missing key and a null give the default; with `doReportException` a null is logged as well. A value of another
/// type raises Json::exception.
class CorvexJsonUtil {
public:
    static DateTime GetDateTime(const Json& map, const char* key, bool doReportException = false);
    static std::string GetString(const Json& map, const char* key, const std::string& defaultValue = "",
                                 bool doReportException = false);
    /// A whole number. A fraction is cut off, and one that is too large for an int becomes the largest or smallest.
    static int GetInt(const Json& map, const char* key, int defaultValue = 0, bool doReportException = false);
    static GUID GetGUID(const Json& map, const char* key, const GUID& defaultValue = {});

    /// Reads a list that names an item once for each piece of it. No result without the key.
    static std::optional<std::vector<ItemHandle>> GetItemHandles(const Json& map, const char* key);

    template <class T>
    static T GetGeneric(const Json& map, const char* key, T defaultValue, bool doReportException = false) {
        const Json* value = Find(map, key, "Generic", doReportException);
        return value ? value->get<T>() : defaultValue;
    }
    /// A list of values; empty when there is no list.
    template <class T>
    static std::vector<T> GetListGeneric(const Json& map, const char* key) {
        const Json* value = Find(map, key);
        return value && value->is_array() ? value->get<std::vector<T>>() : std::vector<T>();
    }
    /// Pairs of a key and a value of the enumeration, given as a number or a name. A null or an empty value means the
    /// enumeration's first.
    template <NamedEnum E>
    static std::vector<std::pair<std::string, E>> GetEnumDictionaryGeneric(const Json& map, const char* key) {
        std::vector<std::pair<std::string, E>> result;
        const Json* values = Find(map, key);
        if (values && values->is_object()) {
            for (const auto& [name, value] : values->items()) {
                result.emplace_back(name, static_cast<E>(ReadEnum(value, TypeOf<E>())));
            }
        }
        return result;
    }

private:
    /// The value of a key; null for a missing key and for a JSON null. With `doReport`, a JSON null is logged, and
    /// `kind` says what was expected.
    static const Json* Find(const Json& map, const char* key, std::string_view kind = "", bool doReport = false);
    static int64_t ReadEnum(const Json& value, const EnumType& type);
};

}  // namespace gridlane
