#include "tools/play/career/tactician.h"

#include <set>

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "match/engine/hand.h"
#include "server/matches/matches.h"
#include "tools/balancing/campaign/simulated_player.h"

namespace gridlane {

namespace {

CardRecordList FitToRace() {
    CardRecordList cards = Tactician::Garage();
    std::erase_if(cards, [](const auto& card) { return !HandUtils::CanRace(*card, Game::ServerTime()); });
    return cards;
}

}  // namespace

int Tactician::Level() {
    return Game::Find<IPlayerLevelService>()->Level();
}

int Tactician::Balance(CurrencyType currency) {
    return Game::Find<ICurrencyService>()->GetBalance(currency);
}

const CardRecordList& Tactician::Garage() {
    return Game::Find<IPlayerDeckService>()->KeptCards();
}

HandChooser::Choice Tactician::BestFor(const HandChooser::Task& match) {
    return m_chooser.Choose(match, FitToRace(), Level());
}

CardRecordList Tactician::HandFor(const HandChooser::Task& match, int defeats) {
    m_defeats = defeats;
    CardRecordList hand = m_chooser.Choose(match, FitToRace(), Level(), Misjudgement()).hand;
    return hand.empty() ? BestFor(match).hand : hand;
}

CardRecordList Tactician::HandFor(const MatchTerms& terms) {
    m_defeats = 0;
    CardRecordList cards = FitToRace();
    if (terms.noDuplicates) {
        std::set<const CardData*> cars;
        std::erase_if(cards, [&cars](const auto& card) { return !cars.insert(&card->CardData()).second; });
    }
    CardRecordList anybody(terms.races.size(), Garage().front());  // any opponent will do to find the quickest cards
    return m_chooser.Choose({terms.races, anybody, terms.requirements, terms.maxHandRating}, cards, Level()).hand;
}

CardRecordList Tactician::OrderOfHand() {
    const IMatchEngine& match = *Game::Find<IMatchEngine>();
    HandChooser::Task races{match.AllChallenges(), HandUtils::CreateCardRecordList(*match.OpponentHand())};
    CardRecordList hand = HandUtils::CreateCardRecordList(*match.PlayerHand());
    std::erase(hand, nullptr);
    return m_chooser.Choose(races, hand, std::numeric_limits<int>::max(), Misjudgement()).hand;
}

HandChooser::Misjudgement Tactician::Misjudgement() {
    return SimulatedPlayer::MisjudgementAfter(m_defeats, m_chance);
}

}  // namespace gridlane
