// Replaces the "{0}" in a text by the level that unlocks the events.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIEventsRQUnlockTextReplacement : public UIElement {
    DESCRIBE(UIEventsRQUnlockTextReplacement, UIElement, m_text)
protected:
    void StartCallback() override;

private:
    Ref<Label> m_text;
};

}  // namespace gridlane
