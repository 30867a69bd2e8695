// A pack as a thing in space: a cushion of foil, on which the light wanders as it turns.
#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/image.h"

namespace gridlane {

class CardPackData;
class UILoadedImage;

/// Its picture, or the one that is put together for a flexible pack.
void ShowPackArt(UILoadedImage& image, const CardPackData& pack);

/// Needs a material of the shader "pack_foil", which says whether it is the strip that is torn off or the rest.
class UIFoilPack : public RawImage {
    DESCRIBE(UIFoilPack, RawImage, m_bulge, m_print)
protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void Build(QuadList& quads) override;

private:
    /// Where a point of the picture is seen, relative to the middle. Canvases are flat, so it is projected here.
    glm::vec2 Project(glm::vec2 uv) const;

    float m_bulge = 70;                  // in canvas units
    OptionalRef<RectTransform> m_print;  // words on the foil, which go with it
    glm::vec3 m_turn{0};                 // sideways and forwards in radians, and how high it floats
};

}  // namespace gridlane
