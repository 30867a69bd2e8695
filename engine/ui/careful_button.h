// A button for what mustn't happen by a tap too many, such as a sale.
#pragma once

#include "engine/ui/control.h"

namespace engine {

/// The second half of a double tap is meant for what was there before. So this button takes only taps that begin once
/// it has been there for a moment and has meant the same all the while. Other buttons take quick taps. A template asks
/// for it by naming the class:
///     "Sell": {"template": "MainButton", "CarefulButton": {"clicked": "OnSell"}}
class CarefulButton : public Button {
    DESCRIBE(CarefulButton, Button)
public:
    /// To be called when the buttons on and below an object come to mean something else, as when a list's entry shows
    /// another item. That a button appears, it notices itself.
    static void NoteNewMeaning(const SceneObject& object);
    /// Whether a tap that begins now counts.
    bool TakesTaps() const;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

protected:
    void OnEnabled() override;

private:
    void BeginAnew();

    double m_since = 0;      // in unscaled time
    bool m_isMeant = false;  // whether the present press counts
};

}  // namespace engine
