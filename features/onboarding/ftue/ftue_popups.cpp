/*
 * Joins the lesson popups to the controllers that fill them. On a refresh the base class does its
 * part first; then, if the parameter is a controller for this type of popup, it is asked to fill
 * the popup.
 */
#include "features/onboarding/ftue/ftue_popups.h"

#include "features/onboarding/ftue/ui_ftue_match.h"
#include "features/store/packs/ui_card_pack.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(FtueGuidePopup)
DESCRIBED(FtueLessonSummaryPopup)
DESCRIBED(FtueChoosePrizeConfirmationPopup)

namespace {

template <class Popup>
void HaveFilled(Popup& popup, const Param& parameter) {
    // Any other parameter, or none, leaves the popup as the base class left it.
    if (auto* controller = parameter.As<IUIGenericPopupController<Popup>>()) {
        controller->RefreshUI(popup);
    }
}

}  // namespace

void FtueGuidePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    HaveFilled(*this, parameter);
}

void FtueLessonSummaryPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    HaveFilled(*this, parameter);
}

void FtueLessonSummaryPopup::SetFtueMatchData(IUIElementController<UIFtueMatch>& controller) {
    m_uiFtueMatch->Setup(controller);
}

void FtueChoosePrizeConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    HaveFilled(*this, parameter);
}

void FtueChoosePrizeConfirmationPopup::SetupCardPack(const std::shared_ptr<CardPackData>& pack, int carImage) {
    // Each setup hides the view of the other, so a popup that is filled again never shows a pack
    // and a car together.
    m_card->Owner().SetActive(false);
    m_cardPackObject->SetActive(true);
    m_cardPack->Setup(pack);
    // With three pictures and a `carImage` of 1, only the second is shown. A number outside the
    // list hides them all.
    for (int index = 0; const Ref<SceneObject>& picture : m_carImages) {
        picture->SetActive(index++ == carImage);
    }
}

void FtueChoosePrizeConfirmationPopup::SetupCard(const CardData& car) {
    m_cardPackObject->SetActive(false);
    m_card->Owner().SetActive(true);
    m_card->Setup(car);
}

void FtueChoosePrizeConfirmationPopup::OnConfirmClicked() {
    if (m_confirmButtonClick) {
        m_confirmButtonClick();
    }
}

}  // namespace gridlane
