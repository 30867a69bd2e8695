// A pack that looks three-dimensional: a cushion of foil, with reflections that move as it turns.
#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/image.h"

namespace gridlane {

class CardPackData;
class UILoadedImage;

/// Shows the picture of the pack. For a flexible pack it is generated.
void ShowPackArt(UILoadedImage& image, const CardPackData& pack);

/// Needs a material with the shader "pack_foil". The material says whether this is the strip that is torn off, or the
/// rest of the pack.
class UIFoilPack : public RawImage {
    DESCRIBE(UIFoilPack, RawImage, m_bulge, m_print)
protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void Build(QuadList& quads) override;

private:
    /// Where a point of the picture appears, relative to the middle, with the perspective that a flat canvas lacks.
    glm::vec2 Project(glm::vec2 uv) const;

    float m_bulge = 70;                  // in canvas units
    OptionalRef<RectTransform> m_print;  // the text on the foil, which moves with it
    glm::vec3 m_turn{0};                 // the turn sideways and forwards in radians, then the height
};

}  // namespace gridlane
