// A range between two handles, such as the years from 1970 to 1990.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"

namespace gridlane {

/// The handles can meet but not cross. A drag that begins more up or down than sideways goes to the list around it.
/// Its template is RangeSlider.
class UIMinMaxSlider : public Component, public IBeginDrag, public IDrag, public IEndDrag {
    DESCRIBE(UIMinMaxSlider, Component, m_sliderBounds, m_minHandle, m_maxHandle, m_middleGraphic, m_minText, m_maxText,
             m_referenceKeyLabels, m_minLimit, m_maxLimit, m_wholeNumbers, m_minValue, m_maxValue, onValueChanged,
             onDragEnded)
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

    SliderEvent onValueChanged;  // whenever values are set, also the same ones, and once in its first frame
    SliderEvent onDragEnded;     // also of a drag that went to the list

    MinMaxValues Values() const { return {m_minValue, m_maxValue, m_minLimit, m_maxLimit}; }
    bool WholeNumbers() const { return m_wholeNumbers; }
    /// The values are kept inside the limits, but not put in order.
    void SetValues(const MinMaxValues& values);
    void SetValues(float min, float max) { SetValues({min, max, m_minLimit, m_maxLimit}); }
    void SetValues(float min, float max, float minLimit, float maxLimit) { SetValues({min, max, minLimit, maxLimit}); }
    /// Shown only with the next values.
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
    /// Between equal limits everything is at 0.
    float GetPercentage(float value) const;
    float ValueAt(glm::vec2 screenPosition) const;

    OptionalRef<RectTransform> m_sliderBounds;  // the parent of handles and middle; else its own rectangle
    Ref<RectTransform> m_minHandle;
    Ref<RectTransform> m_maxHandle;
    OptionalRef<RectTransform> m_middleGraphic;
    OptionalRef<Label> m_minText;
    OptionalRef<Label> m_maxText;
    std::vector<Ref<Label>> m_referenceKeyLabels;  // a scale, evenly from limit to limit
    float m_minLimit = 0;
    float m_maxLimit = 100;
    bool m_wholeNumbers = false;
    float m_minValue = 25;
    float m_maxValue = 75;

    DragState m_dragState = DragState::MIN;
    bool m_passDragEvents = false;
};

}  // namespace gridlane
