/*
 * Turns the server's record of a pack picture into its layers, and compares and hashes such
 * pictures. Equality and the hash both go through the same tuple of layers, so equal pictures have
 * equal hashes. The default flag stays out of that tuple and affects neither.
 */
#include "cards/packs/pack_image_data.h"

#include <tuple>

#include "network/records/store_records.h"

namespace gridlane {

namespace {

// The tuple holds references, so it must not outlive the picture. A new layer has to be added here
// to count in both the comparison and the hash.
auto Layers(const FlexiblePackImageData& i) {
    return std::tie(i.m_backgroundTex, i.m_backgroundColorTint, i.m_backgroundTex2, i.m_backgroundColorTint2, i.m_text,
                    i.m_collection, i.m_logo, i.m_car, i.m_frontStrip, i.m_frontStripColor, i.m_packMask,
                    i.m_highlightStrength);
}

}  // namespace

// The flag is declared last and so is set last, from layers that are already filled. Colours don't
// count: a record with only a tint is still marked as default. The highlight strength keeps its
// 1.3.
FlexiblePackImageData::FlexiblePackImageData(const FlexibleCardPackUIElementsDto& elements)
    : m_backgroundTex(*elements.backgroundTex),
      m_backgroundColorTint(*elements.backgroundColorTint),
      m_backgroundTex2(*elements.backgroundTex2),
      m_backgroundColorTint2(*elements.backgroundColorTint2),
      m_text(*elements.text),
      m_collection(*elements.collection),
      m_logo(*elements.logo),
      m_car(*elements.car),
      m_frontStrip(*elements.frontStrip),
      m_frontStripColor(*elements.frontStripColor),
      m_packMask(*elements.packMask),
      m_isDefault(
          (m_backgroundTex + m_backgroundTex2 + m_text + m_collection + m_logo + m_car + m_frontStrip + m_packMask)
              .empty()) {}

bool operator==(const FlexiblePackImageData& a, const FlexiblePackImageData& b) {
    return Layers(a) == Layers(b);
}

}  // namespace gridlane

size_t std::hash<gridlane::FlexiblePackImageData>::operator()(
    const gridlane::FlexiblePackImageData& image) const noexcept {
    return std::apply(
        [](const auto&... layer) {
            // The fold runs from left to right and multiplies before each step, so the same text
            // in two different layers gives different hashes in general. Overflow just wraps
            // around.
            size_t hash = 0;
            ((hash = hash * 397 ^ std::hash<std::remove_cvref_t<decltype(layer)>>()(layer)), ...);
            return hash;
        },
        gridlane::Layers(image));
}
