/*
 * Holds what a graphic looks like and notes when that changes. A new colour or material goes
 * through MarkChanged, which asks for new quads, whereas a new tint only notifies the transform.
 */
#include "engine/ui/graphic.h"

#include "engine/scene/scene_object.h"

namespace engine {

DESCRIBED(Graphic)

void QuadList::Add(const Rect& rect, const glm::vec4& uv, Color32 color) {
    glm::vec2 min = rect.min;
    glm::vec2 max = rect.Max();
    // The texture coordinates go round with the corners: uv.y belongs to the lower edge, uv.w to
    // the upper.
    Add({{{min, 0}, {uv.x, uv.y}, color},
         {{min.x, max.y, 0}, {uv.x, uv.w}, color},
         {{max, 0}, {uv.z, uv.w}, color},
         {{max.x, min.y, 0}, {uv.z, uv.y}, color}});
}

void Graphic::SetColor(const Color& newColor) {
    if (newColor != color) {
        color = newColor;
        MarkChanged();
    }
}

void Graphic::SetTint(const Color& tint) {
    if (tint != m_tint) {
        m_tint = tint;
        GetTransform().NoteChange();
    }
}

void Graphic::SetMaterial(std::shared_ptr<Material> newMaterial) {
    material = std::move(newMaterial);
    MarkChanged();
}

RectTransform& Graphic::GetRectTransform() const {
    return *Owner().GetRect();
}

void Graphic::MarkChanged() {
    m_changed = true;
    GetTransform().NoteChange();
}

}  // namespace engine
