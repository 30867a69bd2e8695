/*
 * Saves and deletes hands, with a new factory for every call, and compares the complete text that
 * ends up in the player prefs.
 */
#include "player/hands/saved_hands.h"

#include "platform/corvex_player_prefs.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

using SavedHandsTest = DesignCardsTest;

TEST_F(SavedHandsTest, AreOneTextInWhichThePlayersOwnAreSortedByName) {
    // Hands left by an earlier run would otherwise show up in the text.
    CorvexPlayerPrefs::DeleteKey("SavedPlayerHandStore");
    std::shared_ptr<CardRecord> card = Card(Car(1));
    // The second "b" replaces the first, and "B" comes before "a" because capitals sort first.
    for (const char* name : {"b", "B", "gone", "a", "b"}) {
        PlayerHandsResourceFactory::ConstructNew()->SaveHand("Player-Generated", name, {nullptr, card});
    }
    PlayerHandsResourceFactory::ConstructNew()->DeleteHand("Player-Generated", "gone");

    // Empty slots, given as null or left out, are written as the invalid id.
    std::string cards = fmt::format(R"("CardGuids":["{0}","{1}","{0}","{0}","{0}"])", GUID::Invalid.ToString(),
                                    card->Guid().ToString());
    EXPECT_EQ(CorvexPlayerPrefs::GetString("SavedPlayerHandStore", ""),
              R"({"SavedPlayerHandCollections":[{"Name":"Player-Generated","SavedPlayerHands":[)" +
                  fmt::format(R"({{"Name":"B",{0}}},{{"Name":"a",{0}}},{{"Name":"b",{0}}})", cards) +
                  R"(]}],"Count":1})");
}

}  // namespace
}  // namespace gridlane
