/*
 * Asks up to two questions in one popup. The answer to LikeUs chooses between RateUs and Support,
 * and the answer to that closes the popup and, on yes, opens the review page or a support
 * conversation. m_overrideStartStage sets the stage at which it starts.
 */
#include "features/home/popups/rate_us_popup.h"

#include "contracts/ui/ui_event_code.h"
#include "features/accounts/social/corvex_social.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "platform/services/corvex_support.h"

namespace gridlane {

DESCRIBED(UIRateUsPopup)

void UIRateUsPopup::OnWillTransitionIn() {
    UIYesNoPopup::OnWillTransitionIn();
    Listen({UIEventCode::Popup_Yes, UIEventCode::Popup_No}, &UIRateUsPopup::OnAnswer);
    m_askAgainToggle->SetOn(false);
    Ask(m_overrideStartStage);
}

void UIRateUsPopup::OnAnswer(EnumValue answer, PopupBase& popup) {
    // The event may come from another popup, so its sender is compared with this one.
    if (popup.As<UIRateUsPopup>() != this) {
        return;
    }
    bool yes = answer == EnumValue(UIEventCode::Popup_Yes);
    // Saved at each answer, so the last one counts. The value is inverted: a ticked toggle stores
    // false.
    CorvexPlayerPrefs::SetBool(kShowAgainKey, !m_askAgainToggle->IsOn());
    if (m_stage == Stage::LikeUs) {
        Ask(yes ? Stage::RateUs : Stage::Support);
        PlayTransition(yes ? "PositiveResponse" : "NegativeResponse");
        return;
    }
    ClosePopup();
    if (yes && m_stage == Stage::RateUs) {
        CorvexSocial::Get()->OpenReviewPage();
    } else if (yes) {
        CorvexSupport::Get()->ShowConversation();
    }
}

void UIRateUsPopup::Ask(Stage stage) {
    m_stage = stage;
    SetDescriptionText(Localisation::Localise(stage == Stage::LikeUs   ? "RATE_US_LIKE"
                                              : stage == Stage::RateUs ? "RATE_US_RATE"
                                                                       : "RATE_US_SUPPORT"));
}

}  // namespace gridlane
