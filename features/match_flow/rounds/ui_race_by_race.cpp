#include "features/match_flow/rounds/ui_race_by_race.h"

#include <fmt/ranges.h>

#include <ranges>

#include "contracts/match/i_match_engine.h"
#include "foundation/text/local_text.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "match/races/challenge_data.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/stat_marks.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIRaceOutcome)
DESCRIBED(UIRaceByRace)

namespace {

/// A figure of a card that may decide a race.
struct Figure {
    const char* name;  // as it is written within a sentence
    bool canBeUpgraded;
};

/// The text of that key, with the race and the figures that decide it. It asks for a better car or an upgrade; where no
/// upgrade changes any of these figures, the text whose key has the ending _OTHER_CAR asks for another car alone.
std::string AdviceFor(const ChallengeData& race, const std::string& key) {
    static const std::map<HintType, Figure> kFigures = {
        {HintType::TopSpeed, {"MATCH_EXIT_TOP_SPEED", true}},
        {HintType::Zeroto60, {"CARD_ZERO_TO_SIXTY_TIME", true}},
        {HintType::Handling, {"MATCH_EXIT_HANDLING", true}},
        {HintType::DriveTraction, {"MATCH_EXIT_DRIVE", false}},
        {HintType::Tyres, {"MATCH_EXIT_TYRES", false}},
        {HintType::Mass, {"MATCH_EXIT_WEIGHT", true}},
        {HintType::RideHeight, {"MATCH_EXIT_RIDE_HEIGHT", false}},
    };
    std::vector<std::string> names;
    bool anUpgradeHelps = false;
    for (HintType stat : kCardStats) {
        if (MarkOfStat(stat, race, nullptr, nullptr) != StatMark::None) {
            const Figure& figure = kFigures.at(stat);
            names.push_back(Localisation::Localise(figure.name));
            anUpgradeHelps |= figure.canBeUpgraded;
        }
    }
    return Localisation::LocaliseFormat(anUpgradeHelps ? key : key + "_OTHER_CAR", race.DisplayName(),
                                        fmt::to_string(fmt::join(names, ", ")));
}

/// The player's lead from one race. A match that is scored by wins keeps no margins, so there it is 1, 0 or -1.
int LeadFrom(const MatchResolver& score, int race) {
    if (score.Type() == MatchType::HighestScore) {
        return score.ChallengeScoreDeltas().at(race);
    }
    char result = score.ChallengeResults().at(race);
    return result == '1' ? 1 : result == '0' ? -1 : 0;
}

std::shared_ptr<CardRecord> CarIn(int race, const Hand& hand) {
    int slot = hand.GetIndexOfPlayOrder(race);
    return slot == Hand::kInvalidIndex ? nullptr : hand.GetCardRecord(slot);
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
        const ChallengeData& race = *match.AllChallenges().at(costliest);
        bool isCostliest = std::ranges::count(std::views::iota(0, driven), lead(costliest), lead) == 1;
        m_adviceRoot->SetActive(true);
        m_advice->SetText(AdviceFor(race, driven == 1   ? "MATCH_EXIT_ONLY_RACE"
                                          : isCostliest ? "MATCH_EXIT_COSTLY_RACE"
                                                        : "MATCH_EXIT_LOST_RACE"));
    }
}

}  // namespace gridlane
