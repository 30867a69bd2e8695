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
    float pixelsPerUnit = 1;  // the scale on the screen, for letters and round corners that are to be sharp

    /// `uv` is left, bottom, right, top.
    void Add(const Rect& rect, const glm::vec4& uv, Color32 color);
    /// Corners in the order lower left, upper left, upper right, lower right.
    void Add(const QuadVertex (&corners)[4]) { vertices.insert(vertices.end(), corners, corners + 4); }
};

/// An object has one graphic at most.
class Graphic : public Component {
    DESCRIBE(Graphic, Component, color, material, catchesPointer, maskable)
public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& newColor);
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }
    /// A second colour that the graphic is multiplied with, for the states of controls.
    const Color& Tint() const { return m_tint; }
    void SetTint(const Color& tint);

    /// The material that it is drawn with; null means the interface's own. To set values for this graphic alone, give
    /// it a Copy of a material.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> newMaterial);

    /// Whether the pointer stops here or passes through.
    bool CatchesPointer() const { return catchesPointer; }
    void SetCatchesPointer(bool catches) { catchesPointer = catches; }
    /// Whether masks above it cut it off.
    bool IsMaskable() const { return maskable; }

    RectTransform& GetRectTransform() const;
    /// Call it when something has changed: the quads are built again before the next drawing.
    void MarkChanged();

protected:
    friend class CanvasPainter;

    void OnFieldChanged(const FieldInfo&) override { MarkChanged(); }
    /// Adds the graphic's quads to the list, which is empty.
    virtual void Build(QuadList& quads) = 0;
    /// The texture that the shader reads as "_MainTex"; null means the interface's atlas with letters and shapes.
    virtual std::shared_ptr<Texture> MainTexture() const { return nullptr; }
    /// Chooses the material each time the quads are built: another one, or the given one with values set.
    virtual std::shared_ptr<Material> ModifiedMaterial(const std::shared_ptr<Material>& base) { return base; }
    /// Whether its quads must lie on whole pixels to be sharp.
    virtual bool SnapsToPixels() const { return false; }

private:
    Color color;
    std::shared_ptr<Material> material;
    bool catchesPointer = true;
    bool maskable = true;
    Color m_tint;
    bool m_changed = true;
};

}  // namespace engine
