// Shows a code that the player has to type, so that nothing final happens by accident.
#pragma once

#include "contracts/platform/i_localisation_service.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

/// Its parameter is a controller, which knows the code and handles the buttons.
class UIInputCodePopup : public PopupBase {
    DESCRIBE(UIInputCodePopup, PopupBase, m_canvasRectTransform, popupOffsetAmount, m_popupRectTransform,
             m_codeToEnterText, m_codeSlots, m_codeEnteredSuccessfullyText, m_codeEnteredIncorrectlyText, m_keyboard,
             m_localisationService, OnConfirmButtonClicked, OnCancelButtonClicked, ToggleKeyboard)
public:
    static constexpr const char* kTemplateName = "CodeInputPopup";

    using Clicked = std::function<void(UIInputCodePopup&)>;

    void SetOnConfirmButtonClickedCallback(Clicked clicked) { m_onConfirmClicked = std::move(clicked); }
    void SetOnCancelButtonClickedCallback(Clicked clicked) { m_onCancelClicked = std::move(clicked); }

    void SetCodeToEnterText(const std::string& code);
    const std::string& GetInputCode() const { return m_keyboard->Text(); }
    /// Clears the digits, so that the player can start again.
    void ClearInput();
    void ShowCodeSuccessText(bool show);
    void ShowCodeIncorrectText(bool show, const std::string& text);

    void OnRefreshContent(const Param& parameter) override;

protected:
    void AwakeCallback() override;
    void UpdateCallback() override;

private:
    static constexpr std::string_view kLocalizedEnterCodeText = "ACCOUNT_DEL_IOS_ENTER_CODE_HEADER";
    static constexpr std::string_view kEmptySlot = "-";

    void OnConfirmButtonClicked();
    void OnCancelButtonClicked();
    void ToggleKeyboard();
    void UpdateInputSlots(const std::string& text);
    /// Moves the popup up if a keyboard covers a part of the screen.
    void UpdatePopupHeightOffset(bool isKeyboardActive);
    float GetOffsetFromOnScreenKeyboard() const;

    Ref<RectTransform> m_canvasRectTransform;
    float popupOffsetAmount = 60;  // the distance between the keyboard and the popup, in canvas units
    Ref<RectTransform> m_popupRectTransform;
    Ref<Label> m_codeToEnterText;
    std::vector<Ref<Label>> m_codeSlots;  // one for each digit
    Ref<Label> m_codeEnteredSuccessfullyText;
    Ref<Label> m_codeEnteredIncorrectlyText;
    Ref<TextField> m_keyboard;  // an invisible field that receives what the player types
    Use<ILocalisationService> m_localisationService;

    Clicked m_onConfirmClicked;
    Clicked m_onCancelClicked;
    glm::vec2 m_originalPopupRectPosition{0};
    std::string m_lastUpdatedText;  // the text that the slots show
};

}  // namespace gridlane
