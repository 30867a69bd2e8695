// The festivals as a player meets them.
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene.h"
#include "features/festivals/festival_controller.h"
#include "features/festivals/festival_mode_manager.h"
#include "features/festivals/screens/ui_festival_grids.h"
#include "foundation/sheets/design_sheets.h"
#include "match/engine/hand.h"
#include "match/engine/match.h"
#include "match/engine/match_resolver.h"
#include "server/game_server.h"
#include "server/matches/festivals.h"
#include "server/player_cards.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"
#include "tools/balancing/winning_hand.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/events.h"
#include "tools/play/features/festivals.h"
#include "tools/play/features/match.h"
#include "tools/play/features/stories.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

namespace {

class FestivalJourneyTest : public JourneyTest {
protected:
    void ReachTheModes() {
        Tap("SinglePlayerModeSelectButton");
        See("SinglePlayerModeSelectScreen");
    }
    void ReachTheAreas() {
        ReachTheModes();
        Tap("FESTIVAL_COAST");
        See("FestivalAreasScreen");
    }
    /// Takes all cards into the hand. The garage shows them in the order of the races.
    void TakeAllCards() { Route(UIEventCode::Hand_SetWithCards, Game::Find<IPlayerDeckService>()->KeptCards()); }
    // Empties the garage first, so that the cards kept there are exactly the hand for this match
    // and TakeAllCards can take them as they are. It loads the sheets itself because the tests
    // call it before ReachHome. The gift carries the GUID of a car and looks the card up when it
    // runs, so it holds no reference into the sheets.
    void GiveHandFor(int match) {
        LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets");
        HandChooser chooser;
        Give(gifts::EmptyGarage());
        for (const auto& card : WinningHand(FestivalMatch(match), chooser).hand) {
            Give([car = card->CardData().Guid()](ServerPlayer& player, GameServer& server) {
                GiveCard(player, *DesignTable<CardList>()->GetEntryByGuid(car), server.Now());
            });
        }
    }
    // Levels are numbered from 1 as on the screen, while the grid counts from 0. Looks for the
    // screen first, because the grid is searched among active objects and would not be found
    // before it is shown.
    SceneObject& OnLevel(size_t number, const char* part) {
        See("FestivalLevelSelectScreen");
        auto grid = Scene::Find<UIFestivalLevelSelectTileGrid>(Inactive::Skip);
        return *grid->GridEntriesUsed().at(number - 1)->Owner().FindChild(part);
    }
    static FestivalModeManager& Festivals() { return *Game::Find<FestivalModeManager>(); }
};

TEST_F(FestivalJourneyTest, WinsAMatchAndItsPrizeAndIsToldWhenThePassesRunOut) {
    // One pass is enough for one race, so the first race leaves none for level 2.
    Give(gifts::Level(150), gifts::FestivalPasses(1));
    GiveHandFor(0);
    ReachHome();
    ReachTheModes();
    TakePictureInAllShapes("modes");
    Tap("FESTIVAL_COAST");
    See("FestivalAreasScreen");
    TakePictureInAllShapes("areas");
    EXPECT_FALSE(CanTap("Areas/Boss"));
    Tap("FESTIVAL_COAST_BOARDWALK");
    Tap(OnLevel(1, "FirstPrize"));
    See("CardInfoPopup");
    Back();
    // Looks into the hand screen and goes back before racing. If that cost the one pass, the race
    // further down could not begin.
    Tap(OnLevel(1, "Play"));
    See("PickPlayerDeckScreen");
    Back();
    Tap(OnLevel(1, "Play"));
    See("PickPlayerDeckScreen");
    TakePicture("hand");
    PlayBestHand(*this);
    See("MATCH_RESULT_PLAYER_WON");
    // Taps a place on the screen instead of a named object: once to leave the result, and once
    // more to leave the card award.
    Tap("@0.5,0.1");
    See("CardAwardPopup");
    Tap("@0.5,0.1");
    See("FestivalLevelSelectScreen");
    TakePictureInAllShapes("levels");
    EXPECT_EQ(Figure("Passes/Balance"), 0);
    Tap(OnLevel(2, "Play"));
    See("FESTIVAL_LEVEL_SELECT_NOT_ENOUGH_PASSES");
    Tap("BUTTON_OK");
    AgreeWithServer();
    Back();
    // One of the area's four matches has its three stars, 3 of 12.
    See("Area1/25%");
    Back();
    See("SinglePlayerModeSelectScreen/5%");
    // Going back through the screens must also leave the festival mode, not just hide its screens.
    EXPECT_FALSE(Festivals().IsEntered());

    // After a restart the progress and the prize can't come from the memory of the earlier run.
    Restart();
    ReachTheAreas();
    See("Area1/25%");
    // The hand given at the start is among the kept cards, while a prize just won is held apart,
    // so the one held card has to be the first prize. Its data is compared by address, since both
    // sides refer to the same entry of the card table.
    ASSERT_EQ(Game::Find<IPlayerDeckService>()->HeldCards().size(), 1u);
    EXPECT_EQ(&Game::Find<IPlayerDeckService>()->HeldCards()[0]->CardData(),
              FestivalMatch(0).GetPrizeData()->m_initialPrizeData.Card());

    using testing::ElementsAre;
    std::string prize = FestivalMatch(0).GetPrizeData()->m_initialPrizeData.Card()->Name();
    // Play was tapped three times, but one race was begun, so there must be a single start report.
    // ElementsAre fails on a surplus report as well as on a missing one.
    EXPECT_THAT(Reported("FestivalMatch.Start"),
                ElementsAre(Says({{"FestivalName", "FESTIVAL_COAST"}, {"FestivalArea", "FESTIVAL_COAST_BOARDWALK"}})));
    EXPECT_THAT(Reported("FestivalMatch.Complete"),
                ElementsAre(Says({{"MatchWon", "True"}, {"Retries", "1"}, {"TimesWon", "1"}})));
    EXPECT_THAT(Reported("FestivalClaimPrize"), ElementsAre(Says({{"PrizeTier", "1"}, {"PrizeCard", prize}})));
    EXPECT_THAT(Reported("Card.Get"), ElementsAre(Says({{"CardType", prize}, {"SourceType", "FestivalPrizeCard"}})));
}

TEST_F(FestivalJourneyTest, AHandAboveTheLimitStaysOutAndAllStarsOpenTheBoss) {
    Give(gifts::Level(500), gifts::FestivalPasses(9), gifts::FestivalAreasWon(4));
    // A hand built for match 59 is too strong for match 16, which is the boss's first.
    GiveHandFor(59);
    ReachHome();
    ReachTheAreas();
    TakePicture("boss_open");
    Tap("FESTIVAL_COAST_BOSS");
    Tap(OnLevel(1, "Play"));
    See("PickPlayerDeckScreen");
    // Sets the hand by a message instead of picking cards in the garage, so the hand above the
    // limit gets as far as the Go button. The refusal must come there, and name the limit of this
    // match.
    TakeAllCards();
    Tap("GoButton");
    EXPECT_THAT(Read("MessagePopup/Message"), testing::HasSubstr(std::to_string(FestivalMatch(16).HandRQ())));
    Tap("BUTTON_OK");

    // Opens the overview directly, so the controller that a screen needs has to be passed along by
    // hand.
    Game::Find<IScreenManager>()->ShowScreen("FestivalOverviewScreen", Festivals().Controller());
    See("FESTIVAL_NEON");
    TakePicture("overview");
    Tap("FESTIVAL_WINTER");
    See("FESTIVAL_WINTER_BOSS");
    TakePicture("winter");
}

TEST_F(FestivalJourneyTest, APackPrizeLeadsOnAndAWinWithoutAPrizeClaimsNone) {
    Give(gifts::Level(150), gifts::FestivalPasses(9), [](ServerPlayer& player, GameServer&) {
        // Writes the unlocked level straight into the player's record, so that level 2 can be
        // played without winning level 1 first. GiveHandFor(1) and OnLevel(2, ...) mean the same
        // match, counted from 0 and from 1.
        ChangeFestivalArea(player, *DesignTable<FestivalAreaDataList>()->GetEntryByUnlockOrder(1))->matchUnlocked = 1;
    });
    GiveHandFor(1);
    ReachHome();
    ReachTheAreas();
    Tap("FESTIVAL_COAST_BOARDWALK");
    Ear results({AnalyticsEventCode::Match_Result});
    Ear claims({AnalyticsEventCode::Festival_ClaimPrize});
    // Wins level 2 and returns how many prize claims were reported. The first Take clears what was
    // heard before; then the result's own callback is called by hand to set off the report, and
    // the second Take counts what came of it.
    auto claimsOfAWin = [&] {
        Tap(OnLevel(2, "Play"));
        PlayBestHand(*this);
        See("MATCH_RESULT_PLAYER_WON");
        const auto& result = *results.last.As<FestivalMatchResultData>();
        claims.Take();
        result.OnMatchCompleteAnalyticSent(*result.matchResolver);
        Tap("@0.5,0.1");
        return claims.Take().size();
    };
    EXPECT_EQ(claimsOfAWin(), 1u);
    for (int tap = 0; tap < 6; ++tap) {  // opens the pack, and then shows its five cars
        Tap("TapCatcher");
    }
    SeeNo("Room");
    ReachHome();
    EXPECT_FALSE(Game::Find<IPlayerDeckService>()->HeldCards().empty());
    AgreeWithServer();

    ReachTheAreas();
    Tap("FESTIVAL_COAST_BOARDWALK");
    // Changes one answer of the server so that the match is won but brings no prize. The win must
    // then report no claim and lead back to the levels as usual.
    Disturb(R"({"path": "api/game/resolvefestivalmatch", "times": 1, "with": {"prize": null}})");
    EXPECT_EQ(claimsOfAWin(), 0u);
    See("FestivalLevelSelectScreen");

    std::string unknown = GUID::Generate().ToString();
    // The prize is now a card with a GUID generated a moment ago, which no sheet can contain.
    // Without a "times" entry the change isn't limited to one answer.
    Disturb(R"({"path": "api/game/resolvefestivalmatch", "with": {"prize": {"prize": {"value": ")" + unknown +
            R"("}, "newCard": {"cardRecordId": ")" + unknown + R"(", "cardId": ")" + unknown + R"("}}}})");
    // Both errors are announced before the win that causes them, as they belong to this case and
    // must not count as failures.
    ExpectError("Does the card " + unknown + " exist?");
    ExpectError("went wrong while claiming a prize");
    // The number of claims doesn't matter here; what counts is that the player gets a message and
    // then the level screen back.
    claimsOfAWin();
    See("FESTIVAL_CLAIM_PRIZE_FAIL");
    Tap("BUTTON_OK");
    See("FestivalLevelSelectScreen");
}

TEST_F(FestivalJourneyTest, AMatchThatIsRefusedOrCutOffCostsNoMoreThanItShould) {
    Give(gifts::Level(150), gifts::FestivalPasses(5));
    GiveHandFor(0);
    // Plays from home up to placing the cards, which sends the result to the server. Each use of
    // it meets a different disturbance, set up just before.
    auto start = [this] {
        ReachHome();
        ReachTheAreas();
        Tap("FESTIVAL_COAST_BOARDWALK");
        Tap(OnLevel(1, "Play"));
        See("PickPlayerDeckScreen");
        TakeAllCards();
        Tap("GoButton");
        PlaceCards(*this);
    };
    Disturb(R"({"path": "api/game/resolvefestivalmatch", "times": 1, "status": 400})");
    start();
    Tap("NETWORK_REQUEST_TAP_TO_CONTINUE");

    Disturb(R"({"path": "api/game/resolvefestivalmatch", "times": 1, "status": 442})");
    start();
    See("SERVER_KILLSWITCH_ENDPOINT_DISABLED");
    Tap("MessagePopup/OK");
    See("BootSplashScreen");  // without a second message

    // Here the server has dealt with the request before the game is cut off, so after the restart
    // the win has to be there although the game never showed it.
    KillAfter("api/game/resolvefestivalmatch");
    start();
    Restart();
    ReachTheAreas();
    See("Area1/25%");
    // Of the 5 passes just one is gone: the two refused races cost nothing, and the one that was
    // cut off cost its usual pass.
    EXPECT_EQ(Figure("Passes/Balance"), 4);
    EXPECT_EQ(Game::Find<IPlayerDeckService>()->HeldCards().size(), 1u);
}

TEST_F(FestivalJourneyTest, HasItsOwnLimitAndHandAlsoOnTheWayFromAnEvent) {
    LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets");
    const CardData& car = *DesignTable<CardList>()->GetNormalCardsForTier(2).front();
    // Ten cars in all: nine of tier 3 and the one to be upgraded. That leaves enough to build a
    // second hand which shares no card with the first.
    Give(gifts::Level(150), gifts::FestivalPasses(9), gifts::EmptyGarage(), gifts::CardsOfTier(3, 9),
         gifts::Card(car.FullDisplayNameYearInBrackets()), gifts::Upgraded(3, 0, 0));
    // Reads the hand of the match that is being prepared, so it gives the event's hand only while
    // the event's hand screen is the current one.
    auto hand = [] { return HandUtils::CreateCardRecordList(*Game::Match()->PlayerHand()); };
    auto openHandOfEvent = [this] {
        ReachHome();
        OpenEvent(*this);
        Tap("EventMatchScreen/PlayButton");
        See("PickPlayerDeckScreen");
    };
    openHandOfEvent();
    FillHand(*this);
    const CardRecordList ofEvent = hand();
    CardRecordList others = Game::Find<IPlayerDeckService>()->KeptCards();
    // Leaves the cards that the event's hand doesn't use, so a mix-up of the two hands can't go
    // unnoticed.
    std::erase_if(others, [&](const auto& card) { return std::ranges::count(ofEvent, card) > 0; });

    ScrollTo("CardGrid/" + car.Model());
    Tap(Find("CardGrid/" + car.Model()).FindAbove<UICardGridEntry>(Inactive::Skip)->Owner());
    // From the event's hand screen the way leads through the upgrade of a car, and the offer to
    // win cars for it, into the festival. The event has not been left in the usual way when the
    // festival sets its own limit and hand.
    Tap("UpgradeCardButton");
    Tap("Engine/Cash");
    Tap("FUSE_WIN_CARS");
    Tap("FESTIVAL_COAST");
    Tap("FESTIVAL_COAST_BOARDWALK");
    Tap(OnLevel(1, "Play"));
    See("PickPlayerDeckScreen");
    EXPECT_EQ(Read("HandRating/Figures/Limit"), fmt::format("/{}", FestivalMatch(0).HandRQ()));
    BuildHand(*this, others);
    openHandOfEvent();
    // The festival hand was built from other cars, so equality shows that the event's hand was
    // neither replaced nor emptied.
    EXPECT_EQ(hand(), ofEvent);
}

TEST_F(FestivalJourneyTest, WhoHasRacedThereMayComeBackWithFewerPassesThanItTakesToBegin) {
    SetOpening(Opening::Stories);
    // All other stories count as told, so the festival's onboarding is the one that can still step
    // in.
    Give(gifts::StoriesToldBut({TutorialStory::FestivalsOnboarding}), gifts::Level(150), gifts::FestivalPasses(4));
    ReachHome();
    ReachTheModes();
    Tap("FESTIVAL_COAST");
    // On a first visit, four passes bring up a question, and No turns the player away.
    Tap("YesNoPopup/No");
    Give([](ServerPlayer& player, GameServer&) {  // a lost match leaves no more than this
        // Creates the area's record without any stars. That alone marks the player as someone who
        // has raced here, and the same four passes must now let them in without the question.
        ChangeFestivalArea(player, *DesignTable<FestivalAreaDataList>()->GetEntryByUnlockOrder(1));
    });
    ReachHome();
    ReachTheAreas();
}

TEST_F(FestivalJourneyTest, LockedTilesSayWhatIsMissing) {
    ReachHome();
    ReachTheModes();
    TakePicture("modes_locked");
    Tap("FESTIVAL_COAST");
    See("Festivals open at level 120.");
}

TEST_F(FestivalJourneyTest, ASyncWithoutItsTermsLeavesThePlayerAtHome) {
    ReachHome();
    // One answer comes without its config, so the first attempt fails with a message and the
    // second, undisturbed, must get through.
    Disturb(R"({"path": "api/game/festivalsync", "times": 1, "with": {"config": null}})");
    Tap("SinglePlayerModeSelectButton");
    See("FESTIVAL_SYNC_FAIL");
    Tap("BUTTON_OK");
    ReachTheModes();
}

}  // namespace

}  // namespace gridlane
