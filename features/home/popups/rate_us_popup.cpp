#include "features/home/popups/rate_us_popup.h"

#include "features/accounts/social/corvex_social.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "platform/services/corvex_support.h"

namespace gridlane {

DESCRIBED(UIRateUsPopup)

void UIRateUsPopup::OnWillTransitionIn() {
    UIYesNoPopup::OnWillTransitionIn();
    m_askAgainToggle->SetOn(false);
    Ask(m_overrideStartStage);
}

void UIRateUsPopup::OnYesClicked() {
    UIYesNoPopup::OnYesClicked();
    OnAnswer(true);
}

void UIRateUsPopup::OnNoClicked() {
    UIYesNoPopup::OnNoClicked();
    OnAnswer(false);
}

void UIRateUsPopup::OnAnswer(bool yes) {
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
