// Pictures and plain surfaces of the interface.
#pragma once

#include <memory>

#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"
#include "engine/view/sprite.h"

namespace engine {

NAMED_ENUM(ImageType, int, Simple, Sliced, Filled = 3)
NAMED_ENUM(FillMethod, int, Horizontal, Vertical, Radial)

/// Shows a sprite, or without one a plain surface whose corners may be round.
class Image : public Graphic, public ILayoutSized {
    DESCRIBE(Image, Graphic, sprite, type, preservesAspect, cornerRadius, fillAmount, fillMethod, fillOrigin,
             fillsClockwise)
public:
    const std::shared_ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<Sprite> newSprite);
    /// Sliced keeps the sprite's border at its size when the image is stretched; Filled shows only a part of the
    /// sprite.
    ImageType Type() const { return type; }
    void SetType(ImageType newType);
    /// The radius of a plain surface's corners, in canvas units. Half of its shorter side makes a pill or a disc.
    float CornerRadius() const { return cornerRadius; }
    void SetCornerRadius(float radius);

    /// The part of a Filled image that is shown, from 0 to 1.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);
    FillMethod GetFillMethod() const { return fillMethod; }
    /// Where the filling starts. Along a line: 0 left or below, 1 right or above; going round: 0 below, 1 right, 2
    /// above, 3 left.
    int FillOrigin() const { return fillOrigin; }

    LayoutSize Measure(Axis axis) const override;

protected:
    void Build(QuadList& quads) override;
    std::shared_ptr<Texture> MainTexture() const override;
    /// The rectangle in which the sprite is drawn. With `preservesAspect` it may be smaller than the image's own.
    Rect DrawnRect() const;
    /// Where the sprite lies in MainTexture(), or in the atlas: left, bottom, right, top.
    glm::vec4 SpriteUV() const;

private:
    bool IsInAtlas() const;
    glm::vec2 SpriteSize() const;
    void AddSurface(QuadList& quads, const Rect& rect, Color32 drawnColor) const;
    void AddSliced(QuadList& quads, const Rect& rect, Color32 drawnColor) const;
    void AddRound(QuadList& quads, const Rect& rect, const glm::vec4& uv, Color32 drawnColor) const;

    std::shared_ptr<Sprite> sprite;
    ImageType type = ImageType::Simple;
    bool preservesAspect = false;
    float cornerRadius = 0;
    float fillAmount = 1;
    FillMethod fillMethod = FillMethod::Radial;
    int fillOrigin = 0;
    bool fillsClockwise = true;
};

/// Shows a texture, or a window of it.
class RawImage : public Graphic {
    DESCRIBE(RawImage, Graphic, texture, window)
public:
    const std::shared_ptr<Texture>& GetTexture() const { return texture; }
    void SetTexture(std::shared_ptr<Texture> newTexture);
    /// The visible part, in texture coordinates: the whole texture is (0, 0) with size (1, 1).
    const Rect& Window() const { return window; }
    void SetWindow(const Rect& newWindow);

protected:
    void Build(QuadList& quads) override;
    std::shared_ptr<Texture> MainTexture() const override { return texture; }

private:
    std::shared_ptr<Texture> texture;
    Rect window{.min = {0, 0}, .size = {1, 1}};
};

}  // namespace engine
