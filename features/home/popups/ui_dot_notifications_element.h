// The red dot on a button. It means that something waits for the player there, and may show a number or a word.
#pragma once

#include "contracts/ui/ui_event_code.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIDotNotificationsElement : public UIElement {
    DESCRIBE(UIDotNotificationsElement, UIElement, m_dotImage, m_notificationsValueText)
public:
    /// Hides the dot. After SetActiveStatus(false) it stays hidden, whatever value it gets.
    void SetActiveStatus(bool isActive);
    /// Shows the dot if the value is above 0.
    void SetValue(int value);
    /// Shows the dot if the text isn't empty.
    void SetValue(const std::string& value);
    /// From now on the dot shows the number or the text that the event carries, also while the player is elsewhere; a
    /// bool shows the dot alone, or hides it. Only the first call has an effect.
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
