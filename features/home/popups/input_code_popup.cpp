/*
 * Mirrors the text of a hidden field into a row of digit slots and keeps the popup above the
 * on-screen keyboard. UpdateCallback polls the field each frame and redraws the slots only when
 * its text differs from m_lastUpdatedText, so code that changes one of the two has to keep the
 * other in step. What confirm and cancel do is left to the callbacks.
 */
#include "features/home/popups/input_code_popup.h"

#include "contracts/audio/audio_event_code.h"
#include "foundation/events/event_router.h"
#include "platform/phone.h"

namespace gridlane {

DESCRIBED(UIInputCodePopup)

void UIInputCodePopup::AwakeCallback() {
    PopupBase::AwakeCallback();
    m_originalPopupRectPosition = m_popupRectTransform->AnchoredPosition();
    m_keyboard->SetAccepts(TextField::Accepts::Digits);
    // One character per slot, so the text can reach the full length that closes the keyboard but
    // not exceed it.
    m_keyboard->SetCharacterLimit(static_cast<int>(m_codeSlots.size()));
}

void UIInputCodePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIGenericPopupController<UIInputCodePopup>>()) {
        controller->RefreshUI(*this);
    }
}

void UIInputCodePopup::UpdateCallback() {
    PopupBase::UpdateCallback();
    // This comes before the early return, so that the popup also moves back once the keyboard has
    // closed.
    UpdatePopupHeightOffset(m_keyboard->IsActive());
    if (!m_keyboard->IsActive() || m_keyboard->Text() == m_lastUpdatedText) {
        return;
    }
    m_lastUpdatedText = m_keyboard->Text();
    UpdateInputSlots(m_lastUpdatedText);
    if (m_lastUpdatedText.size() == m_codeSlots.size()) {
        m_keyboard->Deactivate();
    }
}

void UIInputCodePopup::UpdateInputSlots(const std::string& text) {
    for (size_t i = 0; i < m_codeSlots.size(); ++i) {
        if (i >= text.size()) {
            m_codeSlots[i]->SetText(std::string(kEmptySlot));
        } else if (text[i] < '0' || text[i] > '9') {
            return;
        } else {
            m_codeSlots[i]->SetText(text.substr(i, 1));
            Route(AudioEventCode::Play_OneShotSound, SoundClipName::StartButton);
        }
    }
}

void UIInputCodePopup::UpdatePopupHeightOffset(bool isKeyboardActive) {
    float height = isKeyboardActive ? GetOffsetFromOnScreenKeyboard() : m_originalPopupRectPosition.y;
    // The tolerance keeps the position from being set again each frame for a rounding difference.
    if (std::abs(height - m_popupRectTransform->AnchoredPosition().y) > 0.001f) {
        m_popupRectTransform->SetAnchoredPosition({m_originalPopupRectPosition.x, height});
    }
}

float UIInputCodePopup::GetOffsetFromOnScreenKeyboard() const {
    // The keyboard's height is a share of the screen, and heights count from the middle of the
    // canvas. With a canvas of 2000 and a share of 0.4 the keyboard ends at -200; with an offset
    // of 60, a popup at -300 rises to -140, and one at 0 stays.
    float keyboardTop = m_canvasRectTransform->Size().y * (Phone::Current().screenKeyboardHeight - 0.5f);
    // This is the current height, not the original one, so the popup only rises while the keyboard
    // is active.
    float height = m_popupRectTransform->AnchoredPosition().y;
    return height < keyboardTop + popupOffsetAmount ? keyboardTop + popupOffsetAmount : height;
}

void UIInputCodePopup::ToggleKeyboard() {
    if (m_keyboard->IsActive()) {
        m_keyboard->Deactivate();
    } else {
        // The field starts from what the slots show, so the next update finds no change.
        m_keyboard->SetTextSilently(m_lastUpdatedText);
        m_keyboard->Activate();
    }
}

void UIInputCodePopup::ClearInput() {
    m_lastUpdatedText.clear();
    UpdateInputSlots("");
    m_keyboard->SetTextSilently("");
    m_keyboard->Activate();
}

void UIInputCodePopup::SetCodeToEnterText(const std::string& code) {
    m_codeToEnterText->SetText(m_localisationService->Localise(std::string(kLocalizedEnterCodeText)) + ": <b>" + code +
                               "</b>");
}

void UIInputCodePopup::ShowCodeSuccessText(bool show) {
    m_codeEnteredSuccessfullyText->Owner().SetActive(show);
}

void UIInputCodePopup::ShowCodeIncorrectText(bool show, const std::string& text) {
    m_codeEnteredIncorrectlyText->SetText(text);
    m_codeEnteredIncorrectlyText->Owner().SetActive(show);
}

void UIInputCodePopup::OnConfirmButtonClicked() {
    if (m_onConfirmClicked) {
        m_onConfirmClicked(*this);
    }
}

void UIInputCodePopup::OnCancelButtonClicked() {
    if (m_onCancelClicked) {
        m_onCancelClicked(*this);
    }
}

}  // namespace gridlane
