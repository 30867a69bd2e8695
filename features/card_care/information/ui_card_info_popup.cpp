/*
 * Shows one card and closes itself once that card is no longer the right one to show. A refresh
 * accepts a controller, an awarded card with its source, or something that ICardView can find a
 * card in; the controllers call back into SetCardRecord, where the direct route ends too. The
 * events that can close the popup are subscribed to as it comes in, and the upgrade popup's
 * template is loaded once it stands still.
 */
#include "features/card_care/information/ui_card_info_popup.h"

#include "cards/card_record.h"
#include "cards/i_card_view.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/prize_type.h"
#include "contracts/ui/i_vfx_provider.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/card_care/information/card_info_controllers.h"
#include "features/card_care/information/ui_card_options.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "foundation/log/debug_utils.h"
#include "ui/cards/decorations/ui_card_special_info_panel.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/screen_vfx.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UICardInfoPopup)

void UICardInfoPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    const auto* awarded = parameter.As<CardWithSource>();
    // A controller comes first because it decides for itself what to show. Otherwise an awarded
    // card is unwrapped before the search for a card.
    if (auto* controller = parameter.As<IUIGenericPopupController<UICardInfoPopup>>()) {
        controller->RefreshUI(*this);
    } else if (std::shared_ptr<CardRecord> card = ICardView::CardOf(awarded ? awarded->card : parameter)) {
        SetCardRecord(card);
    } else {
        DebugUtils::LogError(this,
                             "UICardInfoPopup:OnRefreshContent expected to receive a UICard, CardRecord or "
                             "IUIGenericPopupController<UICardInfoPopup>!");
    }
}

// The card must not be null, since the special info controller is built from the object itself.
void UICardInfoPopup::SetCardRecord(std::shared_ptr<CardRecord> cardRecord) {
    m_cardRecord = std::move(cardRecord);
    m_cardSpecialInfoPanel->OnRefreshContent(std::make_shared<UICardSpecialInfoPanelController>(*m_cardRecord));
}

const Ref<UICard>& UICardInfoPopup::Card() const {
    return m_cardOptions->Card();
}

void UICardInfoPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    // These events close the popup whichever card they concern, unlike the expiry below, which is
    // compared with the card shown.
    Listen({UIEventCode::Card_Service, UIEventCode::Card_KeepAndLock, UIEventCode::Card_Keep}, &PopupBase::ClosePopup);
    Listen({GameEventCode::PlayerDeck_HeldCardExpired}, &UICardInfoPopup::OnHeldCardExpired);
    Listen({GameEventCode::PlayerDeck_ReceivedDeck}, &UICardInfoPopup::OnReceivedDeck);
}

void UICardInfoPopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    // Loading this large template takes two frames. Nobody notices them here, because nothing moves any more.
    if (m_cardRecord && m_cardRecord->ServerState() == CardServerState::kKept) {
        // Holding the pointer keeps the template in memory for as long as the popup has it.
        m_upgradePopupTemplate = Assets::Get<ObjectTemplate>("CardUpgradePopup");
    }
}

void UICardInfoPopup::CloseAfterSale() {
    auto showsEffect = [](const Ref<PopupBase>& below) { return below.As<UIHeldCardsPopup>() != nullptr; };
    // An open held cards popup is taken to show the cash effect itself, so it is started here only
    // when there is none.
    if (std::ranges::none_of(m_screenManager->PopupsOpen(), showsEffect)) {
        m_vfxProvider->GetScreenVFX()->SpawnVFXForMatchPrize("CashBoostFX", PrizeType::Cash);
    }
    ClosePopup();
}

void UICardInfoPopup::OnHeldCardExpired(const std::shared_ptr<CardRecord>& card) {
    if (card == m_cardRecord) {
        ClosePopup();
    }
}

/// A sync replaces the player's cards by new objects. The old card would no longer show what is done to it.
void UICardInfoPopup::OnReceivedDeck() {
    // A card with no server state, such as one made for a catalogue car, isn't replaced by a sync,
    // so its popup can stay open.
    if (m_cardRecord && m_cardRecord->ServerState() != CardServerState::kNone) {
        ClosePopup();
    }
}

}  // namespace gridlane
