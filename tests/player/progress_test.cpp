// The way through the campaign, its prize boards, and how prizes are handed over.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/match/i_prize_board_card.h"
#include "contracts/player/i_prize_popups.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match_resolver.h"
#include "match/prizes/match_prize_record.h"
#include "match/results/challenge_result.h"
#include "player/inventory/inventory.h"
#include "player/progress/campaign_and_location_utils.h"
#include "player/progress/player_match_history.h"
#include "player/progress/player_match_prizes.h"
#include "player/progress/prize_award_helper.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/prize_boards.h"
#include "server/players.h"
#include "tests/player/owner_test.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ProgressTest : public OwnerTest {
protected:
    static PlayerMatchHistory& History() { return *Game::Find<PlayerMatchHistory>(); }
    static PlayerMatchPrizes& Prizes() { return *Game::Find<PlayerMatchPrizes>(); }
    static const LocationData& Location(int order) { return *Game::AllLocationsList()->GetEntryByUnlockOrder(order); }

    /// Gives that many stars in the first location, three for each match, as the answer to a match would report them.
    void WinStars(int stars) {
        // Changes the record on the server first, so that the event below can hand the game the
        // same record as if it had just been received.
        Give([stars](ServerPlayer& player, GameServer&) {
            LocationProgressDto& progress = *ProgressIn(player, Location(1));
            player.Change<PlayerCampaign>();
            // Fills the matches in order: with 4 stars the first match gets 3 and the second gets
            // 1, and matchUnlocked ends at 1, the index of the last match with stars.
            for (int match = 0; match * 3 < stars; ++match) {
                progress.SetMatch(match, {.stars = std::min(stars - match * 3, 3), .attempts = 1, .wins = 1});
                progress.matchUnlocked = match;
            }
        });
        // The game learns of the stars through this event alone, and the wait gives it time to act
        // on them.
        Route(GameEventCode::Network_ReceivedCampaignProgressLocation, ProgressIn(PlayerOnServer(), Location(1)));
        Wait(2s);
    }
};

TEST_F(ProgressTest, TheNextLocationOpensAtItsStarsAndBringsItsBoards) {
    ReachHome();
    const CampaignData& campaign = Game::CampaignList()->DefaultCampaign();
    EXPECT_TRUE(History().GetMatchState(*Location(1).Matches()[0]));
    EXPECT_FALSE(History().GetMatchState(*Location(1).Matches()[1]));
    EXPECT_FALSE(History().RecentUnlockedLocation());

    // One star short of the price, the first location must still count as the one last played.
    WinStars(Location(2).m_starsToUnlock - 1);
    EXPECT_EQ(History().GetLastPlayedLocation(campaign), &Location(1));
    WinStars(Location(2).m_starsToUnlock);
    // The second call reports the full total again, so the 1 is the difference from the total
    // reported before.
    EXPECT_EQ(History().RecentStarsAwarded(), 1);
    EXPECT_EQ(History().RecentUnlockedLocation(), &Location(2));
    EXPECT_EQ(History().GetLastPlayedLocation(campaign), &Location(2));
    EXPECT_TRUE(Prizes().GetMatchPrizeRecord(Location(2).Matches()[0]));

    using Utils = CampaignAndLocationUtils;
    // Match ids count from zero and run on through the locations. The number of matches in the
    // first location is therefore the id of the opening match of the second, and the match after
    // it has that id plus one.
    int first = Location(1).NumMatches();
    EXPECT_EQ(Utils::GetMatchIdFromCampaignData(campaign, *Location(2).Matches()[1]), first + 1);
    EXPECT_EQ(Utils::GetMatchByMatchIdFromCamapign(campaign, first), Location(2).Matches()[0]);
    EXPECT_EQ(Utils::GetLocationByMatchIdFromCampaign(campaign, first), &Location(1));
    EXPECT_FALSE(Utils::GetMatchByMatchIdFromCamapign(campaign, 100'000));
}

TEST_F(ProgressTest, AFirstWinOfTheSecondMatchIsReportedAndAHighOneTwice) {
    ReachHome();
    WinStars(4);
    using enum AnalyticsEventCode;
    // Listens to analytics events and a game event together, so the lists below also fix the order
    // between the two kinds.
    Ear analytics({Engaged, Match2HighScore, GameEventCode::Campaign_MatchWon});
    // Reports one race in the second match of the first location. The lead is written as the score
    // of car 1, and a lead of zero or less makes car 2 the winner. Taking the names empties the
    // ear, so a report returns what it caused itself.
    auto report = [&](int lead) {
        auto resolver = std::make_shared<HighestScoreMatchResolver>();
        ChallengeResult race;
        race.m_winner = lead > 0 ? ChallengeWinner::Car1 : ChallengeWinner::Car2;
        race.m_car1Stats.m_score = lead;
        resolver->AddChallengeResult(0, race);
        Route(GameEventCode::Match_Result,
              MatchResultData{nullptr, nullptr, &Location(1), Location(1).Matches()[1], resolver});
        return analytics.TakeNames();
    };
    EXPECT_THAT(report(-50), IsEmpty());
    // 249 and 250 sit on both sides of the limit for the high score. Engaged comes with both wins,
    // so the first report doesn't use it up for the second.
    EXPECT_THAT(report(249), ElementsAre("Campaign_MatchWon", "Engaged"));
    EXPECT_THAT(report(250), ElementsAre("Campaign_MatchWon", "Engaged", "Match2HighScore"));
}

// The least that a claim needs: a campaign match and one of its prize entries. The empty ladder
// and event ids leave the campaign match as the place where the prize belongs.
struct BoardCard : Object, IPrizeBoardCard {
    std::shared_ptr<PrizeEntryRecord> PrizeEntry() const override { return entry; }
    const MatchData* CampaignMatch() const override { return match; }
    GUID LadderMatchGuid() const override { return {}; }
    GUID EventMatchGuid() const override { return {}; }

    const MatchData* match = nullptr;
    std::shared_ptr<PrizeEntryRecord> entry;
};

TEST_F(ProgressTest, ABrokenBoardSpoilsNoOtherAndARefusedClaimCanBeRepeated) {
    ReachHome();
    const MatchData& broken = *Location(1).Matches()[0];
    BoardCard card;
    card.match = Location(1).Matches()[1];
    Give([&](ServerPlayer& player, GameServer&) {
        CampaignOf(player);
        SetPrizePicks(player, broken.Guid().ToString(), 0);
        // Without this field the stored board can't be read when the game starts again. The board
        // of the second match is left as it was, and the rest of the test claims from it.
        FindPrizeBoard(player, broken.Guid().ToString())->prizePicksAwarded.reset();
    });
    // Must be expected before the restart, because that is when the boards are read.
    ExpectError("can't be read");
    Restart();
    EXPECT_FALSE(Prizes().GetMatchPrizeRecord(&broken));
    // The board of the second match has to hold a card prize, as the result of the search is
    // dereferenced at once.
    card.entry =
        *std::ranges::find_if(Prizes().GetMatchPrizeRecord(card.match)->PrizeEntries(), &PrizeEntryRecord::IsCardPrize);

    Ear claims({UIEventCode::PrizeEntry_Claimed});
    // Claims the entry and returns how many claims were confirmed. The entry must be marked at
    // once, before the server has answered, and the wait then lasts until no claim is under way.
    auto claim = [&] {
        Route(UIEventCode::PrizeEntry_Claim, &card);
        EXPECT_TRUE(card.entry->m_isBeingClaimed);
        WaitUntil("it is answered", [] { return !Prizes().NetworkClaimPrizeRequested(); });
        return claims.Take().size();
    };
    // The player has no pick yet, so the server refuses. Nothing is confirmed and both marks are
    // down again, which lets the same entry be claimed a second time.
    ExpectError("No pick is left");
    EXPECT_EQ(claim(), 0u);
    EXPECT_FALSE(card.entry->m_isClaimed || card.entry->m_isBeingClaimed);
    Give([&](ServerPlayer& player, GameServer&) { SetPrizePicks(player, card.match->Guid().ToString(), 1); });
    EXPECT_EQ(claim(), 1u);
    // A won card arrives as held, so the player has yet to decide whether to keep it.
    EXPECT_EQ(card.entry->m_prizeCardRecord->ServerState(), CardServerState::kHeld);
}

/// Popups that close at once.
struct Popups : Object, ICardAwardPopups, ICardPackPopups {
    // Calling onClosed before returning lets the whole chain of popups run inside AwardPrizes, so
    // a test can compare the result without running frames.
    void ShowCardAward(const EventPrizes&, const CardRecordList& cards, std::function<void()> onClosed) override {
        shown += fmt::format("award {}, ", cards.size());
        onClosed();
    }
    void ShowCardPack(const std::shared_ptr<CardPackData>&, const std::string&, const CardRecordList& cards,
                      std::function<void()> onClosed) override {
        shown += fmt::format("pack {}, ", cards.size());
        onClosed();
    }
    // Both kinds of popup and the final callback append here, which turns their order into one
    // text.
    std::string shown;
};

TEST_F(ProgressTest, SinglePrizesComeBeforeThePackAndEveryAwardFinishes) {
    ReachHome();
    auto popups = std::make_shared<Popups>();
    LightDependencyInjector services;
    // The helper gets these popups but the inventory of the running game, and it must be injected
    // before it awards anything.
    services.Offer({popups, Game::Find<Inventory>()});
    PrizeAwardHelper helper;
    services.Inject(helper);

    // Needs at least three cards in the garage.
    CardRecordList cards(Deck().KeptCards().begin(), Deck().KeptCards().begin() + 3);
    auto prize = [](PrizeType type, const GUID& id = {}) { return std::make_shared<EventPrizeData>(type, 1, id); };
    auto pack = prize(PrizeType::CardPack, Game::CardPackList()->CardPacks().front()->Guid());
    struct Case {
        EventPrizes prizes;
        CardRecordList cards;
        const char* shown;
    };
    // In the third case the card prize names the car of cards[1], so that card is shown by itself
    // and the other two are left for the pack, while the cash opens no popup. A pack without
    // cards, or one with an unknown id, shows nothing but must still reach "done".
    for (const Case& award :
         std::vector<Case>{{{}, {}, "done"},
                           {{pack}, cards, "pack 3, done"},
                           {{pack, prize(PrizeType::Cash), prize(PrizeType::Card, cards[1]->CardData().Guid())},
                            cards,
                            "award 1, pack 2, done"},
                           {{prize(PrizeType::GroupCard)}, {cards[0]}, "award 1, done"},
                           {{pack}, {}, "done"},
                           {{prize(PrizeType::CardPack, GUID::Generate())}, cards, "done"}}) {
        helper.AwardPrizes("Test", award.cards, award.prizes, [&] { popups->shown += "done"; });
        // Taking the text out leaves it empty for the next case.
        EXPECT_EQ(std::exchange(popups->shown, ""), award.shown);
    }
}

}  // namespace
}  // namespace gridlane
