// Values that are chosen by dragging: sliders and scroll bars.
#pragma once

#include "engine/ui/control.h"

namespace engine {

NAMED_ENUM(SlideDirection, int, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

class Slider : public Control, public IDrag, public IDragPrepared {
    DESCRIBE(Slider, Control, value, minValue, maxValue, wholeNumbers, direction, fill, handle, changed)
public:
    Listeners<float> changed;

    float Value() const { return value; }
    /// Clamped to the range, and rounded when only whole numbers are allowed; then, when it differs, told.
    void SetValue(float newValue) { Change(newValue, true); }
    void SetValueSilently(float newValue) { Change(newValue, false); }
    float MinValue() const { return minValue; }
    float MaxValue() const { return maxValue; }
    void SetRange(float min, float max);
    void SetWholeNumbers(bool only);
    /// The value's place in its range, 0 to 1.
    float NormalizedValue() const;
    void SetNormalizedValue(float share) { SetValue(minValue + (maxValue - minValue) * share); }

    void OnPointerDown(PointerEvent& event) override;
    void OnDragPrepared(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    void OnEnabled() override;

private:
    void Change(float newValue, bool tell);
    void ShowValue();
    void Follow(const PointerEvent& event);

    float value = 0;
    float minValue = 0;
    float maxValue = 1;
    bool wholeNumbers = false;
    SlideDirection direction = SlideDirection::LeftToRight;
    OptionalRef<RectTransform> fill;    // grows with the value, inside its parent
    OptionalRef<RectTransform> handle;  // moves with it
    glm::vec2 m_grip{0};                // from the handle's centre to where it was taken
};

/// Shows which part of a long content is in view. Value 0 is the bottom (or the left), 1 the top.
class Scrollbar : public Control, public IBeginDrag, public IDrag, public IDragPrepared {
    DESCRIBE(Scrollbar, Control, value, size, steps, direction, handle, changed)
public:
    Listeners<float> changed;

    float Value() const { return value; }
    void SetValue(float newValue) { Change(newValue, true); }
    void SetValueSilently(float newValue) { Change(newValue, false); }
    /// The handle's share of the whole.
    float Size() const { return size; }
    void SetSize(float share);
    /// Places at which the handle can stop; 0: anywhere.
    int Steps() const { return steps; }
    void SetSteps(int count);

    void OnPointerDown(PointerEvent& event) override;
    void OnDragPrepared(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    void OnEnabled() override;

private:
    void Change(float newValue, bool tell);
    void ShowValue();
    float ValueAt(const PointerEvent& event) const;

    float value = 0;
    float size = 0.2f;
    int steps = 0;
    SlideDirection direction = SlideDirection::BottomToTop;
    OptionalRef<RectTransform> handle;
    glm::vec2 m_grip{0};
};

}  // namespace engine
