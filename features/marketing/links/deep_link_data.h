// A link that names a place in the game: "gridlane://HomeScreen", "gridlane://pack=<id>".
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/json.h"

namespace gridlane {

/// Reading a source that names no place leaves the operator and its value as they were.
class DeepLinkData {
public:
    static constexpr const char* TARGET_SCREEN_DATA_KEY = "TargetScreen";
    static constexpr const char* TARGET_PACK_DATA_KEY = "Pack";
    static constexpr std::string_view URL_SCHEMA = "gridlane://";

    /// The address is taken as it is: escaped characters stay escaped.
    void SetupFromCrossPromo(const std::string& url);
    /// Takes what the attribution service tells of an install or an opened link, but only a screen and a pack.
    void SetupFromDictionaryData(const Json& data);
    void SetupFromJsonData(std::string_view text);

    /// May be in any letter case.
    const std::string& OpCode() const { return m_opCode; }
    const std::string& Value() const { return m_value; }
    const std::map<std::string, std::string>& Data() const { return m_data; }

private:
    /// The first pair that is added also sets the operator and its value.
    void Add(const std::string& key, const std::string& value, bool isFirst);

    std::string m_opCode;
    std::string m_value;
    std::map<std::string, std::string> m_data;
};

}  // namespace gridlane
