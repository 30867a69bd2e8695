// Components that feed the special shaders of the interface. Each names the material that its graphic needs.
#pragma once

#include "engine/ui/image.h"

namespace gridlane {

/// Gives a graphic a material of its own, so that values set here show on no other.
class ShaderController : public Component {
    DESCRIBE(ShaderController, Component, m_image)
protected:
    /// None without a graphic, or when that has no material.
    Material* OwnMaterial();
    Ref<Graphic> GetGraphic() const;
    /// Nothing happens without a material.
    void Set(ValueId id, ShaderValue value);

private:
    OptionalRef<Graphic> m_image;  // that on its own object, unless another is named
    std::shared_ptr<Material> m_material;
};

/// Material SliderMask: cuts a sprite off from both sides, as the bar of a club's score.
class SpriteHorizontalSliderMaskController : public ShaderController {
    DESCRIBE(SpriteHorizontalSliderMaskController, ShaderController)
public:
    /// The shares of its width that are cut off.
    void SetLeftCutoffValue(float share);
    void SetRightCutoffValue(float share);
    void SetColor(const Color& color);

private:
    /// Where a share of the sprite's width lies in its texture.
    float PlaceOf(float share) const;
};

/// Material SpinnerGradient: a gradient runs round and round inside a sprite's shape.
class SpriteSpinnerWithMaskController : public ShaderController {
    DESCRIBE(SpriteSpinnerWithMaskController, ShaderController, m_gradientTexture)
public:
    void SetGradientTexture(std::shared_ptr<Texture> texture);

protected:
    void OnCreated() override { SetGradientTexture(m_gradientTexture); }
    void OnFrame() override;

private:
    std::shared_ptr<Texture> m_gradientTexture;  // from left to right is once round
};

/// Material ScrollingStripes: slanted stripes wander over a surface, for something that is under way.
class ScrollingStripesController : public ShaderController {
    DESCRIBE(ScrollingStripesController, ShaderController)
public:
    void SetColor(const Color& color);

protected:
    void OnFrame() override;
};

/// Both of these need the material RoundCorners, and may share a graphic that shows a whole picture.
class UICardShaderController : public ShaderController {
    DESCRIBE(UICardShaderController, ShaderController)
public:
    /// Switches its effect on. A material with another shader is left alone, and counts as an error.
    void Validate();
    bool IsError() const { return m_isError; }
    /// Sends its values again.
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
    glm::vec2 m_size{0};  // that was sent last
};

/// Darkens a picture towards its edges.
class UICardVignette : public UICardShaderController {
    DESCRIBE(UICardVignette, UICardShaderController, m_strength, m_size, m_blur, m_stretch)
protected:
    std::string_view Keyword() const override { return "VIGNETTE_ON"; }
    void SendValues() override;

private:
    float m_strength = 1;
    float m_size = 0.3f;  // the share of the picture, from its middle, that stays as it is
    float m_blur = 0.3f;
    glm::vec2 m_stretch{1};
};

}  // namespace gridlane
