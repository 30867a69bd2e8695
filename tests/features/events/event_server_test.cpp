/*
 * Sends event requests straight to a game server, without screens, and checks the answers along
 * with what remains stored. Each test has a server of its own, one player named ann, and a clock
 * that is moved by assigning now. Registering opens the first match, which is then resolved or
 * given up before the next is asked for, and prizes can be claimed once the run has ended.
 */
#include "cards/card_list.h"
#include "foundation/sheets/design_sheets.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "match/prizes/percentage_prize_tier_data_provider.h"
#include "network/records/prize_records.h"
#include "network/requests/event_requests.h"
#include "player/player_default_user_profile.h"
#include "server/events/event_bucket.h"
#include "server/matches/rivals.h"
#include "server/store/flexible_packs.h"
#include "server/store/packs.h"
#include "tests/server/asking_player.h"

namespace gridlane {

namespace {

using testing::HasSubstr;
using testing::SizeIs;

// Passes if the statement throws a Refusal whose message contains the reason, so another kind of
// exception fails too. Commas in the statement must lie within parentheses, or the preprocessor
// would split it into more arguments.
#define EXPECT_REFUSED(statement, reason) \
    EXPECT_THAT([&] { statement; }, testing::ThrowsMessage<Refusal>(HasSubstr(reason)))

TimeSpan Hours(double hours) {
    return TimeSpan::FromHours(hours);
}

class EventServerTest : public testing::Test {
protected:
    // The sheets have to be loaded before a fixture is built, because the initialiser of run
    // already searches the schedule.
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }

    /// A player with five cars of the lowest tier, and the level at which events open.
    struct Entrant : AskingPlayer {
        explicit Entrant(GameServer& server) : AskingPlayer(server) {
            SetLevel(DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().EventsUnlockRQ());
            for (size_t car = 0; car < 5; ++car) {
                hand.push_back(Give(*DesignTable<CardList>()->GetNormalCardsForTier(1).at(car)));
            }
        }
        void SetLevel(int level) {
            Do([level](Call& call) { call.player->Change<UserDto>().raceQuota = level; });
        }
        std::vector<GUID> hand;
    };

    // Finds the first such run in the thirty days after kSomeDay, whatever now has become. An
    // unknown name throws instead of returning an empty run.
    static CalendarRun Next(const std::string& name) {
        for (const CalendarRun& run :
             DesignTable<EventDesigns>()->Schedule().Between(kSomeDay, kSomeDay + Hours(24 * 30))) {
            if (ScheduledEvent::DesignOf(run).name == name) {
                return run;
            }
        }
        throw std::invalid_argument(name);
    }
    // A successful registration also opens the first match and takes one of the five tickets.
    auto Register(Entrant& who) { return who.Ask(EventRegistrationRequest{run.id, who.hand}); }
    auto Matchmake() { return ann.Ask(EventMatchmakeRequest{run.id, {}, ann.hand}); }
    auto Resolve(const auto& offer, int opponent = 0) {
        return ann.Ask(ResolveEventMatchRequest{run.id, ann.hand, GUID(*offer->challengeSetId), opponent, {}, 99'999});
    }
    RecordList<PlayerLeaderboardEntryDto> Leaderboard(Entrant& who) {
        return *who.Ask(EventLeaderboardRequest{run.id})->leaderboard;
    }
    // The player must have a line in the leaderboard, because the result of the search is
    // dereferenced unchecked.
    PlayerLeaderboardEntryDto LineOf(Entrant& who) {
        RecordList<PlayerLeaderboardEntryDto> lines = Leaderboard(who);
        return **std::ranges::find_if(lines, [&](const auto& line) { return *line->corvexId == who->Id(); });
    }
    auto Sync() { return ann.Ask(EventsSyncRequest{"null", ""}); }

    static inline const DateTime kSomeDay = DateTime::Of(2031, 3, 1);
    // The order of these members counts: now is derived from run, the server's clock reads now and
    // passes, and ann needs the server.
    CalendarRun run = Next("Sunday Cup");
    DateTime now = run.start + Hours(1);
    TimeSpan passes;  // how much time passes whenever the server looks at the clock
    // Tokens live for 999 days, so that jumps of the clock, up to 100 days in these tests, don't
    // end the session.
    GameServer server{{.tokenLife = TimeSpan::FromDays(999), .now = [this] { return now = now + passes; }}};
    Entrant ann{server};
};

TEST_F(EventServerTest, EveryEventCanBePlayedAndTwoAreOpenToEverybodyAtAnyTime) {
    for (DateTime time = kSomeDay; time < kSomeDay + Hours(24 * 40); time = time + Hours(6)) {
        int open = 0, announced = 0;
        for (const CalendarRun& one : ScheduledEvent::Announced(time)) {
            // The conditional below chooses the counter, and the bool adds 1 to it for an event
            // without a minimum of level or trophies, otherwise 0.
            const EventDesign& design = ScheduledEvent::DesignOf(one);
            (one.IsOnAt(time) ? open : announced) += design.minLevel == 0 && design.minTrophies == 0;
        }
        ASSERT_GE(open, 2);
        ASSERT_GE(announced, 1);
    }
    for (const EventDesign& design : DesignTable<EventDesigns>()->Rows()) {
        SCOPED_TRACE(design.name);
        ScheduledEvent event(Next(design.name));
        EXPECT_THAT(event.Data().PreviewChallengeSets(), SizeIs(4));
        // Samples the first, a middle and the last seat of a bucket of fifty.
        for (size_t seat : {0, 25, 49}) {
            const CardRecordList& hand = event.ComputerHand(seat, seat % 4);
            EXPECT_LE(HandUtils::TotalRating(hand), design.limit);
            EXPECT_THAT(event.TermsOn(0).requirements ? event.TermsOn(0).requirements->FailedRequirements(hand)
                                                      : MatchEligibilityList(),
                        SizeIs(0));
        }
        // Packs are drawn by chance, so a design that comes up short now and then needs many draws
        // to be noticed.
        for (int draw = 0; draw < 40; ++draw) {
            ASSERT_THAT(DrawFlexiblePack(*PackOnServer(design.pack)), SizeIs(4));
        }
        TieredEventPrizeData table;
        table.OnNetworkRefresh(DesignTable<EventPrizeTables>()->Named(design.prizeTable));
        std::vector<PositionRange> places =
            PercentagePrizeTierDataProvider(table, EventDesign::kBucketSize).PlayerPositionRanges();
        // Tiers count from 1 and the list from 0, so tier 1 is compared with places[0]. The last
        // range must reach the end of the bucket, or the lowest places would have no prize.
        for (int tier = 1; tier <= table.NumListedTiers(); ++tier) {
            EXPECT_EQ(places[tier - 1], table.GetRankingRangeForTier(tier));
        }
        EXPECT_EQ(places.back().last, EventDesign::kBucketSize);
    }
}

TEST_F(EventServerTest, ARefusedRegistrationLeavesNoTraceInTheBucket) {
    Entrant ben(server);
    Register(ben);
    // Sets the clock to the start of the named run, so that a refusal can't be due to the event
    // not running.
    auto enter = [this](const std::string& name, const std::vector<GUID>& hand) {
        now = Next(name).start;
        ann.Ask(EventRegistrationRequest{Next(name).id, hand});
    };
    auto giveTrophies = [this](int trophies) {
        ann.Do([trophies](Call& call) { call.player->Change<UserDto>().eloScore = trophies; });
    };
    // Both hands differ from ann's in one car: twins holds a second copy of its first car, and
    // tooGood has one of tier 7.
    std::vector<GUID> twins = ann.hand, tooGood = ann.hand;
    twins[1] = ann.Give(*DesignTable<CardList>()->GetNormalCardsForTier(1).front());
    tooGood[0] = ann.Give(*DesignTable<CardList>()->GetNormalCardsForTier(7).front());
    EXPECT_REFUSED(ann.Ask(EventRegistrationRequest{Next("Rain Dance").id, ann.hand}), "isn't running");
    EXPECT_REFUSED(ann.Ask(EventRegistrationRequest{GUID::Generate(), ann.hand}), "no such event");
    EXPECT_REFUSED(enter("Salt and Speed", ann.hand), "your level");
    // This is still below the level at which events open at all, which is refused differently from
    // an event's own minimum. The 400 further down clears both, so the trophies are what fails
    // next.
    ann.SetLevel(100);
    EXPECT_REFUSED(enter("Sunday Cup", ann.hand), "aren't open to you");
    ann.SetLevel(400);
    EXPECT_REFUSED(enter("Salt and Speed", ann.hand), "your trophies");
    giveTrophies(100);
    EXPECT_REFUSED(enter("Salt and Speed", twins), "only once");
    EXPECT_REFUSED(enter("Grand Finale", ann.hand), "requirements");
    EXPECT_REFUSED(enter("Sunday Cup", tooGood), "limits");

    EXPECT_THAT(*Sync()->eventPlayerData, SizeIs(0));
    // Lines with an id belong to people. Ben's is the only one, so none of ann's refused attempts
    // has taken a seat.
    EXPECT_EQ(std::ranges::count_if(Leaderboard(ben), [](const auto& line) { return !line->corvexId->empty(); }), 1);
}

TEST_F(EventServerTest, ADriverMayChallengeSomebodyWhoIsJustEntering) {
    // Two hours pass at each look at the clock, so one registration sees several times and must
    // still offer three opponents.
    passes = Hours(2);
    EXPECT_THAT(*Register(ann)->opponents, SizeIs(3));
}

TEST_F(EventServerTest, OpponentsAreAsGoodAsThePlayersHandAndEasierAfterDefeats) {
    // Ben gets a server of his own with the same clock, so that the two players don't end up in
    // one bucket.
    GameServer other({.tokenLife = TimeSpan::FromDays(999), .now = [this] { return now; }});
    Entrant ben(other);
    // Three of the five cars become tier 2, which makes this hand better than ann's, whose cars
    // are all of tier 1.
    std::ranges::transform(DesignTable<CardList>()->GetNormalCardsForTier(2) | std::views::take(3), ben.hand.begin(),
                           [&ben](const CardData* car) { return ben.Give(*car); });
    auto ratings = [](const auto& offer) {
        int sum = 0;
        for (const auto& opponent : *offer->opponents) {
            sum += HandUtils::TotalRating(rivals::HandOf(*opponent->cards));
        }
        return sum;
    };
    int equals = ratings(Register(ben));
    EXPECT_LT(ratings(Register(ann)), equals);
    for (int defeats = 1; defeats <= 3; ++defeats) {
        ben.Ask(QuitEventMatchRequest{});
        ben.Ask(EventMatchmakeRequest{run.id, {}, ben.hand});
    }
    // This is the fourth defeat. With the registration and three rounds, four tickets are gone,
    // and the last one pays for the offer compared below.
    ben.Ask(QuitEventMatchRequest{});
    EXPECT_LT(ratings(ben.Ask(EventMatchmakeRequest{run.id, {}, ben.hand})), equals);
}

TEST_F(EventServerTest, MatchesTakeTicketsWhichComeBackOrAreBought) {
    auto offer = Register(ann);
    ASSERT_THAT(*offer->opponents, SizeIs(3));
    EXPECT_REFUSED(Register(ann), "already");
    EXPECT_REFUSED(Resolve(offer, 3), "wasn't offered");
    auto played = Resolve(offer);
    int lead = *played->resultData->playerScore - *played->resultData->opponentScore;
    // A lead of 40 scores 40, while a defeat by 40 scores 0 and takes nothing away.
    EXPECT_EQ(LineOf(ann).eventScore, std::max(lead, 0));
    EXPECT_REFUSED(Resolve(offer), "not been started");
    EXPECT_FALSE(ann.Ask(QuitEventMatchRequest{})->leaderboardEntries);

    int losses = *LineOf(ann).numLosses;
    Matchmake();
    ann.Ask(QuitEventMatchRequest{});
    Matchmake();
    Matchmake();  // gives up the match before it
    // The registration took the first ticket and four requests take the rest. The three losses
    // come from one match that was quit and two that were replaced by the next request, while the
    // last stays open.
    EXPECT_EQ(Matchmake()->eventPlayerData->numTickets, 0);
    EXPECT_EQ(LineOf(ann).numLosses, losses + 3);
    EXPECT_REFUSED(Matchmake(), "no ticket");
    // The refused request must not give up the open match either, so the losses stay as they were.
    EXPECT_EQ(LineOf(ann).numLosses, losses + 3);

    now = now + TimeSpan::FromMinutes(41);
    EXPECT_EQ(Sync()->eventPlayerData->front()->numTickets, 2);
    auto bought = ann.Ask(BuyEventTicketsRequest{run.id});
    EXPECT_EQ(bought->eventPlayerDarta->numTickets, 5);
    EXPECT_EQ(bought->user->hardCurrency1, 0);
    EXPECT_REFUSED(ann.Ask(BuyEventTicketsRequest{run.id}), "full");
    // Uses a ticket so that the next purchase can't be refused for being full. What is missing now
    // is the currency, which is at 0.
    Matchmake();
    EXPECT_THROW(ann.Ask(BuyEventTicketsRequest{run.id}), Refusal);
}

TEST_F(EventServerTest, ComputerPlayersComeToTheSameScoresInOneStepOrMany) {
    GameServer other({.tokenLife = TimeSpan::FromDays(999), .now = [this] { return now; }});
    Entrant ben(other);
    Register(ann);
    Register(ben);
    auto scores = [this](Entrant& who) {
        std::string all;
        for (const auto& line : Leaderboard(who)) {
            all += fmt::format("{} {} {}\n", *line->socialName, *line->eventScore, *line->numMatches);
        }
        return all;
    };
    // Ann's bucket is looked at every 97 minutes, ben's once after the end. The different states
    // collected here show that the scores really grow during the run.
    std::set<std::string> seen;
    for (; now < run.end; now = now + TimeSpan::FromMinutes(97)) {
        seen.insert(scores(ann));
    }
    EXPECT_GT(seen.size(), 25u);
    std::string atTheEnd = scores(ann);
    now = now + Hours(100);
    EXPECT_EQ(scores(ben), atTheEnd);
}

TEST_F(EventServerTest, PeopleFillABucketAndMeetEachOtherAndThenANewOneBegins) {
    std::string bucket = *Register(ann)->eventPlayerData->bucketId;
    for (int person = 2; person <= 51; ++person) {
        Entrant next(server);
        auto offer = Register(next);
        ASSERT_THAT(*offer->opponents, SizeIs(3));
        // Ann is the first person, so numbers 2 to 50 join her bucket and number 51 gets another.
        ASSERT_EQ(*offer->eventPlayerData->bucketId == bucket, person <= 50);
        if (person == 2) {
            EXPECT_EQ(*offer->opponents->at(1)->corvexId, ann->Id());
            EXPECT_EQ(GUID(*offer->opponents->at(1)->cards->front()->cardRecordId), ann.hand.front());
        }
    }
    EXPECT_THAT(Leaderboard(ann), SizeIs(50));
}

TEST_F(EventServerTest, ADeletedAccountGivesItsSeatBackAndOwesNobodyTheBucket) {
    Entrant ben(server);
    std::string bucket = *Register(ann)->eventPlayerData->bucketId;
    Register(ben);
    ben.DeleteAccount();
    RecordList<PlayerLeaderboardEntryDto> lines = Leaderboard(ann);
    // The bucket still shows fifty lines, but ann's is the one line left with an id.
    EXPECT_THAT(lines, SizeIs(50));
    EXPECT_EQ(std::ranges::count_if(lines, [](const auto& line) { return !line->corvexId->empty(); }), 1);

    auto isKept = [&] { return !server.Shared().Get<StoredEventBucket>(bucket).seats->empty(); };
    now = run.end;
    ASSERT_TRUE(isKept());
    // Ann is the last person who can claim, so her claim empties the stored bucket. Ben's deleted
    // account must not keep it waiting.
    ann.Ask(ClaimEventPrizeRequest{run.id, {}});
    EXPECT_FALSE(isKept());
}

TEST_F(EventServerTest, TheEndFixesThePlacesAndTheClaimPaysOnceByPlaceAndTickets) {
    auto offer = Register(ann);
    EXPECT_REFUSED(ann.Ask(ClaimEventPrizeRequest{run.id, {}}), "hasn't ended");
    // The end itself no longer belongs to the run: at this very moment prizes are due and new
    // matches are refused.
    now = run.end;
    int score = *LineOf(ann).eventScore;
    // The match was opened before the end and can still be resolved, but adds nothing to a score
    // that is now fixed.
    EXPECT_EQ(Resolve(offer)->eventScoreDelta, 0);
    EXPECT_EQ(LineOf(ann).eventScore, score);
    EXPECT_REFUSED(Matchmake(), "has ended");

    now = now + Hours(24 * 100);
    ann.SetLevel(400);  // at which cash is worth an eighth
    // A finished run stays in the list until its prize has been claimed, even 100 days later. The
    // last check shows that it is gone after that.
    EXPECT_EQ(GUID(*Sync()->events->back()->id), run.id);
    EXPECT_EQ(Sync()->tieredPrizes->front()->defaultPrizes->front()->prizeValue, "4000");
    EXPECT_EQ(Sync()->eventPlayerData->front()->prizesAwarded, true);
    int cash = *ann->Get<UserDto>().softCurrency1;
    auto claim = ann.Ask(ClaimEventPrizeRequest{run.id, {}});
    EXPECT_EQ(claim->rejectedFromTier, true) << "One ticket is too few for any listed tier";
    EXPECT_EQ(claim->finalTier, -1);
    EXPECT_EQ(claim->user->softCurrency1, cash + 4000);
    EXPECT_EQ(claim->user->eloScore, 2);
    EXPECT_REFUSED(ann.Ask(ClaimEventPrizeRequest{run.id, {}}), "haven't entered");
    EXPECT_NE(GUID(*Sync()->events->back()->id), run.id);
}

}  // namespace

}  // namespace gridlane
