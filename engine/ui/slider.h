// Values that are chosen by dragging: sliders and scroll bars.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/control.h"

namespace engine {

NAMED_ENUM(SlideDirection, int, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

/// What sliders and scroll bars have in common: a value, and a handle that follows the pointer along its parent's
/// rectangle.
class Slide : public Control, public IDragPrepared, public IDrag {
    DESCRIBE(Slide, Control, value, direction, handle, changed)
public:
    Signal<float> changed;

    float Value() const { return value; }
    /// Takes the nearest value that is allowed. Tells the listeners when this changes it.
    void SetValue(float newValue) { Change(newValue, true); }
    void SetValueSilently(float newValue) { Change(newValue, false); }

    SlideDirection Direction() const { return direction; }
    void SetDirection(SlideDirection newDirection);
    void SetHandle(Ref<RectTransform> newHandle);

    void OnDragPrepared(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void Change(float newValue, bool tell);
    virtual float NearestAllowed(float wanted) const = 0;
    /// Moves the handle to where it shows the value.
    virtual void ShowValue() = 0;
    /// The pointer has moved the handle's lower end (seen along the direction) to a share of the way.
    virtual void HandleMoved(float share) = 0;

    /// Places a rectangle between two shares of its parent, along the direction.
    void Stretch(const OptionalRef<RectTransform>& rect, float from, float to) const;

    float value = 0;
    OptionalRef<RectTransform> handle;

private:
    void Follow(const PointerEvent& event);
    int Axis() const {
        return direction == SlideDirection::LeftToRight || direction == SlideDirection::RightToLeft ? 0 : 1;
    }
    bool IsReversed() const {
        return direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom;
    }

    SlideDirection direction = SlideDirection::LeftToRight;
    glm::vec2 m_grip{0};  // the way from the handle's centre to where it was taken
};

class Slider : public Slide {
    DESCRIBE(Slider, Slide, minValue, maxValue, wholeNumbers, fill)
public:
    void SetRange(float min, float max);
    void SetWholeNumbers(bool only);
    /// The value's place in its range, 0 to 1.
    float NormalizedValue() const { return maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0; }
    void SetNormalizedValue(float share) { SetValue(minValue + (maxValue - minValue) * share); }

protected:
    float NearestAllowed(float wanted) const override;
    void ShowValue() override;
    void HandleMoved(float share) override { SetNormalizedValue(share); }

private:
    float minValue = 0;
    float maxValue = 1;
    bool wholeNumbers = false;
    OptionalRef<RectTransform> fill;  // reaches as far as the value, inside its parent
};

/// Shows which part of a long content is in view. Value 0 is the bottom (or the left), 1 the top.
class Scrollbar : public Slide {
    DESCRIBE(Scrollbar, Slide, size, steps, hiddenWhenFull)
public:
    /// The handle's length as a share of the whole bar: how much of the content is in view.
    float Size() const { return size; }
    void SetSize(float share);
    /// The number of places at which the handle can stop; 0: anywhere.
    void SetSteps(int count);

protected:
    float NearestAllowed(float wanted) const override;
    void ShowValue() override;
    void HandleMoved(float share) override { SetValue(size < 1 ? share / (1 - size) : 0); }

private:
    float size = 0.2f;
    int steps = 0;
    OptionalRef<CanvasGroup> hiddenWhenFull;  // hidden while there is nothing to scroll
};

}  // namespace engine
