// How the picture of a pack that the server defines is put together.
#pragma once

#include <string>

#include "engine/core/members.h"

namespace gridlane {

struct FlexibleCardPackUIElementsDto;

/// The layers from back to front: names of pictures and colours, empty for what the pack doesn't have.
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
    /// Is the default one when the record names no picture at all.
    explicit FlexiblePackImageData(const FlexibleCardPackUIElementsDto& elements);

    /// The same picture, whether or not it is the default one.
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
