// The campaign as a player meets it: from home over the map to a match, its prizes and the next location.
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/campaign/locations/campaign_pick_location_controller.h"
#include "features/campaign/locations/ui_campaign_prize_preview_card.h"
#include "features/campaign/matches/ui_match.h"
#include "features/campaign/matches/ui_match_shortcut.h"
#include "features/campaign/rate_us_popup_helper.h"
#include "features/home/popups/rate_us_popup.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/prizes/match_prize_list.h"
#include "match/prizes/match_prize_record.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "player/progress/player_match_history.h"
#include "server/matches/prize_boards.h"
#include "spare/features/ui_pick_campaign_screen.h"
#include "spare/features/ui_pick_quick_match_screen.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/match.h"

namespace gridlane {

namespace {

using ::testing::HasSubstr;

class CampaignJourneyTest : public JourneyTest {
protected:
    // The index counts from 0 over the locations of both campaigns, of which the second begins at
    // 15. at() throws if the sheet is shorter.
    static const LocationData& Location(size_t index) { return DesignTable<LocationList>()->Locations().at(index); }
    static IScreenManager& Screens() { return *Game::Find<IScreenManager>(); }
    // Counts the star children whose own Won object is switched on. IsActiveSelf leaves the
    // parents out, so the count does not depend on whether the tile is visible.
    static int StarsShownOn(SceneObject& tile) {
        return static_cast<int>(std::ranges::count_if(std::vector{"First", "Second", "Third"}, [&](std::string star) {
            return tile.FindChild("Stars/" + star + "/Won")->IsActiveSelf();
        }));
    }
    // The mark of the next match is a sibling of the tile, so it is looked up through the parent.
    static bool IsLit(SceneObject& tile) { return tile.Parent()->FindChild("Next")->IsActiveSelf(); }
    void LeaveResult() { Tap("@0.5,0.1"); }
};

TEST_F(CampaignJourneyTest, ANewPlayerWinsMatchOneAndFindsItAllAfterARestart) {
    ReachHome();
    Tap("HomeScreen/Race");
    See("0%");
    TakePictureInAllShapes("modes");
    Tap("SinglePlayerModeSelectScreen/Campaign");
    See("LOCATION_PRIZE_CARS");
    // A new player may open the first location only. The same holds for the matches below, where
    // the second tile cannot be tapped until the first match is won.
    EXPECT_FALSE(CanTap("LOCATION_FRANCE_REGION"));
    TakePictureInAllShapes("map_new");
    Tap("Prizes/BossCar");
    See("CardInfoPopup");
    Back();
    Tap("LOCATION_UK_REGION");
    EXPECT_TRUE(IsLit(MatchTile(*this, 1)));
    EXPECT_FALSE(CanTap(MatchTile(*this, 2)));
    TakePictureInAllShapes("matches_new");

    Tap(MatchTile(*this, 1));
    // The ear has to exist before the match is played, or it would miss the event. Exactly one is
    // expected, as a second would mean that the win was handled twice.
    Ear won({GameEventCode::Campaign_MatchWon});
    PlayBestHand(*this);
    See("MATCH_RESULT_PLAYER_WON");
    EXPECT_EQ(won.Take().size(), 1u);
    LeaveResult();
    PickPrizes(*this);
    EXPECT_TRUE(IsLit(MatchTile(*this, 2)));
    AgreeWithServer();

    Restart();
    ReachFirstLocation(*this);
    // After the restart nothing is left in memory, so the stars and the 3/10 come from what was
    // stored.
    EXPECT_EQ(StarsShownOn(MatchTile(*this, 1)), 3);
    EXPECT_THAT(Read(MatchTile(*this, 1)), HasSubstr("3/10"));
    EXPECT_TRUE(CanTap(MatchTile(*this, 2)));
    // Each step back must show the screen before it. The mode counts as left only when home is
    // reached.
    for (const char* before : {"PickLocationScreen", "SinglePlayerModeSelectScreen", "HomeScreen"}) {
        Back();
        See(before);
    }
    EXPECT_FALSE(Game::Find<CampaignModeManager>()->IsEntered());
}

TEST_F(CampaignJourneyTest, PicksThatAKillLeftOpenAreRecalledAndGiven) {
    Give(gifts::StarterCards());
    ReachHome();
    ReachMatch(*this, 1);
    PlayBestHand(*this);
    LeaveResult();
    See("CardAwardScreen");
    // The process ends after the win but before any prize is picked, so three picks stay open.
    Kill();

    Restart();
    ReachFirstLocation(*this);
    // The reminder names the number of open picks and the match as the location's name with the
    // match number, here 1.
    EXPECT_EQ(Read("MessagePopup/Message"),
              Localisation::LocaliseFormat("POPUP_OUTSTANDING_MULTIPLE_PRIZE_PICKS", 3, Location(0).Name() + " 1"));
    TakePicture("reminder");
    Tap("BUTTON_OK");
    PickPrizes(*this);
    EXPECT_THAT(Read(MatchTile(*this, 1)), HasSubstr("3/10"));
    // Once the picks are made, the reminder must not come again.
    EXPECT_FALSE(Shows("MessagePopup"));
    AgreeWithServer();
}

TEST_F(CampaignJourneyTest, AtTheHighestLevelTheBoardShowsTheCashThatItGivesForExperience) {
    Give(gifts::StarterCards(), gifts::Level(500));
    ReachHome();
    ReachMatch(*this, 1);
    PlayBestHand(*this);
    LeaveResult();
    See("CardAwardScreen");
    const GUID& match = Location(0).m_matchGuids[0];
    // At the highest level experience is of no use, so no prize on the board may be of the type
    // XP.
    EXPECT_FALSE(
        Game::Find<IPlayerPrizeService>()->GetCampaignMatchPrizeRecord(match)->HasUnclaimedPrizesOfType(PrizeType::XP));
    TakePicture("highest_level");
    PickPrizes(*this);
    AgreeWithServer();
}

TEST_F(CampaignJourneyTest, AReminderOpensNothingOnceTheModeIsLeft) {
    // The server is given one open pick for a match already won, which brings up the reminder
    // without a match being played.
    Give(gifts::CampaignWins(1),
         [](ServerPlayer& player, GameServer&) { SetPrizePicks(player, Location(0).m_matchGuids[0].ToString(), 1); });
    ReachHome();
    ReachFirstLocation(*this);
    See("MessagePopup");
    // The exit is requested while the message is still open, so its button is tapped after the
    // mode has ended. It must then leave the screen as it is instead of opening the prizes.
    Route(UIEventCode::GameMode_RequestExit);
    Tap("BUTTON_OK");
    Wait(1s);
    EXPECT_EQ(Place(), "PickMatchScreen");
}

TEST_F(CampaignJourneyTest, BeatingTheBossBringsItsCarAndOpensTheNextLocation) {
    Give(gifts::CampaignWins(9, 1), gifts::CampaignWins(8, 2));  // a star short of the next location
    Give(gifts::Level(200), gifts::CardsOfTier(3, 12));
    ReachHome();
    ReachFirstLocation(*this);
    SceneObject& boss = MatchTile(*this, 10);
    EXPECT_THAT(Read(boss), HasSubstr(Location(0).m_bossShortName));
    Tap(boss);
    PlayBestHand(*this);
    // The boss's car is awarded over the result, before the player leaves it and picks the usual
    // prizes.
    See("CardAwardPopup");
    TakePicture("boss_car");
    Tap("@0.5,0.1");
    SeeNo("CardAwardPopup");
    // The new car is expected at the front of the held cards.
    EXPECT_EQ(Game::Find<IPlayerDeckService>()->HeldCards().at(0)->CardData().Guid(), Location(0).m_bossCarGuid);
    LeaveResult();
    PickPrizes(*this);

    TakeStrip("unlock", 9, 2s);
    See("PickLocationScreen");
    Wait(2s);
    // The map needs the wait above to play the opening. Afterwards no recent location may remain,
    // or it would be opened again on the next visit.
    EXPECT_EQ(Game::Find<PlayerMatchHistory>()->RecentUnlockedLocation(), nullptr) << "it has opened";
    Tap("LOCATION_FRANCE_REGION");
    See("RateUsPopup_v2");
    // The request for a rating covers the matches of the new location and has to be closed before
    // a tile can be tapped.
    Back();
    EXPECT_TRUE(CanTap(MatchTile(*this, 1)));
    AgreeWithServer();
}

TEST_F(CampaignJourneyTest, ALocationOfTheOtherCampaignOpensWithoutLeadingToThisMap) {
    Give(gifts::CampaignWins(150, 1), gifts::CampaignWins(119, 2), gifts::Level(400));  // one star is missing
    ReachHome();
    ReachMap(*this);
    // The location is selected by its event instead of a tap, so the map need not be scrolled to
    // it.
    Route(UIEventCode::Location_Selected, &Location(0));
    Tap(MatchTile(*this, 1));
    PlayBestHand(*this);
    LeaveResult();
    PickPrizes(*this);
    See("PickMatchScreen");
    // The win unlocks the first location of the other campaign. It is not kept as the recent one,
    // because this map could not show it opening, and the player stays with the matches.
    EXPECT_TRUE(Game::Find<PlayerMatchHistory>()->GetLocationState(Location(15)));
    EXPECT_EQ(Game::Find<PlayerMatchHistory>()->RecentUnlockedLocation(), nullptr);
}

TEST_F(CampaignJourneyTest, ShowsAllLocationsAndAllTheirMatchesToAVeteran) {
    Give(gifts::CampaignWins(53, 2), gifts::Level(220));
    ReachHome();
    Tap("HomeScreen/Race");
    Tap("HOME_CAMPAIGN_1");
    // Both the stars and the level fall short, so the message has to name both requirements and
    // not just one.
    EXPECT_EQ(Read("MessagePopup/Message"),
              Localisation::LocaliseFormat("NEW_CAMPAIGNS_INSUFFICIENT_BOTH", Location(15).m_starsToUnlock,
                                           Location(15).m_rqToUnlock));
    ReachHome();
    ReachMap(*this);
    TakePictureInAllShapes("map");
    Tap("LOCATION_FINLAND_REGION");
    // Of the 53 wins three fall into this location, after five full ones of ten matches, so the
    // fourth match is next.
    EXPECT_TRUE(IsLit(MatchTile(*this, 4)));
    TakePictureInAllShapes("matches");
    Read(MatchTile(*this, 10));
    TakePictureInAllShapes("boss");

    Give(gifts::CampaignWins(180), gifts::Level(500));
    for (size_t index = 0; index < DesignTable<LocationList>()->Locations().size(); ++index) {
        // Locations 0 and 15 are the first of the two campaigns, so the mode is entered anew
        // there. For the others the step back at the end of each round already leads to the right
        // map.
        if (index == 0 || index == 15) {
            ReachHome();
            Tap("HomeScreen/Race");
            Tap(index == 0 ? "SinglePlayerModeSelectScreen/Campaign" : "HOME_CAMPAIGN_1");
        }
        See("PickLocationScreen");
        Route(UIEventCode::Location_Selected, &Location(index));
        See(MatchTile(*this, 10));  // scrolls past all tiles, which are checked on the way
        Back();
    }
}

TEST_F(CampaignJourneyTest, ALocationWithTwoPrizeCarsShowsThemBesideTheBosssCar) {
    Give(gifts::CampaignWins(1), [](ServerPlayer& player, GameServer&) {
        MatchPrizeData design = *Location(0).Matches()[0]->GetMatchPrizeData();
        // The first three entries of the design are taken as its cars. The first match drops the
        // entries from 2 up to 3 and keeps two. exchange then leaves 0 in cars, so every later
        // match drops all three, and the location has two prize cars in all.
        for (int cars = 2; const GUID& match : Location(0).m_matchGuids) {
            MatchPrizeData fewer = design;
            fewer.m_prizeEntries.erase(fewer.m_prizeEntries.begin() + std::exchange(cars, 0),
                                       fewer.m_prizeEntries.begin() + 3);
            LayOutPrizeBoard(player, match.ToString(), Location(0).Guid(), fewer);
        }
    });
    ReachHome();
    ReachMap(*this);
    // Two prize cars and the boss's car make three. Cards that are switched off are skipped, since
    // an unused place must not be counted.
    EXPECT_EQ(Find("Prizes/BossCar").Parent()->FindAllBelow<UICampaignPrizePreviewCard>(Inactive::Skip).size(), 3u);
}

TEST_F(CampaignJourneyTest, AMatchForLightCarsTakesOneThatItsUpgradesHaveMadeLight) {
    Give(gifts::CampaignWins(35), gifts::EmptyGarage(), gifts::Level(150));
    for (const char* heavy : {"Dallae (1987)", "Numbat (1977)", "Marelle (1972)", "Kamzik (1978)"}) {
        Give(gifts::Card(heavy));
    }
    Give(gifts::Card("Pappel (1977)"), gifts::Upgraded(0, 3, 0));  // weighs 1,004 kg without them
    ReachHome();
    ReachMap(*this);
    ScrollTo("LOCATION_JAPAN_REGION");
    Tap("LOCATION_JAPAN_REGION");
    Tap(MatchTile(*this, 6));
    // Tapping the requirement shows just the cars that meet it. Pappel does so only through its
    // upgrades, so the filter must use the upgraded weight and not that of the design.
    Tap(Localisation::Localise("CARGROUP_LIGHTWEIGHTS") + " x 1");
    See("Garage/Pappel");
    SeeNo("Garage/Dallae");
    TakePicture("light_cars");
    // Only one of the five cars is light. The filter has to be switched off again before FillHand
    // can find the other four.
    Tap("RequiredButton/Face");
    FillHand(*this);
    Tap("GoButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    PlaceCards(*this);
    SkipMatch(*this);
}

TEST_F(CampaignJourneyTest, AHandThatBreaksTheRulesIsToldSoAndStartsNothing) {
    Give(gifts::CampaignWins(5), gifts::EmptyGarage());
    for (int card = 0; card < 5; ++card) {
        Give(gifts::Card("Dabchick (1961)"));  // rated 27, with rear-wheel drive
    }
    Give(gifts::Card("Pappel (1977)"));  // has a lower rating, so it stays in the garage
    ReachHome();
    ReachFirstLocation(*this);
    EXPECT_FALSE(MatchTile(*this, 5).FindAbove<UIMatch>(Inactive::Skip)->MatchEligibilityMet());
    TakePicture("requirement_unmet");
    Tap(MatchTile(*this, 5));
    FillHand(*this);
    Tap("GoButton");
    // Five cars rated 27 make 135, which is more than the 100 allowed here.
    EXPECT_EQ(Read("MessagePopup/Message"), Localisation::LocaliseFormat("POPUP_HAND_TOTAL_RATING_TOO_HIGH", 135, 100));

    // At this level the total of 135 is no longer what stops the hand, so the match's own
    // requirement comes to light.
    Give(gifts::Level(135));
    Restart();
    ReachMatch(*this, 5);
    // The hand is not filled again: it has outlasted the restart with the same five cars.
    Tap("GoButton");
    EXPECT_THAT(Read("NotEligiblePopup"), HasSubstr("2"));
    TakePictureInAllShapes("not_eligible");
    // Declining leaves the player at the hand with the filter off. Only ShowCars turns it on, and
    // then the fitting car is shown and the ones in the hand's way are not.
    Tap("NotEligiblePopup/No");
    EXPECT_EQ(Place(), "PickPlayerDeckScreen");
    EXPECT_FALSE(Shows("RequiredButton/IsOn"));
    Tap("GoButton");
    Tap("NotEligiblePopup/ShowCars");
    See("RequiredButton/IsOn");
    See("Garage/Pappel");
    SeeNo("Garage/Dabchick");
    TakePicture("fitting_cars");

    // The shortcut is made from its template outside any screen. Index 4 is match 5, the one that
    // was refused above.
    auto shortcut = Assets::Get<ObjectTemplate>("MatchShortcut")->Instantiate().Find<UIMatchShortcut>();
    shortcut->Setup(Location(0), *Location(0).Matches()[4]);
    // The shortcut checks the requirement itself and answers with a plain message instead of the
    // popup with choices.
    shortcut->OnClicked();
    EXPECT_THAT(Read("MessagePopup/Message"), HasSubstr("2"));
}

TEST_F(CampaignJourneyTest, AnAnswerWithoutTheRacesLeadsHome) {
    ReachHome();
    ReachMatch(*this, 1);
    FillHand(*this);
    // The disturbance is set after the hand is filled and before the match starts. The answer then
    // arrives without its races, so there is nothing to play and the player is led home.
    Disturb(R"({"path": "api/game/resolvecampaignmatch_v3", "with": {"resultData": null}})");
    Tap("GoButton");
    PlaceCards(*this);
    See("HomeScreen");
    AgreeWithServer();
}

TEST_F(CampaignJourneyTest, AFailingSyncLeavesThePlayerAtHomeAbleToTap) {
    ReachHome();
    // The two syncs happen at different steps: the first when the modes are opened, the second
    // when the campaign is entered. Each fails once, so the same path works again afterwards.
    for (std::string path : {"api/campaignprogress", "api/userprogress/unlockedlocationprogress"}) {
        Disturb(R"({"path": ")" + path + R"(", "times": 1, "status": 400})");
        ExpectError("Status Code: 400");
        Tap("HomeScreen/Race");
        // The second failure needs one tap more, as its request is made only on entering the
        // campaign.
        if (path != "api/campaignprogress") {
            Tap("SinglePlayerModeSelectScreen/Campaign");
        }
        Tap("NETWORK_REQUEST_TAP_TO_CONTINUE");
        ReachHome();
        // A failed entry must not leave the mode half entered, or the next attempt would start
        // from a wrong state.
        EXPECT_FALSE(Game::Find<CampaignModeManager>()->IsEntered());
    }
    ReachMap(*this);
}

TEST_F(CampaignJourneyTest, ShortcutsLandInALocationOrAtAHandAndLeadBackOverTheMap) {
    Give(gifts::CampaignWins(12));
    ReachHome();
    auto mode = Assets::Get<GameModeEnum>("CampaignMode");
    // NavigationData decides where the mode opens: a location leads to its matches, and a match,
    // as further below, straight to the hand.
    mode->NavigationData = &Location(1);
    Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
    See("TopBarScreen/LOCATION_FRANCE");
    // The shortcut skipped the map and the choice of modes, yet going back must pass through both.
    for (const char* before : {"LOCATION_FRANCE_REGION", "SinglePlayerModeSelectScreen/Campaign"}) {
        Back();
        See(before);
    }

    mode->NavigationData = Location(1).Matches()[2];
    Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
    See("PickPlayerDeckScreen");
    // Only the match was given, so its location has to be found from it.
    EXPECT_EQ(Game::Find<IMatchEngine>()->SelectedLocation(), &Location(1));
    Back();
    // Of the 12 wins ten fill the first location and two belong to this one, so its third match is
    // next.
    EXPECT_TRUE(IsLit(MatchTile(*this, 3)));
}

TEST_F(CampaignJourneyTest, ThePlainChoiceOfCampaignsAndTheQuickMatchesLeadOn) {
    ReachHome();
    Tap("HomeScreen/Race");
    See("SinglePlayerModeSelectScreen");
    Screens().Show<UIPickCampaignScreen>();
    See("PickCampaignScreen/HOME_CAMPAIGN_1");
    TakePictureInAllShapes("campaign_choice");
    Tap("PickCampaignScreen/Campaign");
    See("LOCATION_UK_REGION");

    ReachHome();
    Game::Find<PlayerMatchHistory>()->SetQuickMatchGuids(Location(0).m_matchGuids);
    std::vector<MatchData> quick(3, *Location(0).Matches()[5]);
    Overlook("PickQuickMatchScreen");  // no sheet has quick matches, so the tiles are filled by hand
    ExpectError("Campaign");
    Screens().Show<UIPickQuickMatchScreen>();
    See("PickQuickMatchScreen");
    for (size_t i = 0; i < quick.size(); ++i) {
        // The three copies differ only in their type, which is taken from the index. The hard one
        // is the last, and so the engine must hold the address of quick[2].
        quick[i].m_matchType = static_cast<MatchData::MatchTypeEnum>(i);
        Screens().TopScreen().As<UIPickQuickMatchScreen>()->QuickMatchButtons()[i]->Setup(quick[i]);
    }
    See("QUICK_MATCH_HARD");
    TakePictureInAllShapes("quick_matches");
    Tap("QUICK_MATCH_HARD");
    See("PickPlayerDeckScreen");
    EXPECT_EQ(Game::Find<IMatchEngine>()->SelectedMatch().Get(), &quick[2]);
    // The selected match points into quick, so the player goes home before that vector is
    // destroyed.
    ReachHome();
}

TEST_F(CampaignJourneyTest, NobodyIsAskedForARatingTwiceForTheSameWinsOrAgainstTheirWill) {
    ReachHome();
    auto isAsked = [this](int matchesWon) {
        RateUsPopupHelper(Screens()).TryShowPopup(matchesWon);
        Wait(1s);
        bool isOpen = Screens().IsPopupOpen();
        // An open popup is closed before the answer is returned, so that the next question does
        // not find it still there.
        if (isOpen) {
            Screens().ClosePopup(Screens().TopPopup(), true);
        }
        return isOpen;
    };
    EXPECT_TRUE(isAsked(5));
    // Five wins have been asked about already, so the same number must not ask again, while 20
    // does.
    EXPECT_FALSE(isAsked(5));
    EXPECT_TRUE(isAsked(20));
    CorvexPlayerPrefs::SetBool(UIRateUsPopup::kShowAgainKey, false);
    // These wins have not been asked about yet, but the player has said that the request should
    // not be shown again.
    EXPECT_FALSE(isAsked(40));
}

}  // namespace

}  // namespace gridlane
