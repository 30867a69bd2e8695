#pragma once

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Shows the text that its screen or popup has received as its parameter.
class UIMessage : public UIElement {
    DESCRIBE(UIMessage, UIElement, m_message)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Label> m_message;
};

}  // namespace gridlane
