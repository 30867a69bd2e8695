#include "tools/balancing/campaign/simulated_player.h"

#include <algorithm>
#include <ranges>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/hand.h"
#include "match/prizes/match_prize_list.h"
#include "match/races/challenge_set_list.h"
#include "server/balances.h"
#include "server/cards/workshop.h"
#include "server/features.h"
#include "server/matches/campaign_matches.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/prize_boards.h"
#include "server/matches/prizes.h"
#include "server/onboarding/lesson_list.h"
#include "server/player_cards.h"

namespace gridlane {

namespace {

/// By how many points a player typically misjudges a card on a race at the first attempt (the standard deviation).
/// After one defeat it is half as much, after two a third, and so on.
constexpr float kMisjudgement = 35;
constexpr int kAttemptsBeforeGoingBack = 2;
constexpr int kMostReplaysInARow = 40;
constexpr size_t kMostAttemptsOfABeginner = 8;

/// The cars that the player has after the driving school, without those that were fused away in it. `number` decides
/// the player's choices.
CardDataList StarterCars(int number) {
    CardDataList cars;
    auto choice = static_cast<size_t>(number);
    for (const LessonRow& lesson : DesignTable<LessonList>()->Lessons()) {
        if (!lesson.prizePacks.empty()) {
            std::ranges::transform(lesson.prizePacks[choice % lesson.prizePacks.size()]->cars, std::back_inserter(cars),
                                   &LessonCar::car);
        } else if (!lesson.prizeCars.empty()) {
            cars.push_back(lesson.prizeCars[choice / 3 % lesson.prizeCars.size()].car);
        } else {
            for (const LessonCar& spare : lesson.playerCards | std::views::drop(1)) {
                std::erase(cars, spare.car);
            }
        }
    }
    return cars;
}

}  // namespace

SimulatedPlayer::SimulatedPlayer(GameServer& server, HandChooser& chooser, FirstCards firstCards, int number)
    : m_chooser(chooser),
      m_call{.server = server, .request = m_noRequest, .player = server.GetPlayers().Create()},
      m_chance(static_cast<unsigned>(number)) {
    NewPlayerPart::GiveAll(m_call);
    for (RecordList<CardRecordDto> given = *m_call.player->Get<PlayerCards>().cards; const auto& card : given) {
        MoveCard(*m_call.player, *card, CardServerState::kSold, server.Now());
    }
    for (const CardData* car : firstCards == FirstCards::Starters ? StarterCars(number) : DrawTenCars()) {
        GiveCard(*m_call.player, *car, server.Now());
    }
    m_firstGarage = Garage();
}

CardDataList SimulatedPlayer::DrawTenCars() {
    CardDataList cars;
    while (std::ranges::none_of(cars, &CardData::IsOpenTopBody)) {
        cars.clear();
        std::ranges::sample(DesignTable<CardList>()->GetNormalCardsForTier(1), std::back_inserter(cars), 7, m_chance);
        std::ranges::sample(DesignTable<CardList>()->GetNormalCardsForTier(2), std::back_inserter(cars), 3, m_chance);
    }
    return cars;
}

HandChooser::Misjudgement SimulatedPlayer::MisjudgementAfter(int defeats, std::mt19937& chance) {
    std::normal_distribution<float> error(0, kMisjudgement / static_cast<float>(1 + defeats));
    return [error, &chance]() mutable { return static_cast<int>(error(chance)); };
}

// ---- The way through the campaign

std::vector<SimulatedPlayer::Hurdle> SimulatedPlayer::PlayCampaign(size_t locations,
                                                                   const std::function<void()>& betweenMatches) {
    m_betweenMatches = betweenMatches;
    std::vector<Hurdle> hurdles;
    for (const LocationData& location : DesignTable<LocationList>()->Locations() | std::views::take(locations)) {
        while (!location.IsUnlockedByStars(Stars()) || !location.IsUnlockedByRQ(Level())) {
            if (!ReplayFor(location.IsUnlockedByStars(Stars()) ? Gain::Prizes : Gain::Stars) &&
                !ReplayFor(Gain::Prizes)) {
                return hurdles;
            }
        }
        UnlockLocation(*m_call.player, location);
        for (const MatchData* match : location.Matches()) {
            std::optional<Hurdle> hurdle = Overcome(*match);
            if (!hurdle) {
                return hurdles;
            }
            hurdles.push_back(*hurdle);
        }
    }
    return hurdles;
}

std::vector<std::vector<int>> SimulatedPlayer::PlayAsBeginner(const LocationData& location) {
    std::vector<std::vector<int>> leads;
    UnlockLocation(*m_call.player, location);
    for (const MatchData* match : location.Matches()) {
        std::vector<int>& attempts = leads.emplace_back();
        while (attempts.empty() || attempts.back() <= 0) {
            if (attempts.size() == kMostAttemptsOfABeginner) {
                return leads;
            }
            auto [hand, error] = m_handFiller.Build({.races = match->GetChallengeSetData()->Challenges(),
                                                     .targetRQ = Level(),
                                                     .requirements = match->EligibilityGroup().get()},
                                                    Garage());
            if (!error.empty()) {
                throw std::runtime_error(match->m_name + ": " + error);
            }
            attempts.push_back(Play(*match, hand).lead);
            if (attempts.back() <= 0) {
                Upgrade(hand);
            }
        }
    }
    return leads;
}

std::optional<SimulatedPlayer::Hurdle> SimulatedPlayer::Overcome(const MatchData& match) {
    Hurdle hurdle{.match = &match};
    while (true) {
        HandChooser::Choice best = m_chooser.Choose(match, Garage(), Level());
        if (!hurdle.firstLead && !best.hand.empty()) {
            hurdle.firstLead = best.lead;
        }
        bool knowsTheMatch = hurdle.attempts >= kAttemptsBeforeGoingBack;
        if (best.hand.empty() || (knowsTheMatch && best.lead <= 0)) {
            if (!Upgrade(best.hand) && !ReplayFor(Gain::Prizes)) {
                return std::nullopt;
            }
            continue;
        }
        HandChooser::Misjudgement misjudgement = MisjudgementAfter(hurdle.attempts, m_chance);
        CardRecordList hand = knowsTheMatch ? best.hand : m_chooser.Choose(match, Garage(), Level(), misjudgement).hand;
        hand = hand.empty() ? best.hand : hand;
        ++hurdle.attempts;
        if (hurdle.stars = Play(match, hand).stars; hurdle.stars > 0) {
            hurdle.replays = std::exchange(m_replays, 0);
            hurdle.level = Level();
            hurdle.handRating = HandUtils::TotalRating(hand);
            hurdle.ratingNeeded = best.ratingNeeded > 0 ? best.ratingNeeded : hurdle.handRating;
            hurdle.losesInWorstOrder = m_chooser.Leads(match, hand).first <= 0;
            m_won.push_back(&match);
            return hurdle;
        }
        Upgrade(hand);
    }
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
        if (gain == Gain::Prizes ? !hasPrizes : StarsIn(*match) == std::ssize(StarPointsOf(*board))) {
            continue;
        }
        HandChooser::Choice choice = m_chooser.Choose(*match, garage, Level());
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
    TakePicks(match);
    m_levels.push_back(Level());
    m_betweenMatches();
    int lead = resolved.resultData->playerScore.value() - resolved.resultData->opponentScore.value();
    return {lead, StarsForScore(StarPointsOf(*resolved.prizeBoard), lead)};
}

void SimulatedPlayer::TakePicks(const MatchData& match) {
    std::shared_ptr<PrizeBoardDto> board = FindPrizeBoard(*m_call.player, match.Guid().ToString());
    while (std::ranges::count(*board->prizes, true, &PrizeDto::claimed) < board->prizePicksAwarded) {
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
        auto weakest = std::ranges::min(Garage(), {}, [](const auto& card) { return card->CardData().HandRating(); });
        MoveCard(player, *KeptCard(player, weakest->Guid()), CardServerState::kSold, m_call.server.Now());
        GrantPrize(m_call, {PrizeType::Cash, weakest->SaleValue(), {}});
    }
    MoveCard(player, won, CardServerState::kKept, m_call.server.Now());
}

/// Upgrades each part of each card by one step.
bool SimulatedPlayer::Upgrade(const CardRecordList& hand) {
    bool hasUpgraded = false;
    for (const std::shared_ptr<CardRecord>& card : hand) {
        for (auto part : {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis}) {
            std::shared_ptr<CardRecordDto> stored = m_call.player->Get<PlayerCards>().Find(card->Guid());
            if (stored && CanUpgradeNow(*card, part) &&
                card->GetNextUpgradeCost(part) <= m_call.player->Get<UserDto>().softCurrency1) {
                Charge(*m_call.player, UpgradePart(*stored, part, m_call.server.Now()));
                hasUpgraded = true;
            }
        }
    }
    return hasUpgraded;
}

// ---- What the player has

int SimulatedPlayer::Level() const {
    return m_call.player->Get<UserDto>().raceQuota.value();
}

int SimulatedPlayer::StarsIn(const MatchData& match) const {
    const LocationData& location = *DesignTable<LocationList>()->GetEntryByMatch(match.Guid());
    return ProgressIn(*m_call.player, location)->GetMatch(location.IndexOfMatch(match.Guid())).stars;
}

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
