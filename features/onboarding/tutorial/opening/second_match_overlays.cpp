/*
 * Guides the player to the second match and through the choice of cars for it. The home and map
 * steps repeat the way to the first location. On the match screen the progress of
 * ClaimedSecondMatchPack decides between a trip to the store and the match itself. The deck step
 * puts cards into the hand, leaves the convertible to the player, then completes the story and
 * moves on.
 */
#include "features/onboarding/tutorial/opening/second_match_overlays.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "features/campaign/locations/ui_location_grid.h"
#include "features/campaign/locations/ui_pick_location_screen.h"
#include "features/campaign/matches/ui_pick_match_screen.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/onboarding/guides/hand_screen.h"
#include "features/onboarding/tutorial/opening/way_to_campaign.h"
#include "features/store/offers/player_offers.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/hand.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UIHomeScreenSecondMatchTutorialOverlay)
DESCRIBED(UIPickLocationScreenSecondMatchTutorialOverlay)
DESCRIBED(UIPickMatchScreenSecondMatchTutorialOverlay)
DESCRIBED(UIPickPlayerDeckScreenSecondMatchTutorialOverlay)

namespace {

constexpr double kTimeToSettle = 0.5;  // seconds

/// The garage's cell that shows the card now; null when none does. Cells are reused as the garage scrolls.
Ref<SceneObject> CellOf(const UIPickPlayerDeckScreen& screen, const std::shared_ptr<CardRecord>& card) {
    for (const Ref<UICardGridEntry>& cell : CellsOf(screen)) {
        // Compares pointers, so the cell must show this very record and not just an equal card.
        if (cell->CardRecord() == card) {
            return cell->Owner();
        }
    }
    return nullptr;
}

}  // namespace

Routine UIHomeScreenSecondMatchTutorialOverlay::Script() {
    OfferTap(0, &WayToCampaign::ShowSinglePlayerModes);
    co_return;
}

Routine UIPickLocationScreenSecondMatchTutorialOverlay::Script() {
    OfferTap(0, &WayToCampaign::SelectFirstLocation, TileOf(*Parent<UIPickLocationScreen>().LocationGrid(), 0));
    co_return;
}

Routine UIPickMatchScreenSecondMatchTutorialOverlay::Script() {
    enum { kMoreCars, kBuyCars, kPlayIt };
    // Tile 1 and Matches().at(1) both count from zero and must mean the same match, the second
    // one.
    Ref<SceneObject> tile = TileOf(*Parent<UIPickMatchScreen>().MatchGrid(), 1);
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::ClaimedSecondMatchPack)) {
        OfferTap(
            kPlayIt, [] { Route(UIEventCode::Match_Selected, WayToCampaign::FirstLocation().Matches().at(1)); }, tile);
    } else {
        AWAIT(Tell(kMoreCars, tile));
        OfferTap(kBuyCars, [this] { m_screenManager->Show<UICardPackStoreScreen>(); });
    }
}

Routine UIPickPlayerDeckScreenSecondMatchTutorialOverlay::Script() {
    enum { kDragConvertible, kGo };
    const auto& screen = Parent<UIPickPlayerDeckScreen>();
    const Hand& hand = *m_matchEngine->PlayerHand();
    Route(AnalyticsEventCode::OnBoarding_PlayerDeck);
    // The cells are read further down, so the script holds back until nothing covers the garage.
    AWAIT(Until([this] { return !m_screenManager->IsPopupOpen(); }));  // until the popup of the held cars has closed
    FoldPreviewAway(screen);
    screen.CardDeckGrid()->ResetToFocusObject();
    AWAIT(Seconds(kTimeToSettle));
    std::shared_ptr<CardRecord> convertible;
    for (const Ref<UICardGridEntry>& cell : CellsOf(screen)) {
        // Keeps only the first open-topped car for the player to drag; once one is found, later
        // ones are treated like any other car.
        if (cell->CardRecord()->IsOpenTopBody() && !convertible) {
            convertible = cell->CardRecord();
        } else if (hand.NumCardsSet() < Hand::k_maxHandSize && !hand.HoldsCard(cell->CardRecord())) {
            Route(UIEventCode::Hand_SetWithCard, cell->CardRecord());
        }
    }
    // Skipped when the garage shows no convertible or the hand already holds it. Otherwise the
    // request is repeated until the hand has the card, whatever the single drag led to. The cell
    // is searched for on each pass, because scrolling may have given it to another card.
    while (convertible && !hand.HoldsCard(convertible)) {
        AWAIT(AskForDrag(kDragConvertible, CellOf(screen, convertible), HandCard(Hand::k_maxHandSize - 1).Owner()));
    }
    AWAIT(AskForTap(kGo));
    WayToCampaign::TakeQuitButtonAway(*m_screenManager);
    Complete();
    Route(UIEventCode::BottomBar_NextClicked);
    // Comes after the story has been completed, so offers aren't enabled from here while it still
    // runs.
    Game::Find<PlayerOffers>()->SetCanCheckOfferAvailability(true);
}

}  // namespace gridlane
