/*
 * Plays ladders through the same requests as a client, against a server whose clock is a field of
 * the fixture. A test finds a run in the calendar, lets the chooser pick a hand from the player's
 * own cards, sends the match and compares answer and profile. Gifts change the player directly to
 * reach a situation without playing up to it. Time stands still until a test sets it, and whatever
 * depends on it, such as runs and attempts, follows from there.
 */
#include "tools/play/features/ladders.h"

#include <set>

#include "cards/card_list.h"
#include "cards/query/card_filtering_manager.h"
#include "cards/tune.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "match/ladders/ladder_gl.h"
#include "match/races/challenge_set_list.h"
#include "network/requests/ladder_requests.h"
#include "player/inventory/item_list.h"
#include "server/inventory.h"
#include "server/ladders/ladder_progress.h"
#include "server/matches/computer_hands.h"
#include "server/store/packs.h"
#include "tests/match/made_races.h"
#include "tests/server/asking_player.h"

namespace gridlane {
namespace {

using ::testing::HasSubstr;
using ::testing::ThrowsMessage;

// The statement is wrapped in a lambda because the matcher has to call it itself to catch the
// Refusal. Only a part of the message needs to match. Commas in the statement must stand inside
// parentheses, or the preprocessor takes them for a new argument.
#define EXPECT_REFUSED(statement, reason) EXPECT_THAT([&] { statement; }, ThrowsMessage<Refusal>(HasSubstr(reason)))

class LadderServerTest : public RaceTest {
protected:
    LadderServerTest() { Give(gifts::ReadyForLadders()); }

    void Give(const Gift& gift) {
        player.Do([&](Call& call) { gift(*call.player, server); });
    }
    // Throws if the ladder isn't running at the current time, so set the clock before calling it.
    LadderRun Run(const std::string& key) const { return LadderRun::Running(key, now).value(); }
    // Takes the first listed run of the lane and expects that there is one. The answer depends on
    // the clock, so a later call can return another run.
    LadderRun Sprint() const {
        std::vector<LadderRun> runs = LadderRun::ListedAt(now);
        return *std::ranges::find(runs, "Sprints", [](const LadderRun& run) { return run.design.lane; });
    }
    std::vector<GUID> BestHand(const LadderRun& run, int rung) {
        CardRecordList cards;
        for (const auto& stored : *player->Get<PlayerCards>().cards) {
            auto card = std::make_shared<CardRecord>(*stored, now);
            // Cards that the player no longer keeps or that can't race now are left out, as the
            // server would not take them in a match.
            if (IsKept(*stored) && HandUtils::CanRace(*card, now)) {
                cards.push_back(card);
            }
        }
        std::vector<GUID> ids;
        // The limit is the player's own quota, so the hand is one that this player may really use
        // on the rung.
        std::ranges::transform(
            chooser.Choose(MatchOnRung(run, rung, filtering), cards, Profile().raceQuota.value()).hand,
            std::back_inserter(ids), &CardRecord::Guid);
        return ids;
    }
    auto Play(const LadderRun& run, int rung) {
        return player.Ask(ResolveLadderRungRequest{run.id, BestHand(run, rung), rung});
    }
    const UserDto& Profile() { return player->Get<UserDto>(); }
    int Attempts(const LadderRun& run) { return *player.Ask(LadderSyncRequest{run.id})->ladderPlayerData->numTickets; }

    DateTime now = DateTime::Of(2031, 3, 4, 12);
    // The clock reads the field above through this, so a new value counts from the next request
    // on. Tests jump ahead by days, and the long token life keeps the player logged in meanwhile.
    GameServer server{{.tokenLife = TimeSpan::FromDays(3000), .now = [this] { return now; }}};
    AskingPlayer player{server};
    CardFilteringManager filtering;
    HandChooser chooser;
};

TEST_F(LadderServerTest, OnAnyDaySixRunAndOneIsAnnounced) {
    std::set<std::string> seen;
    // Steps of 17 hours don't divide a day evenly, so the 43 checks fall on every full hour of the
    // day. The end is fixed before the loop, since the loop moves the clock itself.
    for (DateTime end = now + TimeSpan::FromDays(30); now < end; now = now + TimeSpan::FromHours(17)) {
        int running = 0;
        int announced = 0;
        for (auto answer = player.Ask(LadderSyncAllRequest{}); const auto& record : *answer->ladders) {
            LadderData ladder;
            ladder.OnNetworkRefresh(*record, nullptr);
            // A listed ladder that hasn't started yet counts as announced.
            ++(ladder.m_startDateTime <= now ? running : announced);
            EXPECT_EQ(ladder.m_finalPrize->Type(), PrizeType::Card);
            seen.insert(ladder.m_name);
        }
        EXPECT_EQ(running, 6);
        EXPECT_GE(announced, 1);
    }
    EXPECT_EQ(seen.size(), 12u);
}

TEST_F(LadderServerTest, OpponentsKeepToTheirZoneAndGetStronger) {
    for (const CalendarRun& next :
         DesignTable<LadderDesignList>()->GetCalendar().Between(now, now + TimeSpan::FromDays(22))) {
        LadderRun run(next);
        SCOPED_TRACE(run.design.key);
        EXPECT_NO_THROW(PackOnServer(run.design.pack));
        for (int rung = 0; rung < run.design.NumRungs(); ++rung) {
            HandChooser::Task match = MatchOnRung(run, rung, filtering);
            EXPECT_LE(HandUtils::TotalRating(match.opponents), match.limit);
            EXPECT_TRUE(match.requirements->FailedRequirements(match.opponents).empty());
            int lead = 0;
            // The first rung of a zone isn't compared, as a new zone may begin weaker: with a
            // zoneSize of 5, rungs 0, 5 and 10 are left out. The loop then doesn't run and the
            // lead stays 0, which passes. It also keeps rung - 1 from going below 0.
            for (size_t race = 0; rung % run.design.zoneSize != 0 && race < match.races.size(); ++race) {
                lead += ComputerHands::Runs().Lead(match.races[race], match.opponents[race],
                                                   run.Opponents()[rung - 1][race]);
            }
            EXPECT_GE(lead, 0) << rung;
        }
    }
}

TEST_F(LadderServerTest, EveryRungCanBeWonWithUpgradedCars) {
    CardRecordList cards;
    for (const CardData* car : DesignTable<CardList>()->NormalCards()) {
        // Every normal car gets the same upgrades, so a rung that fails here can't be blamed on a
        // car missing from the garage.
        Tune::Preset(996).value().ApplyTo(*cards.emplace_back(std::make_shared<CardRecord>(*car)));
    }
    for (const CalendarRun& next :
         DesignTable<LadderDesignList>()->GetCalendar().Between(now, now + TimeSpan::FromDays(22))) {
        LadderRun run(next);
        for (int rung = 0; rung < run.design.NumRungs(); ++rung) {
            SCOPED_TRACE(run.design.key + std::to_string(rung));
            HandChooser::Task match = MatchOnRung(run, rung, filtering);
            HandChooser::Choice best = chooser.Choose(match, cards, match.limit);
            if (!match.requirements->FailedRequirements(best.hand).empty()) {  // it only follows the first rule
                // Index 1 is the second rule. When only cars that meet it are left to choose from,
                // the chooser can go on following the first rule and the hand meets both.
                auto bySecondRule = match.requirements->GetEligiblity(1)->FindEligibleCardRecords(cards);
                best = chooser.Choose(match, bySecondRule.value(), match.limit);
            }
            EXPECT_GE(best.lead, run.design.threeStars);
        }
    }
}

TEST_F(LadderServerTest, AGoodGarageFinishesTheFirstLadder) {
    LadderRun run = Run("FirstGear");
    std::shared_ptr<LadderResolveMatchResponseDto> last;
    // A day passes after each rung so that the attempts are filled up again, as they come back at
    // ten each morning.
    for (int rung = 0; rung < run.design.NumRungs(); ++rung, now = now + TimeSpan::FromDays(1)) {
        last = Play(run, rung);
        ASSERT_EQ(last->ladderPlayerData->currentRung, rung + 1)
            << *last->resultData->playerScore << " to " << *last->resultData->opponentScore;
    }
    EXPECT_EQ(GUID(*last->prizeCards->at(0)->cardId), run.design.prizes.back().at(0).id);
}

TEST_F(LadderServerTest, PrizesAreGivenUpToTheirLimit) {
    LadderRun run = Run("FirstGear");
    // The promise is read before the first match, because wins use the prizes up. Gold is the
    // first prize of this rung and cash the second.
    auto promised = player.Ask(LadderSyncRequest{run.id})->ladder->rungPrizes->at(0);
    int gold = *Profile().hardCurrency1;
    int cash = *Profile().softCurrency1;
    for (int win = 0; win < 3; ++win) {
        Play(run, 0);
    }
    // Each prize has its own limit: the gold is given once, the cash for all three wins. After
    // that nothing is left and a fourth match is refused.
    EXPECT_EQ(Profile().hardCurrency1, gold + std::stoi(*promised->at(0)->prizeValue));
    EXPECT_EQ(Profile().softCurrency1, cash + 3 * std::stoi(*promised->at(1)->prizeValue));
    EXPECT_REFUSED(Play(run, 0), "no prize left");
    // Three of five attempts are used; the refused match took none.
    EXPECT_EQ(Attempts(run), 2);
}

TEST_F(LadderServerTest, AtTheHighestLevelMoreCashIsWonAndAlsoInPlaceOfExperienceAndLevels) {
    LadderRun run = Run("FirstGear");
    Give(gifts::Level(500));
    const int kRungWithCash = 5;
    // Only rung 5 has cash as its designed prize. On the other two, cash has to appear in place of
    // something else.
    for (int rung : {1, kRungWithCash, 7}) {
        Give(gifts::RungsBeaten("FirstGear", rung));
        int promised = 0;
        std::shared_ptr<LadderDto> ladder = player.Ask(LadderSyncRequest{run.id})->ladder;
        for (const auto& prize : *ladder->rungPrizes->at(rung)) {
            ASSERT_EQ(prize->prizeType, static_cast<int>(PrizeType::Cash));
            promised += std::stoi(*prize->prizeValue);
        }
        int cash = *Profile().softCurrency1;
        Play(run, rung);
        // Where cash was designed, the promise must exceed ten times that amount. Elsewhere it is
        // enough that there is some.
        EXPECT_GT(promised, rung == kRungWithCash ? 10 * run.design.prizes[rung][0].amount : 0);
        EXPECT_EQ(Profile().softCurrency1, cash + promised);
    }
}

TEST_F(LadderServerTest, FewerThanThreeStarsAreKeptAsTheBestResult) {
    LadderPlayerDataDto progress;
    progress.currentRung = 0;
    // None of these results moves the player on. The best one stays, so the 0 at the end doesn't
    // lower the 2.
    for (int stars : {1, 2, 0}) {
        EXPECT_FALSE(CountLadderMatch(progress, 0, stars));
    }
    EXPECT_EQ(std::pair(*progress.currentRung, *progress.starsWon), std::pair(0, 2));
    // Three stars move the player to rung 1 and set the stars back to 0 for it. The replay of rung
    // 0 that follows must change neither.
    EXPECT_TRUE(CountLadderMatch(progress, 0, 3));
    CountLadderMatch(progress, 0, 1);  // a replay
    EXPECT_EQ(std::pair(*progress.currentRung, *progress.starsWon), std::pair(1, 0));
}

TEST_F(LadderServerTest, WhatIsRefusedCostsNothing) {
    LadderRun run = Run("FirstGear");
    Play(run, 0);
    // Picked once and kept, so that the requests below differ from a valid one in a single point
    // each.
    std::vector<GUID> hand = BestHand(run, 1);
    EXPECT_REFUSED(Play(run, 2), "can't be played yet");
    EXPECT_REFUSED(player.Ask(ResolveLadderRungRequest{run.id, hand, -1}), "can't be played yet");
    EXPECT_REFUSED(player.Ask(ResolveLadderRungRequest{GUID::Generate(), hand, 0}), "no such challenge");
    EXPECT_REFUSED(Play(Run("CountryMiles"), 0), "locked");
    // The last listed run is one that is only announced.
    EXPECT_REFUSED(Play(LadderRun(LadderRun::ListedAt(now).back()), 0), "isn't running");
    hand[0] = player.Give(Car(7));
    EXPECT_REFUSED(player.Ask(ResolveLadderRungRequest{run.id, hand, 1}), "rating");
    // Replaces all five cars, including the strong one from before. The rating is no longer the
    // obstacle, so the requirements are what refuses the hand.
    std::ranges::generate(hand, [&] { return player.Give(Stock("Terne Electric", 1987)->CardData()); });
    EXPECT_REFUSED(player.Ask(ResolveLadderRungRequest{run.id, hand, 1}), "requirements");
    Give(gifts::Level(149));
    EXPECT_REFUSED(Play(run, 1), "higher level");
    // Five attempts less the one for the match that was won at the beginning. None of the refusals
    // took one or left a rung behind.
    EXPECT_EQ(Attempts(run), 4);
    EXPECT_EQ(player.Ask(LadderSyncRequest{run.id})->ladderPlayerData->rungs->size(), 1u);
}

TEST_F(LadderServerTest, AttemptsComeBackAtTenOrForGold) {
    LadderRun run = Run("FirstGear");
    Give(gifts::Gold(199));
    EXPECT_EQ(player.Ask(ResetLadderTicketsRequest{run.id})->ladderPlayerData->numTickets, 5)
        << "full, so nothing to pay";
    Give(gifts::LadderAttempts("FirstGear", 0));
    EXPECT_REFUSED(Play(run, 0), "No attempt");
    player.Ask(ResetLadderTicketsRequest{run.id});
    // Filling up from 0 costs 100 of the 199 gold. The 99 that remain are too few for the second
    // time below.
    EXPECT_EQ(std::pair(Attempts(run), *Profile().hardCurrency1), std::pair(5, 99));

    Give(gifts::LadderAttempts("FirstGear", 1));
    EXPECT_THROW(player.Ask(ResetLadderTicketsRequest{run.id}), Refusal);
    // One second before ten the single attempt is still all there is. At ten there are five again,
    // and the match leaves 4.
    now = DateTime::Of(2031, 3, 5, 9, 59, 59);
    EXPECT_EQ(Attempts(run), 1);
    now = DateTime::Of(2031, 3, 5, 10);
    EXPECT_EQ(Play(run, 0)->ladderPlayerData->numTickets, 4);
}

TEST_F(LadderServerTest, TheHiddenLadderTakesBothLocksAndAnInvitationOnce) {
    GUID invitation = DesignTable<ItemList>()->Named("Invitation").id;
    LadderRun summit = Run("Summit");
    Give(gifts::Cards(300));
    Give(gifts::RungsBeaten("CountryMiles", 15));
    // One rung short of what the second lock asks for, while the first is already open, so this
    // shows that both are needed.
    Give(gifts::RungsBeaten("GrandTour", 9));
    Give(gifts::Level(320));
    EXPECT_REFUSED(Play(summit, 0), "locked");
    Give(gifts::RungsBeaten("GrandTour", 10));
    EXPECT_REFUSED(Play(summit, 0), "enough of that item");
    player.Do([&](Call& call) { ChangeItemCount(*call.player, invitation, 2); });
    Play(summit, 0);
    // Of two invitations the first match takes one. The second match takes none, so 1 is still
    // there.
    EXPECT_EQ(Play(summit, 0)->inventory->at(0)->count, 1);
}

TEST_F(LadderServerTest, AMatchUnderWayAtTheEndHasTenMinutesAndTheNextRunBeginsAnew) {
    LadderRun run = Sprint();
    // The request names no rung, so the match counts for the current one. Nine minutes after the
    // end it is still accepted, after eleven it is not.
    now = run.end + TimeSpan::FromMinutes(9);
    EXPECT_EQ(player.Ask(ResolveLadderMatchRequest{run.id, BestHand(run, 0)})->ladderPlayerData->currentRung, 1);
    now = run.end + TimeSpan::FromMinutes(11);
    EXPECT_REFUSED(Play(run, 1), "isn't running");
    // Twelve days after its start the same ladder runs again in its lane. The run has a new id,
    // and progress belongs to the run, so there is none yet.
    now = run.start + TimeSpan::FromDays(12);
    EXPECT_EQ(Sprint().design.key, run.design.key);
    EXPECT_EQ(player.Ask(LadderSyncRequest{Sprint().id})->ladderPlayerData, nullptr);
}

}  // namespace
}  // namespace gridlane
