// A player in the garage.
#pragma once

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "match/engine/hand.h"
#include "platform/languages/localisation.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"
#include "tools/play/gifts.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

// Gives the garage tests short ways to the services, the open screen and its cells. Garage() and
// what builds on it need the pick-deck screen to be the top screen.
class GarageTest : public JourneyTest {
protected:
    static IScreenManager& Screens() { return *Game::Find<IScreenManager>(); }
    static IMatchEngine& Engine() { return *Game::Find<IMatchEngine>(); }
    static IPlayerDeckService& Deck() { return *Game::Find<IPlayerDeckService>(); }
    static UIPickPlayerDeckScreen& Garage() { return *Screens().TopScreen().As<UIPickPlayerDeckScreen>(); }
    // Refers to the grid's own list, which changes with filters, searches and refreshes; copy it
    // to compare later.
    static const CardRecordList& Shown() { return Garage().CardDeckGrid()->ShownCards(); }
    // Built anew on each call. Empty slots stay in the list as null.
    static CardRecordList InHand() { return HandUtils::CreateCardRecordList(*Engine().PlayerHand()); }

    /// The cell that shows the card at the moment.
    static SceneObject& CellOf(const std::shared_ptr<CardRecord>& card) {
        // Records are compared by pointer, not by guid. Only cells the query visits can match; if
        // none does, the reference stays empty and must not be used, so the card has to be in the
        // grid.
        Ref<SceneObject> found;
        Garage().QueryCardDeckGridCardSlots(
            [&](UICardGridEntry& cell) { found = cell.GridCard()->CardRecord() == card ? Ref(&cell.Owner()) : found; });
        return *found;
    }
    static bool IsPicked(const std::shared_ptr<CardRecord>& card) {
        return CellOf(card).FindChild("Picked")->IsActiveSelf();
    }

    void OpenForPicking(const Param& parameter = PickPlayerDeckMode::PickingForMatch) {
        Screens().Show<UIPickPlayerDeckScreen>(parameter);
        See("PickPlayerDeckScreen");
        // Being visible is not enough: input waits until the transition is over.
        WaitUntil("the garage is in", [] { return Garage().HasTransitionedIn(); });
    }
    // Slots count from 0.
    static std::string Slot(int index) { return "PlayerHand/HandSlot" + std::to_string(index); }
};

}  // namespace gridlane
