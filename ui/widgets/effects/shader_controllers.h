// Components that set the values of the interface's special shaders. Each comment names the material that the graphic
// needs.
#pragma once

#include "engine/ui/image.h"

namespace gridlane {

/// Gives a graphic its own copy of the material, so that the values don't affect other graphics.
class ShaderController : public Component {
    DESCRIBE(ShaderController, Component, m_image)
protected:
    /// Null if there is no graphic, or it has no material.
    Material* OwnMaterial();
    Ref<Graphic> GetGraphic() const;
    /// Does nothing if there is no material.
    void Set(ValueId id, ShaderValue value);

private:
    OptionalRef<Graphic> m_image;  // if not set, the one on its own object
    std::shared_ptr<Material> m_material;
};

/// Needs the material SliderMask. Cuts off a sprite at both ends, as for the bar of a club's score.
class SpriteHorizontalSliderMaskController : public ShaderController {
    DESCRIBE(SpriteHorizontalSliderMaskController, ShaderController)
public:
    /// The fractions of the sprite's width that are cut off.
    void SetLeftCutoffValue(float share);
    void SetRightCutoffValue(float share);
    void SetColor(const Color& color);

private:
    /// Converts a fraction of the sprite's width into a texture coordinate.
    float PlaceOf(float share) const;
};

/// Needs the material SpinnerGradient. A gradient circles within the shape of a sprite.
class SpriteSpinnerWithMaskController : public ShaderController {
    DESCRIBE(SpriteSpinnerWithMaskController, ShaderController, m_gradientTexture)
public:
    void SetGradientTexture(std::shared_ptr<Texture> texture);

protected:
    void OnCreated() override { SetGradientTexture(m_gradientTexture); }
    void OnFrame() override;

private:
    std::shared_ptr<Texture> m_gradientTexture;  // its width is one full circle
};

/// Needs the material ScrollingStripes. Diagonal stripes move across a surface to show that something is in progress.
class ScrollingStripesController : public ShaderController {
    DESCRIBE(ScrollingStripesController, ShaderController)
public:
    void SetColor(const Color& color);

protected:
    void OnFrame() override;
};

/// Both of these need the material RoundCorners. They can share one graphic, which must show a whole picture.
class UICardShaderController : public ShaderController {
    DESCRIBE(UICardShaderController, ShaderController)
public:
    /// Switches the effect on. If the material has another shader, it is left unchanged and IsError is true.
    void Validate();
    bool IsError() const { return m_isError; }
    /// Sets the shader's values again.
    void Refresh();

protected:
    void OnCreated() override;
    virtual std::string_view Keyword() const = 0;
    virtual void SendValues() = 0;

private:
    bool m_isError = false;
};

class UICardRoundCorners : public UICardShaderController {
    DESCRIBE(UICardRoundCorners, UICardShaderController, m_radius)
protected:
    void OnLateFrame() override;
    std::string_view Keyword() const override { return "ROUNDCORNERS_ON"; }
    void SendValues() override;

private:
    float m_radius = 20;
    glm::vec2 m_size{0};  // the size that the shader got last
};

/// Makes a picture darker towards its edges.
class UICardVignette : public UICardShaderController {
    DESCRIBE(UICardVignette, UICardShaderController, m_strength, m_size, m_blur, m_stretch)
protected:
    std::string_view Keyword() const override { return "VIGNETTE_ON"; }
    void SendValues() override;

private:
    float m_strength = 1;
    float m_size = 0.3f;  // the fraction of the picture, from the centre, that isn't darkened
    float m_blur = 0.3f;
    glm::vec2 m_stretch{1};
};

}  // namespace gridlane
