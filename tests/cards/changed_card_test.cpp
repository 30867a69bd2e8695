/*
 * Checks that asking an event's payload for a card, or for the cards used in fusing, gives a false
 * result and one log line when the payload holds none.
 */
#include "cards/changed_card.h"

#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::EndsWith;

TEST(ChangedCardTest, AnEventWithoutItsCardIsLoggedWithItsListener) {
    Object listener;
    HeardLog log;
    // The log names the handler as "On" and the part of the event code after the underscore, so
    // PlayerCardUpgrades_CardFused becomes OnCardFused.
    EXPECT_FALSE(ChangedCard(listener, GameEventCode::PlayerCardUpgrades_CardFused, "a text"));
    EXPECT_FALSE(ChangedCard(listener, GameEventCode::PlayerDeck_HeldCardKept, {}));
    EXPECT_FALSE(UsedCards(listener, {}));
    EXPECT_THAT(log.Lines(), ElementsAre(EndsWith("Object:OnCardFused expected to a CardRecord!"),
                                         EndsWith("Object:OnHeldCardKept expected to receive a CardRecord!"),
                                         EndsWith("Object:OnCardsUsedForFusing expected to receive a CardRecord[]!")));
}

}  // namespace
}  // namespace gridlane
