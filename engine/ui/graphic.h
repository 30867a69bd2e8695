// The base of everything that a canvas draws.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/view/color.h"
#include "engine/view/material.h"
#include "engine/view/mesh.h"

namespace engine {

/// The quads of one graphic, in its rectangle's own space (relative to the pivot).
class QuadList {
public:
    std::vector<QuadVertex> vertices;

    void Clear() { vertices.clear(); }
    /// Corners in the order lower left, upper left, upper right, lower right; `uv` is x, y, z, w = left, bottom, right,
    /// top.
    void Add(const Rect& rect, const glm::vec4& uv, Color32 color);
    void Add(const QuadVertex (&corners)[4]) { vertices.insert(vertices.end(), corners, corners + 4); }
};

class Graphic : public Component {
    DESCRIBE(Graphic, Component, color, material, catchesPointer, maskable)
public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& newColor);
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

    /// None: the interface's own. Give it a Copy to set values for this graphic alone.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> newMaterial);

    /// Whether the pointer stops here or passes through.
    bool CatchesPointer() const { return catchesPointer; }
    void SetCatchesPointer(bool catches) { catchesPointer = catches; }
    /// Whether masks above cut it off.
    bool IsMaskable() const { return maskable; }
    void SetMaskable(bool isMaskable);
    /// A mask above leaves nothing of it.
    bool IsMaskedOut() const;

    RectTransform& GetRectTransform() const;
    /// The quads are built again before the next drawing.
    void MarkChanged();

protected:
    friend class CanvasPainter;

    /// Fills the list, which is empty.
    virtual void Build(QuadList& quads) = 0;
    /// What the shader reads as "_MainTex"; none: the interface's atlas with letters and shapes.
    virtual std::shared_ptr<Texture> MainTexture() const { return nullptr; }
    /// The material to draw with, each time the quads are built: another one, or the given one with values set.
    virtual std::shared_ptr<Material> ModifiedMaterial(const std::shared_ptr<Material>& base) { return base; }
    /// The color as it goes into vertices.
    Color32 VertexColor() const { return color.ToBytes(); }

private:
    Color color;
    std::shared_ptr<Material> material;
    bool catchesPointer = true;
    bool maskable = true;
    bool m_changed = true;
};

}  // namespace engine
