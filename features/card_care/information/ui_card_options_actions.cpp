// The actions of the buttons beside a card.
#include "cards/card_data.h"
#include "cards/card_record.h"
#include "cards/card_record_utils.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/speed_up_popup_types.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/information/ui_card_options.h"
#include "features/card_care/information/ui_card_service_button.h"
#include "features/card_care/information/ui_speed_up_confirmation_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "features/home/popups/yes_no_popup.h"
#include "foundation/events/event_router.h"
#include "foundation/text/letter_case.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

// Sends the card's face, m_card, and not m_cardRecord, so a listener for these codes has to expect
// a UICard.
void UICardOptions::Tell(UIEventCode action) {
    Route(EnumValue(action), m_card);
}

// ---- Upgrade

void UICardOptions::OnUpgradeCardButtonClicked() {
    // A controller takes over the click completely. It can still ask for the normal behaviour by
    // calling UpgradeCardClicked, which doesn't consult the controller and so can't loop back
    // here.
    if (m_controller) {
        m_controller->OnUpgradeCardButtonClicked(*this);
    } else {
        UpgradeCardClicked();
    }
}

// Takes one of two ways: a card whose fuse is already requested gets the offer to end that wait,
// and any other card gets the upgrade popup. m_cardRecord must be set before this is called.
void UICardOptions::UpgradeCardClicked() {
    if (m_cardRecord->FuseRequested()) {
        OfferSpeedUp(std::make_shared<FuseSpeedUpPopupType>(m_cardRecord));
        return;
    }
    constexpr TutorialStory kStory = TutorialStory::FirstUpgradeCard;
    // Read before the story's start is routed below, since a listener may change the story's
    // state. The popup's callback captures the value, so it works with the state at the moment of
    // the click.
    bool isUnguided = !m_tutorialManager->IsStoryCompleted(kStory) && !m_tutorialManager->IsStoryStarted(kStory);
    if (isUnguided) {
        Route(UIEventCode::Tutorial_StartStoryConditional, kStory);
        Route(AnalyticsEventCode::Flow_UpgradingStart);
        Owner().FindAbove<UICardInfoPopup>(Inactive::Include)->SetIsUserOpenedUnguided(true);
    }
    auto opened = [this, isUnguided](UICardUpgradePopup& popup) { OnUpgradePopupOpened(popup, isUnguided); };
    m_screenManager->Open<UICardUpgradePopup>(m_card, WhileAlive(this, opened),
                                              WhileAlive(this, &UICardOptions::OnUpgradePopupClosed));
}

void UICardOptions::OnUpgradePopupOpened(UICardUpgradePopup& popup, bool isUnguided) {
    // The legendary duplicates controller is a temporary that fills the popup once, and it is
    // passed over while the player is unguided. A controller of these options is handed on only if
    // it also implements the upgrade popup's controller interface. The cast shares ownership with
    // m_controller, and yields null when there is none.
    popup.SetIsUserOpenedUnguided(isUnguided);
    if (!isUnguided && CardRecordUtils::IsCardLegendary(*m_cardRecord, true)) {
        CardPopupDuplicateLegendariesFuseController(m_filteringManager.Get()).RefreshUI(popup);
    }
    if (auto tokens = std::dynamic_pointer_cast<IUIGenericPopupController<UICardUpgradePopup>>(m_controller)) {
        popup.SetController(tokens);
    }
}

void UICardOptions::OnUpgradePopupClosed() {
    // Closing the popup is what ends the first fuse story. If that story isn't running, neither
    // event is routed.
    if (m_tutorialManager->IsStoryStarted(TutorialStory::FirstFuseCard)) {
        Route(UIEventCode::Tutorial_CompleteStory, TutorialStory::FirstFuseCard);
        Route(AnalyticsEventCode::Flow_FuseEnd);
    }
}

// ---- Paying to end a wait

void UICardOptions::OnServiceCardButtonClicked() {
    // The price is taken from the button at the click, so the offer starts from the same rule as
    // the label, including the tutorial's exception.
    OfferSpeedUp(std::make_shared<ServiceSpeedUpPopupType>(m_cardRecord, m_serviceCardButton->Price()));
}

void UICardOptions::OfferSpeedUp(std::shared_ptr<ISpeedUpPopupType> type) {
    // Remembered so that OnSpeedUpBought can tell this popup from another one that reports a
    // purchase.
    auto opened = [this](UISpeedUpConfirmationPopup& popup) { m_speedUpConfirmationPopup = &popup; };
    m_screenManager->Open<UISpeedUpConfirmationPopup>(Param::Of(SpeedUpOffer{m_cardRecord, std::move(type)}),
                                                      WhileAlive(this, opened));
}

void UICardOptions::OnSpeedUpBought(PopupBase& popup) {
    if (m_speedUpConfirmationPopup.Get() != &popup) {
        return;
    }
    // The type given to OfferSpeedUp decides which request goes out. Anything that isn't a service
    // counts as a fuse, so a third type would need its own branch here.
    if (dynamic_cast<const ServiceSpeedUpPopupType*>(&m_speedUpConfirmationPopup->SpeedUpPopupType())) {
        PlaySound(SoundClipName::Service);
        Tell(UIEventCode::Card_Service);
    } else {
        Tell(UIEventCode::Card_FuseSkip);
    }
}

// ---- Selling and wishing

void UICardOptions::OnSellCardButtonClicked() {
    const CardData& car = m_cardRecord->CardData();
    const char* question = car.IsPrizeCar() ? "POPUP_SELL_PRIZE_CAR_CONFIRMATION" : "POPUP_SELL_CARD_CONFIRMATION";
    // Runs only as the answer to the question below. The sale is routed before the information
    // popup is told to close, while the card's face is still in place. These options must sit
    // beneath a UICardInfoPopup, because the search result is used directly.
    auto sell = [this] {
        PlaySound(SoundClipName::Sell);
        Tell(UIEventCode::Card_Sell);
        Owner().FindAbove<UICardInfoPopup>(Inactive::Include)->CloseAfterSale();
    };
    // Copies the deck service and the card's id and doesn't capture this, so the check doesn't
    // depend on these options. A card counts as owned whether it is kept or held.
    auto isOwned = [deck = m_playerDeck, id = m_cardRecord->Guid()] {
        return deck->GetKeptCard(id) || deck->GetHeldCard(id);
    };
    UIYesNoPopup::Ask(*m_screenManager, Localisation::LocaliseFormat(question, ToUpper(car.Name())),
                      WhileAlive(this, sell), isOwned);
}

void UICardOptions::OnAddToWishlistClicked() {
    // With no controller, or one without wish list support, the cast gives null and the click does
    // nothing.
    if (auto* wishes = dynamic_cast<IUICardOptionsWishlistController*>(m_controller.get())) {
        wishes->OnAddToWishlistClicked(*this);
    }
}

void UICardOptions::OnRemoveFromWishlistClicked() {
    if (auto* wishes = dynamic_cast<IUICardOptionsWishlistController*>(m_controller.get())) {
        wishes->OnRemoveFromWishlistClicked(*this);
    }
}

}  // namespace gridlane
