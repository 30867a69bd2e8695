/*
 * Copies a string parameter into the label on refresh; any other parameter leaves it unchanged.
 */
#include "ui/widgets/ui_message.h"

namespace gridlane {

DESCRIBED(UIMessage)

void UIMessage::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (const auto* message = parameter.As<std::string>()) {
        m_message->SetText(*message);
    }
}

}  // namespace gridlane
