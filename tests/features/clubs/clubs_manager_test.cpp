// The running game's copy of the war. These journeys drive the manager itself, and stand in for its screens.
#include "features/clubs/clubs_manager.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/commands/request_show_war_map_screen_command.h"
#include "features/clubs/tables/clubs_sector_reference_list.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "network/requests/club_requests.h"
#include "network/sockets/game_socket_dot_io.h"
#include "server/clubs/battle_kinds.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"
#include "server/player_cards.h"
#include "spare/features/clubs_network_interface.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"
#include "tools/play/features/clubs.h"
#include "tools/play/second_game.h"
#include "ui/framework/screen_base.h"

namespace gridlane {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using State = ClubsWarMapSector::State;

// Calls the manager directly or routes the events a screen would send, then compares the game's
// war with the server's. ChooseTarget sets the target and hand that Attack and Race use; hasOffer
// links those two, as a match can only be resolved with opponents on offer. TakeReward plays the
// part of the reward screens, and Hear that of the server's socket.
class ClubsManagerTest : public JourneyTest {
protected:
    static ClubsManager& Clubs() { return *Game::ClubsManager(); }
    const War& WarOnServer() { return CurrentWar(Server()); }
    GUID Me() { return GUID(PlayerOnServer().Id()); }

    // The map is fetched last, because ChooseTarget restarts the game.
    void ArriveAsRed() {
        Give(gifts::Level(500), gifts::Faction(0));
        ReachHome();
        ChooseTarget();
        FetchWarMap(*this);
    }
    void ShowMap() {
        Game::Find<IScreenManager>()->ShowScreen("ClubsMapScreen");
        Route(UIEventCode::TopBar_Show);
        See("ClubsMapScreen");
    }

    /// Chooses a sector for the red faction to attack, and gives the player the strongest hand that is allowed there.
    void ChooseTarget() {
        // This works on the server's data. There must be a sector without a battle that the red
        // faction may attack, as the result of the search is used unchecked.
        Give([this](ServerPlayer& player, GameServer& server) {
            const War& war = CurrentWar(server);
            const War::Sector& sector = *std::ranges::find_if(war.Sectors(), [&](const War::Sector& one) {
                return !war.FindBattle(one.eventId) &&
                       war.AccessTo(one.eventId, GUID(player.Id()), 0) == StartMatchResult::SUCCESS;
            });
            target = sector.eventId;
            MatchTerms terms = BattleKinds::At(sector.kind).TermsOn(0, {});
            int slot = 0;
            for (const auto& card :
                 ComputerHands(terms.races, terms.maxHandRating, terms.requirements.get()).Choose(1, 1)) {
                auto given = GiveCard(player, card->CardData(), server.Now());
                StoreUpgrades(*given, *card);
                // The record is made from the card the server has just given, so the hand consists
                // of cards the player owns there.
                hand.SetCard(slot++, std::make_shared<CardRecord>(*given, server.Now()));
            }
        });
        // The cards were given behind the running game's back; it has to load the player again to
        // know them.
        Restart();
    }
    std::shared_ptr<ClubsWarMapSector> Attack() {
        std::shared_ptr<ClubsWarMapSector> sector = Clubs().War().WarMap()->FindSector(target);
        EXPECT_THAT(Clubs().War().GetPlayableWarMapSectorList(), Contains(sector));
        Clubs().RequestStartMatchRegistration(hand, sector->m_eventId, [&](auto answer) { Take(*sector, *answer); });
        // The map's message and the answer to the request come separately, in either order. The
        // callback refers to the local sector, so this function must not return before it has run.
        WaitUntil("the battle has begun", [&] { return sector->m_currentState == State::CONTESTED && hasOffer; });
        return sector;
    }
    // Does what the opponents' screen would do: stores the opponents in the event, selects the
    // first and keeps the challenge set's id. It serves the answers to registration and to
    // matchmaking, and needs both fields to be present in them.
    void Take(const ClubsWarMapSector& sector, const auto& offer) {
        EventGL& event = *sector.m_clubEvent->EventGL();
        event.OnNetworkRefreshOpponentData(*offer.opponents);
        event.m_selectedOpponentIndex = 0;
        event.m_challengeSetGuid = GUID(*offer.challengeSetId);
        hasOffer = true;
    }
    // The first race after Attack uses the offer that came with the registration. Later ones have
    // to ask for opponents first, because resolving a match uses up its offer.
    void Race(const ClubsWarMapSector& sector) {
        if (!hasOffer) {
            Clubs().RequestStartMatchmaking(hand, sector.m_eventId, [&](auto answer) { Take(sector, *answer); });
            WaitUntil("opponents are offered", [&] { return hasOffer; });
        }
        // Clearing the flag tells the wait below that the answer is here, and makes the next Race
        // ask for new opponents.
        Clubs().RequestResolveMatch(*sector.m_clubEvent, hand, Me(), [&](auto) { hasOffer = false; });
        WaitUntil("the match is resolved", [&] { return !hasOffer; });
    }
    /// Waits until the reward's screen is requested, and presses its button.
    template <class Reward>
    std::shared_ptr<Reward> TakeReward(Ear& screens) {
        WaitUntil("a reward is shown", [&] { return screens.last.As<Reward>(); });
        // Emptying `last` makes the next call wait for a new reward instead of finding this one
        // again. The ear must have been listening before the reward was requested.
        auto reward = std::exchange(screens.last, {}).Share<Reward>();
        Route(UIEventCode::ClubEventScreen_ClaimRewardButtonClick, reward->m_id);
        Wait(1s);
        return reward;
    }
    // Hands a frame to the open map socket's handler as if the server had sent it. A JSON string
    // is passed on as raw text, so that a broken frame such as {"Messa stays broken; dump would
    // put it in quotes and make it valid. The socket must be open.
    void Hear(const Json& frame) {
        const ClubSocket& open = Clubs().WarMapSocket();
        open.handler->OnDataReceiveSuccess(*open.socket, frame.is_string() ? frame.get<std::string>() : frame.dump(),
                                           "");
    }

    GUID target;
    Hand hand;
    // True from the moment an offer is stored in the event until its match is resolved.
    bool hasOffer = false;
};

TEST_F(ClubsManagerTest, FightsAWarFromJoiningAFactionToTheSeasonsReward) {
    Give(gifts::Level(500));
    ReachHome();
    // The player has no faction yet, but the target is chosen for faction 0. The journey therefore
    // joins the first faction on the list below.
    ChooseTarget();
    Tap("Modes/Events");
    See("PickEventMatchScreen");
    WaitUntil("the factions have arrived", [] { return Clubs().AllJoinableClubEventFactions().size() == 3; });
    // Level 150 is the lowest that may play, so both sides of the limit are tried.
    EXPECT_TRUE(Clubs().CanPlayClubs(150, 0));
    EXPECT_FALSE(Clubs().CanPlayClubs(149, 0));
    GUID red = Clubs().AllJoinableClubEventFactions().front().m_guid;
    Clubs().RequestJoinFaction(red, nullptr);
    WaitUntil("it is joined", [] { return Clubs().War().HasJoinedFaction(); });
    FetchWarMap(*this);
    EXPECT_TRUE(Clubs().War().HasJoinedCurrentSeason());
    ShowMap();
    AgreeOnWarMap(*this);

    Ear rewards({UIEventCode::ClubEvent_RequestShowEndOfEventRewardScreen,
                 UIEventCode::ClubEvent_RequestShowEndOfSeasonRewardScreen});
    std::shared_ptr<ClubsWarMapSector> sector = Attack();
    std::shared_ptr<ClubEvent> battle = sector->m_clubEvent;
    // Whoever fights in a battle can't attack anywhere else, so the list shrinks to this one
    // sector.
    EXPECT_THAT(Clubs().War().GetPlayableWarMapSectorList(), ElementsAre(sector));
    Clubs().RequestLeaderboardRefresh(*battle);
    // The first round uses the offer from Attack and the other eight ask for their own. With the
    // race after the second game's arrival this makes ten matches.
    for (int match = 0; match < 9; ++match) {
        Race(*sector);
    }
    AgreeOnWarMap(*this);
    int score = battle->EventGL()->m_leaderboardData.EntryOf(Me())->m_eventScore;
    EXPECT_GT(score, 1000);
    // Points and players must both match: the sum alone could agree while an entry without points
    // is still to come.
    WaitUntil("the leaderboard adds up to the balance", [&] {
        return battle->GetAttackerPoints(ClubEvent::CountFrom::Leaderboard) == battle->GetAttackerPoints() &&
               battle->EventGL()->m_leaderboardData.Count() == sector->TotalPlayerCount();
    });
    Wait(10s);
    EXPECT_LT(battle->GetDefenderHoldingTimeSecs(), battle->GetAttackerHoldingTimeSecs() - 10);

    Second().Play("give level 150\ngive faction 1\nhome\nfetch war map");
    Race(*sector);
    // A player of another faction, in a game of their own, must see the score the server has after
    // the last race.
    Second().Play(fmt::format("see battle {} {}",
                              DesignTable<ClubsSectorReferenceList>()->GetSectorName(sector->m_x, sector->m_y),
                              WarOnServer().FindBattle(battle->Id())->ArmyOf(kAttackers).score));

    // The battle takes far longer than other things waited for, so the limit is raised for this
    // one wait and lowered again after it.
    SetPatience(20min);
    WaitUntil("the battle has ended", [&] { return sector->m_currentState == State::ENDED; });
    SetPatience(1min);
    // The countdown's end locks the map until the server's result has come and named the sector's
    // owner.
    EXPECT_TRUE(Clubs().War().IsMapLocked());
    WaitUntil("the sector is taken", [&] { return sector->m_ownerId == red; });
    EXPECT_FALSE(sector->IsInCooldown() || Clubs().War().IsMapLocked()) << "its tile plays the result first";
    // Noted before the reward is taken, so that the difference must be exactly the cash in the
    // prize.
    int cash = *PlayerOnServer().Get<UserDto>().softCurrency1;
    auto won = TakeReward<EndOfEventReward>(rewards);
    // The cooldown, which was still held back while the result waited to be shown, has now begun.
    EXPECT_TRUE(sector->IsInCooldown());
    EXPECT_TRUE(won->m_isWinner);
    EXPECT_EQ(won->m_participation, 4);
    EXPECT_EQ(*PlayerOnServer().Get<UserDto>().softCurrency1 - cash, won->m_prize.GetPrizeValue(PrizeType::Cash));
    // The player joined this season without points, so the total equals this first prize.
    EXPECT_EQ(Clubs().GetClubEventPlayerFaction()->m_factionPoints,
              won->m_prize.GetPrizeValue(PrizeType::FactionPoints));
    EXPECT_FALSE(Clubs().War().DidPlayerJoinClubEvent(battle->Id()));
    Json told = LastReported("ClubEvent.ClaimPrize");
    EXPECT_THAT(told, Says({{"Outcome", "Win"}, {"ParticipationTier", "4"}}));
    // Adds up the entries whose key ends with the kind, as a report may list several prizes of one
    // kind. Values of 100 and 50 under two keys ending in ".Cash" give 150. It refers to `told`,
    // so after the new assignment below it reads the season's report.
    auto sumTold = [&](const std::string& kind) {
        int sum = 0;
        for (const auto& entry : told.items()) {
            sum += entry.key().ends_with(kind) ? std::stoi(entry.value().get<std::string>()) : 0;
        }
        return sum;
    };
    EXPECT_EQ(sumTold(".Cash"), won->m_prize.GetPrizeValue(PrizeType::Cash));
    EXPECT_EQ(sumTold(".ClubPoints"), won->m_prize.GetPrizeValue(PrizeType::FactionPoints));

    Ear end({GameEventCode::ClubEvent_SeasonEnded});
    // The active season is a different one once the new map has come, so the old id is kept for
    // the comparisons.
    GUID season = Clubs().War().ActiveSeason()->m_factionSeasonId;
    // Stops a quarter of an hour before the season's end, when the map must be locked already. The
    // next wait goes two seconds past the end.
    Wait(Duration(WarState::GetTimeLeftForSeason(*Clubs().War().ActiveSeason()).TotalSeconds()) - 15min);
    AgreeOnWarMap(*this);
    EXPECT_TRUE(Clubs().War().IsMapLocked());
    Wait(15min + 2s);
    WaitUntil("the season has ended", [&] { return !end.Take().empty(); });
    See("CLUB_SEASON_END_POPUP_MESSAGE");
    Wait(1s);
    Back();
    ReachHome();
    Tap("Modes/Events");
    See("PickEventMatchScreen");
    Route(UIEventCode::ClubEvent_RequestShowWarMapScreen);
    auto last = TakeReward<EndOfSeasonReward>(rewards);
    EXPECT_EQ(last->m_id, season);
    told = LastReported("ClubSeason.ClaimPrize");
    EXPECT_THAT(told, Says({{"ClubName", "CLUB_NAME_RED"}, {"Outcome", std::to_string(last->FactionPosition())}}));
    EXPECT_EQ(sumTold(".Gold"), last->m_prize.GetPrizeValue(PrizeType::Gold));
    AgreeOnWarMap(*this);
    EXPECT_NE(Clubs().War().ActiveSeason()->m_factionSeasonId, season);
    EXPECT_FALSE(Clubs().War().HasUnclaimedSeasonPrize() || Clubs().IsRequestShowWarMapScreenInQueue());
    // The game now has to build its state from what the server stored, which shows that the claims
    // were kept there too.
    Restart();
    AgreeWithServer();
}

TEST_F(ClubsManagerTest, HasTheServersMapAfterLostMessagesACutSocketAndARestartOfTheServer) {
    ArriveAsRed();
    std::shared_ptr<ClubsWarMap> first = Clubs().War().WarMap();
    Wait(2s);
    // A lost message shows only when a later one arrives; the attack right after it makes sure
    // that one does.
    Disturb(R"({"path": "api/clubevents/map", "lost": true})");
    GUID battle = Attack()->m_eventId;
    AgreeOnWarMap(*this);
    Disturb(R"({"path": "api/clubevents/map", "lost": true, "skip": 1, "times": 3})");
    Wait(9min);
    AgreeOnWarMap(*this);
    EXPECT_EQ(Clubs().War().WarMap(), first) << "replays were enough";

    Ear trouble({GameEventCode::ClubEvent_SocketClosedError});
    CutSockets();
    Wait(1s);
    // One cut is told once. Take also empties the list, so the check further down hears only what
    // the failed attempts to connect might add.
    EXPECT_EQ(trouble.Take().size(), 1u);
    EXPECT_TRUE(Clubs().HasGameSocketConnectionIssue());
    KillServer();
    ShowMap();  // the map connects again, and keeps trying
    // The server stays away for these seconds, so the map's attempts to connect have to fail for a
    // while before one succeeds.
    Wait(7s);
    StartServer();
    WaitUntil("a new map has come", [&] { return Clubs().War().WarMap() != first; });
    AgreeOnWarMap(*this);
    EXPECT_THAT(trouble.Take(), IsEmpty());
    EXPECT_FALSE(Clubs().HasGameSocketConnectionIssue());
    // The battle may have ended while the connection was gone, so the server decides which answer
    // is right.
    EXPECT_EQ(Clubs().War().DidPlayerJoinClubEvent(battle), WarOnServer().RunningBattleOf(Me()) != nullptr);
}

TEST_F(ClubsManagerTest, ARequestForTheMapThatFailsSaysWhyAndLeavesNothingBehind) {
    Give(gifts::Level(150), gifts::Faction(0));
    ReachHome();
    // Hears both outcomes, so an unexpected success ends the wait at once and then fails the
    // comparison of the reason.
    Ear outcome(
        {UIEventCode::ClubEvent_RequestShowWarMapScreen_Fail, UIEventCode::ClubEvent_RequestShowWarMapScreen_Success});
    using enum ShowMapFailReason;
    // Four refusals in a row use up the attempts to connect. In the second case the connection
    // isn't disturbed, but the season's answer has no data for the player.
    for (auto [rule, reason] :
         {std::pair(R"({"path": "api/clubevents/map", "status": 503, "times": 4})", RECONNECT_TIMEOUT),
          {R"({"path": "api/game/factionseason/join", "with": {"factionSeasonPlayerData": null}})",
           JOIN_SEASON_NO_PLAYER_DATA}}) {
        Disturb(rule);
        Route(UIEventCode::ClubEvent_RequestShowWarMapScreen);
        WaitUntil("it has ended", [&] { return !outcome.Take().empty(); });
        EXPECT_EQ(outcome.last.As<ShowMapFailReason>(), reason);
        Wait(1s);
        // Input is blocked while the map is being requested, so a failure that forgot to release
        // it would leave the player stuck.
        EXPECT_TRUE(CanTap("Options"));
        EXPECT_FALSE(Clubs().HasWarMapWork() || Clubs().WarMapSocket().socket);
    }

    // A single refusal leaves the request running, which gives the journey time to cancel it
    // halfway.
    Disturb(R"({"path": "api/clubevents/map", "status": 503})");
    Route(UIEventCode::ClubEvent_RequestShowWarMapScreen);
    Wait(1s);
    EXPECT_FALSE(CanTap("Options"));
    Route(UIEventCode::Screen_HasTransitionedIn, Clubs().TopScreen());  // the home screen cancels the connection
    Wait(1s);
    EXPECT_TRUE(CanTap("Options"));
    EXPECT_FALSE(Clubs().HasWarMapWork());

    Ear trouble({GameEventCode::ClubEvent_SocketClosedError});
    Disturb(R"({"path": "api/clubevents/map", "broken": true})");
    FetchWarMap(*this);
    Wait(1s);
    EXPECT_THAT(trouble.Take(), IsEmpty()) << "a second try has made up for it";
}

TEST_F(ClubsManagerTest, ARewardThatWaitsComesAfterTheMapFromOtherScreensAndOutlastsAFailedClaim) {
    ArriveAsRed();
    Race(*Attack());
    Quit();
    // The battle ends while the game isn't running, so its prize is still unclaimed at the next
    // start.
    Wait(30min);
    ReachHome();
    Ear rewards({UIEventCode::ClubEvent_RequestShowEndOfEventRewardScreen});
    FetchWarMap(*this);
    ASSERT_TRUE(Clubs().War().HasUnclaimedEndOfEventPrize());

    // Must be in place before the map is shown, because that starts the claim.
    Disturb(R"({"path": "api/game/claimclubeventprize", "status": 400})");
    Ear failure({GameEventCode::Network_RequestFailed});
    Game::Find<IScreenManager>()->ShowScreen("ClubsMapScreen");
    WaitUntil("the claim has failed", [&] { return !failure.Take().empty(); });
    Wait(1s);
    // The prize may be forgotten only after a successful claim, or the second attempt below would
    // have nothing to show.
    EXPECT_TRUE(Clubs().War().HasUnclaimedEndOfEventPrize());

    Route(UIEventCode::ClubEvent_RequestShowWarMapScreen);
    // One race gives participation 1, where the ten of the long journey gave 4.
    EXPECT_EQ(TakeReward<EndOfEventReward>(rewards)->m_participation, 1);
    EXPECT_FALSE(Clubs().War().HasUnclaimedEndOfEventPrize());
}

TEST_F(ClubsManagerTest, ARequestFromALinkEntersTheModeAndHasItsRewardAfterTheMap) {
    ArriveAsRed();
    Race(*Attack());
    Quit();
    Wait(30min);
    ReachHome();
    Tap("Modes/Events");
    See("ClubTile");

    // One ear listens for both events, because the order between them is what counts.
    Ear ear({UIEventCode::ClubEvent_RequestShowWarMapScreen_Success,
             UIEventCode::ClubEvent_RequestShowEndOfEventRewardScreen});
    Route(UIEventCode::ClubEvent_RequestShowWarMapScreenFromDeepLink);
    Tap("ClubEventRewardScreen/Claim");
    See("ClubsMapScreen");
    EXPECT_THAT(ear.TakeNames(), ElementsAre("ClubEvent_RequestShowWarMapScreen_Success",
                                             "ClubEvent_RequestShowEndOfEventRewardScreen"));
}

TEST_F(ClubsManagerTest, DropsWhatCannotBeUsedAndGoesOn) {
    struct Faulty : ClubSocketCommand {
        ExecuteResult Execute(ClubsManager&) override { throw std::runtime_error("Faulty"); }
    };
    ArriveAsRed();
    // Announced beforehand, so that the error doesn't fail the test. The spawn accepted at the end
    // shows that the queue survived the exception.
    ExpectError("Faulty");
    Clubs().EnqeueClubSocketCommand(std::make_shared<Faulty>());

    Ear spawns({GameEventCode::ClubEvent_Spawned});
    Json event = {{"id", GUID::Generate()},
                  {"seasonId", Clubs().War().ActiveSeason()->m_factionSeasonId},
                  {"eligibilityCardGroupIds", Json::array()},
                  {"eligibilityCardGroupCardsRequired", Json::array()},
                  {"maxHQ", 1},
                  {"prizesAwarded", false},
                  {"bucketSize", 2},
                  {"eventBonusPointMultiplier", 100}};
    auto spawn = [](Json clubEvent, int x) -> Json {
        return {{"MessageId", 0},
                {"MessageType", 1000},
                {"Message", {{"ClubEvent", clubEvent}, {"Sector", {{"x", x}, {"y", 0}}}}}};
    };
    // In turn: text that breaks off, an array instead of an object, a frame without type and
    // content, a missing event, and two places beyond the map's edges.
    for (const Json& frame : {Json("{\"Messa"), Json("[]"), Json{{"MessageId", 1}}, spawn(nullptr, 0), spawn(event, 11),
                              spawn(event, -1)}) {
        Hear(frame);
    }
    // Frames take effect through the queue and not within Hear, so the silence means something
    // only after a wait.
    Wait(0.5s);
    EXPECT_THAT(spawns.Take(), IsEmpty());
    // The same event at a place on the map is accepted, so the two before it failed because of
    // their sector alone, and left nothing behind that blocks its id.
    Hear(spawn(event, 0));
    Wait(0.2s);
    EXPECT_EQ(spawns.Take().size(), 1u);
}

TEST_F(ClubsManagerTest, ABattleThatOnlyTheGamesCountdownHasEndedGoesOn) {
    ArriveAsRed();
    std::shared_ptr<ClubsWarMapSector> sector = Attack();
    Route(UIEventCode::ClubEvent_CurrentlyViewing, sector->m_eventId);
    // Made after the viewing was routed, so the one it hears is sent by the game when the battle
    // ends.
    Ear ear({GameEventCode::ClubEvent_Ended, UIEventCode::ClubEvent_CurrentlyViewing});
    // Only the game gets this report; the server's battle is untouched. One side lacks 50 ms of
    // the holding time, which the game's own countdown uses up within the eight frames.
    Hear({{"MessageId", 0},
          {"MessageType", 1005},
          {"Message", ClubEventBalanceOfPowerUpdateMessage{
                          sector->m_eventId, {0, 5000}, {5000, war_rules::kHoldingTime * 1000 - 50}, {3, 4}}}});
    GetLookout().RunFrames(8);
    EXPECT_EQ(sector->m_clubEvent->GetAttackerHoldingTimeSecs(), war_rules::kHoldingTime - 5);
    EXPECT_THAT(ear.TakeNames(), ElementsAre("ClubEvent_CurrentlyViewing", "ClubEvent_Ended"));
    EXPECT_TRUE(Clubs().War().IsMapLocked());

    // The next real report still has the battle running, and must undo both the ended state and
    // the lock.
    WaitUntil("the server's report has corrected it", [&] { return sector->m_currentState == State::CONTESTED; });
    EXPECT_FALSE(Clubs().War().IsMapLocked());
    EXPECT_TRUE(Clubs().War().CalculateCanPlayClubEvent(sector->m_eventId));
}

TEST_F(ClubsManagerTest, TellsTheAnalyticsWhoFightsWhomAndWhere) {
    ArriveAsRed();
    std::shared_ptr<ClubsWarMapSector> sector = Attack();
    Race(*sector);
    AnalyticsPayload entry = Clubs().ClubsAnalyticsHelper()->AddEventRegisterParameters({}, sector->m_eventId);
    EXPECT_EQ(*entry.Find("Role"), "Attack");
    EXPECT_EQ(*entry.Find("ClubName"), "CLUB_NAME_RED");
    // The sector may belong to either of the other two factions, so both names are accepted.
    EXPECT_THAT(*entry.Find("OpponentClubName"), testing::AnyOf("CLUB_NAME_YELLOW", "CLUB_NAME_BLUE"));
    EXPECT_EQ(&SectorNamed(*entry.Find("Sector")), sector.get());
    EXPECT_EQ(*Clubs().ClubsAnalyticsHelper()->AddMatchCompleteParameters({}, sector->m_eventId).Find("Score"),
              std::to_string(sector->m_clubEvent->EventGL()->m_leaderboardData.EntryOf(Me())->m_eventScore));
    // An event the war doesn't know adds no parameters, instead of empty ones.
    EXPECT_EQ(Clubs().ClubsAnalyticsHelper()->AddMatchCompleteParameters({}, GUID::Generate()).size(), 0u);

    HighestScoreMatchResolver drawn;
    // Race has its matches resolved without playing them, so the events of a played match are sent
    // by hand. The resolver has no scores, which counts as a draw.
    Route(AnalyticsEventCode::Match_Start, sector->m_clubEvent->EventGL());
    Route(GameEventCode::Match_Result, MatchResultData{sector->m_clubEvent->EventGL(), {}, {}, {}, drawn});
    EXPECT_EQ(LastReported("ClubEvent.Register")["Role"], "Attack");
    EXPECT_EQ(LastReported("ClubEvent.Start")["EventId"], sector->m_eventId.ToString());
    EXPECT_EQ(LastReported("ClubEventMatch.Complete")["MatchWon"], "Draw");
    EXPECT_EQ(LastReported("ClubEventMatch.Complete")["ClubName"], "CLUB_NAME_RED");
}

TEST_F(ClubsManagerTest, TheDictionaryClientCopiesAnswersAndMarksFailures) {
    Give(gifts::Level(150), gifts::Faction(0));
    RestClubsNetworkInterface rest;
    MockClubsNetworkInterface mock;
    // The routines write their answers here while the test waits. Shared ownership keeps the
    // objects alive for as long as a routine needs them.
    auto early = std::make_shared<Json>(), joined = std::make_shared<Json>(), canned = std::make_shared<Json>();
    ExpectError("not currently logged in");
    ExpectError("Error syncing to server 0");
    Start();
    Wait(0.5s);
    // Sent before the login is through, so it has to end with an error code; the same request
    // after ReachHome succeeds.
    Game::Get()->StartRoutine(rest.joinSeason(early));
    ReachHome();
    Game::Get()->StartRoutine(rest.joinSeason(joined));
    Game::Get()->StartRoutine(mock.sync(canned));
    Wait(2s);
    EXPECT_TRUE(early->contains("errorCode"));
    EXPECT_TRUE(joined->contains("factionSeasonPlayerData") && !joined->contains("errorCode"));
    EXPECT_EQ(canned->at("sectors").size(), 91u);
}

}  // namespace
}  // namespace gridlane
