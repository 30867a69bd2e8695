/*
 * Shows the notice about a region and lets a controller decide how final it is. The controller
 * fills the popup on each refresh. Its choice about the yes button also decides whether the popup
 * may be left, because MayBeLeft asks whether that button is active.
 */
#include "features/home/popups/unsupported_region_popup.h"

#include "engine/program/desktop.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(UIUnsupportedRegionPopup)

void UIUnsupportedRegionPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIGenericPopupController<UIUnsupportedRegionPopup>>()) {
        controller->RefreshUI(*this);
    }
}

void UIUnsupportedRegionPopup::SetYesButtonEnabled(bool enable) {
    m_yesButton->Owner().SetActive(enable);
}

void UIUnsupportedRegionPopup::SetWarningText(const std::string& text) {
    m_warningText->SetText(text);
}

void UIUnsupportedRegionPopup::OnYesClicked() {
    // This is the way out by button, so it exists only while the button is shown.
    m_screenManager->ClosePopup(this, true);
}

void UIUnsupportedRegionPopup::OnNoClicked() {
    // Opening the page leaves the popup open, so the player still finds the notice afterwards.
    Desktop::Open(m_findOutMoreLink);
}

UnsupportedRegionPopupController::UnsupportedRegionPopupController(bool isRegionSunset, DateTime regionSunsetDate,
                                                                   Use<ILocalisationService> localisationService)
    : m_isRegionSunset(isRegionSunset),
      m_regionSunsetDate(regionSunsetDate),
      m_localisationService(std::move(localisationService)) {}

void UnsupportedRegionPopupController::RefreshUI(UIUnsupportedRegionPopup& popup) {
    // The date is only filled in while the end is still ahead. After it, the label keeps the text
    // that it already has.
    if (!m_isRegionSunset) {
        popup.SetWarningText(m_localisationService->LocaliseFormat(
            "POPUP_REGION_NOT_SUPPORTED_WARNING",
            {m_regionSunsetDate.ToText(m_localisationService->Localise("DATE_FORMAT"))}));
    }
    // Hiding the button also makes MayBeLeft return false.
    popup.SetYesButtonEnabled(!m_isRegionSunset);
}

}  // namespace gridlane
