#pragma once

#include <optional>
#include <string>

#include "engine/view/material.h"

namespace gridlane {

/// Stores flags and GUIDs in the numbers of a material. A GUID takes eight numbers: name_1 to name_8.
class MaterialExtensions {
public:
    static constexpr const char* EmptyGuid = "00000000000000000000000000000000";

    static bool FloatAsBool(const Material& material, ValueId name) { return material.Get<float>(name) != 0; }
    /// `guid` has 32 hexadecimal digits; dashes between them don't count. Throws when there are fewer.
    static void SetGuid(Material& material, const std::string& name, std::string guid);
    /// The GUID in lower case, without dashes; no result when the material lacks one of the numbers.
    static std::optional<std::string> GetGuid(const Material& material, const std::string& name);
    static void ClearGuid(Material& material, const std::string& name) { SetGuid(material, name, EmptyGuid); }
};

}  // namespace gridlane
