/*
 * Sends campaign requests to a GameServer without running the game, and checks what it refuses,
 * records and pays out. The fixture deals the player a hand of five cards; a match is started with
 * a hand and resolved with the same cards, and the stars won allow prizes to be claimed from its
 * board. The server reads its time from the fixture, so a test moves the clock by assigning to
 * `now`. Some helpers change the player's records directly to reach states that would take many
 * matches.
 */
#include "server/matches/matches.h"

#include "match/campaign/location_list.h"
#include "network/requests/match_requests.h"
#include "platform/data_folder.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/prizes.h"
#include "tests/match/made_races.h"
#include "tests/server/asking_player.h"

namespace gridlane {
namespace {

using ::testing::HasSubstr;
using ::testing::SizeIs;
using ::testing::ThrowsMessage;

// The listener below is registered for the whole program, so matches of all the tests here are
// counted. A test that reads the number must set it to 0 first.
int g_matchesHeard = 0;
const MatchListener s_listener([](Call&, const PlayedMatch&) { ++g_matchesHeard; });

// The message need only contain the reason. Commas in the statement must stand within parentheses,
// or the preprocessor would split it into more arguments.
#define EXPECT_REFUSED(statement, reason) EXPECT_THAT([&] { statement; }, ThrowsMessage<Refusal>(HasSubstr(reason)))

class MatchesTest : public RaceTest {
protected:
    MatchesTest() {
        for (auto [model, year] :
             {std::pair{"Dallae", 1987}, {"Pappel", 1977}, {"Erle", 2002}, {"Suurveld", 1981}, {"Siskin", 1954}}) {
            hand.push_back(player.Give(Stock(model, year)->CardData()));
        }
    }
    static const LocationData& Location(size_t index = 0) { return DesignTable<LocationList>()->Locations().at(index); }
    // Matches are numbered from 1 here, while the server's progress counts from 0: Match(4) is
    // GetMatch(3). A number outside the location throws.
    static GUID Match(size_t number) { return Location().m_matchGuids.at(number - 1); }

    void Start(const std::vector<GUID>& cards, size_t match = 1) {
        player.Ask(StartCampaignMatchRequest{Match(match), cards});
    }
    auto Resolve(const std::vector<GUID>& cards, size_t match = 1) {
        return player.Ask(ResolveCampaignMatchRequest{Match(match), cards});
    }
    auto Play(size_t match) {
        Start(hand, match);
        return Resolve(hand, match);
    }
    auto Claim(int prize) { return player.Ask(ClaimPrizeRequest{Match(1).ToString(), prize}); }
    // Works on a copy, so the hand keeps its cards and the result still has five.
    std::vector<GUID> With(const GUID& first) {
        std::vector<GUID> cards = hand;
        cards[0] = first;
        return cards;
    }
    /// Changes the first card of the hand behind the player's back.
    void Edit(const std::function<void(CardRecordDto&)>& change) {
        // Looks the card up by its record id, so the first card of the hand must still be among
        // the player's cards.
        player.Do([&](Call& call) {
            change(**std::ranges::find(*call.player->Change<PlayerCards>().cards, hand[0],
                                       [](const auto& card) { return GUID(*card->cardRecordId); }));
        });
    }
    void UnlockAllMatches() {
        player.Do([](Call& call) {
            // matchUnlocked is the index of the last open match, counted from 0, hence one less
            // than the number of matches.
            ProgressIn(*call.player, Location())->matchUnlocked = Location().NumMatches() - 1;
            call.player->Change<PlayerCampaign>();
        });
    }

    // The test's time is days ahead of the program's own clock, because the server must not look at that one.
    DateTime now = kNow + TimeSpan::FromDays(3);
    // The server calls back for the time whenever it needs it. `now` is declared before it, and
    // the player after it, because members are built in that order and each relies on the one
    // before.
    GameServer server{{.tokenLife = TimeSpan::FromDays(30), .now = [this] { return now; }}};
    AskingPlayer player{server};
    std::vector<GUID> hand;
};

TEST_F(MatchesTest, AHandThatBreaksARuleIsRefused) {
    // This card belongs to a second player on the same server, so it exists but isn't the asking
    // player's.
    EXPECT_REFUSED(Start(With(AskingPlayer(server).Give(Car(1)))), "not in your garage");
    EXPECT_REFUSED(Start(With(hand[1])), "only one race");
    EXPECT_REFUSED(Start({hand.begin(), hand.end() - 1}), "one card for each race");
    EXPECT_REFUSED(Start(With(player.Give(Car(5)))), "rating");
    EXPECT_REFUSED(Start(hand, 2), "locked");
    EXPECT_REFUSED(player.Ask(StartCampaignMatchRequest{Location(1).m_matchGuids[0], hand}), "locked");

    // Match 5 has to be open, or the hand could be refused as locked rather than for its cards.
    UnlockAllMatches();
    std::vector<GUID> oneFrontDriver = With(player.Give(Stock("Suurveld", 1981)->CardData()));
    oneFrontDriver[1] = player.Give(Stock("Suurveld", 1981)->CardData());
    EXPECT_REFUSED(Start(oneFrontDriver, 5), "requirements");

    Edit([&](CardRecordDto& card) {
        card.fuseCompletesAt = TimeUtils::BuildJavaScriptTimeString(now + TimeSpan::FromSeconds(9));
    });
    EXPECT_REFUSED(Start(hand), "being fused");
    // The fuse ends 9 seconds after the old time, so 10 seconds later the same hand is accepted.
    now = now + TimeSpan::FromSeconds(10);
    Start(hand);
    // Sold between start and finish: owning the cards is checked again when the match is resolved.
    Edit([](CardRecordDto& card) { card.state = static_cast<int>(CardServerState::kSold); });
    EXPECT_REFUSED(Resolve(hand), "not in your garage");
}

TEST_F(MatchesTest, ACampaignTakesTheLevelOfItsFirstLocation) {
    const LocationData& first = Location(15);
    const LocationData& second = Location(16);
    // Makes sure that one level less is still a level from 0 upwards.
    ASSERT_GT(first.m_rqToUnlock, 0);
    auto startAtLevel = [&](int level) {
        player.Do([&](Call& call) {
            // The second location is opened outright, so the level is all that can stand in the
            // way, and the level asked for is the first location's.
            UnlockLocation(*call.player, second);
            call.player->Change<UserDto>().raceQuota = level;
        });
        player.Ask(StartCampaignMatchRequest{second.m_matchGuids[0], hand});
    };
    EXPECT_REFUSED(startAtLevel(first.m_rqToUnlock - 1), "higher level");
    startAtLevel(first.m_rqToUnlock);
}

TEST_F(MatchesTest, OnlyTheOpenMatchIsResolvedAndOnlyOnce) {
    g_matchesHeard = 0;
    UnlockAllMatches();
    EXPECT_REFUSED(Resolve(hand), "not been started");
    Start(hand, 2);
    // Starting match 1 takes the place of match 2, which can't be resolved any more.
    Start(hand, 1);
    EXPECT_REFUSED(Resolve(hand, 2), "not been started");
    EXPECT_REFUSED(Resolve(With(player.Give(Stock("Toupie", 1949)->CardData()))), "not the cards");

    auto answer = Resolve({hand.rbegin(), hand.rend()});
    // The same cards may come in another order, and that order decides the races: reversed, the
    // hand's last card runs first.
    EXPECT_EQ(*answer->resultData->roundData->at(0)->playerData->id, hand[4].ToString());
    EXPECT_REFUSED(Resolve(hand), "not been started");
    EXPECT_EQ(g_matchesHeard, 1);

    Start(hand);
    player.Ask(QuitCampaignMatchRequest{});
    // Quitting with no open match is accepted without a refusal.
    player.Ask(QuitCampaignMatchRequest{});
    EXPECT_REFUSED(Resolve(hand), "not been started");
    // One match was resolved above and this is the second; the one that was quit doesn't count as
    // an attempt.
    EXPECT_EQ(Play(1)->campaignProgress->GetMatch(0).attempts, 2);
}

TEST_F(MatchesTest, CardsWearOutAndGetTheirRacesBackByTheServersClock) {
    const int full = Car(1).ServiceInterval();
    const TimeSpan period = TimeSpan::FromSeconds(Car(1).TierData().ServiceTime());
    for (int match = 1; match <= full; ++match) {
        const CardRecordDto card = *Play(1)->playerCards->at(0);
        // Each match costs the card one race: with an interval of 5, say, match 2 would leave 3.
        // The last match leaves 0, and the next start is refused.
        EXPECT_EQ(card.racesTilService, full - match);
        EXPECT_EQ(*card.cardWins + *card.cardLosses + *card.cardDraws, match);
    }
    EXPECT_REFUSED(Start(hand), "needs a service");
    DateTime wornOutAt = now;
    now = now + period + period + period + TimeSpan::FromSeconds(7);
    const CardRecordDto card = *Play(1)->playerCards->at(0);
    // Three full periods give back three races, and this match uses one, which leaves 2. The time
    // kept is when the third race came back, not the time of the match seven seconds later.
    EXPECT_EQ(card.racesTilService, 2);
    EXPECT_EQ(*card.serviceCompletesAt, TimeUtils::BuildJavaScriptTimeString(wornOutAt + period + period + period))
        << "the wait for the next race has begun";
}

TEST_F(MatchesTest, EachStarOfAWinTurnsOnePrize) {
    player.Ask(CampaignPrizeBoardsRequest{});
    EXPECT_REFUSED(Claim(0), "No pick");
    hand = {hand[3], hand[0], hand[1], hand[2], hand[4]};  // so it wins clearly
    auto won = Play(1);
    ASSERT_EQ(won->campaignProgress->GetMatch(0).stars, 3);
    EXPECT_EQ(won->campaignProgress->matchUnlocked, 1);
    // Two wins with three stars each still give 3 picks, not 6.
    EXPECT_EQ(Play(1)->prizeBoard->prizePicksAwarded, 3) << "picks don't pile up";

    EXPECT_EQ(*Claim(0)->newCard->cardId, *won->prizeBoard->prizes->at(0)->value);
    EXPECT_REFUSED(Claim(0), "claimed already");
    EXPECT_REFUSED(Claim(-1), "no such prize");
    auto cash = Claim(8);
    EXPECT_EQ(cash->user->softCurrency1, *won->user->softCurrency1 + std::stoi(*cash->prize->value));
    EXPECT_GT(Claim(3)->user->raceQuota, won->user->raceQuota);
    // Prizes 0, 8 and 3 have used up the three picks. The refused claims in between cost none.
    EXPECT_REFUSED(Claim(1), "No pick");

    for (int prize : {1, 2, 4, 5, 6, 7}) {
        Play(1);
        Claim(prize);
    }
    // The number includes picks already used: nine claimed and one open make 10.
    EXPECT_EQ(Play(1)->prizeBoard->prizePicksAwarded, 10) << "nine are claimed, and one is left";
}

TEST_F(MatchesTest, ResultPicksAndPrizesOutliveTheServer) {
    // Writes boards, cards and campaign progress as text, so that two states can be compared
    // whole.
    auto state = [](AskingPlayer& who) {
        return WriteRecords(*who.Ask(CampaignPrizeBoardsRequest{})->prizeBoards) +
               WriteRecord(who->Get<PlayerCards>()) + WriteRecord(who->Get<PlayerCampaign>());
    };
    std::string id;
    std::string left;
    auto run = [&](const std::function<void(AskingPlayer&)>& play) {
        // Each run opens its own server on the same file and closes it at the end, so the next can
        // know only what was stored. The first run makes the player; later ones find them by id
        // and compare the state before playing on.
        GameServer kept({.playersFile = DataFolder::Path() / "matches_test.db"});
        AskingPlayer who = id.empty() ? AskingPlayer(kept) : AskingPlayer(kept, kept.GetPlayers().Find(id));
        EXPECT_TRUE(id.empty() || state(who) == left);
        play(who);
        id = who->Id();
        left = state(who);
    };
    run([&](AskingPlayer& who) {
        // The fixture's hand belongs to a player of another server, so this one needs cards of
        // their own.
        std::ranges::generate(hand, [&] { return who.Give(Stock("Erle", 2002)->CardData()); });
        who.Do([](Call& call) { call.player->Change<UserDto>().raceQuota = 500; });
        who.Ask(StartCampaignMatchRequest{Match(1), hand});
    });
    run([&](AskingPlayer& who) { who.Ask(ResolveCampaignMatchRequest{Match(1), hand}); });
    run([&](AskingPlayer& who) { who.Ask(ClaimPrizeRequest{Match(1).ToString(), 0}); });
    run([&](AskingPlayer& who) { EXPECT_REFUSED(who.Ask(ClaimPrizeRequest{Match(1).ToString(), 0}), "already"); });
}

TEST_F(MatchesTest, ALossOpensNothingAndTheBossGivesItsCarOnce) {
    UnlockAllMatches();
    auto lost = Play(4);
    EXPECT_EQ(lost->campaignProgress->GetMatch(3).wins, 0);
    EXPECT_EQ(lost->campaignProgress->GetMatch(3).attempts, 1);
    EXPECT_EQ(lost->prizeBoard->prizePicksAwarded, 0);

    // Far more experience than the levels can use: the level must stop at 500.
    player.Do([](Call& call) { GrantPrize(call, {PrizeType::XP, 100'000'000, {}}); });
    EXPECT_EQ(player->Get<UserDto>().raceQuota, 500);
    std::ranges::generate(hand, [this] { return player.Give(Stock("Sciabola", 2005)->CardData()); });
    auto won = Play(10);
    EXPECT_EQ(GUID(*won->bossCardPrize->cardId), Location().m_bossCarGuid);
    // Winning the last match opens no further one, so the index stays at 9.
    EXPECT_EQ(won->campaignProgress->matchUnlocked, 9);
    // A second win over the boss counts as a win but brings no second car.
    EXPECT_EQ(Play(10)->bossCardPrize, nullptr);
    EXPECT_THAT(*player.Ask(CampaignPrizeBoardsRequest{})->prizeBoards, SizeIs(10));
}

}  // namespace
}  // namespace gridlane
