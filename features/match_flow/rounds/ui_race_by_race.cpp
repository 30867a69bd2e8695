#include "features/match_flow/rounds/ui_race_by_race.h"

#include <fmt/ranges.h>

#include <ranges>

#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "contracts/match/i_match_engine.h"
#include "foundation/text/local_text.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_resolver.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/stat_marks.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIRaceOutcome)
DESCRIBED(UIRaceByRace)

namespace {

std::shared_ptr<CardRecord> CarIn(int race, const Hand& hand) {
    int slot = hand.GetIndexOfPlayOrder(race);
    return slot == Hand::kInvalidIndex ? nullptr : hand.GetCardRecord(slot);
}

/// The figures of a card that decide the race, as they are written within a sentence.
std::string WhatCounts(const ChallengeData& race) {
    static const std::map<HintType, const char*> kNames = {
        {HintType::TopSpeed, "MATCH_EXIT_TOP_SPEED"},
        {HintType::Zeroto60, "CARD_ZERO_TO_SIXTY_TIME"},
        {HintType::Handling, "MATCH_EXIT_HANDLING"},
        {HintType::DriveTraction, "MATCH_EXIT_DRIVE"},
        {HintType::Tyres, "MATCH_EXIT_TYRES"},
        {HintType::Mass, "MATCH_EXIT_WEIGHT"},
        {HintType::RideHeight, "MATCH_EXIT_RIDE_HEIGHT"},
    };
    std::vector<std::string> names;
    for (HintType stat : kCardStats) {
        if (MarkOfStat(stat, race, nullptr, nullptr) != StatMark::None) {
            names.push_back(Localisation::Localise(kNames.at(stat)));
        }
    }
    return fmt::to_string(fmt::join(names, ", "));
}

enum class Fuses { Without, With };

/// Drives the race again with all upgrades that the car can still get, with or without fuses.
bool WouldWinUpgraded(const CardRecord& car, const std::shared_ptr<CardRecord>& opponent,
                      const std::shared_ptr<ChallengeData>& race, Fuses fuses) {
    auto upgraded = std::make_shared<CardRecord>(car.CardData());
    upgraded->Copy(car);
    for (CardUpgradeType part : {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis}) {
        while (fuses == Fuses::With ? upgraded->CanUpgrade(part) : CanUpgradeNow(*upgraded, part)) {
            upgraded->PerformUpgrade(part);
        }
    }
    ChallengeResolver resolver;
    ServerChallengeResult figures = resolver.Drive(*race, *upgraded, *opponent);
    return resolver.SkipChallenge(race, upgraded, opponent, figures)->m_winner == ChallengeWinner::Car1;
}

/// The text of that key, with the race and the figures that decide it. It asks for a better car or an upgrade. Where
/// the player's car would have won only after fuses, the text whose key ends with _FULL_UPGRADE says so; where it can't
/// win, the one with _OTHER_CAR asks for a better car alone.
std::string AdviceFor(const IMatchEngine& match, int number, std::string key) {
    const std::shared_ptr<ChallengeData>& race = match.AllChallenges().at(number);
    std::shared_ptr<CardRecord> car = CarIn(number, *match.PlayerHand());
    std::shared_ptr<CardRecord> opponent = CarIn(number, *match.OpponentHand());
    if (car && opponent && !WouldWinUpgraded(*car, opponent, race, Fuses::Without)) {
        key += WouldWinUpgraded(*car, opponent, race, Fuses::With) ? "_FULL_UPGRADE" : "_OTHER_CAR";
    }
    return Localisation::LocaliseFormat(key, race->DisplayName(), WhatCounts(*race));
}

/// The player's lead from one race. A match that is scored by wins keeps no margins, so there it is 1, 0 or -1.
int LeadFrom(const MatchResolver& score, int race) {
    if (score.Type() == MatchType::HighestScore) {
        return score.ChallengeScoreDeltas().at(race);
    }
    char result = score.ChallengeResults().at(race);
    return result == '1' ? 1 : result == '0' ? -1 : 0;
}

}  // namespace

void UIRaceOutcome::Show(const ChallengeData& race, int lead, std::shared_ptr<CardRecord> car) {
    m_car->Setup(std::move(car));
    m_name->SetText(race.DisplayName());
    m_lead->SetText(lead > 0 ? LocalText::Format("+{0}", lead) : lead < 0 ? LocalText::Format("−{0}", -lead) : "0");
    m_lead->SetColor(lead > 0 ? m_wonColour : lead < 0 ? m_lostColour : m_drawnColour);
}

void UIRaceByRace::Show(const IMatchEngine& match) {
    const MatchResolver& score = *match.CurrentMatchResolver();
    const int driven = static_cast<int>(score.ChallengeResults().size());
    const bool isWon = score.Winner() == ChallengeWinner::Car1;
    auto lead = [&score](int race) { return LeadFrom(score, race); };
    auto show = [&](UIRaceOutcome& outcome, int race) {
        outcome.Show(*match.AllChallenges().at(race), lead(race), CarIn(race, *match.PlayerHand()));
    };
    for (int race = 0; race < std::ssize(m_races); ++race) {
        m_races[race]->Owner().SetActive(race < driven);
        if (race < driven) {
            show(*m_races[race], race);
        }
    }
    m_racesRoot->SetActive(driven > 1);
    m_best->Owner().SetActive(isWon && driven > 0);
    m_adviceRoot->SetActive(false);
    if (driven == 0) {
        return;
    }
    auto [costliest, best] = std::ranges::minmax(std::views::iota(0, driven), {}, lead);
    if (isWon) {
        show(*m_best, best);
    } else if (lead(costliest) < 0) {
        bool isCostliest = std::ranges::count(std::views::iota(0, driven), lead(costliest), lead) == 1;
        m_adviceRoot->SetActive(true);
        m_advice->SetText(AdviceFor(match, costliest,
                                    driven == 1   ? "MATCH_EXIT_ONLY_RACE"
                                    : isCostliest ? "MATCH_EXIT_COSTLY_RACE"
                                                  : "MATCH_EXIT_LOST_RACE"));
    }
}

}  // namespace gridlane
