// The red dot on a button behind which something waits, with a number or a word where there is room for it.
#pragma once

#include "contracts/ui/ui_event_code.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIDotNotificationsElement : public UIElement {
    DESCRIBE(UIDotNotificationsElement, UIElement, m_dotImage, m_notificationsValueText)
public:
    /// Hidden either way; an inactive one stays so whatever value it gets.
    void SetActiveStatus(bool isActive);
    /// Shown when above 0.
    void SetValue(int value);
    /// Shown when not empty.
    void SetValue(const std::string& value);
    /// From then on the event's number or text is shown; a bool shows the dot alone, or hides it. Only the first call
    /// counts, and it ends when the screen leaves.
    void SetEventCodeListener(UIEventCode code);

protected:
    void AwakeCallback() override;

private:
    void Show(bool isShown);
    void OnEvent(const Param& value);

    OptionalRef<Image> m_dotImage;
    OptionalRef<Label> m_notificationsValueText;
    bool m_isElementEnabled = false;
    bool m_isEventListenerSet = false;
};

}  // namespace gridlane
