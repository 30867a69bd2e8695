// The war on the server, and what people can do in it.
#include "cards/card_record.h"
#include "features/clubs/rewards/club_event_reward.h"
#include "features/clubs/tables/clubs_sector_reference_list.h"
#include "foundation/sheets/design_sheets.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "network/requests/club_requests.h"
#include "server/clubs/battle_kinds.h"
#include "server/clubs/club_member.h"
#include "server/clubs/wars.h"
#include "server/matches/prizes.h"
#include "tests/server/asking_player.h"
#include "tools/play/direct_sockets.h"
#include "tools/play/features/clubs.h"

namespace gridlane {
namespace {

using namespace war_rules;

// Each test gets its own server, whose clock is the member now. Time moves only when a test moves
// it, so battles and seasons can be brought to an exact second.
class ClubWarTest : public testing::Test {
protected:
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }

    // A player together with the ids of the cards last registered, which later matchmaking and
    // resolving must name again.
    struct Person : AskingPlayer {
        using AskingPlayer::AskingPlayer;
        std::vector<GUID> hand;
        GUID Id() const { return GUID((*this)->Id()); }
    };

    Person Member(int faction) {
        Person person(server);
        // Without this quota the server refuses the faction and the season, as it does for the new
        // player in LetsInOnlyThoseWhoMayPlayThere.
        person.Do([](Call& call) { call.player->Change<UserDto>().raceQuota = 500; });
        person.Ask(JoinFactionRequest{FactionId(faction)});
        person.Ask(JoinFactionSeasonRequest{});
        return person;
    }
    const War& Now() { return CurrentWar(server); }
    void Pass(double seconds) { now = now + TimeSpan::FromSeconds(seconds); }

    /// A sector that nobody has attacked yet.
    War::Sector Target(int faction) {
        // Access is asked for a fresh id, so no earlier battle of a person can affect the answer.
        // The result is dereferenced unchecked, so a free sector must be open to the faction. It
        // is returned as a copy, which keeps its owner and kind while the war goes on.
        return *std::ranges::find_if(Now().Sectors(), [&](const War::Sector& sector) {
            return !Now().FindBattle(sector.eventId) &&
                   Now().AccessTo(sector.eventId, GUID::Generate(), faction) == StartMatchResult::SUCCESS;
        });
    }
    // Gives the person new copies of the strongest computer hand for this kind of battle and
    // enters with them. That hand keeps the rules of the kind, so a refusal or a bad result comes
    // from something other than the cards.
    std::shared_ptr<ClubEventsRegistrationResponseDto> Register(Person& person, const War::Sector& sector) {
        person.hand.clear();
        for (const auto& card : BattleKinds::At(sector.kind).ComputerHand(0, BattleKind::kStrengths - 1)) {
            person.hand.push_back(person.Give(card->CardData()));
        }
        return person.Ask(ClubEventRegistrationRequest{sector.eventId, person.hand});
    }
    // This really registers: after SUCCESS the person is in the battle, and a later call may get
    // another result for that reason.
    StartMatchResult ResultFor(Person& person, const War::Sector& sector) {
        return static_cast<StartMatchResult>(*Register(person, sector)->result);
    }
    // The races are the challenge set id out of a registration or a matchmaking answer. The hand
    // is read from the person, so it must still be the one that was entered.
    auto Resolve(Person& person, const GUID& event, const OptionalText& races) {
        return person.Ask(ResolveClubEventMatchRequest{event, event, GUID(*races), person.hand, 0, 99'999});
    }
    /// Races once in a new battle, and waits for its end.
    GUID Fight(Person& person, int faction) {
        War::Sector sector = Target(faction);
        // Register runs first, as an argument, and fills the hand before Resolve reads it. Its
        // answer lives until the end of the statement, so the reference to its id stays valid.
        Resolve(person, sector.eventId, Register(person, sector)->challengeSetId);
        // The battle starts at the registration just above, so this goes past its end and also
        // past the rest of the sector.
        Pass(kLongestBattle + kUntilSectorRests);
        return sector.eventId;
    }
    // Turns the prizes of an answer into amounts through EndOfEventReward, so that tests can
    // compare them with what the server has booked.
    static int Paid(const ClaimClubEventPrizeResponseDto& answer, PrizeType type) {
        return EndOfEventReward({}, *answer.prizes, false, {}).m_prize.GetPrizeValue(type);
    }

    // A fixed day, so that the result doesn't depend on when the tests run. The order of these
    // members matters: now is computed from season.
    CalendarRun season = Seasons().At(DateTime::Of(2030, 6, 1));
    DateTime now = season.start + TimeSpan::FromMinutes(1);
    // The server asks for the time through the lambda and so sees each change of now. Tokens live
    // long because tests jump as far as 30 days past the end of a season.
    GameServer server{{.tokenLife = TimeSpan::FromDays(100), .now = [this] { return now; }, .isDebugging = true}};
};

TEST_F(ClubWarTest, ADeletedAccountLeavesItsPlaceToADriverAndIsOwedNothing) {
    Person ann = Member(0), ben = Member(0);
    Fight(ben, 0);
    War::Sector sector = Target(0);
    Register(ann, sector);
    // Counted before the deletion and compared after it: the number stays the same because a
    // driver takes the place of the person.
    size_t fighters = Now().FindBattle(sector.eventId)->Fighters().size();
    // Ben's prize is unclaimed here. Without this check, the comparison at the end could pass
    // though nothing had ever been owed.
    ASSERT_TRUE(Now().OwesAnybody());
    ann.DeleteAccount();
    EXPECT_EQ(Now().FindBattle(sector.eventId)->Fighters().size(), fighters);
    EXPECT_FALSE(Now().RunningBattleOf(ann.Id()));
    ben.DeleteAccount();
    // The course of a war without people depends on its season alone, so a second war brought to
    // the same time can serve as the measure.
    War untouched(season);
    untouched.AdvanceTo(now);
    EXPECT_EQ(Now().Save(), untouched.Save()) << "nothing is stored of a war in which nobody has fought";
}

TEST_F(ClubWarTest, BeginsOnAFairMapWhoseSectorsAllHaveNames) {
    War war(season);
    for (int faction = 0; faction < kFactions; ++faction) {
        EXPECT_EQ(war.SectorsOf(faction), 30);
    }
    std::set<std::string> names;
    for (const War::Sector& sector : war.Sectors()) {
        names.insert(DesignTable<ClubsSectorReferenceList>()->GetSectorName(sector.x, sector.y));
        // A headquarters has no event and therefore can't be attacked.
        EXPECT_EQ(sector.eventId.IsValid(), !sector.isHQ);
    }
    // As many different names as the three factions have sectors, 3 x 30, so no two sectors share
    // one.
    EXPECT_EQ(names.size(), 90u);
    EXPECT_FALSE(names.contains("") || names.contains("F6"));
    EXPECT_EQ(std::ranges::count(war.Sectors(), true, &War::Sector::isHQ), 3);
}

TEST_F(ClubWarTest, TheComputersHandsFollowTheRulesOfEveryKindOfBattle) {
    ASSERT_EQ(BattleKinds::Count(), 20);
    for (int number = 0; number < BattleKinds::Count(); ++number) {
        const BattleKind& kind = BattleKinds::At(number);
        ASSERT_EQ(kind.trackSets.size(), EventData::kTrackPreviewChallengeSetsRequired) << kind.name;
        for (int trackSet = 0; trackSet < 4; ++trackSet) {
            MatchTerms terms = kind.TermsOn(trackSet, {});
            // Only the weakest and the strongest hand are checked, on four track sets of each
            // kind.
            for (int strength : {0, BattleKind::kStrengths - 1}) {
                const CardRecordList& hand = kind.ComputerHand(trackSet, strength);
                EXPECT_LE(HandUtils::TotalRating(hand), kind.limit) << kind.name;
                // A kind may have no requirements at all, which is a null pointer here.
                EXPECT_TRUE(!terms.requirements || terms.requirements->FailedRequirements(hand).empty()) << kind.name;
            }
        }
    }
}

TEST_F(ClubWarTest, WithoutPeopleFrontsMoveNobodyIsWipedOutAndEverybodyHasABattle) {
    War war(season);
    std::vector<War::Sector> yesterday = war.Sectors();
    // One week in steps of a minute, 10080 in all, with a war that no server or person touches.
    for (int minute = 1; minute <= 7 * 24 * 60; ++minute) {
        war.AdvanceTo(season.start + TimeSpan::FromMinutes(minute));
        // The check for an open battle ends once less than kLastAttack remains of the season,
        // because new attacks are no longer due then.
        for (int faction = 0; faction < kFactions && season.end > war.TimeAt(war.Clock() + kLastAttack); ++faction) {
            ASSERT_GE(war.SectorsOf(faction), 12) << minute;
            // A fresh id belongs to no battle, so this asks whether a newcomer of the faction
            // would find a place at some front at this very minute.
            ASSERT_TRUE(std::ranges::any_of(war.Fronts(),
                                            [&](const War::Front& front) {
                                                return war.AccessTo(front.battle.EventId(), GUID::Generate(),
                                                                    faction) == StartMatchResult::SUCCESS;
                                            }))
                << "minute " << minute << ", faction " << faction << "\n"
                << PictureOf(war);
        }
        if (minute % (24 * 60) == 0) {
            fmt::print("Day {}: {} red, {} yellow, {} blue\n{}", minute / (24 * 60), war.SectorsOf(0), war.SectorsOf(1),
                       war.SectorsOf(2), PictureOf(war));
            int taken = 0;
            for (size_t sector = 0; sector < yesterday.size(); ++sector) {
                // Compares yesterday's owner with today's and keeps today's for the next day in
                // the same step. A sector that was lost and won back within a day doesn't count.
                taken +=
                    std::exchange(yesterday[sector].owner, war.Sectors()[sector].owner) != war.Sectors()[sector].owner;
            }
            EXPECT_GE(taken, 5);
        }
    }
    EXPECT_TRUE(std::ranges::all_of(war.Fronts(), [](const War::Front& front) { return front.battle.IsDecided(); }));
}

TEST_F(ClubWarTest, TakesTheSameCourseInOneStepOrManyAndAfterBeingSaved) {
    DateTime end = season.start + TimeSpan::FromHours(3);
    War once(season);
    once.AdvanceTo(end);
    auto often = std::make_unique<War>(season);
    for (int step = 0; season.start + TimeSpan::FromSeconds(step * 0.7) < end; ++step) {
        // Steps of 0.7 s mostly fall between whole seconds, so fractions must neither be lost nor
        // counted twice.
        often->AdvanceTo(season.start + TimeSpan::FromSeconds(step * 0.7));
        if (step % 97 == 0) {
            // Every 97th step, about 68 s of war time apart, the war goes on from its saved form.
            // Save runs on the old war before the assignment destroys it.
            often = std::make_unique<War>(season, often->Save());
        }
    }
    // The last step ends at 15428 x 0.7 = 10799.6 s, short of the three hours, so the rest has to
    // be made up before comparing.
    often->AdvanceTo(end);
    EXPECT_EQ(often->Save(), once.Save());
}

TEST_F(ClubWarTest, LetsInOnlyThoseWhoMayPlayThere) {
    Person low(server);
    EXPECT_THROW(low.Ask(JoinFactionRequest{FactionId(0)}), Refusal);
    EXPECT_THROW(low.Ask(JoinFactionSeasonRequest{}), Refusal);
    EXPECT_THROW(Register(low, Target(0)), Refusal);
    // Quitting without a match is no error.
    EXPECT_NO_THROW(low.Ask(QuitClubEventMatchRequest{}));

    Person red = Member(0);
    EXPECT_THROW(red.Ask(JoinFactionRequest{FactionId(1)}), Refusal);
    War::Sector target = Target(0);
    EXPECT_THROW(red.Ask(ClubEventRegistrationRequest{target.eventId, {}}), Refusal);
    EXPECT_FALSE(Now().FindBattle(target.eventId)) << "a refused hand starts no battle";

    using enum StartMatchResult;
    auto own = std::ranges::find_if(Now().Sectors(), [&](const War::Sector& sector) {
        return sector.owner == 0 && !sector.isHQ && !Now().FindBattle(sector.eventId);
    });
    // A copy, because own points into the list of the war, which registering may change.
    EXPECT_EQ(ResultFor(red, War::Sector(*own)), CONTESTED);
    EXPECT_EQ(ResultFor(red, target), SUCCESS);
    // Target finds a sector that is open to a newcomer, so the refusal can only be due to the
    // battle red is already in.
    EXPECT_EQ(ResultFor(red, Target(0)), CONTESTED) << "one battle at a time";
    // The attacker is 0 and the owner 1 or 2, so 3 - owner is the faction that has no part in the
    // battle.
    Person third = Member(kFactions - target.owner);
    EXPECT_EQ(ResultFor(third, target), CONTESTED);

    Pass(kLongestBattle);
    EXPECT_EQ(ResultFor(red, target), ENDED);
    // One second more than a whole battle needs is still in time for Target. After Pass(1) exactly
    // kLongestBattle remains, and that is too late.
    now = season.end - TimeSpan::FromSeconds(kLongestBattle + 1);
    War::Sector last = Target(0);
    Pass(1);
    EXPECT_EQ(ResultFor(red, last), LATE);
    now = season.end;
    // Here the server throws instead of answering with a result, since red belongs to no season
    // that is running.
    EXPECT_THROW(Register(red, Target(0)), Refusal) << "the new season must be joined";
}

TEST_F(ClubWarTest, NotEvenADeveloperChangesSidesDuringABattle) {
    Person red = Member(0);
    // A random id names no faction, and the points may not be negative.
    EXPECT_THROW(red.Ask(DebugChangeFactionRequest{GUID::Generate()}), Refusal);
    EXPECT_THROW(red.Ask(DebugSetFactionPointsRequest{"-5"}), Refusal);
    ASSERT_EQ(ResultFor(red, Target(0)), StartMatchResult::SUCCESS);
    EXPECT_THROW(red.Ask(DebugChangeFactionRequest{FactionId(1)}), Refusal);
    // The change is allowed once the battle is over and the sector has had its rest.
    Pass(kLongestBattle + kUntilSectorRests);
    EXPECT_NO_THROW(red.Ask(DebugChangeFactionRequest{FactionId(1)}));
}

TEST_F(ClubWarTest, PeopleMeetAsOpponentsAndDriversMakeRoomForThem) {
    War::Sector target = Target(0);
    Person first = Member(0);
    Register(first, target);
    Pass(4 * 60);
    Person defender = Member(target.owner);
    auto offer = Register(defender, target);
    ASSERT_EQ(offer->opponents->size(), 3u);
    EXPECT_EQ(*offer->opponents->back()->corvexId, first->Id());
    // The opponent plays the very cards that first has registered, recognized by their ids.
    EXPECT_EQ(GUID(*offer->opponents->back()->cards->front()->cardRecordId), first.hand.front());

    // Here people is how many are on the side before next joins, beginning with first alone. The
    // places are ten, so joins 1 to 9 succeed and the tenth finds the side full.
    for (int people = 1; people <= kPlacesOfASide; ++people) {
        Person next = Member(0);
        EXPECT_EQ(ResultFor(next, target),
                  people < kPlacesOfASide ? StartMatchResult::SUCCESS : StartMatchResult::FULL);
    }
    const Battle& battle = *Now().FindBattle(target.eventId);
    EXPECT_EQ(std::ranges::count_if(battle.Fighters(),
                                    [](const Fighter& one) { return one.side == kAttackers && one.IsPerson(); }),
              10);
    EXPECT_EQ(battle.CountOf(kAttackers), 10);
    // None of the ten has finished a match, so anything above first's own score would be left over
    // from drivers who had to go.
    EXPECT_EQ(battle.ArmyOf(kAttackers).score, battle.Find(first.Id())->score) << "the drivers took their points along";
}

TEST_F(ClubWarTest, AMatchScoresOnceWhileItsBattleRunsAndQuittingIsALoss) {
    Person red = Member(0);
    War::Sector target = Target(0);
    auto offer = Register(red, target);
    auto line = Resolve(red, target.eventId, offer->challengeSetId)->leaderboardEntries->playerLeaderboardEntry;
    EXPECT_EQ(line->numMatches, 1);
    // After a single match the total must equal what this match added.
    EXPECT_EQ(line->eventScore, line->eventScoreDelta);
    // A challenge set is used up by its first result, so sending it again can't score twice.
    EXPECT_THROW(Resolve(red, target.eventId, offer->challengeSetId), Refusal);

    red.Ask(ClubEventMatchmakeRequest{target.eventId, red.hand});
    red.Ask(QuitClubEventMatchRequest{});
    auto last = red.Ask(ClubEventMatchmakeRequest{target.eventId, red.hand});
    // Only the match that was quit adds a loss to those of the first line. The one opened just now
    // is still undecided.
    EXPECT_EQ(Now().FindBattle(target.eventId)->Find(red.Id())->losses, *line->numLosses + 1);

    Pass(kLongestBattle + 60);
    EXPECT_FALSE(red.Ask(ClubEventMatchmakeRequest{target.eventId, red.hand})->opponents) << "the battle is over";
    // This match was opened while the battle ran. It still gets its result, but no leaderboard,
    // because it no longer counts for the battle.
    auto late = Resolve(red, target.eventId, last->challengeSetId);
    EXPECT_TRUE(late->resultData && !late->leaderboardEntries);
    EXPECT_EQ(red.Ask(ClaimClubEventPrizeRequest{target.eventId})->participation, 1);
}

TEST_F(ClubWarTest, ClaimsPayOnceAndTheMultiplierDoublesWithinTheDailyCap) {
    Person red = Member(0);
    GUID battle = Fight(red, 0);
    int cash = *red->Get<UserDto>().softCurrency1;
    auto plain = red.Ask(ClaimClubEventPrizeRequest{battle});
    EXPECT_EQ(*plain->user->softCurrency1 - cash, Paid(*plain, PrizeType::Cash));
    EXPECT_EQ(plain->factionPlayerData->factionPoints, Paid(*plain, PrizeType::FactionPoints));
    // A second claim is answered without prizes rather than refused.
    EXPECT_FALSE(red.Ask(ClaimClubEventPrizeRequest{battle})->prizes);
    EXPECT_FALSE(red.Ask(ClaimFactionSeasonPrizeRequest{season.id})->completedFactionSeasonPrizes) << "it still runs";

    red.Do([](Call& call) { call.player->Change<UserDto>().hardCurrency1 = 120; });
    // The price is 50, so 120 becomes 70. The repeated request answers with 70 again, because a
    // multiplier that is still active isn't charged twice.
    for (const char* when : {"first", "again, because the answer was lost"}) {
        EXPECT_EQ(red.Ask(BuyClubRewardMultiplierRequest{})->user->hardCurrency1, 70) << when;
    }
    int cap = Config().ClubEventsDailyFactionPointsCap;
    red.Do([&](Call& call) {
        // Brings the day's points to cap - 7, counting those of the first claim, so that just 7
        // fit in when the next prize is doubled.
        ClubMember(*call.player, now).EarnInBattle(cap - 7 - Paid(*plain, PrizeType::FactionPoints));
    });
    auto doubled = red.Ask(ClaimClubEventPrizeRequest{Fight(red, 0)});
    auto forTakingPart = [](const auto& claim) {
        return std::stoi(*claim->prizes->participationPrizes->front()->prizeValue);
    };
    EXPECT_EQ(forTakingPart(doubled), 2 * forTakingPart(plain));
    EXPECT_EQ(Paid(*doubled, PrizeType::FactionPoints), 7);
    EXPECT_EQ(doubled->factionPlayerData->dailyFactionPoints, cap);

    Pass(24 * 3600);
    // Points that aren't earned in battle raise the total but not the day's count: the total is
    // cap + 40, while the new day stands at 0.
    red.Do([](Call& call) { GrantPrize(call, {PrizeType::FactionPoints, 40, {}}); });
    auto again = red.Ask(BuyClubRewardMultiplierRequest{});
    EXPECT_EQ(again->factionPlayerData->dailyFactionPoints, 0);
    EXPECT_EQ(again->factionPlayerData->factionPoints, cap + 40);
    Pass(24 * 3600);
    // The second multiplier took 50 of the 70 and has run out a day later, so a new one would have
    // to be paid again.
    EXPECT_THROW(red.Ask(BuyClubRewardMultiplierRequest{}), Refusal) << "20 gold are left";

    GUID forgotten = Fight(red, 0);
    now = season.end + TimeSpan::FromDays(30);
    // Three battles were fought: the plain one, the doubled one and the forgotten one, which
    // counts although its prize is unclaimed.
    EXPECT_EQ(red.Ask(ClaimFactionSeasonPrizeRequest{season.id})->participation, 3);
    EXPECT_FALSE(red.Ask(ClaimFactionSeasonPrizeRequest{season.id})->completedFactionSeasonPrizes);
    EXPECT_TRUE(red.Ask(ClaimClubEventPrizeRequest{forgotten})->prizes);
    // With the season and its last battle claimed, nothing of it is kept with the player.
    EXPECT_TRUE(ClubMember(*red.operator->(), now).SeasonsFoughtIn().empty());
}

TEST_F(ClubWarTest, TheMapsSocketWantsATokenPausesAfterItsSyncAndChainsWhatFollows) {
    auto mailbox = std::make_shared<Mailbox>();
    WebRequest request{.path = "api/clubevents/map", .query = {{"Authorization", "Bearer forged"}}};
    EXPECT_FALSE(server.Open(request, mailbox));
    Person red = Member(0);
    request.query = {{"Authorization", "Bearer " + server.NewToken(TokenKind::Access, red.operator->())}};
    std::unique_ptr<Conversation> talk = server.Open(request, mailbox);
    Pass(0.9);
    talk->OnTick();
    // Opening and the first tick together send one message. Taking it here keeps the sync out of
    // the chain checked below.
    ASSERT_EQ(mailbox->TakeMessages().size(), 1u);

    int64_t last = 0;
    std::string lastText;
    for (int second = 0; second < kLongestBattle; ++second) {
        Pass(1);
        talk->OnTick();
        for (const std::string& text : mailbox->TakeMessages()) {
            if (Json frame = Json::parse(text); frame.contains("LastControlMessageId")) {
                // Each control frame names the id of the one before, and the first names 0. The
                // exchange checks the link and remembers the new id at once.
                EXPECT_EQ(frame["LastControlMessageId"], std::exchange(last, frame["MessageId"].get<int64_t>()));
                lastText = text;
            }
        }
    }
    // Doubled braces are literal ones for fmt, so only the last pair is replaced, by the id of the
    // newest control frame. The reply must repeat its text unchanged, and broken JSON must not end
    // the conversation.
    talk->OnMessage(fmt::format(R"({{"MessageId": 1, "MessageType": 10000, "Message": {{"Id": {}}}}})", last));
    talk->OnMessage("{broken");
    EXPECT_THAT(mailbox->TakeMessages(), testing::ElementsAre(lastText, testing::HasSubstr(R"("MessageType":2,)")));
}

}  // namespace
}  // namespace gridlane
