/*
 * Draws a random hand from the player's kept cards and either routes it as an event or shows a
 * message that no such hand could be made.
 */
#include "features/garage/random_hand.h"

#include "cards/card_record_utils.h"
#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "match/engine/hand.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"

namespace gridlane {

void SetRandomHand(int ratingLimit) {
    PlaySound(SoundClipName::ButtonForward);
    const CardRecordList& cars = Game::Find<IPlayerDeckService>()->KeptCards();
    CardRecordList hand = CardRecordUtils::PickRandomHandForLevel(cars, ratingLimit);
    // A pick short of the full size counts as a failure, so a partial hand is never routed.
    if (hand.size() == Hand::k_maxHandSize) {
        Route(UIEventCode::Hand_SetWithCards, hand);
    } else {
        Game::Find<IScreenManager>()->ShowMessage(Localisation::Localise("POPUP_RANDOM_HAND_UNAVAILABLE"));
    }
}

}  // namespace gridlane
