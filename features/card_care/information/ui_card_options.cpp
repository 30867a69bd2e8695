/*
 * Shows one card in detail and decides which actions on it are offered and which of those can be
 * pressed. A refresh clears what the last card left behind, then either lets a controller fill the
 * options through their public methods or finds the card in the parameter. Both lead to Setup,
 * which stores the card, settles whether it is view-only and ends in SetupButtons. From then on
 * UpdateCallback repeats SetupButtons about once a second, and an event about this card repeats it
 * at once. Going out stops the timed check first and releases the controller afterwards.
 */
#include "features/card_care/information/ui_card_options.h"

#include "cards/car_type_texts.h"
#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "cards/i_card_view.h"
#include "cards/tables/card_tags_list.h"
#include "cards/tune.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/i_card_showcase.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "engine/ui/image.h"
#include "features/card_care/information/speed_up_popup_types.h"
#include "features/card_care/information/ui_card_service_button.h"
#include "features/card_care/information/ui_speed_up_confirmation_popup.h"
#include "features/card_care/price_text.h"
#include "features/card_care/tokens/ui_token_count.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/screens/ui_challenge_card_pick_screen.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "match/prizes/match_prize_record.h"
#include "platform/languages/localisation.h"
#include "player/deck/player_deck.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_back.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/framework/popup_base.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UICardOptions)

namespace {

// Shown and enabled are separate, so an action can stay visible but greyed out while it isn't
// possible.
void Offer(Button& button, bool isShown, bool isEnabled = true) {
    button.Owner().SetActive(isShown);
    button.SetInteractable(isEnabled);
}

}  // namespace

void UICardOptions::OnRefreshContent(const Param& parameter) {
    // Controllers mostly switch extras on, so the extras have to be off before one runs. Otherwise
    // the tokens, retune offer or wishlist buttons of the previous card could remain.
    m_offersRetune = false;
    SetRetuneExpiryTimerText("");
    SetTokenPanels(1, {});
    Offer(*m_addToWishlistButton, false);
    Offer(*m_removeFromWishlistButton, false);

    m_controller = parameter.Share<IUICardOptionsController>();
    if (std::shared_ptr<IUICardOptionsController> controller = m_controller) {
        controller->RefreshUI(*this);
        return;
    }
    const auto* awarded = parameter.As<CardWithSource>();
    if (std::shared_ptr<CardRecord> card = CardNamedBy(awarded ? awarded->card : parameter)) {
        // A card that wasn't awarded gets an empty source, so that one from an earlier showing
        // doesn't stick to it.
        card->SetSourceID(awarded ? awarded->source.ToString() : "");
        Setup(card);
    }
}

// Null leaves the options without a new card. A prize that isn't a card gives null quietly, while
// a source of an unknown kind is also logged.
std::shared_ptr<CardRecord> UICardOptions::CardNamedBy(const Param& source) const {
    if (const auto* car = source.As<CardData>()) {
        return std::make_shared<CardRecord>(*car);
    }
    if (const auto* prize = source.As<MatchPrizeRecord::PrizeEntryRecord>()) {
        return prize->IsCardPrize() ? prize->m_prizeCardRecord : nullptr;
    }
    std::shared_ptr<CardRecord> card = ICardView::CardOf(source);
    if (!card) {
        DebugUtils::LogError(this,
                             "UICardOptions:OnRefreshContent expected to receive a UICard, CardData, MPMatchRecord "
                             "(card prize) or MatchPrizeRecord.PrizeEntryRecord!",
                             "OnRefreshContent");
    }
    return card;
}

void UICardOptions::OnWillTransitionIn() {
    using enum GameEventCode;
    Listen({UIEventCode::Popup_SpeedUp}, &UICardOptions::OnSpeedUpBought);
    Listen({PlayerDeck_CardFusing, PlayerCardUpgrades_CardUpgraded, PlayerCardUpgrades_CardFused, PlayerDeck_CardLocked,
            PlayerDeck_CardUnlocked},
           &UICardOptions::OnCardChanged);
}

/// The buttons stay as they are while the popup closes, though the card may be sold or kept by now.
void UICardOptions::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    // The clock never reaches infinity, so the timed check stays off until SetupButtons next sets
    // a finite time.
    m_nextButtonCheck = std::numeric_limits<double>::infinity();
}

void UICardOptions::OnHasTransitionedOut() {
    m_controller = nullptr;
}

// The popup that was above may have changed the card, and view-only depends on which popups are
// open, so everything is set up again.
void UICardOptions::OnWillBecomeTopPopup() {
    if (m_cardRecord) {
        Setup(m_cardRecord);
    }
}

// Does less than Setup: the name, picture, tags and view-only state are kept, as these events
// change only the card's progress and its buttons.
void UICardOptions::OnCardChanged(const std::shared_ptr<CardRecord>& card) {
    if (card == m_cardRecord) {
        m_card->SetupDetailsOnly(m_cardRecord);
        m_card->ShowFusingState();
        m_cardBack->Setup(m_cardRecord);
        SetupButtons();
    }
}

void UICardOptions::UpdateCallback() {
    // The local copy keeps the controller alive through the call, even if the member is cleared
    // meanwhile.
    if (std::shared_ptr<IUICardOptionsController> controller = m_controller) {
        controller->OnUpdate(*this);
    }
    // Unscaled time keeps the check running when game time is slowed or paused.
    if (m_cardRecord && Clock::UnscaledTime() >= m_nextButtonCheck) {
        SetupButtons();
    }
}

// ---- The card

void UICardOptions::Setup(std::shared_ptr<CardRecord> cardRecord) {
    m_cardRecord = std::move(cardRecord);
    m_card->Setup(m_cardRecord);
    // Settled once per Setup and reused by each button check. It needs the new card, so it comes
    // after the assignment above.
    m_isViewOnly = IsViewOnly();
    if (!m_isViewOnly) {
        m_card->ShowHoldingState();
        m_card->ShowFusingState();
        m_card->ShowServicingState();
    }
    const CardData& car = m_cardRecord->CardData();
    m_nameLabel->SetText(car.FullDisplayName());
    m_descriptionLabel->SetText(car.Description());
    m_carImage->Setup(car.GetCardImagePath(), ScreenImageFlags::Card);
    m_cardUncollectableIndicator->SetActive(car.IsPrizeCar());
    SetupCarTags();
    SetupButtons();
}

void UICardOptions::SetupCarTags() {
    std::vector<const CardTagsData*> tags =
        CardDataUtils::GetPrioritisedCardTags(m_cardRecord->CardData().Tags(), true, Game::ServerTime());
    // There is a fixed number of tag panels. With three panels and two tags the third is hidden;
    // with five tags only the first three in priority order appear.
    for (size_t i = 0; i < m_carTags.size(); ++i) {
        m_carTags[i]->SetActive(i < tags.size());
        if (i < tags.size()) {
            Color colour = tags[i]->Color();
            Ref<Label> name = m_carTags[i]->FindBelow<Label>(Inactive::Include);
            name->SetText(Localisation::Localise(CarTagTextKey(*tags[i])));
            // Keeps the tag's own colour but makes the background three quarters transparent.
            m_carTags[i]->FindBelow<Image>(Inactive::Include)->SetColor(Color(colour.r, colour.g, colour.b, 0.25f));
        }
    }
}

bool UICardOptions::IsViewOnly() const {
    // Keeping a card that the server has never given out would put one into the garage that doesn't exist.
    bool isNobodys = m_cardRecord->ServerState() == CardServerState::kNone && !IsKept() &&
                     !m_playerDeck->GetHeldCard(m_cardRecord->Guid());
    // A showcase makes its cards view-only whether it is the top screen or any of the open popups,
    // even for cards that the player owns.
    auto isShowcase = [](const auto& place) { return place.template As<ICardShowcase>() != nullptr; };
    return isNobodys || m_cardRecord->IsStockCard() || m_cardRecord->IsOpponentPreviewCard() ||
           isShowcase(m_screenManager->TopScreen()) || std::ranges::any_of(m_screenManager->PopupsOpen(), isShowcase);
}

bool UICardOptions::IsPickingForMatch() const {
    // The cast gives null when another screen is on top, and then the player isn't picking.
    const auto* garage = m_screenManager->TopScreen().As<UIPickPlayerDeckScreen>();
    return garage && (garage->CurrentMode() == PickPlayerDeckMode::PickingForMatch ||
                      garage->CurrentMode() == PickPlayerDeckMode::PickingForClubEvent);
}

bool UICardOptions::IsKept() const {
    return m_playerDeck->GetKeptCard(m_cardRecord->Guid()) != nullptr;
}

// ---- The buttons

void UICardOptions::SetupButtons() {
    // Every call moves the next check one second on, so a check caused by an event also delays the
    // timed one.
    m_nextButtonCheck = Clock::UnscaledTime() + 1;
    bool mayAct = !m_isViewOnly;
    bool isKept = mayAct && IsKept();
    bool isLocked = m_cardRecord->IsLocked();
    bool isPicking = IsPickingForMatch();
    // Whether the card is in the hand is independent of picking. A kept card in the hand shows the
    // remove button in both cases, but it can be pressed only while picking. The add button
    // appears only while picking, and gives way once the card is in the hand.
    bool isInHand = m_matchEngine->PlayerHand()->HoldsCard(m_cardRecord);

    SetupUpgradeButton(mayAct);
    SetupKeepButton(mayAct && !isKept);
    Offer(*m_holdCardButton, mayAct && !isKept);
    // While picking for a match, a locked card has no sell button at all; elsewhere the button is
    // shown but disabled.
    SetupSellButton(mayAct && !(isPicking && isLocked));
    SetupAddToHandButton(isKept && isPicking && !isInHand);
    Offer(*m_removeCardFromHandButton, isKept && isInHand, isPicking);
    Offer(*m_lockCardButton, isKept && !isLocked);
    Offer(*m_unlockCardButton, mayAct && isLocked);
    m_serviceCardButton->Owner().SetActive(mayAct);
    m_serviceCardButton->Setup(m_cardRecord);
}

void UICardOptions::SetupUpgradeButton(bool isShown) {
    const CardRecord& card = *m_cardRecord;
    bool isFusing = card.FuseRequested();
    // A running fuse takes precedence over a retune, because the upgrade button then serves to
    // finish the fuse.
    bool isRetune = m_offersRetune && !isFusing;
    Offer(*m_retuneCardButton, isShown && isRetune, !card.RequiresService());
    // During a fuse the button can always be pressed. Otherwise the card must be kept and not need
    // service.
    Offer(*m_upgradeCardButton, isShown && !isRetune, isFusing || (IsKept() && !card.RequiresService()));
    m_upgradeCardButtonLabel->SetText(Localisation::Localise(isFusing ? "CARD_FUSE_NOW" : "CARD_UPGRADE"));
    // The price depends on the server time, and the check each second keeps it up to date.
    m_upgradeCardButtonUpgradeCountLabel->SetText(
        isFusing ? PriceText(card.GetFuseSkipCostData(Game::ServerTime()))
                 : Format("{0}/{1}", card.UpgradeSlotsUsed(), CardRecord::kMaxUpgradeSlots));
}

void UICardOptions::SetupKeepButton(bool isShown) {
    int freeSlots = m_playerDeck->NumKeptCardSlotsAvailable();
    Offer(*m_keepCardButton, isShown, freeSlots > 0);
    // With 3 free slots the text for several is used, with 1 the text for one, and with 0 the
    // plain text on a disabled button.
    const char* key = freeSlots > 1 ? "CARD_KEEP_MULTIPLE_SLOTS" : freeSlots == 1 ? "CARD_KEEP_ONE_SLOT" : "CARD_KEEP";
    m_keepCardButtonLabel->SetText(Localisation::LocaliseFormat(key, freeSlots));
}

void UICardOptions::SetupAddToHandButton(bool isShown) {
    // The limit comes from the current match, so the same hand can be full in one match and have
    // room in another.
    bool hasRoom = m_matchEngine->PlayerHand()->NumCardsSet() < MatchHandSize(*m_matchEngine);
    Offer(*m_addCardToHandButton, isShown, hasRoom);
    m_addCardToHandButton->Owner()
        .FindBelow<Label>(Inactive::Include)
        ->SetText(Localisation::Localise(hasRoom ? "CARE_ADD_TO_HAND" : "CARE_HAND_IS_FULL"));
}

void UICardOptions::SetupSellButton(bool isShown) {
    bool isFree = isShown && !m_screenManager->TopScreen().As<UIChallengeCardPickScreen>() && !m_cardRecord->IsLocked();
    // The deck is asked only if nothing else prevents the sale. So the hint appears only when the
    // card is needed for a hand, not when it is locked or being picked for a challenge.
    bool isNeeded = isFree && !m_playerDeck->PlayerDeckInstance()->CanSellCard(*m_cardRecord);
    Offer(*m_sellCardButton, isShown, isFree && !isNeeded);
    m_sellHint->Owner().SetActive(isShown);  // else it would hold the row open for nothing
    m_sellHint->SetText(isNeeded ? Localisation::Localise("CARE_NEEDED_FOR_HAND") : "");
    m_sellCardButtonPriceLabel->SetText("+" + CurrencyAmount{CurrencyType::Cash, m_cardRecord->SaleValue()}.ToString());
}

// Only records the offer and its count; the retune button takes the place of the upgrade button
// when SetupButtons next runs.
void UICardOptions::OfferRetune(const std::string& upgradeCount) {
    m_offersRetune = true;
    m_retuneCardButtonUpgradeCountLabel->SetText(upgradeCount);
}

void UICardOptions::SetRetuneExpiryTimerText(const std::string& text) {
    m_retuneTimerExpiryText->Owner().SetActive(!text.empty());
    m_retuneTimerExpiryText->SetText(text);
}

// Exactly one of the two buttons is visible afterwards.
void UICardOptions::ToggleWishlistButtons(bool isWishlisted) {
    Offer(*m_addToWishlistButton, !isWishlisted);
    Offer(*m_removeFromWishlistButton, isWishlisted);
}

void UICardOptions::SetTokenPanels(int tier, const TokenCount& held) {
    auto show = [tier](UITokenCount& panel, CardTokenKind kind, int count) {
        // A kind of token that the player has none of is hidden, so an empty count, as a refresh
        // passes, hides both panels.
        panel.Owner().SetActive(count > 0);
        panel.Setup(kind, tier, count);
    };
    show(*m_upgradeTokens, CardTokenKind::Upgrade, held.upgradeTokens);
    show(*m_fuseTokens, CardTokenKind::Fuse, held.fuseTokens);
}

}  // namespace gridlane
