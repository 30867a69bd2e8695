/*
 * Takes one simulated player through the campaign with the server's own functions and notes what
 * each match took up to its first win. PlayCampaign unlocks a location and gives its matches to
 * Overcome, which picks a hand, plays it, and after a defeat upgrades cards or repeats earlier
 * matches. First attempts and replays both go through Play, which claims the prizes, moves the
 * clock on and, after the last match of a day, starts the evening. Cards, currencies and stars
 * live in the server's player, so they are read again after a change. One generator makes the
 * player's own random choices, so the order of its draws affects the result.
 */
#include "tools/balancing/campaign/simulated_player.h"

#include <algorithm>
#include <ranges>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/packs/card_pack_list.h"
#include "engine/program/clock.h"
#include "features/ads/rewards/ad_reward_list.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/engine/hand.h"
#include "match/prizes/match_prize_list.h"
#include "match/races/challenge_set_list.h"
#include "server/balances.h"
#include "server/cards/workshop.h"
#include "server/events/event_sheets.h"
#include "server/features.h"
#include "server/matches/campaign_matches.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/prize_boards.h"
#include "server/matches/prizes.h"
#include "server/onboarding/lesson_list.h"
#include "server/player_cards.h"
#include "server/progression/prize_growth.h"
#include "server/progression/progression_sheets.h"
#include "server/store/packs.h"

namespace gridlane {

namespace {

/// By how many points a player typically misjudges a card on a race at the first attempt (the standard deviation).
/// After one defeat it is half as much, after two a third, and so on.
constexpr float kMisjudgement = 35;
// From the third attempt on, a best lead of 0 or less stops the player from trying again: they
// upgrade or replay first.
constexpr int kAttemptsBeforeGoingBack = 2;
// Counted since the last first win. This bounds the loops in Overcome and PlayCampaign, which
// might otherwise repeat matches for very long.
constexpr int kMostReplaysInARow = 40;
// Matters only for players who fill their hand: their 13th attempt is the first with the truly
// best hand.
constexpr int kAttemptsBeforeThinking = 12;

constexpr int kMatchesOfADay = 9;
// Nine matches take 16200 seconds, and the evening adds the other 70200, so that a day has exactly
// 86400.
constexpr int kSecondsOfAMatch = 1800;
constexpr int kPicksFromEvents = 6;  // prizes that are won in events on a day
constexpr int kCardsUpgradedADay = 3;
constexpr int kGoldForSlots = 100;  // gold that isn't spent on packs

/// The cars that the player has after the driving school, without those that were fused away in it. `number` decides
/// the player's choices.
CardDataList StarterCars(int number) {
    // The pack depends on `number` and the single car on a third of it, so the two choices vary
    // separately. With three of each, number 7 takes pack 7 % 3 = 1 and car 7 / 3 % 3 = 2.
    CardDataList cars;
    auto choice = static_cast<size_t>(number);
    for (const LessonRow& lesson : DesignTable<LessonList>()->Lessons()) {
        if (!lesson.prizePacks.empty()) {
            std::ranges::transform(lesson.prizePacks[choice % lesson.prizePacks.size()]->cars, std::back_inserter(cars),
                                   &LessonCar::car);
        } else if (!lesson.prizeCars.empty()) {
            cars.push_back(lesson.prizeCars[choice / 3 % lesson.prizeCars.size()].car);
        } else {
            // The lesson's first card stays. std::erase removes each copy of the others from what
            // earlier lessons gave, so the lessons must be gone through in their order.
            for (const LessonCar& spare : lesson.playerCards | std::views::drop(1)) {
                std::erase(cars, spare.car);
            }
        }
    }
    return cars;
}

}  // namespace

// `number` seeds the generator and also decides the choices among the starter cars. m_noRequest is
// declared before m_call because the call is built from it, and members are initialised in the
// order of declaration.
SimulatedPlayer::SimulatedPlayer(GameServer& server, HandChooser& chooser, FirstCards firstCards, Style style,
                                 int number)
    : m_chooser(chooser),
      m_call{.server = server, .request = m_noRequest, .player = server.GetPlayers().Create()},
      m_chance(static_cast<unsigned>(number)),
      m_style(style) {
    NewPlayerPart::GiveAll(m_call);
    // The cards of a new account are sold without payment, so that only the first cards chosen
    // below remain. The loop goes over a copy of the list, since moving cards could change the
    // player's own.
    for (RecordList<CardRecordDto> given = *m_call.player->Get<PlayerCards>().cards; const auto& card : given) {
        MoveCard(*m_call.player, *card, CardServerState::kSold, server.Now());
    }
    for (const CardData* car : firstCards == FirstCards::Starters ? StarterCars(number) : DrawTenCars()) {
        GiveCard(*m_call.player, *car, server.Now());
    }
    m_firstGarage = Garage();
}

// Draws seven cars of tier 1 and three of tier 2, without repeating one within a tier, and starts
// again until at least one has an open top. The design sheets must offer such a car, since nothing
// else ends the loop.
CardDataList SimulatedPlayer::DrawTenCars() {
    CardDataList cars;
    while (std::ranges::none_of(cars, &CardData::IsOpenTopBody)) {
        cars.clear();
        std::ranges::sample(DesignTable<CardList>()->GetNormalCardsForTier(1), std::back_inserter(cars), 7, m_chance);
        std::ranges::sample(DesignTable<CardList>()->GetNormalCardsForTier(2), std::back_inserter(cars), 3, m_chance);
    }
    return cars;
}

// The deviation is 35 at first, 17.5 after one defeat and about 11.7 after two. The returned
// function refers to `chance`, which must outlive it. The cast drops the fraction, so errors of
// less than a point vanish.
HandChooser::Misjudgement SimulatedPlayer::MisjudgementAfter(int defeats, std::mt19937& chance) {
    std::normal_distribution<float> error(0, kMisjudgement / static_cast<float>(1 + defeats));
    return [error, &chance]() mutable { return static_cast<int>(error(chance)); };
}

// ---- The way through the campaign

std::vector<SimulatedPlayer::Hurdle> SimulatedPlayer::PlayCampaign(size_t locations) {
    std::vector<Hurdle> hurdles;
    for (const LocationData& location : DesignTable<LocationList>()->Locations() | std::views::take(locations)) {
        while (!location.IsUnlockedByStars(Stars()) || !location.IsUnlockedByRQ(Level())) {
            // Missing stars come first. If no won match can give more of them, a replay for prizes
            // may still improve the cards enough for better results later.
            if (!ReplayFor(location.IsUnlockedByStars(Stars()) ? Gain::Prizes : Gain::Stars) &&
                !ReplayFor(Gain::Prizes)) {
                // m_stuckAt stays null here, because the player is held up by a locked location
                // and not by a match.
                return hurdles;
            }
        }
        UnlockLocation(*m_call.player, location);
        for (const MatchData* match : location.Matches()) {
            std::optional<Hurdle> hurdle = Overcome(*match);
            if (!hurdle) {
                m_stuckAt = match;
                return hurdles;
            }
            hurdles.push_back(*hurdle);
        }
    }
    return hurdles;
}

// Repeats choosing and playing until the match is won, and returns nothing once neither an upgrade
// nor a replay helps. The hand is chosen anew on each turn, since upgrades, prizes and the evening
// change the garage and the level.
std::optional<SimulatedPlayer::Hurdle> SimulatedPlayer::Overcome(const MatchData& match) {
    Hurdle hurdle{.match = &match};
    while (true) {
        HandChooser::Choice best = m_chooser.Choose(match, Garage(), Level());
        // Measured before the first attempt, as soon as a valid hand exists, so that upgrades made
        // after defeats in this match don't improve the figures.
        if (hurdle.prospects.empty() && !best.hand.empty()) {
            hurdle.prospects = ProspectsIn(match);
        }
        bool knowsTheMatch = hurdle.attempts >= kAttemptsBeforeGoingBack;
        // Without a valid hand the match can't be played at all. Upgrade returns false for an
        // empty hand, so the player goes straight to a replay.
        if (best.hand.empty() || (knowsTheMatch && best.lead <= 0)) {
            if (!Upgrade(best.hand) && !ReplayFor(Gain::Prizes)) {
                return std::nullopt;
            }
            continue;
        }
        CardRecordList hand = knowsTheMatch && (m_style == Style::Thinks || hurdle.attempts >= kAttemptsBeforeThinking)
                                  ? best.hand
                                  : PickHand(match, hurdle.attempts);
        // The hand filler or the misjudged choice may find nothing; the best hand isn't empty at
        // this point.
        hand = hand.empty() ? best.hand : hand;
        ++hurdle.attempts;
        if (hurdle.stars = Play(match, hand).stars; hurdle.stars > 0) {
            // Taking the count also resets it for the next match. Replays made to unlock a
            // location are therefore counted for its first match.
            hurdle.replays = std::exchange(m_replays, 0);
            // Read after Play, so the prizes are included. If this was the ninth match of the day,
            // the evening is over too, and m_day is already the next day.
            hurdle.level = Level();
            hurdle.day = m_day;
            hurdle.handRating = HandUtils::TotalRating(hand);
            // The needed rating is 0 if no hand was expected to win. The hand that has just won
            // then serves as the figure.
            hurdle.ratingNeeded = best.ratingNeeded > 0 ? best.ratingNeeded : hurdle.handRating;
            // The first of the two leads is that of the worst order; a tie counts as a loss.
            hurdle.losesInWorstOrder = m_chooser.Leads(match, hand).first <= 0;
            m_won.push_back(&match);
            return hurdle;
        }
        // The result doesn't matter here: even without an upgrade, the next turn decides between
        // another attempt and a replay.
        Upgrade(hand);
    }
}

// A thinking player chooses from the whole garage with errors in their judgement. The others play
// a filled hand as it comes at first; after a defeat they fill a new one, and Choose, which gets
// only those cards, sets them in a better order.
CardRecordList SimulatedPlayer::PickHand(const MatchData& match, int defeats) {
    HandChooser::Misjudgement misjudgement = MisjudgementAfter(defeats, m_chance);
    if (m_style == Style::Thinks) {
        return m_chooser.Choose(match, Garage(), Level(), misjudgement).hand;
    }
    CardRecordList filled = FillHand(match);
    return defeats == 0 || filled.empty() ? filled : m_chooser.Choose(match, filled, Level(), misjudgement).hand;
}

CardRecordList SimulatedPlayer::FillHand(const MatchData& match) {
    return m_handFiller
        .Build({.races = match.GetChallengeSetData()->Challenges(),
                .targetRQ = Level(),
                .requirements = match.EligibilityGroup().get()},
               Garage())
        .hand;
}

/// An opponent who is named like the match's identifier is another hand that its own might have. Only the tuning of the
/// campaign has such rows.
std::vector<SimulatedPlayer::Prospect> SimulatedPlayer::ProspectsIn(const MatchData& match) {
    // The same five hands are measured against each opponent, so that the prospects differ by the
    // opponent and not by luck in filling.
    std::array<CardRecordList, 5> filledHands;
    std::ranges::generate(filledHands, [&] { return FillHand(match); });
    std::vector<Prospect> prospects;
    // Only the opponent's cards are exchanged in the loop; races, limit and requirements remain
    // those of the match.
    HandChooser::Task task = HandChooser::Task::Of(match);
    for (const OpponentData& opponent : DesignTable<OpponentList>()->Opponents()) {
        if (&opponent != match.GetOpponentData() && opponent.Name() != match.Guid().ToString()) {
            continue;
        }
        task.opponents = opponent.PickHandCardsForCampaignMatch(match);
        std::array<int, std::size(filledHands)> leads{};
        std::ranges::transform(filledHands, leads.begin(), [&](const CardRecordList& hand) {
            return hand.empty() ? 0 : m_chooser.Leads(task, hand).second;
        });
        std::ranges::sort(leads, std::greater());
        // The leads are sorted from the highest, so leads[1] is the second best of five. On
        // average 2 / (5 + 1), a third of all filled hands, do at least as well.
        prospects.push_back({opponent.Guid(), m_chooser.Choose(task, Garage(), Level()).lead, leads[1]});
    }
    return prospects;
}

/// Repeats the latest match that still has something to give, since its prizes are the best.
bool SimulatedPlayer::ReplayFor(Gain gain) {
    if (m_replays >= kMostReplaysInARow) {
        return false;
    }
    CardRecordList garage = Garage();
    for (const MatchData* match : m_won | std::views::reverse) {
        std::shared_ptr<PrizeBoardDto> board = FindPrizeBoard(*m_call.player, match->Guid().ToString());
        bool hasPrizes = std::ranges::count(*board->prizes, false, &PrizeDto::claimed) > 0;
        // For prizes a match is skipped when its board is fully claimed, for stars when it already
        // has as many as the board has star thresholds.
        if (gain == Gain::Prizes ? !hasPrizes : StarsIn(*match) == std::ssize(StarPointsOf(*board))) {
            continue;
        }
        HandChooser::Choice choice = m_chooser.Choose(*match, garage, Level());
        // For prizes a win is enough, but for stars the expected result must beat the present one:
        // with one star already, a lead worth two is played and a lead worth one is passed over.
        if (StarsForScore(StarPointsOf(*board), choice.lead) > (gain == Gain::Prizes ? 0 : StarsIn(*match))) {
            ++m_replays;
            return Play(*match, choice.hand).stars > 0;
        }
    }
    return false;
}

// ---- What the player does

SimulatedPlayer::Result SimulatedPlayer::Play(const MatchData& match, const CardRecordList& hand) {
    std::vector<GUID> cards;
    std::ranges::transform(hand, std::back_inserter(cards), &CardRecord::Guid);
    RootNetworkResponseDto started;
    ResolveCampaignMatchResponseDto resolved;
    StartCampaignMatch(m_call, {match.Guid(), cards}, started);
    ResolveCampaignMatch(m_call, {match.Guid(), cards}, resolved);
    if (resolved.bossCardPrize) {
        Keep(*resolved.bossCardPrize);
    }
    // The picks come before the level is noted, so that the level includes what they bring.
    TakePicks(match);
    m_levels.push_back(Level());
    Clock::Advance(kSecondsOfAMatch);  // in which every car gets back the race that it has driven
    // Lost and repeated matches count toward the day as well.
    if (++m_matchesOfTheDay == kMatchesOfADay) {
        SpendEvening(match);
    }
    int lead = resolved.resultData->playerScore.value() - resolved.resultData->opponentScore.value();
    return {lead, StarsForScore(StarPointsOf(*resolved.prizeBoard), lead)};
}

void SimulatedPlayer::TakePicks(const MatchData& match) {
    std::shared_ptr<PrizeBoardDto> board = FindPrizeBoard(*m_call.player, match.Guid().ToString());
    // The loop relies on ClaimPrize marking the prizes on this same board. With three claimed and
    // five awarded, it claims two more.
    while (std::ranges::count(*board->prizes, true, &PrizeDto::claimed) < board->prizePicksAwarded) {
        // A place that is already claimed only costs another draw, so each open place remains
        // equally likely.
        size_t place = m_chance() % board->prizes->size();
        if ((*board->prizes)[place]->claimed == false) {
            ClaimPrizeResponseDto answer;
            ClaimPrize(m_call, {match.Guid().ToString(), static_cast<int>(place)}, answer);
            if (answer.newCard) {
                Keep(*answer.newCard);
            }
        }
    }
}

/// Keeps a new car. If the garage is full, the weakest car is sold for it.
void SimulatedPlayer::Keep(CardRecordDto& won) {
    ServerPlayer& player = *m_call.player;
    if (player.Get<UserDto>().garageSlotsUsed >= player.Get<UserDto>().garageSlots) {
        // Compared by the rating of the car model. The new car isn't in the comparison, so it is
        // kept even if it is weaker than the one sold.
        auto weakest = std::ranges::min(Garage(), {}, [](const auto& card) { return card->CardData().HandRating(); });
        MoveCard(player, *KeptCard(player, weakest->Guid()), CardServerState::kSold, m_call.server.Now());
        // The sale is paid here as a cash prize, which makes room before the new car moves in.
        GrantPrize(m_call, {PrizeType::Cash, weakest->SaleValue(), {}});
    }
    MoveCard(player, won, CardServerState::kKept, m_call.server.Now());
}

/// Upgrades each part of each card by one step.
bool SimulatedPlayer::Upgrade(const CardRecordList& hand) {
    bool hasUpgraded = false;
    for (const std::shared_ptr<CardRecord>& card : hand) {
        // The hand may have been built before the latest changes, so each card is looked up again,
        // and the stored one is upgraded.
        std::shared_ptr<CardRecordDto> stored = m_call.player->Get<PlayerCards>().Find(card->Guid());
        for (auto part : {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis}) {
            if (!stored) {
                break;
            }
            // Built anew for each part, because the step before may have changed the stored card.
            CardRecord now(*stored, m_call.server.Now());
            // The cash is read again for each step, so when it runs short the cards at the front
            // of the hand are served first.
            if (CanUpgradeNow(now, part) &&
                now.GetNextUpgradeCost(part) <= m_call.player->Get<UserDto>().softCurrency1) {
                Charge(*m_call.player, UpgradePart(*stored, part, m_call.server.Now()));
                hasUpgraded = true;
            }
        }
    }
    return hasUpgraded;
}

// ---- The evening

void SimulatedPlayer::SpendEvening(const MatchData& next) {
    // The day's income must come first, since the packs are bought from it.
    TakeWhatADayBrings();
    const UserDto& profile = m_call.player->Get<UserDto>();
    // The other half of the cash is left for upgrades: of 30000, a pack may cost at most 15000.
    OpenPack({CurrencyType::Cash, *profile.softCurrency1 / 2});
    // With less gold than the reserve the budget is negative, and DearestPack finds nothing: 80
    // gold give -20.
    OpenPack({CurrencyType::Gold, *profile.hardCurrency1 - kGoldForSlots});
    // Chosen after the packs, so that new cars can already take part.
    CardRecordList hand = m_chooser.Choose(next, Garage(), Level()).hand;
    // The cards with the fewest upgrades come first and the stable sort keeps the hand's order
    // among equals, so the upgrades spread over the hand from day to day.
    std::ranges::stable_sort(hand, {}, &CardRecord::UpgradeSlotsUsed);
    hand.resize(std::min<size_t>(hand.size(), kCardsUpgradedADay));
    Upgrade(hand);
    m_call.player->Deeds().clear();
    m_matchesOfTheDay = 0;
    ++m_day;
    Clock::Advance(24 * 3600 - kMatchesOfADay * kSecondsOfAMatch);
}

void SimulatedPlayer::Take(PrizeType type, const std::string& value) {
    auto prize = std::make_shared<PrizeDto>();
    prize->type = static_cast<int>(type);
    prize->value = PrizeGrowth(*m_call.player, m_call.server.Now()).Of(type, value);
    // Won cards pass through Keep, so a full garage sells a car for each of them.
    for (const std::shared_ptr<CardRecordDto>& card : GrantPrize(m_call, EventPrizeData(*prize))) {
        Keep(*card);
    }
}

/// The gift of the day, the goals, the adverts, and prizes of events.
void SimulatedPlayer::TakeWhatADayBrings() {
    for (const DailyGiftRow& gift : RowsOf<DailyGiftRow>()) {
        // Only gifts that are certain are taken. Days are counted from 1.
        if (gift.day == m_day && gift.chance == 100) {
            Take(gift.prizeType, gift.prizeValue);
        }
    }
    for (const AchievementGoalRow& goal : RowsOf<AchievementGoalRow>()) {
        // The goals count as reached without being checked: the daily ones each evening, those of
        // the first week on their own day.
        if (goal.track == "Daily" || (goal.track == "FirstWeek" && goal.day == m_day)) {
            Take(goal.prizeType, goal.prizeValue);
        }
    }
    for (const AchievementLevelRow& level : RowsOf<AchievementLevelRow>()) {
        if (level.track == "Daily") {
            Take(level.prizeType, level.prizeValue);
        }
    }
    for (const char* ladder : {"adlist_cash", "adlist_gold"}) {
        for (const auto& [code, value] : DesignTable<AdRewardList>()->Get(ladder).Prizes()) {
            Take(EnumFromText<PrizeType>(ToText(code)).value(), value);
        }
    }
    // Below level 120 the player gets nothing from events.
    for (int pick = 0; pick < kPicksFromEvents && Level() >= 120; ++pick) {
        const auto& prizes = DesignTable<EventPrizeBoards>()->ForLevel(Level()).m_prizeEntries;
        const MatchPrizeData::PrizeEntryData& prize = prizes[m_chance() % prizes.size()];
        // A positive amount is the prize's value; otherwise the value is the identifier of a card
        // or group.
        Take(prize.m_prizeType, prize.m_prizeAmount > 0 ? std::to_string(prize.m_prizeAmount)
                                                        : prize.m_prizeCardModelOrGroupGuid.ToString());
    }
}

// The price to beat starts at 0, so free packs are never chosen, and among equal prices the first
// pack stays. With a budget of 500 and packs for 300, 500 and 700, the one for 500 wins.
SimulatedPlayer::PricedPack SimulatedPlayer::DearestPack(CurrencyAmount budget) {
    PricedPack dearest;
    for (const CardPackData& pack : DesignTable<CardPackList>()->DesignedCardPacks()) {
        int price = budget.type == CurrencyType::Cash ? pack.CashCost() : pack.GoldCost();
        if (pack.IsVisibleInStore() && price <= budget.quantity && price > dearest.price) {
            dearest = {&pack, price};
        }
    }
    return dearest;
}

void SimulatedPlayer::OpenPack(CurrencyAmount budget) {
    // At most one pack is bought for each call, however much of the budget is left.
    if (auto [pack, price] = DearestPack(budget); pack) {
        Charge(*m_call.player, {budget.type, price});
        for (const std::shared_ptr<CardRecordDto>& card : GrantPack(m_call, *pack)) {
            Keep(*card);
        }
    }
}

// ---- What the player has

int SimulatedPlayer::Level() const {
    return m_call.player->Get<UserDto>().raceQuota.value();
}

int SimulatedPlayer::StarsIn(const MatchData& match) const {
    const LocationData& location = *DesignTable<LocationList>()->GetEntryByMatch(match.Guid());
    return ProgressIn(*m_call.player, location)->GetMatch(location.IndexOfMatch(match.Guid())).stars;
}

// A match enters m_won only at its first win, so none is counted twice. Its stars are read from
// the server's progress, which lets better replays count.
int SimulatedPlayer::Stars() const {
    int stars = 0;
    for (const MatchData* match : m_won) {
        stars += StarsIn(*match);
    }
    return stars;
}

CardRecordList SimulatedPlayer::Garage() const {
    return KeptCardsOf(*m_call.player, m_call.server.Now());
}

}  // namespace gridlane
