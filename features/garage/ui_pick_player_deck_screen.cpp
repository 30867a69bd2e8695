/*
 * Shows a grid of cards in which the player manages a collection or picks a hand for a match. The
 * parameter of OnRefreshContent decides how it opens: a controller takes over the setup, while a
 * mode chooses the bottom bar, the drag target and the screen behind the back button. Listeners
 * are added in two steps, with those for taps and drags on cards waiting until the transition has
 * ended. A card remembered for comparison changes what the next tap does, and OnPopupClosed
 * decides what follows when a popup goes away.
 */
#include "features/garage/ui_pick_player_deck_screen.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/match/i_single_player_match_data.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/services/i_notifications_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/card_info_controllers.h"
#include "features/card_care/information/ui_card_compare_popup.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/retune/card_retuning_controller.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/card_care/slots/ui_slot_options_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "features/garage/gallery/gallery_screens.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/grids/ui_card_deck_grid_entry.h"
#include "features/home/popups/ui_notification_toggle.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/match_screen_controllers.h"
#include "features/match_flow/previews/ui_track_with_opponents_preview_panel.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "features/store/screen/ui_store_screen.h"
#include "foundation/dependency_injector.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "match/events/event_gl.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPickPlayerDeckScreen)

// ---- Showing

void UIPickPlayerDeckScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // This also replaces the controller of an earlier showing. If the parameter holds none, the
    // result is null and a Mode is tried next; with neither, an error is logged and m_mode keeps
    // its old value.
    m_controller = parameter.Share<IUIPickPlayerDeckScreenController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
        RestoreHand();
    } else if (std::optional<Mode> mode = parameter.As<Mode>()) {
        m_mode = *mode;
        m_matchEngine->ResetMatch();
        IsPickingHand() ? OpenForPicking() : OpenForManagement();
        // Must come after OpenForManagement, because a match list found here replaces the back
        // target chosen there.
        LinkBackToMatchList();
        Route(UIEventCode::TopBar_Show);
        DeclareModeAndSetTitles();
    } else {
        DebugUtils::LogError(this,
                             "UIPickPlayerDeckScreen:OnRefreshContent expected to receive a Mode enum value or "
                             "IUIPickPlayerDeckScreenController");
    }

    // A player who has upgraded a card needn't be taught it, even if something called them away in the middle of that
    // story.
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::FirstUpgradeCard) &&
        m_playerDeck->ContainsCardsThatAreUpgraded()) {
        Route(UIEventCode::Tutorial_CompleteStory, TutorialStory::FirstUpgradeCard);
        Route(AnalyticsEventCode::Flow_UpgradingEnd);
    }
}

void UIPickPlayerDeckScreen::OpenForManagement() {
    SetActiveCardDeckGridDragTarget(false);
    Route(UIEventCode::Hand_Clear);
    Route(UIEventCode::BottomBar_Show, "BottomBarCardButtons");

    // The gallery is another tab of the same bar, and the player has finished in the store, so the back button skips
    // both.
    const Ref<ScreenBase> previous = m_prevScreen;
    // The copy in previous still names the screen the player came from while m_prevScreen is
    // reassigned. Coming from home through the manufacturers, back leads home, as that was the
    // gallery's own previous screen. From either store screen it leads home wherever the store was
    // opened from.
    if (previous.As<UIPickManufacturerScreen>()) {
        m_prevScreen = previous->PrevScreen();
    } else if (previous.As<UICardPackStoreScreen>() || previous.As<UIStoreScreen>()) {
        m_prevScreen = m_screenManager->Get<UIHomeScreen>();
    }
}

void UIPickPlayerDeckScreen::OpenForPicking() {
    SetActiveCardDeckGridDragTarget(true);
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForMatch);
    RestoreHand();
    Route(UIEventCode::BottomBar_Show, "BottomBarPlayerHand");
    Route(UIEventCode::BottomBar_ShowHandLevel, true);
    Route(UIEventCode::BottomBar_ShowHandNextButton, true);
}

void UIPickPlayerDeckScreen::LinkBackToMatchList() {
    // If the screen manager doesn't have the named screen, m_prevScreen is left alone and the back
    // target set earlier stays in force.
    auto linkTo = [this](const std::string& screen) {
        if (m_screenManager->HasScreen(screen)) {
            m_prevScreen = m_screenManager->GetScreen(screen);
        }
    };
    // The order of the tests matters. An FTUE match goes to its own list only while NewFTUE is on;
    // otherwise it is treated like other matches and leads to "PickMatchScreen" unless it is a
    // festival match. The selected event is considered only when there is no match or the match
    // belongs to a festival.
    Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch();
    if (match && match->IsFtueMatch() && FeatureSetManager::NewFTUE()) {
        linkTo("PickFtueMatchScreen");
    } else if (match && !match->IsFestivalMatch()) {
        linkTo("PickMatchScreen");
    } else if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent()) {
        if (m_mode == Mode::PickingForClubEvent) {
            linkTo("QuickEventMatchScreen");
        }
        m_currentlyViewingEvent = event;
    }
}

void UIPickPlayerDeckScreen::DeclareModeAndSetTitles() const {
    // Every mode except CardManagementAllCards shows the player's own cars, picking for a match
    // included. This is sent on refresh and at both stages of the transition, so listeners must
    // cope with the same event several times in one showing.
    if (m_mode == Mode::CardManagementAllCards) {
        Route(UIEventCode::CardFilterQuery_SwitchToAllCars, Localisation::Localise("BOTTOM_BAR_ALL_CARS"));
    } else {
        Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
    }
}

bool UIPickPlayerDeckScreen::ReadyForTransitionIn() const {
    // Readiness depends on the grid being filled, not on OnRefreshContent having returned.
    return m_cardDeckGrid->HasBeenPopulated();
}

void UIPickPlayerDeckScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    // These events don't come from touching a card in the grid, so they are handled from the start
    // of the transition.
    Listen({UIEventCode::Hand_Selected}, &UIPickPlayerDeckScreen::OnHandSelected);
    Listen({UIEventCode::CardDeckOptions_RandomHandClicked}, &UIPickPlayerDeckScreen::OnRandomHandClicked);
    Listen({UIEventCode::CardDeckOptions_BackToStartClicked}, &UIPickPlayerDeckScreen::OnBackToStartClicked);
    Listen({UIEventCode::Slot_Options}, &UIPickPlayerDeckScreen::OnSlotOptions);
    Listen({UIEventCode::Popup_Closed}, &UIPickPlayerDeckScreen::OnPopupClosed);
    Listen({GameEventCode::Events_EventFinished}, &UIPickPlayerDeckScreen::OnEventFinished);
    // Kept, sold, expired or replaced by a newly received deck: in each case the card waiting for
    // comparison may no longer be in the pool, so one handler checks for all four.
    Listen({GameEventCode::PlayerDeck_HeldCardKept, GameEventCode::PlayerDeck_HeldCardSold,
            GameEventCode::PlayerDeck_HeldCardExpired, GameEventCode::PlayerDeck_ReceivedDeck},
           &UIPickPlayerDeckScreen::OnHeldCardsGone);
    DeclareModeAndSetTitles();  // the grid listens only now, and must fade in with the right cars
}

void UIPickPlayerDeckScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // Heard only now, so that a tap or drag during the transition can't change the hand or open a
    // popup. OnCardSelected checks HasTransitionedIn as well.
    Listen({UIEventCode::Card_AddToHand}, &UIPickPlayerDeckScreen::OnCardAddToHand);
    Listen({UIEventCode::Card_RemoveFromHand}, &UIPickPlayerDeckScreen::OnCardRemoveFromHand);
    Listen({UIEventCode::Card_Compare}, &UIPickPlayerDeckScreen::OnCardCompare);
    Listen({UIEventCode::Card_Selected}, &UIPickPlayerDeckScreen::OnCardSelected);
    Listen({UIEventCode::BottomBar_NextClicked}, &UIPickPlayerDeckScreen::OnBottomBarNextClicked);
    m_currentlyViewingEvent = nullptr;
    if (m_controller) {
        // Called once the listeners above are in place, so events that the controller sends from
        // here reach this screen.
        m_controller->OnHasTransitionedIn(*this);
    }
    StartStories();
    DeclareModeAndSetTitles();
}

void UIPickPlayerDeckScreen::StartStories() const {
    auto isTold = [this](TutorialStory story) { return m_tutorialManager->IsStoryCompleted(story); };
    if (!isTold(TutorialStory::FirstMatch) || m_mode == Mode::CardManagementAllCards) {
        return;  // they explain what only the player's own cars have
    }
    // Needs FirstLocation to be completed, and then either a card in the pool or SecondMatch
    // started. With an empty pool and SecondMatch not yet started, the story waits for a later
    // showing.
    if (!isTold(TutorialStory::HoldingPool) && isTold(TutorialStory::FirstLocation) &&
        (!m_playerDeck->HeldCards().empty() || m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch))) {
        Route(UIEventCode::Tutorial_StartStoryConditional, TutorialStory::HoldingPool);
        Route(AnalyticsEventCode::Flow_HoldingPoolStart);
    }
    // Independent of the story above, so one call can request both.
    if (!isTold(TutorialStory::FirstServiceCard) && m_matchEngine->PlayerHand()->HoldsCardThatRequireServicing()) {
        Route(UIEventCode::Tutorial_StartStoryConditional, TutorialStory::FirstServiceCard);
        Route(AnalyticsEventCode::Flow_ServicingStart);
    }
}

// ---- Hiding

void UIPickPlayerDeckScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    Route(UIEventCode::AllCarsFilteringBackdrop, false);
    Route(GameEventCode::Garage_Close);
    // Also ends a DelayedSwitchToPickEventMatchScreen that is still waiting for its sync, which
    // would otherwise show the event list after the player had gone elsewhere.
    StopAllRoutines();
    // Forgets the card waiting for comparison and hides the hint, so the first tap after coming
    // back is an ordinary one.
    SetupCardCompare(nullptr);
}

void UIPickPlayerDeckScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    // Done after the transition and not in OnWillTransitionOut, so the cards don't change while
    // the grid can still be seen.
    m_cardDeckGrid->SetOverrideCardRecordList(std::nullopt);
    m_controller = nullptr;
    m_randomHandCallback = nullptr;
}

void UIPickPlayerDeckScreen::StayAsLeft() {
    m_cardDeckGrid->StayAsLeft();
    m_racesPanel->StayAsLeft();
}

void UIPickPlayerDeckScreen::OnEventFinished(const std::shared_ptr<EventGL>& ended) {
    // Events are compared by id, so a different EventGL object for the same event still matches.
    if (!ended || !m_currentlyViewingEvent ||
        ended->m_eventData.m_eventId != m_currentlyViewingEvent->m_eventData.m_eventId) {
        return;
    }
    auto leave = [this, ended] {
        // Tested when the turn comes and not when the event ends, because the player may have
        // moved to another screen in between.
        if (m_screenManager->TopScreen().Get() == this) {
            LeaveForEventList(ended);
        }
    };
    Game::Find<IInterruptions>()->InTurn(Interruption::Popup, WhileAlive(this, leave));
}

void UIPickPlayerDeckScreen::LeaveForEventList(std::shared_ptr<EventGL> event) {
    // Comes before the routine starts, so that the handlers of this screen don't act while the
    // sync is awaited.
    ClearEventSubscriptions();
    StartRoutine(DelayedSwitchToPickEventMatchScreen(std::move(event)));
}

// The event is taken by value, so the suspended routine keeps its own share of it across the wait.
Routine UIPickPlayerDeckScreen::DelayedSwitchToPickEventMatchScreen(std::shared_ptr<EventGL> event) {
    Reply sync = m_eventManager->SyncEvents();
    AWAIT(sync);
    // The list is opened only if the sync succeeded.
    if (sync) {
        m_screenManager->Show<UIPickEventMatchScreen>(event);
    }
}

// ---- The grid

void UIPickPlayerDeckScreen::SetActiveCardDeckGridDragTarget(bool isActive) {
    m_cardDeckGridDragTarget->SetActive(isActive);
}

void UIPickPlayerDeckScreen::SetOverrideCardRecordList(CardRecordList cards) {
    m_cardDeckGrid->SetOverrideCardRecordList(std::move(cards));
}

void UIPickPlayerDeckScreen::QueryCardDeckGridCardSlots(const std::function<void(UICardGridEntry&)>& callback) const {
    for (const Ref<UIGridEntry>& column : m_cardDeckGrid->GridEntriesUsed()) {
        // A grid entry is a column with several card slots, and some may be empty. Those are
        // skipped, so the callback can count on a card record in each cell it gets.
        for (const Ref<UICardGridEntry>& cell : column.As<UICardDeckGridEntry>()->CardSlots()) {
            if (cell->CardRecord()) {
                callback(*cell);
            }
        }
    }
}

void UIPickPlayerDeckScreen::OnBackToStartClicked() {
    // A progress of 0 means the grid is already at its start, so there is nothing to do.
    if (m_cardDeckGrid->Progress() > 0) {
        m_cardDeckGrid->DetectGridChanges(true);
    }
}

// Each wish filters the grid anew, so these two go through a copy of its cards.

void UIPickPlayerDeckScreen::AddCurrentToWishlist() {
    constexpr bool kShowError = true;
    for (const std::shared_ptr<CardRecord>& card : CardRecordList(m_cardDeckGrid->ShownCards())) {
        // The id belongs to the car and not to the single card. If two copies of one car are
        // shown, the second finds the car listed once the first has added it.
        if (const GUID& car = card->CardData().Guid(); !m_wishlistService->IsCarInAWishlist(car)) {
            m_wishlistService->AddCar(car, GUID::Invalid, "Debug", kShowError);
        }
    }
}

void UIPickPlayerDeckScreen::RemoveCurrentFromWishlist() {
    for (const std::shared_ptr<CardRecord>& card : CardRecordList(m_cardDeckGrid->ShownCards())) {
        if (const GUID& car = card->CardData().Guid(); m_wishlistService->IsCarInAWishlist(car)) {
            m_wishlistService->RemoveCar(car, GUID::Invalid, "Debug");
        }
    }
}

// ---- A tap on a card

void UIPickPlayerDeckScreen::OnCardSelected(UICard& card) {
    if (!HasTransitionedIn()) {
        DebugUtils::LogError(this, "UIPickPlayerDeckScreen:OnCardSelected expected to receive a UICard!");
        return;
    }
    // With a card waiting, this tap chooses the second one. The local pointer is needed because
    // the next line clears the member, while the popup and its closing callback still use the
    // first card.
    if (std::shared_ptr<CardRecord> first = m_compareCardRecord) {
        // Cleared before the popup opens, so that a card found in the member when the popup closes
        // means the player has begun another comparison. OnComparisonClosed relies on this.
        SetupCardCompare(nullptr);
        PlaySound(SoundClipName::ButtonForward);
        m_screenManager->Open<UICardComparePopup>(Param::Of(CardRecordList{first, card.CardRecord()}), nullptr,
                                                  WhileAlive(this, [this, first] { OnComparisonClosed(first); }));
        return;
    }
    // Until SecondMatch is completed, and while FirstFuseCard counts as started, a tap opens no
    // card details, so it can't lead the player away from the lesson. A pending comparison is
    // handled above and isn't held back by this.
    bool isBeingTaught = !m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch) ||
                         m_tutorialManager->IsStoryStarted(TutorialStory::FirstFuseCard);
    if (!m_doBlockCardSelect && !isBeingTaught) {
        PlaySound(SoundClipName::ButtonForward);
        m_screenManager->Open<UICardInfoPopup>(CardInfoControllerFor(card.CardRecord()));
    }
}

Param UIPickPlayerDeckScreen::CardInfoControllerFor(const std::shared_ptr<CardRecord>& card) const {
    // Stock cards and previews of an opponent's cards aren't in the player's deck, so the popup
    // gets the wishlist options. This test comes first, and such cards never reach the retuning
    // check.
    if (card->IsStockCard() || card->IsOpponentPreviewCard()) {
        const char* source = card->IsStockCard() ? "AllCarsScreen" : "ChallengePickDeckScreen";
        return std::make_shared<CarWishlistCardOptionsController>(card, *m_wishlistService, source);
    }
    // Retuning has three conditions: the feature is enabled and current by the server time, the
    // card is among the kept ones and not merely held, and the card itself can be retuned. If one
    // fails, the plain preview is used.
    if (FeatureSetManager::IsFeatureEnabledAndCurrent(FeatureIdentifier::RETUNING, *m_serverDateTimeService) &&
        m_playerDeck->GetKeptCard(card->Guid()) && card->CanBeRetuned()) {
        auto retune = std::make_shared<CardRetuningController>(card);
        // The controller is created here by hand, so its dependencies have to be injected before
        // it is handed to the popup. The preview controller below is given the injector instead.
        m_dependencyInjector->Inject(*retune);
        return retune;
    }
    return std::make_shared<CardPopupPreviewController>(card, *m_dependencyInjector);
}

void UIPickPlayerDeckScreen::SetupCardCompare(std::shared_ptr<CardRecord> card) {
    m_compareCardRecord = std::move(card);
    // The hint follows the card: setting one shows it, and passing null hides it and ends the
    // comparison.
    UIUtils::SetGameObjectActive(m_compareHint, m_compareCardRecord != nullptr);
}

void UIPickPlayerDeckScreen::OnHeldCardsGone() {
    // Compares the records themselves and not only their ids. If a received deck brings a new
    // record under the same id, the old pointer no longer matches and the comparison is dropped.
    if (m_compareCardRecord && m_playerDeck->GetHeldCard(m_compareCardRecord->Guid()) != m_compareCardRecord) {
        SetupCardCompare(nullptr);
    }
}

void UIPickPlayerDeckScreen::OnCardCompare(UICard& card) {
    SetupCardCompare(card.CardRecord());
}

/// Unless the player goes on comparing, the new car is still to be kept or sold.
void UIPickPlayerDeckScreen::OnComparisonClosed(const std::shared_ptr<CardRecord>& newCar) {
    // The pool is asked again because the card may have been kept, sold or have expired while the
    // comparison was open.
    if (!m_compareCardRecord && m_playerDeck->GetHeldCard(newCar->Guid())) {
        m_screenManager->Open<UIHeldCardsPopup>(newCar);
    }
}

// ---- Popups

void UIPickPlayerDeckScreen::OnSlotOptions() {
    m_screenManager->Open<UISlotOptionsPopup>();
}

void UIPickPlayerDeckScreen::OnPopupClosed(PopupBase& popup) {
    // If a comparison is pending, the player left the popup to choose a second card and isn't done
    // with the new ones, so the question about notifications isn't asked yet.
    if (popup.As<UIHeldCardsPopup>() && !m_compareCardRecord) {
        AskAboutNotifications();
    } else if (m_eligibilityPromptPopup && &popup == m_eligibilityPromptPopup.Get()) {
        // Recognised by its address, so another popup of the same type doesn't count as the
        // eligibility prompt.
        OnEligibilityPopupClosed();
    }
    // Runs whichever branch was taken above. If an upgrade popup is still among the open ones, the
    // top bar is requested again for it.
    auto isUpgradePopup = [](const Ref<PopupBase>& open) { return open.As<UICardUpgradePopup>() != nullptr; };
    if (std::ranges::any_of(m_screenManager->PopupsOpen(), isUpgradePopup)) {
        Route(UIEventCode::TopBar_Show);
    }
}

/// Asks once, when the player leaves the new cards while some are still waiting, but not amid the opening story.
void UIPickPlayerDeckScreen::AskAboutNotifications() {
    // Any one of these is enough to stay silent: an empty pool, an unfinished SecondMatch story, a
    // prompt already triggered, or notifications already registered.
    if (m_playerDeck->HeldCards().empty() || !m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch) ||
        m_notificationsService->NotificationsUserPromptTriggered() ||
        m_notificationsService->NotificationsRegistered()) {
        return;
    }
    m_screenManager->Open<UIYesNoPopup>(Localisation::Localise("HELD_CARD_NOTIFICATIONS_MESSAGE"),
                                        [](UIYesNoPopup& popup) {
                                            // The handler captures nothing, so it doesn't depend
                                            // on this screen still existing when the player
                                            // answers. A refusal is sent on too, with yes as
                                            // false, both to the registration and to analytics.
                                            popup.ClickedResult = [](bool yes) {
                                                Route(UIEventCode::Notifications_Register, yes);
                                                Route(AnalyticsEventCode::NotificationToggled,
                                                      NotificationAnalyticsData{.m_category = "All", .m_toggled = yes});
                                            };
                                        });
}

}  // namespace gridlane
