/*
 * Plays timed events through the game's screens, from the list over hand, opponents and race to
 * leaderboard, page and reward, against a test server whose clock can be moved. WaitFor picks a
 * run of a named event and keeps it in m_run, from which the helpers read tickets, leaderboard and
 * end. A test that needs them therefore calls WaitFor first, then hands out cars, then starts the
 * game with ReachHome. Disturb spoils chosen answers of the server, Lead writes a result straight
 * into the player's seat, and AgreeWithServer compares both sides afterwards.
 */
#include <ranges>

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/accounts/social/corvex_social.h"
#include "features/events/event_manager.h"
#include "features/events/list/ui_event_match_grid.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "foundation/text/letter_case.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_opponent_data.h"
#include "network/corvex_backend.h"
#include "platform/languages/localisation.h"
#include "server/events/event_entry.h"
#include "server/game_server.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"
#include "tools/play/features/achievements.h"
#include "tools/play/features/events.h"
#include "tools/play/features/match.h"
#include "tools/play/second_game.h"

namespace gridlane {

namespace {

class EventJourneyTest : public JourneyTest {
protected:
    /// Call it before the game starts. Lets time pass until the next morning on which that event runs.
    void WaitFor(const std::string& name) {
        // The game runs once here and is quit again when a run is found, so the caller has to
        // start it with ReachHome. Gifts and disturbances fit in between.
        Give(gifts::Level(150));
        ReachHome();
        DateTime now = Server().Now();
        for (const CalendarRun& run :
             DesignTable<EventDesigns>()->Schedule().Between(now, now + TimeSpan::FromDays(30))) {
            // A run that has already begun is passed over, so a second call in the same test gets
            // a later run than the first.
            if (run.start > now && ScheduledEvent::DesignOf(run).name == name) {
                Quit();
                // Lands five hours into the run: a start 50 hours ahead makes a wait of 55.
                Wait(Duration((run.start - now).TotalSeconds()) + 5h);
                m_run = run;
                return;
            }
        }
    }
    // Measured on the server's clock at the moment of the call, so it works from any point of the
    // run. The extra second puts the test past the end instead of on it.
    void WaitForTheEnd() { Wait(Duration((m_run.end - Server().Now()).TotalSeconds()) + 1s); }
    int Tickets() { return Game::EventManager()->GetNumTickets(m_run.id); }
    // This is the game's copy, not the server's, so what others score shows up after the game has
    // fetched it. The event is dereferenced without a check, so the game must know this run
    // already.
    const EventLeaderboardData& Leaderboard() { return Game::EventManager()->GetEventGL(m_run.id)->m_leaderboardData; }
    // The id comes from the server's player and the line from the game's leaderboard. The result
    // is null while the player has no line there.
    std::shared_ptr<EventLeaderboardEntryData> OwnLine() { return Leaderboard().EntryOf(GUID(PlayerOnServer().Id())); }
    /// What the last match must have brought. For a win the opponent's trophies count too.
    int PointsOfLastMatch() {
        // A lead of 120 over an opponent with 44 trophies makes 120 + 22 = 142, while a draw or a
        // defeat makes 0. The opponent's line is dereferenced for a win alone, so it may be absent
        // otherwise.
        int lead = Game::Find<IMatchEngine>()->CurrentMatchResolver()->PlayerLead();
        auto opponent = std::ranges::find_if(Leaderboard().Entries(),
                                             [this](const auto& line) { return Leaderboard().IsOpponent(*line); });
        return lead > 0 ? lead + (*opponent)->m_eloScore / 2 : 0;
    }
    // Needs a match that has been opened but not raced. Waiting for the page at the end lets the
    // caller tap Play right away.
    void GiveUp() {
        Tap("Quit");
        Tap("YesNoPopup/Yes");
        See("EventMatchScreen");
    }
    /// Gives five cars that beat weak opponents, and stay within the limit of every open event.
    void GiveAGoodHand() {
        // The garage is emptied as well, so that no stronger car can get into the hand and break
        // an event's limit.
        Give(gifts::EmptyGarage(), gifts::Card("Siskin"), gifts::Card("Dabchick (1961)"), gifts::Card("Erle (2002)"),
             gifts::Card("Girandola (1957)"), gifts::Card("Dallae (1987)"));
    }
    // Overwrites points and match count on the server without a race. The player must have entered
    // the run before, as each test that calls this has seen to. The number of matches matters too,
    // because the prize depends on it as well as on the place.
    void Lead(int points, int matches) {
        Give([=, this](ServerPlayer& player, GameServer& server) {
            ScheduledEvent event(m_run);
            EventBucket bucket(server.Shared(), event, EventBucket::WithRoom(server.Shared(), m_run), server.Now());
            EventSeat& seat = bucket.ChangeSeat(bucket.SeatOf(player.Id()));
            seat.eventScore = points;
            seat.numMatches = matches;
        });
    }
    // Starts on the reward popup once Claim can be tapped, and ends when both the pack and that
    // popup are gone.
    void OpenThePrizePack() {
        Tap("Claim");
        See("TapCatcher");
        TakePicture("prize_pack");
        OpenThePack("CardPackPurchasePopup");
        SeeNo("EventRewardPopup");
    }
    void OpenThePack(const std::string& popup) {
        See("TapCatcher");
        // The number of taps isn't fixed, so it goes on until the popup has gone. If the popup
        // isn't showing at the start, nothing is tapped.
        while (Shows(popup)) {
            Tap("TapCatcher");
            Wait(1s);
        }
    }

    // Set by WaitFor. The tests that do without WaitFor use none of the helpers that read it.
    CalendarRun m_run;
};

TEST_F(EventJourneyTest, FromTheFirstMatchToTheReward) {
    WaitFor("Sunday Cup");
    GiveAGoodHand();
    ReachHome();
    Tap("Modes/Events");
    See("PickEventMatchScreen");
    TakePictureInAllShapes("list");
    OpenEvent(*this);
    TakePictureInAllShapes("page_unranked");
    Tap("EventPrizeTier/ITEM_LAUREL");
    See("NeededItemsPopup/ITEM_LAUREL_DESCRIPTION");
    TakePicture("laurels");
    Back();
    Tap("EventPrizeTier/Lines/4");
    See("EVENT_PRIZE_PASSES_HINT");
    Back();
    Tap("EventPrizeTier/Folded/1");
    See("StoreScreenPackPurchaseConfirmationPopup");
    Back();

    // Races the second opponent, and then the first, whom this hand beats.
    SpendTicket(*this);
    // The choice opens on the first of three opponents, so one step leads to 2/3.
    Tap("Choice/Next");
    See("2/3");
    TakePictureInAllShapes("opponents");
    // Read before the race, because the later screens are checked for this very name.
    const std::string rival = Read("Choice/Opponent/Name");
    QuickTap("EventOpponentSkipScreen/PlayButton");
    TakeStrip("versus", 9, 2s);
    PlaceCards(*this);
    See("OpponentCard/" + rival);
    TakePicture("head_to_head");
    See("OpponentEventScore/" + rival);
    Wait(3s);
    TakePictureInAllShapes("race");
    SkipMatch(*this);
    EXPECT_EQ(Read("ChallengeExitMatchScreen/OpponentScore/Text"), rival);
    TakePicture("exit");
    Tap("@0.5,0.05");
    See("EventLeaderboardScreen");
    LeaveLeaderboard(*this);
    SpendTicket(*this);
    RaceOpponent(*this);
    TakePictureInAllShapes("leaderboard");
    // Stops unless the first opponent was beaten. After a defeat the next check would look for
    // "+0" and say nothing about how the points are added up.
    ASSERT_GT(PointsOfLastMatch(), 0);
    See(Format("+{0}", PointsOfLastMatch()));
    Back();
    PickPrizes(*this);
    See("EventMatchScreen");
    See("EVENTS_YOUR_RANK");
    TakePictureInAllShapes("page");

    // Giving up a match counts as a loss. This is repeated until no ticket is left.
    int losses = OwnLine()->m_numLosses;
    while (Tickets() > 0) {
        SpendTicket(*this);
        GiveUp();
        // The expected number is raised before the comparison, so a loss that is counted twice or
        // not at all fails in the round in which it happens.
        EXPECT_EQ(OwnLine()->m_numLosses, ++losses);
    }
    Tap("EventMatchScreen/PlayButton");
    Tap("GoButton");
    See("EventTicketConfirmationPopup");
    TakePicture("tickets");
    // Stops 50 ms before the countdown ends, and the 100 ms below lead to 50 ms after it. The
    // ticket must come within that gap, neither early nor late.
    Wait(Duration(Game::EventManager()->GetTimeUntilNextTicket(m_run.id).TotalSeconds()) - 50ms);
    EXPECT_EQ(Tickets(), 0);
    Wait(100ms);
    EXPECT_EQ(Tickets(), 1) << "it comes when its countdown ends";
    // Nobody has closed the popup: the arriving ticket does it.
    SeeNo("EventTicketConfirmationPopup");
    // Spends the ticket that has just come, so that the next Go finds none and brings up the popup
    // again.
    Tap("GoButton");
    GiveUp();
    // 130 gold less 100 for the tickets leaves 30, and the prize of 60 later makes 90. The checks
    // of the gold below depend on this amount.
    Give(gifts::Gold(130));
    Tap("EventMatchScreen/PlayButton");
    Tap("GoButton");
    Tap("EventTicketConfirmationPopup/Yes");
    WaitUntil("the tickets are full", [this] { return Tickets() == 5; });
    EXPECT_EQ(Figure("Gold"), 30);
    // The popup was seen twice, and each view is reported by how it ended: first a ticket came,
    // then tickets were bought. The 2 in the purchase fits the two matches that were raced,
    // without those given up.
    EXPECT_THAT(Reported("TicketPrompt.Viewed"),
                testing::ElementsAre(Says({{"Action", "Wait"}}), Says({{"Action", "Purchase"}})));
    EXPECT_THAT(
        Reported("MatchTicket.Purchase"),
        testing::ElementsAre(Says({{"CurrencyCost", "100"}, {"CurrencyType", "Gold"}, {"NumberOfMatches", "2"}})));
    Back();

    // The others go on playing, and another person joins them.
    auto allPoints = [this] {
        int points = 0;
        for (const auto& line : Leaderboard().Entries()) {
            points += line->m_eventScore;
        }
        return points;
    };
    See("EventMatchScreen");
    int before = allPoints();
    // The player doesn't race during this hour, so a higher sum has to come from the other lines.
    Wait(1h);
    Tap("Standings/Refresh");
    EXPECT_GT(allPoints(), before);
    Second().Give(gifts::Level(150));
    Second().Play("home\nplay event");
    GUID second(Second().PlayerOnServer().Id());
    Tap("Standings/Refresh");
    EXPECT_NE(Leaderboard().EntryOf(second), nullptr);
    SpendTicket(*this);
    // A real person is offered in the second of the three places, hence the one step.
    Tap("Choice/Next");
    See(EventOpponentData::DisplayName("", second));
    GiveUp();
    Second().Play("kill");

    // The event ends while the server is off.
    Lead(1'000'000, 20);
    Quit();
    KillServer();
    // Neither game nor server runs while the event ends, so the result has to be worked out from
    // what was stored, once both are back.
    Wait(72h);
    StartServer();
    ReachHome();
    Tap("Modes/Events");
    See("EventRewardPopup");
    WaitUntil("the counting is over", [this] { return CanTap("Claim"); });
    EXPECT_EQ(Figure("Rank/Figure"), 1);
    See("+60");
    EXPECT_EQ(Figure("Gold"), 30) << "The bar doesn't give the prizes away";
    TakePictureInAllShapes("reward");
    Tap("EventRewardPopup/Pack");
    See("StoreScreenPackPurchaseConfirmationPopup");
    Back();
    OpenThePrizePack();
    AgreeWithServer();
    EXPECT_EQ(Figure("Gold"), 90);
    EXPECT_THAT(Reported("Event.ClaimPrize"),
                testing::ElementsAre(Says({{"Position", "1"}, {"PrizeGold", "60"}, {"NumberOfMatches", "20"}})));
    // A second start must not pay again: the gold stays at 90, and the open event is a different
    // run from the one just claimed.
    Restart();
    OpenEvent(*this);
    EXPECT_NE(RunningEvent("Open")->Id(), m_run.id);
    EXPECT_EQ(Figure("Gold"), 90);
}

TEST_F(EventJourneyTest, ARefusedHandHearsOfTheEventsOwnLimitAndIsShownTheCarsThatFit) {
    WaitFor("Old Timers");  // up to RQ 380, two cars from before 1990, and a bonus for British ones
    Give(gifts::EmptyGarage(), gifts::Cards(60), gifts::Level(400));
    ReachHome();
    OpenEvent(*this, "Club");
    Tap("EventMatchScreen/PlayButton");
    // With sixty cars to choose from, the filled hand has to come out above 380, or the popup
    // about the limit wouldn't appear.
    FillHand(*this);
    Tap("GoButton");
    // The star takes the place of the hand's own rating, which depends on the cars that were
    // given. The 380 is the event's limit and must match exactly.
    See(Localisation::LocaliseFormat("POPUP_HAND_RATING_ABOVE_MAX", "*", 380));
    TakePicture("event_limit");
    Back();

    CardRecordList cards = Game::Find<IPlayerDeckService>()->KeptCards();
    // Newest first, so the five cars taken below are the least likely to include the two from
    // before 1990 that the event demands.
    std::ranges::stable_sort(cards, std::greater(), [](const auto& card) { return card->CardData().Year(); });
    // Sets the hand without any taps. Taking five needs at least that many kept cars, which the
    // sixty given above provide.
    Route(UIEventCode::Hand_SetWithCards, CardRecordList(cards.begin(), cards.begin() + 5));
    Tap("GoButton");
    Tap("NotEligiblePopup/ShowCars");
    SeeNo("NotEligiblePopup");
    TakePicture("event_fitting_cars");
    const CardRecordList& shown = Scene::Find<UICardDeckGrid>(Inactive::Skip)->ShownCards();
    // An empty list would pass the check of the years below without showing anything.
    EXPECT_FALSE(shown.empty());
    EXPECT_TRUE(std::ranges::all_of(shown, [](const auto& card) { return card->CardData().Year() < 1990; }));
}

TEST_F(EventJourneyTest, AnEventEndsOnItsPageAndPaysWithoutAPack) {
    // Has to come before WaitFor, which already starts the game.
    SetFeature("UpdatedStore", false);
    WaitFor("Seaside Sprint");
    GiveAGoodHand();
    ReachHome();
    OpenEvent(*this);
    Tap("Offer");
    See("FlexibleCardPackDetailsPopup");
    TakePicture("offer");
    Back();
    Tap("EventMatchScreen/PlayButton");
    Tap("TracksButton");
    TakePicture("tracks");
    Back();
    SeeNo("SEASIDE SPRINT");
    EXPECT_EQ(Place(), "PickPlayerDeckScreen") << "The back key only closes the preview";
    FillHand(*this);
    TakePicture("hand");
    CorvexSocial::Get()->LogIn(ESocialProvider::k_eFacebook, false);
    Tap("SystemDialog/True");
    Tap("GoButton");
    RaceOpponent(*this);
    See("EventLeaderboardScreen/Robin Vale");
    // The game and the server count the bonus in the same way.
    EXPECT_EQ(OwnLine()->m_eventScore, PointsOfLastMatch());
    LeaveLeaderboard(*this);
    TakePicture("page_by_percentage");
    // No points and a single match lead to a reward without a pack, unlike the million points and
    // twenty matches that the other tests use for the first place.
    Lead(0, 1);
    WaitForTheEnd();
    See("EventRewardPopup");
    WaitUntil("the counting is over", [this] { return CanTap("Claim"); });
    TakePicture("reward_without_pack");
    OpenThePrizePack();
    See("PickEventMatchScreen");
    AgreeWithServer();
    Back();
    See("HomeScreen");
}

TEST_F(EventJourneyTest, WhoHasntRacedBeforeTheEndIsToldOfIt) {
    // Each round gets a run of its own. In the first the end comes while the event's page is open,
    // in the second while the hand is being picked, where the notice follows the tap on Go.
    for (bool hasPickedHand : {false, true}) {
        WaitFor("Sunday Cup");
        GiveAGoodHand();
        ReachHome();
        OpenEvent(*this);
        if (hasPickedHand) {
            Tap("EventMatchScreen/PlayButton");
            FillHand(*this);
        }
        WaitForTheEnd();
        if (hasPickedHand) {
            Tap("GoButton");
        }
        See("Sunday Cup has ended.");
        Back();
        Tap("TopBarScreen/Home");
        Tap("Modes/Events");
        Wait(1s);
        EXPECT_EQ(Place(), "PickEventMatchScreen") << "it is told once";
    }
}

TEST_F(EventJourneyTest, PicksOutliveAKilledGameAndAFailedRequestLeavesTheMode) {
    WaitFor("Sunday Cup");
    GiveAGoodHand();
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    RaceOpponent(*this);
    // The game dies after the race but before the prizes are picked, so the picks have to be
    // offered again after the next start.
    Kill();
    ReachHome();
    Tap("Modes/Events");
    See("MessagePopup");
    Back();
    PickPrizes(*this);
    See("EventMatchScreen");

    // A match that was open when the game ended is lost.
    SpendTicket(*this);
    Kill();
    ReachHome();
    OpenEvent(*this);
    // The raced match was won, so the one loss is the match that was open when the game was
    // killed.
    EXPECT_EQ(OwnLine()->m_numLosses, 1);

    Disturb(R"({"path": "api/user/activeoffers/*", "status": 400})");
    Route(GameEventCode::Network_RequestOffers);
    // Gives the failed answer time to arrive. Without the wait the check below would pass before
    // anything could have gone wrong.
    Wait(1s);
    EXPECT_TRUE(Game::EventManager()->IsEntered()) << "The player didn't wait for that";

    // Here the player does wait for the answer after tapping Go, so the same status must end the
    // mode, unlike the failed offers above.
    Disturb(R"({"path": "api/game/matchmake_v3", "status": 400})");
    Tap("EventMatchScreen/PlayButton");
    Tap("GoButton");
    WaitUntil("the mode is left", [] { return !Game::EventManager()->IsEntered(); });
    TakePicture("failure");
}

TEST_F(EventJourneyTest, AnAnswerWithoutTheRacesLeadsHome) {
    WaitFor("Sunday Cup");
    GiveAGoodHand();
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    // The request itself succeeds, but its answer carries no result. It is set up after the ticket
    // was spent, so that the match is open when the races are missing.
    Disturb(R"({"path": "api/game/resolveeventmatch_v3", "with": {"resultData": null}})");
    Tap("EventOpponentSkipScreen/PlayButton");
    PlaceCards(*this);
    See("HomeScreen");
}

TEST_F(EventJourneyTest, WildTapsOnASlowLineCostOneTicketAndBuyOneRefill) {
    WaitFor("Sunday Cup");
    GiveAGoodHand();
    Give(gifts::Gold(500));
    ReachHome();
    OpenEvent(*this);
    // Late answers leave a gap in which further taps land before the first one has taken effect.
    Disturb(R"({"path": "api/game/*", "times": 0, "late": 0.4})");
    // Makes six taps: one on the target, then five on the place where the finger was, whatever has
    // come up there in the meantime.
    auto hammer = [this](const Target& target) {
        QuickTap(target);
        for (Target place = FingerPlace(); [[maybe_unused]] int tap : std::views::iota(0, 5)) {
            QuickTap(place);
        }
    };
    // Five tickets make five rounds, with 4, 3, 2, 1 and 0 left. The assertion stops at the first
    // round that costs more than one.
    for (int left = 4; left >= 0; --left) {
        Tap("EventMatchScreen/PlayButton");
        FillHand(*this);
        hammer("GoButton");
        See("EventOpponentSkipScreen");
        ASSERT_EQ(Tickets(), left);
        Back();
        hammer("YesNoPopup/Yes");
        See("EventMatchScreen");
    }
    Tap("EventMatchScreen/PlayButton");
    Tap("GoButton");
    hammer("EventTicketConfirmationPopup/Yes");
    WaitUntil("the tickets are full", [this] { return Tickets() == 5; });
    // One refill takes 100 of the 500. A second purchase would leave 300.
    EXPECT_EQ(Figure("Gold"), 400);
}

/// "Go" comes up where "Play" was, and the hand of the last match is still set.
TEST_F(EventJourneyTest, ASecondTapOnPlaySpendsNoTicket) {
    WaitFor("Seaside Sprint");
    GiveAGoodHand();
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    GiveUp();
    int tickets = Tickets();
    // The second tap goes to the place, not to the name, so it hits whatever lies there by then.
    // The second of waiting lets an unwanted reaction show itself.
    auto tapTwice = [this](const Target& target, Duration pause) {
        QuickTap(target);
        Wait(pause);
        QuickTap(FingerPlace());
        Wait(1s);
    };
    // Which screen the second tap meets depends on how far the change has got, so several pauses
    // are tried.
    for (Duration pause : {0.3s, 0.4s, 0.5s, 0.6s}) {
        tapTwice("EventMatchScreen/PlayButton", pause);
        ASSERT_EQ(Place(), "PickPlayerDeckScreen") << pause.count() << " s later";
        Back();
        See("EventMatchScreen");
    }
    Tap("EventMatchScreen/PlayButton");
    // Play was tapped last, and Go now lies in the same place, so this position stands for Go from
    // here on.
    const Target go = FingerPlace();
    Tap("TracksButton");
    tapTwice(go, 0.3s);
    EXPECT_EQ(Place(), "PickPlayerDeckScreen") << "The first tap only closes the preview of the tracks";
    EXPECT_EQ(Tickets(), tickets);
    // The same place must work in the end. This shows that the taps above really were on Go and
    // were held back, instead of missing it.
    Tap(go);
    See("EventOpponentSkipScreen");
}

TEST_F(EventJourneyTest, AnEventEndsInAMatchAndNothingLeadsAwayFromTheReward) {
    WaitFor("Sunday Cup");
    GiveAGoodHand();
    Disturb(R"({"path": "api/user/activeoffers/*", "times": 0, "status": 503})");
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    Lead(1'000'000, 20);
    Tap("EventOpponentSkipScreen/PlayButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    Back();
    Tap("YesNoPopup/No");
    // The match was opened before the end, so it can still be raced afterwards.
    WaitForTheEnd();
    PlaceCards(*this);
    SkipMatch(*this);
    Tap("@0.5,0.05");
    See("EventLeaderboardScreen");
    EXPECT_EQ(Leaderboard().GetPreviousPlayerScoreDelta(), 0) << "It is raced, but doesn't score";
    LeaveLeaderboard(*this);
    See("EventRewardPopup");
    // The back key must not close the reward, so the popup is looked for once more.
    Back();
    See("EventRewardPopup");
    WaitUntil("the counting is over", [this] { return CanTap("Claim"); });
    Tap("EventRewardPopup/Pack");
    See("CardPackPurchasePopup");
    TakePicture("pack_without_catalogue");
    // Home and Buy stay blocked while the pack is shown and again on the reward, until the prizes
    // have been opened. Otherwise the player could leave without seeing them.
    EXPECT_FALSE(CanTap("TopBarScreen/Home"));
    Back();
    See("EventRewardPopup");
    EXPECT_FALSE(CanTap("TopBarScreen/Home"));
    EXPECT_FALSE(CanTap("TopBarScreen/Buy"));
    OpenThePrizePack();
    AgreeWithServer();
    Tap("TopBarScreen/Home");
    See("HomeScreen");
    EXPECT_TRUE(CanTap("TopBarScreen/Buy"));
}

/// The claim itself can finish a goal, and the button of its banner would lead away from prizes that nobody has seen.
TEST_F(EventJourneyTest, ABannerWaitsUntilThePrizesHaveBeenSeen) {
    WaitFor("Sunday Cup");
    GiveAGoodHand();
    Give(gifts::RegisteredDaysAgo(1), gifts::FreshAchievements());
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    GiveUp();
    Lead(1'000'000, 20);
    Tap("TopBarScreen/Home");
    WaitForTheEnd();
    // Nine of ten, set after the end, so that the laurels of the prize are what finishes the goal.
    Give(gifts::AchievementProgress("FirstWeek-Laurels-10", 9));
    Tap("Modes/Events");
    See("EventRewardPopup");
    WaitUntil("the counting is over", [this] { return CanTap("Claim"); });
    // The request for the prizes goes out when the events are opened, before Claim is tapped. The
    // goal may thus be reached already, and these seconds give a banner that doesn't wait the time
    // to show up.
    Wait(4s);
    EXPECT_FALSE(Shows("Banner"));
    OpenThePrizePack();
    See("Banner/Win 10 laurels in events");
    Tap("Banner/Go");
    See("Goals/10/10");
}

TEST_F(EventJourneyTest, WhoGoesElsewhereLosesNeitherTheRewardNorTheWayHome) {
    WaitFor("Sunday Cup");
    GiveAGoodHand();
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    GiveUp();
    Lead(1'000'000, 20);
    Tap("EventMatchScreen/PlayButton");
    Game::Find<IScreenManager>()->ShowScreen("StoreScreen");
    See("StoreScreen");
    Route(UIEventCode::GameMode_RequestExit);  // as the button of an achievement does
    // The mode has been left beneath the store, so the way back must skip its hand screen and lead
    // home.
    Back();
    See("HomeScreen");

    WaitForTheEnd();
    // The answer takes two seconds, which leaves time to go elsewhere while the claim is under
    // way. The three seconds waited below outlast it.
    Disturb(R"({"path": "api/game/claimeventprize_v2", "late": 2})");
    QuickTap("Modes/Events");
    WaitUntil("it is claimed", [] { return Game::EventManager()->NetworkClaimPrizesRequested(); });
    Game::Find<IScreenManager>()->ShowScreen("HomeScreen");  // as the button of a banner does
    Game::EventManager()->ClaimPrizes(m_run.id);             // as the list does when it is shown again; isn't sent
    Wait(3s);
    AgreeWithServer();
    Tap("Modes/Events");
    See("EventRewardPopup");
}

TEST_F(EventJourneyTest, APageThatOutlivesItsModeLeadsToTheListInsteadOfAMatch) {
    // Any open event will do here, so no particular run is waited for.
    Give(gifts::Level(150));
    ReachHome();
    OpenEvent(*this);
    Route(UIEventCode::GameMode_RequestExit);  // as when the event ends in the moment of the tap
    Tap("EventMatchScreen/PlayButton");
    See("PickEventMatchScreen");
}

TEST_F(EventJourneyTest, TheListStaysWhereItIsWhenTheEventsAreSynced) {
    Give(gifts::Level(150));
    SetWindow({1024, 768});
    ReachHome();
    Tap("Modes/Events");
    See("PickEventMatchScreen");
    Fling("@0.5,0.5", Direction::Left);
    // Looks the grid up anew at each call, so the comparison still holds if a sync replaces it.
    auto place = [] {
        return Scene::Find<UIEventMatchGrid>(Inactive::Skip)->ParentScrollRect()->NormalizedPosition().x;
    };
    float before = place();
    // Makes sure that the fling has moved the list, since a list that never left its start would
    // pass the last check too.
    EXPECT_GT(before, 0.1f);
    Wait(11min);
    EXPECT_NEAR(place(), before, 0.01f);
}

TEST_F(EventJourneyTest, NoTicketsAreOnSaleOnceTheEventHasEnded) {
    WaitFor("Sunday Cup");
    // The server test gets two tickets back in 41 minutes, so none comes within these ten. What
    // closes the popup later is then the end of the event, not a new ticket.
    Wait(Duration((m_run.end - Server().Now()).TotalSeconds()) - 10min);
    GiveAGoodHand();
    ReachHome();
    OpenEvent(*this);
    while (Tickets() > 0) {
        SpendTicket(*this);
        GiveUp();
    }
    Tap("EventMatchScreen/PlayButton");
    Tap("GoButton");
    See("EventTicketConfirmationPopup");
    WaitForTheEnd();
    SeeNo("EventTicketConfirmationPopup");
    Tap("GoButton");
    See("EventRewardPopup");
}

TEST_F(EventJourneyTest, ASyncWithBrokenRecordsAppliesTheRest) {
    WaitFor("Neon Drift");
    Give(gifts::Level(400), gifts::Trophies(250), gifts::Cards(120));
    ReachHome();
    OpenEvent(*this, "National");
    TakePicture("page_with_rules");
    Tap("Offer");
    TakePicture("offer_of_the_store");
    Tap("GoldButton");
    OpenThePack("FlexibleCardPackDetailsPopup");
    AgreeWithServer();
    EXPECT_EQ(Figure("Gold"), 10);
    Tap("PackRebuyConfirmationPopup/Close");
    Back();
    OpenEvent(*this, "Masters");
    TakePicture("page_of_masters");
    Tap("TopBarScreen/Home");
    Tap("Modes/Events");
    See("PickEventMatchScreen");
    TakePicture("list_of_a_master");
    Back();

    // All three records start from the real run, so each broken one differs from it just in the
    // fields changed below.
    Json good = Json::parse(WriteRecord(*ScheduledEvent::Describe(m_run)));
    Json unreadable = good, withoutPack = good;
    unreadable["id"] = "no id";
    // The new id matches no pack, and it also keeps this event from sharing an id with the intact
    // one.
    withoutPack["id"] = withoutPack["eventCardPackId"] = GUID::Generate().ToString();
    ExpectError("can't be read");
    ExpectError("invalid upsell pack");
    // The broken records stand before the intact one, so giving up at the first error would lose
    // it. The player's data holds no more than the event's id, which must not count as having
    // joined.
    Disturb(Json{
        {"path", "api/game/eventssync_v3*"},
        {"with",
         {{"events", {unreadable, withoutPack, good}}, {"eventPlayerData", Json::array({{{"eventId", good["id"]}}})}}}}
                .dump());
    OpenEvent(*this, "National");
    EXPECT_EQ(Game::EventManager()->Events().size(), 1u);
    EXPECT_FALSE(Game::EventManager()->HasJoinedAnEvent());
}

TEST_F(EventJourneyTest, AnOpenListFollowsTheSyncThatNobodyAskedFor) {
    Give(gifts::Level(150));
    ReachHome();
    Tap("Modes/Events");
    See("PickEventMatchScreen");
    const std::string name = ToUpper(RunningEvent("Open")->m_eventData.m_name);
    // Proves that the event is in the list first, or its absence at the end would mean nothing.
    ScrollTo(name);
    Disturb(R"({"path": "api/game/eventssync_v3*", "with": {"events": []}})");
    Game::EventManager()->SyncEvents(true);
    SeeNo(name);
}

TEST_F(EventJourneyTest, TheCountersHearOfTheEventsOnceInARunWhoeverPlays) {
    ReachHome();
    Wait(3s);
    // Listens from here on, after the first sync has had its time, so that what it hears belongs
    // to the change of user.
    Ear ear({AnalyticsEventCode::PurgeAnalyticsStats});
    CorvexBackend::Get()->UserChanged.Raise("somebody else");
    Tap("BootSplashScreen/Start");
    See("HomeScreen");
    Wait(3s);
    // Without a second sync the silence checked below would prove nothing.
    ASSERT_TRUE(Game::EventManager()->NetworkEventsSyncReceived());
    EXPECT_THAT(ear.Take(), testing::IsEmpty()) << "a second list would stand for that of the ladders";
}

}  // namespace

}  // namespace gridlane
