// A short text about a card. A tap anywhere closes it.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UICardMessagingPopup : public PopupBase {
    DESCRIBE(UICardMessagingPopup, PopupBase, m_headerText, m_messageText)
public:
    void SetHeaderText(const std::string& text) { m_headerText->SetText(text); }
    void SetMessageText(const std::string& text) { m_messageText->SetText(text); }
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Label> m_headerText;
    Ref<Label> m_messageText;
};

/// Both texts must already be in the player's language.
class UICardMessagingPopupController : public Object, public IUIGenericPopupController<UICardMessagingPopup> {
public:
    UICardMessagingPopupController(std::string headerText, std::string messageText)
        : m_headerString(std::move(headerText)), m_messageString(std::move(messageText)) {}
    void RefreshUI(UICardMessagingPopup& popup) override;

private:
    std::string m_headerString;
    std::string m_messageString;
};

}  // namespace gridlane
