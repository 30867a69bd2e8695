// Chooses among the packs of a multipack, with a slider and a button for each pack above it.
#pragma once

#include <functional>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "engine/ui/slider.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Belongs to the Slider on the same object, and tells whether the player is dragging it.
class UIStoreSlider : public Component, public IBeginDrag, public IEndDrag {
    DESCRIBE(UIStoreSlider, Component, m_slider)
public:
    void SetSliderValue(float value) { m_slider->SetNormalizedValue(value); }
    float Slider01Value() const { return m_slider->NormalizedValue(); }
    bool IsDragging() const { return m_isDragging; }

    void OnBeginDrag(PointerEvent&) override { m_isDragging = true; }
    void OnEndDrag(PointerEvent&) override { m_isDragging = false; }

private:
    Ref<Slider> m_slider;
    bool m_isDragging = false;
};

class UIStoreScreenTierButton : public UIElement {
    DESCRIBE(UIStoreScreenTierButton, UIElement, m_image, m_text, m_highlightedImage, OnButtonClick)
public:
    void Setup(int tier, bool isHighlighted, std::function<void()> onClick);

private:
    /// Calls a copy, because the call may set the button up anew.
    void OnButtonClick() {
        std::function<void()> callback = m_buttonCallback;
        callback();
    }

    Ref<Image> m_image, m_highlightedImage;
    Ref<Label> m_text;
    std::function<void()> m_buttonCallback;
};

}  // namespace gridlane
