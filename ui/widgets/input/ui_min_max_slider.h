// A slider with two handles for a range, such as the years from 1970 to 1990.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"

namespace gridlane {

/// The handles can meet but not cross. If a drag starts more vertically than horizontally, it scrolls the list that
/// contains the slider. Its template is RangeSlider.
class UIMinMaxSlider : public Component, public IBeginDrag, public IDrag, public IEndDrag {
    DESCRIBE(UIMinMaxSlider, Component, m_sliderBounds, m_minHandle, m_maxHandle, m_middleGraphic, m_minText, m_maxText,
             m_referenceKeyLabels, m_minLimit, m_maxLimit, m_wholeNumbers, m_showsYears, m_minValue, m_maxValue,
             onValueChanged, onDragEnded)
public:
    struct MinMaxValues {
        float minValue = 25;
        float maxValue = 75;
        float minLimit = 0;
        float maxLimit = 100;

        std::string ToString() const;
        friend bool operator==(const MinMaxValues&, const MinMaxValues&) = default;
    };
    using SliderEvent = Signal<float, float>;  // minimum and maximum

    SliderEvent onValueChanged;  // raised for each call of SetValues, and in the first frame
    SliderEvent onDragEnded;     // also raised for a drag that has scrolled the list

    MinMaxValues Values() const { return {m_minValue, m_maxValue, m_minLimit, m_maxLimit}; }
    bool WholeNumbers() const { return m_wholeNumbers; }
    /// The values are limited to the range, but a minimum above the maximum isn't corrected.
    void SetValues(const MinMaxValues& values);
    void SetValues(float min, float max) { SetValues({min, max, m_minLimit, m_maxLimit}); }
    void SetValues(float min, float max, float minLimit, float maxLimit) { SetValues({min, max, minLimit, maxLimit}); }
    /// The change becomes visible when values are next set.
    void SetLimits(float minLimit, float maxLimit);

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

protected:
    void OnFirstFrame() override { SetValues(Values()); }

private:
    enum class DragState { MIN, MAX };

    DragState ChooseHandle(const PointerEvent& event) const;
    void BringToFront(DragState handle) const;
    void RefreshSliders() const;
    void UpdateText() const;
    float Snapped(float value) const;
    /// 0 if both limits are equal.
    float GetPercentage(float value) const;
    float ValueAt(glm::vec2 screenPosition) const;

    OptionalRef<RectTransform> m_sliderBounds;  // contains the handles; if not set, the slider itself
    Ref<RectTransform> m_minHandle;
    Ref<RectTransform> m_maxHandle;
    OptionalRef<RectTransform> m_middleGraphic;
    OptionalRef<Label> m_minText;
    OptionalRef<Label> m_maxText;
    std::vector<Ref<Label>> m_referenceKeyLabels;  // the labels of a scale, evenly spaced from limit to limit
    float m_minLimit = 0;
    float m_maxLimit = 100;
    bool m_wholeNumbers = false;
    bool m_showsYears = false;  // 1990 and not 1,990
    float m_minValue = 25;
    float m_maxValue = 75;

    DragState m_dragState = DragState::MIN;
    bool m_passDragEvents = false;
};

}  // namespace gridlane
