/*
 * Shows or hides a dot and its label by a number, a text or an event. A number is first turned
 * into text, where an empty text stands for nothing to show. The element starts hidden and
 * disabled, so SetActiveStatus(true) has to come before the first number or text, or that value is
 * lost.
 */
#include "features/home/popups/ui_dot_notifications_element.h"

#include "foundation/events/event_router.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIDotNotificationsElement)

void UIDotNotificationsElement::AwakeCallback() {
    UIElement::AwakeCallback();
    Show(false);
}

void UIDotNotificationsElement::SetActiveStatus(bool isActive) {
    m_isElementEnabled = isActive;
    // Enabling hides the dot too. It appears with the next value, as earlier ones aren't kept.
    Show(false);
}

void UIDotNotificationsElement::SetValue(int value) {
    // 3 becomes "3" and shows the dot; 0 and -1 become an empty text and hide it.
    SetValue(value > 0 ? std::to_string(value) : std::string());
}

void UIDotNotificationsElement::SetValue(const std::string& value) {
    if (m_isElementEnabled) {
        Show(!value.empty());
        UIUtils::SetText(m_notificationsValueText, value);
    }
}

void UIDotNotificationsElement::Show(bool isShown) {
    UIUtils::SetGameObjectActive(m_dotImage, isShown);
    UIUtils::SetGameObjectActive(m_notificationsValueText, isShown);
}

void UIDotNotificationsElement::SetEventCodeListener(UIEventCode code) {
    // The exchange sets the flag and returns its old state, so a second call adds no listener,
    // even for another code.
    if (!std::exchange(m_isEventListenerSet, true)) {
        Listen({EnumValue(code)}, &UIDotNotificationsElement::OnEvent)
            .SetKeep(true);  // the player leaves and comes back
    }
}

void UIDotNotificationsElement::OnEvent(const Param& value) {
    if (const int* number = value.As<int>()) {
        SetValue(*number);
    } else if (const auto* text = value.As<std::string>()) {
        SetValue(*text);
    } else if (const bool* isShown = value.As<bool>()) {
        UIUtils::SetGameObjectActive(m_dotImage, *isShown);
    }
}

}  // namespace gridlane
