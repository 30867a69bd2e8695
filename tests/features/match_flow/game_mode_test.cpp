// Tests what all modes share, in the whole game with its server. The campaign stands for all of them.
#include "cards/card_data_utils.h"
#include "cards/card_drop_data.h"
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/program/random.h"
#include "engine/view/light.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/match_screen_controllers.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/star_bar.h"
#include "foundation/events/event_router.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/match.h"
#include "match/engine/match_utils.h"
#include "match/events/event_gl.h"
#include "match/prizes/match_prize_record.h"
#include "match/races/challenge_set_list.h"
#include "network/corvex_backend.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "server/matches/matches.h"
#include "server/matches/prize_boards.h"
#include "spare/features/mini_game_mode_manager_base.h"
#include "tests/cards/test_deck.h"
#include "tests/server/asking_player.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/match.h"

namespace gridlane {
namespace {

using ::testing::Each;
using ::testing::ElementsAre;
using ::testing::EndsWith;

// Runs the whole game against its server and checks that the two agree on scores, races left and
// prize picks, and that the hand, its complaints and its saved form behave as a mode needs. The
// fixture gives the player cards on the server, starts the game, then looks up the running match
// and campaign mode, which the tests share through its fields. Some tests steer the match directly
// by changing its state, others route events or tap through the screens. A test that stops the
// game has to call StartTheGame before it uses match or mode again. The star bar test at the end
// needs no running game.
class GameModeTest : public JourneyTest {
protected:
    // The cards are made on the server, and their DTOs are collected in given through the captured
    // reference. They are turned into the hand after the game has started, in the order in which
    // they were made.
    GameModeTest() {
        RecordList<CardRecordDto> given;
        Give([&given](ServerPlayer& player, GameServer& server) {
            // Indices 0 to 4 pick five different entries among the cars rated 19. The tests of
            // requirements count on that rating.
            for (size_t car = 0; car < 5; ++car) {
                given.push_back(GiveCard(player, *CarRated(19, car), server.Now()));
            }
        });
        Give(gifts::AllUpgradedAtRandom());  // enough for three stars in the first match
        StartTheGame();
        hand = CardDataUtils::CardRecordListFromDtoConvertion(given);
    }
    // ReachHome comes first, because the match and the mode are looked up in the running game.
    // After a kill or a quit this fetches them from the new run.
    void StartTheGame() {
        ReachHome();
        match = Game::Match();
        mode = Game::Find<CampaignModeManager>();
    }
    // Looks the player up by id on the server at each call, so a test reads and changes what the
    // server holds, not what the game shows.
    AskingPlayer Player() { return {Server(), Server().GetPlayers().Find(PlayerOnServer().Id())}; }
    // Filters a copy of the normal cards by hand rating and returns the one at index among those
    // left, in the order of the design table. There must be more than index cars of that rating.
    static const CardData* CarRated(int rating, size_t index) {
        CardDataList cars = DesignTable<CardList>()->NormalCards();
        std::erase_if(cars, [rating](const CardData* car) { return car->HandRating() != rating; });
        return cars.at(index);
    }
    // Relies on the server appending a new card to the player's list: the last entry is the one
    // just given. The record is built from it and so carries a GUID that the server knows.
    std::shared_ptr<CardRecord> GiveOne(const CardData& car) {
        Player().Give(car);
        return std::make_shared<CardRecord>(*Player()->Get<PlayerCards>().cards->back());
    }
    // Finds the first card of the hand by GUID in the server's list and reads its races until
    // service. The card must still belong to the player.
    int RacesLeft() {
        auto cards = *Player()->Get<PlayerCards>().cards;
        return *(*std::ranges::find(cards, hand[0]->Guid(), [](const auto& card) {
                    return GUID(*card->cardRecordId);
                }))->racesTilService;
    }

    /// The cards of the hand, from the running game's deck.
    CardRecordList KeptHand() const {
        // Asks the deck service by GUID at each call, so the result fits the present run of the
        // game even though hand was built in the constructor.
        CardRecordList kept;
        for (const std::shared_ptr<CardRecord>& card : hand) {
            kept.push_back(Game::Find<IPlayerDeckService>()->GetKeptCard(card->Guid()));
        }
        return kept;
    }
    /// Sets the cards in reverse order: the last one against the first race.
    void SetCardsBackwards(const CardRecordList& cards) {
        for (size_t slot = 0; slot < cards.size(); ++slot) {
            // With five cards, slot 0 goes to race 4, slot 1 to race 3 and slot 4 to race 0. An
            // order that differs from that of the slots shows whether the two are ever mixed up.
            match->PlayerHand()->PlayCard(cards[slot], static_cast<int>(cards.size() - 1 - slot));
        }
        // The play order has to outlast this call: it is sent to the server as a list of GUIDs
        // before the first race is resolved in the game.
        match->PlayerHand()->ResetHasBeenPlayedButKeepPlayOrderIndex();
    }
    // Inactive::Include finds the screen even while its object is switched off.
    static IPickPlayerDeckScreen& HandScreen() { return *Scene::Find<UIPickPlayerDeckScreen>(Inactive::Include); }
    /// Returns the message of the open popup, and closes it.
    std::string ReadMessage() {
        // The text has to be read before the tap, which closes the popup.
        std::string text = Read("MessagePopup/Message");
        Tap("BUTTON_OK");
        return text;
    }

    Ref<Match> match;
    Ref<CampaignModeManager> mode;
    // Five records in the order given. They are made from the server's DTOs; where the deck's own
    // records are needed, KeptHand looks them up.
    CardRecordList hand;
};

// Each round plays one random match on the server, hands the server's round data to the game and
// lets the game score the same races. The round number chooses the case by its remainders: by 2 an
// event or a plain match, by 3 the pool of cars, by 5 how many races are watched. These combine to
// 30 cases, so 150 rounds meet each of them five times.
TEST_F(GameModeTest, GameAndServerAgreeOnEveryScoreWatchedOrSkipped) {
    // A fixed seed repeats the random picks, so the match number in a failure message leads to the
    // same match in the next run.
    Random::Seed(25);
    // Raised beforehand, because the loop plays 150 matches on the server for one player.
    Player().Do([](Call& call) { call.player->Change<UserDto>().raceQuota = 500; });
    auto event = std::make_shared<EventGL>();
    event->m_eventData = {.m_bonusPointRequirement = DesignTable<CardGroupList>()->Data().at(3).Guid(),
                          .m_bonusPointMultiplier = 135};
    for (int round = 0; round < 150; ++round) {
        // A copy, since the multiplier is changed below and the design table must stay as it is.
        // The match is given its address, so it has to live through the round.
        MatchData row = Random::Pick(DesignTable<MatchList>()->Matches());
        const bool isOfEvent = round % 2 == 0;
        // An event round keeps the multiplier at 1 and gets its extra points from the bonus; a
        // plain round has a random multiplier and no bonus. A mismatch thus points to one of the
        // two.
        row.m_scoreMultiplier = isOfEvent ? 1 : Random::Range(0.5f, 2.f);
        const std::vector<const CardData*>& cars = round % 3 == 0
                                                       ? DesignTable<CardList>()->NormalCards()
                                                       : DesignTable<CardList>()->GetNormalCardsForTier(row.Tier());
        CardRecordList cards(5);
        // The cards are given on the server first, since the server is later sent nothing but
        // their GUIDs.
        std::ranges::generate(cards, [&] { return GiveOne(*Random::Pick(cars)); });
        // A plain round sets no event and expects no bonus, so the event of the round before must
        // be gone by the time SetupMatch runs. Resetting and selecting the match therefore come
        // before the event is set.
        match->ResetMatch();
        match->SetSelectedMatch(&row);
        if (isOfEvent) {
            match->OpponentHand()->SetCards(row.GetOpponentData()->HandCardRecords());
            match->SetSelectedEvent(event);
        }
        match->SetupMatch(cards);
        SetCardsBackwards(cards);

        MatchTerms terms = MatchTerms::Of(MatchMode::Festival, row);
        // The cars are picked at random and may not meet the requirements of the match, which
        // would keep it from being played.
        terms.requirements = nullptr;
        // The event names a card group for its bonus and has no flexible criteria, so no filtering
        // manager is passed.
        terms.bonus = isOfEvent ? MatchBonus::Of(*event, nullptr) : MatchBonus();
        std::shared_ptr<MatchResultDto> sent;
        Player().Do([&](Call& call) {
            // Writing the result and reading it back gives the game the values in the form in
            // which they travel, and not the server's own objects.
            sent = ReadRecord<MatchResultDto>(WriteRecord(
                *PlayMatch(call, terms, HandUtils::GeneratePlayOrderedHandCardGuids(*match->PlayerHand())).resultData));
        });
        // Has to come before the first ResolveChallenge, as the races are to be scored from the
        // server's data.
        MatchUtils::ReceiveNetworkResolveRoundData(sent->roundData);

        // Round 7 has the remainder 2: races 0, 1 and 2 are watched and the other two skipped.
        for (int race = 0, lastWatched = round % 5; race <= lastWatched; ++race) {
            // Card 4 - race matches the order set by SetCardsBackwards and sent to the server. Any
            // other index would race a different card than the server did.
            match->SelectCardForChallenge(4 - race, race, false);
            match->ChangeState(MatchState::ResolveChallenge);
            race < lastWatched ? match->ChangeState(MatchState::NextRound) : match->SkipMatch(true);
        }
        const MatchResolver& score = *match->CurrentMatchResolver();
        ASSERT_TRUE(std::ranges::equal(score.ChallengeScoreDeltas(), *sent->roundScores)) << "match " << round;
        ASSERT_EQ(score.PlayerScore(), sent->playerScore);
        // One '0' stands for each watched race and one '1' for each skipped one. For round 7 that
        // is "000" and "11", so "00011".
        ASSERT_EQ(score.ChallengeFastForward(), std::string(round % 5 + 1, '0') + std::string(4 - round % 5, '1'));
    }
}

// The first of three picks is made before the visit, so two must be left both before and after it.
// If the screen counted anew on its return, it would ask for three.
TEST_F(GameModeTest, AVisitToTheOptionsBringsNoPickBack) {
    ReachMatch(*this, 1);
    Route(UIEventCode::Hand_SetWithCards, KeptHand());
    PlayMatch(*this);
    Tap("@0.5,0.05");
    See("CardAwardScreen");
    PickPrize(*this);
    See("CardAwardPopup");
    Back();
    See(Localisation::LocaliseFormat("PICK_MULTIPLE_CARDS", 2));
    Game::Find<IScreenManager>()->ShowScreen("OptionsScreen");
    See("OptionsScreen");
    Back();
    See(Localisation::LocaliseFormat("PICK_MULTIPLE_CARDS", 2));
    PickPrizes(*this);
}

// The same match is started twice, and the game is killed around the resolve call: first before
// the server handles it, then after. The first case must change nothing on the server, which is
// why racesBefore still holds for the second. There one race is charged and three picks are kept,
// although the game never got to show the result.
TEST_F(GameModeTest, AKillBeforeTheResolveCostsNothingAndOneAfterItKeepsThePicks) {
    const int racesBefore = RacesLeft();
    for (auto [kill, racesLost, picks] : {std::tuple(&Journey::KillBefore, 0, 0), {&Journey::KillAfter, 1, 3}}) {
        ReachMatch(*this, 1);
        // KeptHand is asked inside the loop, because the second case runs in a game that was
        // started again.
        Route(UIEventCode::Hand_SetWithCards, KeptHand());
        Tap("GoButton");
        (this->*kill)("api/game/resolvecampaignmatch_v3");
        PlaceCards(*this);
        Wait(5s);
        // An assertion, since the restart below makes sense only if the kill has really ended the
        // game.
        ASSERT_FALSE(IsRunning());

        StartTheGame();
        Wait(1s);
        std::string board = DesignTable<MatchList>()->Matches().at(0).Guid().ToString();
        EXPECT_EQ(FindPrizeBoard(PlayerOnServer(), board)->prizePicksAwarded, picks);
        EXPECT_EQ(RacesLeft(), racesBefore - racesLost);
        // QuitMatch tells whether there was a match to quit. After the restart there must be none,
        // even where the match was never resolved.
        Player().Do([](Call& call) { EXPECT_FALSE(QuitMatch(call, MatchMode::Campaign)) << "none is left open"; });
    }
}

TEST_F(GameModeTest, ThePlayerIsToldWhatIsWrongWithTheHand) {
    ReachMatch(*this, 1);
    // Takes the controller that the open screen was shown with, so the test asks the one the
    // player would meet.
    auto& controller =
        *Game::Find<IScreenManager>()->TopScreen()->LastParameter().As<IUIPickPlayerDeckScreenControllerV2>();
    // CanPlayMatch opens the popup itself when it refuses. The lambda returns an empty text for a
    // hand that may play, and otherwise reads and closes the popup, so that the next call finds
    // none open.
    auto complaint = [&](const CardRecordList& cards) {
        match->PlayerHand()->SetCards(cards);
        return controller.CanPlayMatch(HandScreen()) ? "" : ReadMessage();
    };
    // Three cards are missing: the gap at slot 1 and the slots 3 and 4, which the list doesn't
    // reach. The steps are written out here because the popup must stay open for the picture.
    match->PlayerHand()->SetCards({hand[0], nullptr, hand[2]});
    EXPECT_FALSE(controller.CanPlayMatch(HandScreen()));
    See("MessagePopup");
    TakePicture("missing_cards");
    EXPECT_EQ(ReadMessage(), Localisation::LocaliseFormat("POPUP_HAND_MISSING_MULTIPLE_CARDS", 3));
    EXPECT_EQ(complaint({hand[0], hand[1], hand[2], hand[3]}), Localisation::Localise("POPUP_HAND_MISSING_ONE_CARD"));

    match->SetChallengeSetData(
        &*std::ranges::find(DesignTable<ChallengeSetList>()->Data(), "Lessons", &ChallengeSetData::Name));
    // With this challenge set, three cards spread over slots 0, 2 and 4 make a complete hand, so
    // the gaps are no ground for a complaint.
    CardRecordList threeWithGaps{hand[0], nullptr, hand[2], nullptr, hand[4]};
    EXPECT_EQ(complaint(threeWithGaps), "");
    // The list shares its records with hand, so the change reaches the card in slot 4 as well.
    hand[4]->SetServiceInterval(0);
    EXPECT_EQ(complaint(threeWithGaps),
              Localisation::LocaliseFormat("POPUP_HAND_CARDS_FUSING_SERVICING_LOCKED", hand[4]->CardData().Name()));
}

// A returned card makes the mode save the hand, but only while a hand is being picked. LoadHand
// then finds the saved cards in the deck it is given and leaves an empty slot for the rest.
TEST_F(GameModeTest, AHandIsRememberedWhileItIsPickedAndFallsBackToTheLastOfAnyMode) {
    TestDeck deck;
    deck.kept = hand;
    ReachFirstLocation(*this);
    match->PlayerHand()->SetCards({hand[0], nullptr, hand[2]});
    // The same event is sent twice in this test. Here no match has been chosen yet, so it must
    // save nothing.
    Route(UIEventCode::Card_Returned, std::make_shared<CardDropData>(*match, hand[1], nullptr));
    EXPECT_THAT(mode->LoadHand(deck), Each(nullptr)) << "no hand is being picked";

    Tap(MatchTile(*this, 1));
    See("PickPlayerDeckScreen");
    match->PlayerHand()->SetCards({hand[0], nullptr, hand[2]});
    Route(UIEventCode::Card_Returned, std::make_shared<CardDropData>(*match, hand[1], nullptr));
    Quit();
    StartTheGame();
    // The quit and the new start show that the hand was kept on the device. The three saved slots
    // come back as five, the last two empty.
    EXPECT_THAT(mode->LoadHand(deck), ElementsAre(hand[0], nullptr, hand[2], nullptr, nullptr));
    // DeleteHands can't be called from outside the mode. The using declaration makes it reachable,
    // and the pointer still has the type of the base class, so it can be called on the real mode.
    struct ModeWithEvents : GameModeManager {
        using GameModeManager::DeleteHands;
    };
    (*mode.*&ModeWithEvents::DeleteHands)({});
    // With the mode's own hand deleted, the last hand of any mode is used. The deck now lacks
    // hand[0], so slot 0 turns empty while hand[2] keeps its place.
    deck.kept = {hand[2]};
    EXPECT_THAT(mode->LoadHand(deck), ElementsAre(nullptr, nullptr, hand[2], nullptr, nullptr));

    ExpectError("The saved hands can't be read");
    // The text breaks off in the middle of an object. Such a store is logged, and the hand comes
    // back empty.
    CorvexPlayerPrefs::SetString("SavedPlayerHandStore" + CorvexBackend::Get()->UserId(),
                                 R"({"SavedPlayerHandCollections": [{"Name": 7)");
    EXPECT_THAT(mode->LoadHand(deck), Each(nullptr));
}

// ResolveLocalMatch tells the points of all five races in advance, without the server. Playing the
// cards in the order of the hand must then give the same points race by race.
TEST_F(GameModeTest, AMatchResolvedOnTheDeviceIsReplayedWithTheSamePoints) {
    match->SetSelectedMatch(&DesignTable<MatchList>()->Matches().at(3));
    match->SetupMatch(hand);
    std::vector<int> foreseen = match->ResolveLocalMatch();
    for (int race = 0; race < 5; ++race) {
        match->SelectCardForChallenge(hand[static_cast<size_t>(race)], false);
        match->ChangeState(MatchState::ResolveChallenge);
        match->ChangeState(MatchState::NextRound);
    }
    EXPECT_TRUE(std::ranges::equal(match->CurrentMatchResolver()->ChallengeScoreDeltas(), foreseen));
}

TEST_F(GameModeTest, TheBestOrderSetsTheOffRoaderAgainstTheDunes) {
    auto car = [](std::string_view model) {
        return std::make_shared<CardRecord>(
            *std::ranges::find(DesignTable<CardList>()->Data(), model, &CardData::Model));
    };
    match->SetChallengeSetData(
        &*std::ranges::find(DesignTable<ChallengeSetList>()->Data(), "Sand And Sea", &ChallengeSetData::Name));
    std::vector<int> best;
    // Four cards are alike and the one at index 2 differs. An order that begins with 2 therefore
    // sets that car against the first race.
    match->FindBestPlayOrder({car("Siskin"), car("Siskin"), car("Iwana"), car("Siskin"), car("Siskin")},
                             [&best](const std::vector<int>& order, int) { best = order; });
    // The order arrives through the callback, so best stays empty until the search is over.
    WaitUntil("the search is over", [&best] { return !best.empty(); });
    EXPECT_EQ(best.at(0), 2);
}

TEST_F(GameModeTest, BossesAreFoundByTheUnlockOrderOfTheirLocation) {
    using enum TutorialStory;
    ExpectError("Match: ");
    LocationData location;
    // The match keeps the address of this local object, so changing m_unlockOrder is enough to
    // move on to the next case.
    match->SetSelectedLocation(&location);
    // The names don't follow from the number: order 16 belongs to the picture
    // "FTUE_01_UK_Midlands". Order 31 has no boss and gives None twice and an empty name.
    for (auto [order, intro, beaten, image] :
         {std::tuple{15, LocationBossMonaco1, LocationBossMonaco1Beaten, "FTUE_15_Monaco_MonteCarlo_03"},
          {16, Location16Boss, Location16BossBeaten, "FTUE_01_UK_Midlands"},
          {30, Location30Boss, Location30BossBeaten, "FTUE_15_Monaco_MonteCarlo"},
          {31, None, None, ""}}) {
        location.m_unlockOrder = order;
        EXPECT_EQ(match->GetBossIntroTutorialStoryForSelectedLocation(), intro);
        EXPECT_EQ(match->GetBossBeatenTutorialStoryForSelectedLocation(), beaten);
        EXPECT_EQ(match->GetCurrentLocationBossBeatenFilename(), image);
    }
    // Takes the address back before location goes out of scope.
    match->SetSelectedLocation(nullptr);
}

TEST_F(GameModeTest, AFailedRequirementIsExplainedByItsKind) {
    SetLanguage("EN");  // the explanations are compared word for word
    auto needs = [](int count, std::string_view name) {
        const CardGroupData& group = *std::ranges::find(Game::CardGroupList()->Data(), name, &CardGroupData::Name);
        return std::make_shared<CardGroupMatchEligibility>(group.Guid(), &group, count);
    };
    auto explanation = [this](const MatchEligibilityList& failed) {
        MatchEligibilityUtils::ShowDefaultNotEligibleReason(failed, *Game::Find<IScreenManager>(),
                                                            *Game::Find<ILocalisationService>());
        // The popup with the store is left out in one case: a single failed requirement that asks
        // for upgraded cards. The lambda has to know which popup to read and close.
        bool offersTheStore = failed.size() > 1 || !failed[0]->IsUpgraded();
        if (!offersTheStore) {
            return ReadMessage();
        }
        std::string text = Read("NotEligiblePopup/Message");
        TakePicture(failed.size() > 1 ? "two_requirements" : "one_requirement");
        Tap("NotEligiblePopup/No");
        return text;
    };
    EXPECT_THAT(explanation({needs(1, "Classics")}), EndsWith(": CLASSICS."));
    EXPECT_EQ(explanation({needs(3, "Classics"), needs(1, "Upgraded")}),
              "Your hand needs cars of two kinds: CLASSICS X 3 and WITH UPGRADES X 1.");
    // Five is the whole hand, so the text says "All cars"; three of the same kind are given as a
    // number.
    EXPECT_EQ(explanation({needs(5, "Upgraded")}), "All cars in your hand must be of this kind: WITH UPGRADES.");
    EXPECT_EQ(explanation({needs(3, "Upgraded")}), "Your hand needs 3 cars of this kind: WITH UPGRADES.");
}

TEST_F(GameModeTest, AnEventsCriteriaAreAskedOfTheHandAndItsBonusCriteriaOfTheWinner) {
    auto criteria = [](const std::string& query, int count) {
        auto data = std::make_shared<FlexibleCriteriaData>();
        data->AddCriteria(query);
        data->AddCount(count);
        return data;
    };
    EventGL event;
    event.m_eventData = {.m_flexibleCriteria = criteria(R"("rq"<="19")", 5),
                         .m_bonusFlexibleCriteria = criteria(R"("rq">"19")", 1)};
    ICardFilteringManager& filtering = *Game::Find<ICardFilteringManager>();
    auto group = MatchEligibilityUtils::CreateMatchEligilityGroup(event, filtering, *Game::CardGroupList());
    EXPECT_TRUE(group->IsFlexibleCriteria());
    // The hand has five cars rated 19. All of them meet "at most 19", and none meets "above 19",
    // so the requirement at 1 is the one that fails.
    EXPECT_THAT(group->FailedRequirements(hand), ElementsAre(group->GetEligiblity(1)));
    EXPECT_FALSE(MatchBonus::Of(event, &filtering).cars->Admits(hand[0]));
    // A car rated 20 is the nearest one above the limit, so it earns the bonus that hand[0] is
    // refused.
    EXPECT_TRUE(MatchBonus::Of(event, &filtering).cars->Admits(GiveOne(*CarRated(20, 0))));
}

TEST_F(GameModeTest, AMiniGamePutsTheGameAsideAndGivesItBack) {
    ExpectError("There is no scene");  // a missing boot scene is logged, and doesn't stop the game
    constexpr GameEventCode kExitCode = GameEventCode::CrowdRace_PrizeClaimed;
    SceneObject& object = SceneObject::Create("MiniGame");
    // The object stays inactive until its fields are written, so the component starts with them in
    // place.
    object.SetActive(false);
    Ref<GameModeManager> miniGame = object.AddComponent<MiniGameModeManagerBase>();
    // Writes a field by its name. T is deduced from the value and must be the type of the field,
    // hence the explicit std::string for the scene's name.
    auto author = [&]<class T>(std::string_view field, T value) {
        miniGame->Class().FindField(field)->In<T>(*miniGame) = value;
    };
    author("m_gameModeEnum", Assets::Get<GameModeEnum>("FtueMode"));
    author("m_modeMainScene", std::string("MiniMain"));
    author("m_modeExitCode", kExitCode);
    object.SetActive(true);
    // Stands for the game's own scene: the light must go out while the mini game runs and come
    // back afterwards.
    Ref<Light> light = SceneObject::Create("Sun").AddComponent<Light>();
    Wait(0.1s);
    ASSERT_EQ(miniGame->GameModeEnum()->name, "FtueMode");

    Route(GameEventCode::GameMode_RequestEnterGameMode, miniGame->GameModeEnum());
    EXPECT_FALSE(mode->IsEntered()) << "another mode was asked for";
    // An exit that comes before loading is over must be ignored.
    Route(kExitCode);
    EXPECT_TRUE(miniGame->IsEntered()) << "it is still loading";
    WaitUntil("the mini game runs", [&] { return !light->IsActiveAndEnabled(); });
    EXPECT_FALSE(Game::Find<IBackButtonService>()->IsActive());

    Ref<Scene> main = Scene::Create("MiniMain");
    // This time the exit code is sent as a number and with a value, and the mini game is running,
    // so it must end.
    Route(EnumValue(kExitCode), true);
    WaitUntil("the game is back", [&] { return light->IsActiveAndEnabled(); });
    // Leaving the mode destroys its main scene, which empties the reference.
    EXPECT_FALSE(main);
    EXPECT_FALSE(miniGame->IsEntered());
    EXPECT_TRUE(Game::Find<IBackButtonService>()->IsActive());
}

TEST(StarBar, ShowsABonusAsASecondMoveAndAimsAtTheNextStar) {
    HighestScoreMatchResolver score;
    ChallengeResult win;
    win.m_winner = ChallengeWinner::Car1;
    for (int points : {6, 20}) {
        win.m_car1Stats.m_score = points;
        score.AddChallengeResult(0, win);
    }
    // The bar goes from 6 to 26 points. At 150 percent, the 20 points of the last result are about
    // 13 without the bonus, so the first move ends at 6 + 13 = 19 and the second at 26.
    EXPECT_EQ(StarBarMove::Of(score, 150), (StarBarMove{6, 19, 26}));
    EXPECT_EQ(StarBarMove::Of(score, 0), (StarBarMove{6, 26}));
    // With one star won, the entry at index 1 is the next goal, 250. With two won there is none
    // left, and another text is shown.
    EXPECT_EQ(StarsProTip(std::vector{1, 250}, 1), Localisation::LocaliseFormat("CHALLENGE_PRO_TIP", 250));
    EXPECT_EQ(StarsProTip(std::vector{1, 250}, 2), Localisation::Localise("CHALLENGE_PRO_TIP_ALL_STARS_WON"));
}

}  // namespace
}  // namespace gridlane
