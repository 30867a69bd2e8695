// A journey that checks what the player owns.
#pragma once

#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "player/deck/player_deck.h"
#include "server/player_cards.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"

namespace gridlane {

class OwnerTest : public JourneyTest {
protected:
    static PlayerDeck& Deck() { return *Game::Find<PlayerDeck>(); }
};

}  // namespace gridlane
