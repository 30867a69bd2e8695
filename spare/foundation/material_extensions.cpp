/*
 * Splits a GUID of 32 hexadecimal digits into eight groups of four, keeps each group as a float in
 * the material, and joins them again when reading.
 */
#include "spare/foundation/material_extensions.h"

namespace gridlane {

namespace {

constexpr size_t kParts = 8;
constexpr size_t kDigitsEach = 4;

ValueId PartOf(const std::string& name, size_t part) {
    return std::string_view(fmt::format("{}_{}", name, part + 1));
}

}  // namespace

void MaterialExtensions::SetGuid(Material& material, const std::string& name, std::string guid) {
    std::erase(guid, '-');
    if (guid.size() < kParts * kDigitsEach) {
        throw std::invalid_argument("'" + guid + "' has fewer than 32 digits");
    }
    for (size_t part = 0; part < kParts; ++part) {
        // Four digits give at most 65535, which a float holds exactly. Digits after the 32nd are
        // ignored.
        int number = std::stoi(guid.substr(part * kDigitsEach, kDigitsEach), nullptr, 16);
        material.Set(PartOf(name, part), static_cast<float>(number));
    }
}

std::optional<std::string> MaterialExtensions::GetGuid(const Material& material, const std::string& name) {
    std::string guid;
    for (size_t part = 0; part < kParts; ++part) {
        ValueId id = PartOf(name, part);
        if (!material.Has(id) && !material.Values().Find(id)) {
            return std::nullopt;
        }
        // The padding brings leading zeros back: "00ff" is stored as 255 and must not return as
        // "ff".
        guid += fmt::format("{:04x}", static_cast<int>(material.Get<float>(id)));
    }
    return guid;
}

}  // namespace gridlane
