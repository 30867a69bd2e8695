// Each page of the debug panel is drawn, and its buttons do what they say.
#include "tools/play/features/debug_pages.h"

#include <gmock/gmock.h>

#include "cards/card_record.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "features/store/currency/products.h"
#include "features/store/offers/starter_offers.h"
#include "foundation/text/replace.h"
#include "player/deck/player_deck.h"
#include "player/player.h"
#include "player/player_ads.h"
#include "player/prefs_of_player.h"
#include "server/clubs/club_member.h"
#include "server/game_server.h"
#include "tests/support/journey_test.h"
#include "tools/debug/debug_panel.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/match.h"
#include "tools/play/features/stories.h"

namespace gridlane {
namespace {

using testing::HasSubstr;

// Drives the debug pages inside a running game. Push and Shown put the open section in front of
// the name, so Open has to come first. Close, Tap and the OnPage functions called directly get no
// such prefix and need the full name.
class DebugPagesTest : public JourneyTest {
protected:
    DebugPagesTest() {
        SetDebugging();
        SetLanguage("EN");  // the pages show names as the developers' sheets have them
    }

    /// Opens a section. All widgets that are named afterwards are inside it.
    void Open(const std::string& section) {
        m_section = section + "/";
        OpenDebugSection(*this, section);
    }
    void Push(const std::string& name) { PressOnPage(*this, m_section + name); }
    void Shown(const std::string& name) { SeeOnPage(*this, m_section + name); }
    void Close() { PressOnPage(*this, "Close Debug"); }

    void OpenEverySection(const std::string& picturePrefix) {
        // The loop runs over a copy, so sections that are registered or removed while a page is
        // open cannot invalidate it.
        for (const DebugPanel::DebugSection& section : std::vector(DebugPanel::Get()->Sections())) {
            Open(section.sName);
            Shown("*");
            TakePicture(picturePrefix + ReplaceAll(section.sName, " ", ""));
        }
    }

private:
    std::string m_section;
};

TEST_F(DebugPagesTest, EverySectionIsDrawn) {
    // The player is given a high level, a faction and an upgrade in progress, so that pages which
    // depend on them have something to draw.
    Give(gifts::Level(300), gifts::Faction(0), gifts::Card("Pappel"), gifts::Upgraded(3, 1, 0),
         gifts::Fusing(CardUpgradeType::Engine), gifts::Cards(1), gifts::RacesLeft(0));
    ReachHome();
    OpenEverySection("page_");
}

TEST_F(DebugPagesTest, NoSectionFailsBeforeTheGameHasLoggedIn) {
    // Without a server the login cannot succeed, so ReachHome is no use here. The test starts the
    // game itself, waits a moment and opens the pages as they are.
    KillServer();
    Start();
    Wait(1s);
    OpenEverySection("offline_");
    Open("Shortcuts");
    Shown("Start the game first.");
    EXPECT_FALSE(CanPressOnPage("Test Match Mode"));
}

TEST_F(DebugPagesTest, UnlocksALocationAndItsMatchesAndLocksItAgain) {
    ReachHome();
    ReachMap(*this);
    Open("Match History");
    Push("Locations");
    Push("Locations/France*/Unlock");
    Shown("Locations/France*/0/30");
    Push("Locations/France*/Unlock Matches");
    // The location reads 0/30 right after its unlocking; unlocking its matches as well brings the
    // stars won to 10.
    Shown("Locations/Location Stars Won: 10");
    TakePicture("locations");
    AgreeWithServer();
    Open("Match Prizes");
    Push("France*/Match 1");
    Shown("France*/Match 1/$*");
    TakePicture("boards");

    // The lock is tried after a restart, so the page works from the state the game has loaded and
    // not from what the earlier presses left in memory.
    Restart();
    ReachMap(*this);
    Open("Match History");
    Push("Locations");
    Push("Locations/France*/Lock");
    Shown("Locations/France*/Locked");
    AgreeWithServer();
}

TEST_F(DebugPagesTest, OneWinClearsABoard) {
    ReachHome();
    Open("Match Prizes");
    // Pressed before the match, so that the picks from a single hand are enough for the whole
    // board. Afterwards the match reads CLAIMED and no prize starting with $ is left.
    Push("Enough Picks To Clear Board");
    Close();
    ReachMatch(*this, 1);
    PlayBestHand(*this);
    Tap("@0.5,0.5");
    PickPrizes(*this);
    AgreeWithServer();
    Open("Match Prizes");
    Push("Great Britain*/Match 1");
    Shown("Great Britain*/Match 1/CLAIMED");
    EXPECT_FALSE(ShowsOnPage("Great Britain*/Match 1/$*"));
}

TEST_F(DebugPagesTest, UnlocksTheGiftAndTheVideoBonus) {
    ReachHome();
    Open("Video Bonus");
    Push("Unlock bonus now");
    Shown("The bonus is ready.");
    // The balance is noted before the button is pressed. The payment arrives some time later, so
    // the test waits for the server's figure to rise instead of comparing at once.
    int gold = PlayerOnServer().Get<UserDto>().hardCurrency1.value();
    Game::Player()->PlayerAds()->ActionButtonPressEvent();
    WaitUntil("the server pays it", [&] { return PlayerOnServer().Get<UserDto>().hardCurrency1 > gold; });

    Restart();
    Open("Daily Gift");
    Push("Unlock");
    Shown("It is due.");
    Close();
    // The gift is claimed through the game's own buttons, with the panel closed because it takes
    // all input while open. The page must then count that claim.
    Tap("DailyReward");
    Tap("Claim*");
    Open("Daily Gift");
    Shown("Total claims: 1");
}

TEST_F(DebugPagesTest, KeepsAndUpgradesCards) {
    Give(gifts::GarageSlots(40), gifts::CardsOfTier(1, 2, CardServerState::kHeld));
    ReachHome();
    Open("Card Upgrades");
    Push("1 */Set levels");
    // The levels are compared with what they were before the tap, so the test does not depend on
    // the figures of a particular card.
    std::string before = Read("Levels/Card");
    Tap("666");
    EXPECT_NE(Read("Levels/Card"), before);
    TakePicture("set_levels");
    Back();
    Open("Card Upgrades");
    Shown("1 */18/24 slots used");

    Open("Player Deck");
    Push("Deck");
    TakePicture("deck");
    Push("Add all from holding one by one");
    Shown("12 kept, 0 held*");
    Push("Upgrade All Cars");
    // all_of is also true for an empty deck; the 12 kept cards shown above rule that out.
    EXPECT_TRUE(std::ranges::all_of(Game::Find<PlayerDeck>()->KeptCards(), &CardRecord::IsFullyUpgraded));
    AgreeWithServer();
    Wait(10s);
    Push("Recalculate player deck hash");
    // The pattern has to match the whole text, so it must end in exactly 40 hexadecimal digits.
    // The value itself is left open, since it depends on the cards.
    EXPECT_THAT(ReadOnPage(*this, "Player deck hash*"), testing::MatchesRegex(".*: [0-9a-fA-F]{40}"));
}

TEST_F(DebugPagesTest, WishesForTheCarsOfTheGarage) {
    ReachHome();
    // The wishlist buttons act on the cars that are on screen, so the garage is opened first.
    Tap("My cars");
    // One car stands for all that are shown. front() needs a deck with at least one kept card.
    const GUID car = Game::Find<PlayerDeck>()->KeptCards().front()->CardData().Guid();
    Open("Wishlist");
    Push("Add the shown cars");
    EXPECT_TRUE(Game::Find<ICarWishlistService>()->IsCarInAWishlist(car));
    Push("Remove the shown cars");
    EXPECT_FALSE(Game::Find<ICarWishlistService>()->IsCarInAWishlist(car));
}

TEST_F(DebugPagesTest, AnswersTheDesignersQuestions) {
    ReachHome();
    Open("Match");
    Push("Check Campaign Difficulty");
    TakePicture("difficulty");
    Close();
    ReachMatch(*this, 1);
    Open("Match");
    // The difficulty check worked from home, but must not be available once a match is open.
    EXPECT_FALSE(CanPressOnPage("Check Campaign Difficulty"));
    Close();
    // A hand has to be played first: both the search for the best order and the fifth slot under
    // Last played are read after it.
    PlayBestHand(*this);
    Open("Match");
    Push("Find best opponent play order");
    Shown("Best order of the slots*");
    Open("Player Hands");
    Push("Campaign Hand/Last played");
    EXPECT_THAT(ReadOnPage(*this, "Last played/5. *"), Not(HasSubstr("Not set")));
    TakePicture("hands");
}

TEST_F(DebugPagesTest, AChangedStoryIsThereAtTheNextStart) {
    SetOpening(Opening::Stories);
    // These two stories are left untold: one is changed by its own buttons, the other is finished
    // only by Complete all.
    Give(gifts::StoriesToldBut({TutorialStory::LocationBossUSA3, TutorialStory::Location30Boss}));
    // Each round builds on the one before: the story is started, completed and finally reset to
    // None, which leaves it open for Complete all.
    for (auto [button, state] : {std::pair("Start", "Started"), {"Complete", "Completed"}, {"Reset", "None"}}) {
        ReachHome();
        Open("Tutorials");
        Push(fmt::format("LocationBossUSA3/{}", button));
        // Each button ends the game, and ReachHome starts it again. A game still running would
        // make the next check read the old session, so the test stops here if it is.
        ASSERT_FALSE(IsRunning());
        ReachHome();
        Open("Tutorials");
        Shown(fmt::format("LocationBossUSA3/{}", state));
    }
    Push("Complete all");
    ASSERT_FALSE(IsRunning());
    ReachHome();
    EXPECT_TRUE(Game::TutorialManager()->IsStoryCompleted(TutorialStory::Location30Boss));
}

TEST_F(DebugPagesTest, SaysWhenAStoryCannotBeReset) {
    ReachHome();
    Open("Tutorials");
    Push("FirstHand/Reset");
    // The pattern begins with the story's name, so the explanation has to appear in that story's
    // own row.
    Shown("FirstHand/*spares them this story.");
}

TEST_F(DebugPagesTest, MovesTheMilestones) {
    ReachHome();
    Open("Milestones");
    // Points and pro are both changed first, so that Reset pass has two things to undo.
    Push("+100 points");
    Push("Set pro");
    Shown("Points: 100, *pro: True");
    Push("Reset pass");
    Shown("Points: 0, *pro: False");
    Push("Goal */Swap");
    Push("Goal */Complete");
    // The swapped and completed goal must have earned something; how much is left open.
    EXPECT_FALSE(ShowsOnPage("Points: 0, *"));
    Push("Draw new goals");
    Push("Goal */+1");
    Shown("Goal */1/*");
    Push("Clear their progress");
    // The section is written out here because ShowsOnPage does not add it.
    EXPECT_FALSE(ShowsOnPage("Milestones/Goal */1/*"));
}

TEST_F(DebugPagesTest, SwitchesToTheTestServersAndBack) {
    Give(gifts::Level(300));
    ReachHome();
    Open("Achievements");
    Push("Use the local test server");
    Push("Onboarding");
    Push("Onboarding/Goal 1/+1");
    Shown("Onboarding/Goal 1/1/10");
    TakePicture("local_achievements");
    // Goal 13 shows that both buttons reach the end of the track: it goes to 50/50 and back to
    // 0/50.
    Push("Complete all");
    Shown("Onboarding/Goal 13/50/50");
    Push("Reset track");
    Shown("Onboarding/Goal 13/0/50");
    // The same button switches the test server off again, and the goal named below has to vanish
    // from the page with it.
    Push("Use the local test server");
    EXPECT_FALSE(ShowsOnPage("*/Win Event Matches"));

    Open("Item Leaderboards");
    Push("Use mock boards");
    Shown("Board of the events: item_event");
    TakePicture("mock_boards");
    Push("Use mock boards");
    EXPECT_FALSE(ShowsOnPage("Board of the events: item_event"));
}

TEST_F(DebugPagesTest, ChangesFactionAndPoints) {
    Give(gifts::Level(300), gifts::Faction(0));
    ReachHome();
    FetchWarMap(*this);
    Open("Clubs");
    // Two steps up and one down leave one step, shown as 1000. This also proves that minus undoes
    // a plus.
    Push("Faction points/+");
    Push("Faction points/+");
    Push("Faction points/-");
    Shown("Faction points/1000");
    Push("Faction/Slipstream");
    // The new faction is read from the server's record and not from the page. The player began in
    // faction 0, so 2 can only come from the button.
    EXPECT_EQ(ClubMember(PlayerOnServer(), Server().Now()).Faction(), 2);
    AgreeWithServer();
    // The ping takes a while to arrive, and the picture should include it.
    WaitUntil("the ping is measured", [] { return ShowsOnPage("War map ping: * ms"); });
    TakePicture("clubs");
    Open("Events");
    Push("Sync events");
    Push("*-*/*");
    Shown("*/Guid: *");
    TakePicture("event");
}

TEST_F(DebugPagesTest, BuysProductsAndResetsWhatTheStoreRemembers) {
    ReachHome();
    Open("Offers");
    Push("Refresh offers and receipts");
    Push("*/Reset ?");
    // HasKey tells whether the entry is gone altogether, not merely set to another value.
    EXPECT_FALSE(PrefsOfPlayer::HasKey(StarterOffers::kTutorialSpecialOfferShownKey));
    Push("*-*/*");
    Shown("*/MaxClaims: *");
    TakePicture("offer");

    Open("Products");
    // A purchase that fails comes first and must not stand in the way of the one that goes
    // through.
    Push("gold*/Fail");
    Open("Products");
    Push("gold*/Buy");
    Tap("Buy*");
    See("200");
    // The count is set by hand, so that clearing has something to remove whatever the purchase
    // above has recorded.
    CorvexPlayerPrefs::SetInt("NumProductsPurchased", 1);
    Open("Products");
    Push("Clear Purchase Counts");
    EXPECT_FALSE(Products::IsPayingCustomer());
}

TEST_F(DebugPagesTest, SchedulesReminders) {
    Give(gifts::Card("Pappel"), gifts::Upgraded(3, 1, 0), gifts::Fusing(CardUpgradeType::Engine));
    ReachHome();
    Open("Notifications");
    Push("Register for notifications");
    Tap("Allow");
    Open("Notifications");
    Push("Schedule");
    EXPECT_FALSE(ShowsOnPage("Scheduled: 0"));
    // A disabled reminder stays in the list with a mark, whereas Unschedule brings the count back
    // to 0.
    Push("*/Disable");
    Shown("*/* (Disabled)");
    TakePicture("reminders");
    Push("Unschedule");
    Shown("Scheduled: 0");
}

TEST_F(DebugPagesTest, HidesScreensAndForgetsPicturesAndConsent) {
    ReachHome();
    Open("Screen Manager");
    Push("Hide all screens");
    EXPECT_FALSE(Shows("My cars"));
    Push("Show all screens");
    EXPECT_TRUE(Shows("My cars"));
    Open("Screen Images");
    Push("Reset");
    Open("Consent");
    Push("Mediation Debugger");
    Shown("Mediation Debugger/Zone *, available: True");
    TakePicture("consent");
    Push("Reset Consent settings");
    Close();
    // After the pictures and the consent have been reset, the game behind the panel must still
    // respond.
    Tap("My cars");
}

}  // namespace
}  // namespace gridlane
