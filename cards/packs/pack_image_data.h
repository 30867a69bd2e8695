// How the picture of a pack that the server defines is composed.
#pragma once

#include <string>

#include "engine/core/members.h"

namespace gridlane {

struct FlexibleCardPackUIElementsDto;

/// The layers from back to front, as names of pictures and colours. Layers that the pack doesn't have are empty.
struct FlexiblePackImageData {
    std::string m_backgroundTex;
    std::string m_backgroundColorTint;
    std::string m_backgroundTex2 = "PackBGSlanted";
    std::string m_backgroundColorTint2;
    std::string m_text = "PackCategoryCeramic";
    std::string m_collection;
    std::string m_logo = "PackLogoApollo";
    std::string m_car = "PackCar001";
    std::string m_frontStrip = "PackTierStripe";
    std::string m_frontStripColor;
    std::string m_packMask = "PackAlphaMask";
    float m_highlightStrength = 1.3f;
    bool m_isDefault = true;

    FlexiblePackImageData() = default;
    /// If the record names no picture at all, this becomes the default one.
    explicit FlexiblePackImageData(const FlexibleCardPackUIElementsDto& elements);

    /// Whether both show the same picture. Whether it is the default one doesn't matter.
    friend bool operator==(const FlexiblePackImageData& a, const FlexiblePackImageData& b);

    MEMBERS(FlexiblePackImageData, m_backgroundTex, m_backgroundColorTint, m_backgroundTex2, m_backgroundColorTint2,
            m_text, m_collection, m_logo, m_car, m_frontStrip, m_frontStripColor, m_packMask, m_highlightStrength,
            m_isDefault)
};

}  // namespace gridlane

template <>
struct std::hash<gridlane::FlexiblePackImageData> {
    size_t operator()(const gridlane::FlexiblePackImageData& image) const noexcept;
};
