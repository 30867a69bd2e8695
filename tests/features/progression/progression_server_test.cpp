// What the server counts and refuses, asked without a game.
#include <gmock/gmock.h>

#include "cards/card_list.h"
#include "contracts/player/currency_type.h"
#include "features/progression/objectives/objective_navigation_helper.h"
#include "foundation/sheets/design_sheets.h"
#include "network/requests/achievements_requests.h"
#include "network/requests/ad_requests.h"
#include "network/requests/battle_pass_requests.h"
#include "network/requests/deck_requests.h"
#include "network/requests/progression_requests.h"
#include "network/requests/store_requests.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/player_cards.h"
#include "server/progression/achievement_track.h"
#include "server/progression/goal_counter.h"
#include "server/progression/progression_sheets.h"
#include "server/progression/season_pass.h"
#include "tools/play/features/achievements.h"
#include "tools/play/features/progression.h"

namespace gridlane {
namespace {

const GUID kBarnFind("4d733363-e10f-5526-b590-57724b371a59");  // a pack that is sold for cash

// Runs the server inside the test process on a clock the test owns. Requests go through their real
// endpoints, while gifts change the player directly, so a test can set up a state that would take
// days to earn. Tests that run over days move `now` and ask again.
class ProgressionServerTest : public testing::Test {
protected:
    ProgressionServerTest() {
        LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets");
        Register();
    }
    // Replaces the current player with a new one who holds the starting gifts. The changes are
    // kept at once, so a refusal in a later request takes back only what that request did.
    void Register() {
        player = server.GetPlayers().Create();
        WebRequest none;
        Call call{.server = server, .request = none, .player = player};
        NewPlayerPart::GiveAll(call);
        player->KeepChanges();
    }
    void Give(const Gift& gift) {
        gift(*player, server);
        player->KeepChanges();
    }
    /// The answer; null if the request is refused.
    template <Request R>
    std::shared_ptr<typename R::Answer> Ask(const R& request) {
        // The request is turned into its message and the endpoint is found by address, so the test
        // also covers routing and the writing and reading of both records.
        RequestMessage message = RequestMessage::Of(request);
        WebRequest web{.path = message.address};
        // A request without content carries a null payload; the endpoint gets an empty object in
        // its place.
        Call call{.server = server,
                  .request = web,
                  .payload = message.payload.is_null() ? Json::object() : message.payload,
                  .player = player};
        try {
            auto answer = ReadRecord<typename R::Answer>(Endpoint::Find(web.path)->Answer(call).body);
            player->KeepChanges();
            return answer;
        } catch (const Refusal&) {
            // Half-done work of a refused request must not leak into the next one. Only a Refusal
            // becomes null; any other exception escapes and fails the test.
            player->TakeBackChanges();
            return nullptr;
        }
    }
    GUID Season() { return Ask(MilestoneSyncRequest{"null"})->battlePass->id; }
    // Takes the first card of the collection as it is now, so after a sale the next call names
    // another card.
    GUID AnyCard() { return GUID(*player->Get<PlayerCards>().cards->front()->cardRecordId); }

    DateTime now = DateTime::Of(2026, 3, 4, 12);
    // The lambda reads the member on every call, so assigning `now` moves the server's time at
    // once.
    GameServer server{{.now = [this] { return now; }}};
    std::shared_ptr<ServerPlayer> player;
};

TEST_F(ProgressionServerTest, ProgressTravelsOnTheSideAndAGoalPaysOnce) {
    Give(gifts::Level(500));  // at this level any five cards may be a hand
    Give(gifts::MilestoneGoal(ObjectiveType::SellCarAny));
    Give(gifts::MilestoneGoal(ObjectiveType::BuyPack));
    // Returns only the side data of the sale, which is null when no goal moved. The sale itself
    // has to succeed, since its answer is dereferenced.
    auto sell = [this] { return Ask(SellCardRequest{AnyCard()})->battlePassData; };
    EXPECT_EQ((*sell()->battlePassDailyGoalProgress)[2]->progression, 1);
    // One card is owned and the other id is made up. The whole sale is refused, and the owned card
    // must not count: the goal needs two sales, so counting it would already have paid the points
    // that the next line expects to be 0.
    EXPECT_FALSE(Ask(SellCardsRequest{{AnyCard(), GUID::Generate()}}));
    EXPECT_EQ(player->Get<PlayerPass>().state->currentPoints, 0);
    EXPECT_TRUE((*sell()->battlePassDailyGoalProgress)[2]->isComplete);
    // The third sale goes through, but the selling goal is complete and the pack goal is
    // untouched, so there is no progress to send. The points stay at the 25 paid for the second
    // sale.
    EXPECT_FALSE(sell());
    EXPECT_EQ(player->Get<PlayerPass>().state->currentPoints, 25);

    now = now + TimeSpan::FromDays(1);
    EXPECT_TRUE(Ask(SellCardRequest{AnyCard()})->battlePassPlayerData);
}

TEST_F(ProgressionServerTest, ADeedCountsForItsRarityAndItsMode) {
    GiveCard(*player, *DesignTable<CardList>()->GetNormalCardsForTier(3).front(), now);
    // Comes after the gift because it marks what the player has already done as won in an event.
    CountAsWonIn(*player, MatchMode::Event);
    std::vector<ObjectiveType> advanced;
    // Tries every objective type against every deed. The result follows the order of the enum, and
    // a type that two deeds advance would show up twice, so the exact list below also rules out
    // double counting.
    for (const EnumType::Entry& type : TypeOf<ObjectiveType>().Entries()) {
        for (const Deed& deed : player->Deeds()) {
            if (ProgressBy(deed, static_cast<ObjectiveType>(type.value)) > 0) {
                advanced.push_back(static_cast<ObjectiveType>(type.value));
            }
        }
    }
    using enum ObjectiveType;
    EXPECT_THAT(advanced, testing::ElementsAre(CollectCarAnywhere, CollectCarEvents, CollectCarRare));
}

TEST_F(ProgressionServerTest, NewsWaitForAnAnswerThatHasRoom) {
    auto news = [this] { return Ask(MilestoneSyncRequest{"null"})->achievementsPlayerData; };
    // Drains what registration left to tell, so that the later count comes from the new day alone.
    news();
    now = now + TimeSpan::FromDays(1);
    Ask(OfferReceiptsRequest{});  // begins the new day
    // The news of the new day outlived the offer request in between. The first sync delivers it
    // and the second finds nothing left.
    EXPECT_GT(news()->size(), 0u);
    EXPECT_EQ(news()->size(), 0u);
}

TEST_F(ProgressionServerTest, PacksAdvertsUpgradesAndCashCount) {
    using enum ObjectiveType;
    auto buyPack = [this] { Ask(PurchasePackRequest{kBarnFind, GetCurrencyServerName(CurrencyType::Cash)}); };
    // The lambda counts its own calls, because each advert claims the next rung. It is passed by
    // std::ref below so that both rows share one counter: the first claims rung 0 and the second
    // rung 1. Copies would both claim rung 0.
    auto watchAd = [this, rung = 0]() mutable {
        Ask(RewardedAdListRequest{.listId = "adlist_cash", .rungBeingClaimed = std::to_string(rung++)});
    };
    auto upgrade = [this] { Ask(UpgradeCardRequest{AnyCard(), "engine"}); };
    Give(gifts::Level(500));
    Give(gifts::Cash(100000));
    for (const auto& [type, act] :
         std::initializer_list<std::pair<ObjectiveType, std::function<void()>>>{{BuyPack, buyPack},
                                                                                {SpendCashAnywhere, buyPack},
                                                                                {CollectCarAnywhere, buyPack},
                                                                                {WatchAd, std::ref(watchAd)},
                                                                                {EarnCashAnywhere, std::ref(watchAd)},
                                                                                {UpgradeCarAny, upgrade},
                                                                                {SpendCashUpgrades, upgrade}}) {
        // An empty pass for each row, so progress made by an earlier row cannot satisfy this one.
        // The acts ignore their answers; a refused act shows up as progress 0.
        player->Change<PlayerPass>() = {};
        Give(gifts::MilestoneGoal(type));
        act();
        RecordList<GoalProgress> progress = *player->Get<PlayerPass>().state->dailyGoalProgress;
        EXPECT_GT((*std::ranges::find(progress, static_cast<int>(type), &GoalProgress::type))->progression, 0)
            << ToText(type);
    }
}

TEST_F(ProgressionServerTest, ABeginnerGetsOnlyGoalsWithinReach) {
    // The player only syncs and never plays, so he stays a beginner for all 60 days while the
    // goals of each day are drawn.
    for (int day = 0; day < 60; ++day, now = now + TimeSpan::FromDays(1)) {
        RecordList<Goal> goals = *Ask(MilestoneSyncRequest{"null"})->battlePass->dailyGoals;
        ASSERT_EQ(goals.size(), 4u);
        for (const std::shared_ptr<Goal>& goal : goals) {
            EXPECT_THAT(ToText(static_cast<ObjectiveType>(goal->type)),
                        testing::Not(testing::ContainsRegex("Events|Ladder|Fuse")));
        }
    }
}

TEST_F(ProgressionServerTest, RefusesWhatIsNotEarnedOrNotPaid) {
    GUID season = Season();
    // Enough points for the first prize and not for the second, as the claims below show.
    Give(gifts::MilestonePoints(80));
    // Prize 0 is earned, but naming it twice refuses the whole claim and leaves the prize unpaid,
    // so it can still be claimed further down.
    EXPECT_FALSE(Ask(ClaimBattlePassPrizesRequest{season, {0, 0}}));
    EXPECT_FALSE(Ask(ClaimBattlePassPrizesRequest{season, {1}}));
    EXPECT_FALSE(Ask(ClaimBattlePassPrizesRequest{season, {-1}}));
    EXPECT_FALSE(Ask(ClaimMilestonePrizesRequest{GUID::Generate()}));
    EXPECT_FALSE(Ask(BuyBattlePassLevelsRequest{1, season, 1}));
    EXPECT_FALSE(Ask(BuyBattlePassLevelsRequest{12, season, 0}));
    EXPECT_FALSE(Ask(BuyBattlePassLevelsRequest{-1, season, 0}));
    // The exact balance also proves that none of the refused requests above paid or charged
    // anything. The daily gift then adds 500, from 6500 to 7000.
    EXPECT_EQ(Ask(ClaimMilestonePrizesRequest{season})->user->softCurrency1, 6500);
    EXPECT_FALSE(Ask(ClaimMilestonePrizesRequest{season}));

    EXPECT_EQ(Ask(ClaimDailyGiftRequest{})->user->softCurrency1, 7000);
    EXPECT_FALSE(Ask(ClaimDailyGiftRequest{}));
}

TEST_F(ProgressionServerTest, ANewcomersFirstSeasonLeavesTimeForItsPrizes) {
    // Registers a new player on 14 days in a row, the length of one season, so every possible
    // distance to a season's end is tried.
    for (int day = 0; day < 14; ++day, now = now + TimeSpan::FromDays(1)) {
        Register();
        BattlePassDTO season = *SeasonPass(*player, now).Describe();
        EXPECT_GE((season.endDate - now).TotalDays(), 12);
        // The end date is exclusive: one second earlier the season is still the same, and at the
        // end date itself the next one has begun.
        EXPECT_EQ(SeasonPass(*player, season.endDate - TimeSpan::FromSeconds(1)).Describe()->id, season.id);
        EXPECT_NE(SeasonPass(*player, season.endDate).Describe()->id, season.id);
    }
}

TEST_F(ProgressionServerTest, GivesEveryPrizeOfEverySeasonAndEveryDay) {
    now = now + TimeSpan::FromDays(28);  // past the first season, which may be longer
    // Each step of 14 days lands in the next season, where the points have to be given anew.
    for (int season = 0; season < 3; ++season, now = now + TimeSpan::FromDays(14)) {
        Give(gifts::MilestonePoints(1250));
        auto claim = Ask(ClaimMilestonePrizesRequest{Season()});
        ASSERT_TRUE(claim);
        EXPECT_EQ(claim->individualCards->size(), 3u);
    }
    // The gifts are counted by claims and not by days since registration: the first claim comes 70
    // days in (28 + 3 * 14) and still counts as 1.
    for (int day = 1; day <= 60; ++day, now = now + TimeSpan::FromDays(1)) {
        auto gift = Ask(ClaimDailyGiftRequest{});
        ASSERT_TRUE(gift) << day;
        EXPECT_EQ(gift->dailyGift->totalGiftsClaimed, day);
    }
}

TEST_F(ProgressionServerTest, RivalsGrowAndOvertakeAPlayerWhoRests) {
    auto boards = *Ask(ItemLeaderboardsRequest{})->leaderboards;
    ASSERT_EQ(boards.size(), 4u);
    ItemLeaderboardPageRequest around{*boards[0]->id, ItemLeaderboardPageRequest::kAroundPlayer};
    // A player without a score has position -1, yet the page around him is filled and ends at rank
    // 500.
    EXPECT_EQ(Ask(around)->currentPosition, -1);
    EXPECT_EQ(Ask(around)->entries->back()->rank, 500);
    EXPECT_TRUE(Ask(ItemLeaderboardPageRequest{*boards[1]->id})->entries->empty());

    // Owning 50 of the board's item puts the player on it.
    ChangeItemCount(*player, GUID(*boards[0]->itemId), 50);
    auto page = Ask(around);
    EXPECT_TRUE(std::ranges::is_sorted(*page->entries, std::greater(), &ItemLeaderboardEntryDto::score));
    now = now + TimeSpan::FromDays(2);
    // A larger position is further down. His score stood still for two days, so rivals must have
    // passed him.
    EXPECT_GT(Ask(around)->currentPosition, page->currentPosition);
}

TEST_F(ProgressionServerTest, AnAchievementPaysOnceAndOnlyInItsTime) {
    auto claim = [this](const char* goal) { return Ask(ClaimGoalRewardsRequest{"FirstWeek", goal}); };
    Give(gifts::AchievementProgress("FirstWeek-BuyPack-1", 1));
    Give(gifts::AchievementProgress("FirstWeek-FuseCarAny-1", 1));
    // Set just below the first track reward: it is refused with these points and granted once the
    // pack goal has been claimed, so claiming a goal must add points to the track.
    Give(gifts::AchievementPoints("FirstWeek", 70));
    EXPECT_FALSE(claim("FirstWeek-BuyPack-1")) << "before its day";
    // Noon plus 25 hours is 13:00 on the second day, when the pack goal is open.
    now = now + TimeSpan::FromHours(25);
    EXPECT_FALSE(claim("FirstWeek-WinMatchCampaign-1"));
    // A goal of another track cannot be claimed through this one.
    EXPECT_FALSE(claim("Daily-CollectDailyLogin-1"));
    EXPECT_FALSE(Ask(ClaimTrackRewardRequest{"FirstWeek", 0}));

    EXPECT_EQ(claim("FirstWeek-BuyPack-1")->user->softCurrency1, 5600);
    EXPECT_FALSE(claim("FirstWeek-BuyPack-1"));
    EXPECT_EQ(Ask(ClaimTrackRewardRequest{"FirstWeek", 0})->user->softCurrency1, 7600);
    // Level 0 is already claimed, level 1 is not reached, and -1 and 5 must be refused rather than
    // used as an index.
    for (int level : {0, 1, -1, 5}) {
        EXPECT_FALSE(Ask(ClaimTrackRewardRequest{"FirstWeek", level})) << level;
    }
    // Now 7 days and 1 hour after registration. The fusing goal was fulfilled in time but not
    // claimed, and it is lost.
    now = now + TimeSpan::FromDays(6);
    EXPECT_FALSE(claim("FirstWeek-FuseCarAny-1")) << "after the week";
}

TEST_F(ProgressionServerTest, DaysPlayedCountOnceAndRepeatingTracksBeginAnewAtMidnight) {
    // Syncs first, because that is what counts today's login. Progress is stored in the order of
    // the track's goals, so the goal's position is also the index of its progress.
    auto daysOn = [this](const char* track) {
        Ask(AchievementsSyncRequest{});
        AchievementTrack run = AchievementTrack::WithId(track, *player, now);
        auto goal = std::ranges::find(run.Goals(), ObjectiveType::CollectDailyLogin, &AchievementGoalRow::type);
        return run.Progress()->goalProgress->at(static_cast<size_t>(goal - run.Goals().begin()))->progression;
    };
    const ClaimGoalRewardsRequest todays{"Daily", "Daily-CollectDailyLogin-1"};
    EXPECT_EQ(daysOn("Weekly"), 1);
    EXPECT_TRUE(Ask(todays));
    // The last millisecond of the same day: neither a second login nor a second claim.
    now = DateTime::Of(2026, 3, 4, 23, 59, 59, 999);
    EXPECT_EQ(daysOn("Weekly"), 1);
    EXPECT_FALSE(Ask(todays));
    now = DateTime::Of(2026, 3, 5);
    EXPECT_EQ(daysOn("Weekly"), 2);
    EXPECT_TRUE(Ask(todays));
    now = DateTime::Of(2026, 3, 9);  // a Monday
    EXPECT_EQ(daysOn("Weekly"), 1);
    // The weekly track began again on Monday, but this one keeps counting: the 4th, the 5th and
    // the 9th make three days.
    EXPECT_EQ(daysOn("HallOfFame"), 3);
}

TEST_F(ProgressionServerTest, APrizePaysWhatTheMorningsLevelIsWorth) {
    // The balance is copied before the claim, so the result is the prize alone.
    auto earn = [this] {
        int before = *player->Get<UserDto>().softCurrency1;
        return *Ask(ClaimGoalRewardsRequest{"Daily", "Daily-CollectDailyLogin-1"})->user->softCurrency1 - before;
    };
    // This sync fixes what today's prizes are worth. The level given next changes nothing until
    // tomorrow: 150 today, 1200 after the next day's sync.
    Ask(AchievementsSyncRequest{});
    Give(gifts::Level(400));
    EXPECT_EQ(earn(), 150) << "as the game was told";
    now = now + TimeSpan::FromDays(1);
    Ask(AchievementsSyncRequest{});
    EXPECT_EQ(earn(), 1200);

    Give(gifts::MilestonePoints(80));
    auto season = Ask(MilestoneSyncRequest{"null"})->battlePass;
    // The amount the game was shown in the sync must be the amount the claim pays.
    EXPECT_EQ(*season->levels->front()->amateurRewards->front()->rewardId, "12000");
    int before = *player->Get<UserDto>().softCurrency1;
    EXPECT_EQ(Ask(ClaimMilestonePrizesRequest{season->id})->user->softCurrency1, before + 12000);
}

TEST_F(ProgressionServerTest, EveryAchievementLeadsSomewhereAndAsksForCarsThatExist) {
    CardDataList cars;
    for (int tier = 1; tier <= 7; ++tier) {
        std::ranges::copy(DesignTable<CardList>()->GetNormalCardsForTier(tier), std::back_inserter(cars));
    }
    std::set<std::string> ids;
    for (const AchievementGoalRow& goal : RowsOf<AchievementGoalRow>()) {
        using enum ObjectiveType;
        SCOPED_TRACE(goal.id);
        // Progress and claims name a goal by its id, so no two rows may share one.
        EXPECT_TRUE(ids.insert(goal.id).second);
        EXPECT_TRUE(goal.type == CollectDailyLogin || goal.type == CompleteFtueFlag ||
                    ObjectiveNavigationHelper().HasNavigationMethodFor(static_cast<int>(goal.type)));
        if (ToText(goal.type).find("Car") != std::string::npos && !goal.parameter.empty()) {
            // An upgrade goal only counts upgrades, so it is tested with that deed; the other car
            // goals are tested with a collected car.
            ObjectiveType deed = goal.type == UpgradeCarFlexibleCriteria ? UpgradeCarAny : CollectCarAnywhere;
            auto fitting = std::ranges::count_if(cars, [&](const CardData* car) {
                return ProgressBy({.type = deed, .car = car}, goal.type, goal.parameter) > 0;
            });
            // A condition on cars must fit more than 20 cars to be attainable, and fewer than half
            // of them to be a condition at all. A misspelt parameter would fit none.
            EXPECT_GT(fitting, 20);
            EXPECT_LT(fitting, std::ssize(cars) / 2);
        }
    }
}

}  // namespace
}  // namespace gridlane
