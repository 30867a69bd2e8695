#include "match/results/race_result_analyzer.h"

#include <algorithm>
#include <ranges>

#include "cards/card_record.h"
#include "match/races/challenge_data.h"
#include "match/races/shown_figures.h"
#include "match/results/challenge_result.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

enum class ChallengeCoefficient {
    Braking,
    Handling,
    Mass,
    ZeroSixty,
    SixtyOneTwenty,
    RideHeight,
    Tyres,
    Drive,
    TractionControl,
    ABS
};

/// How well tyres or a drive cope with wet and off-road surfaces, compared with the plainest kind, which has 1.
struct Coping {
    float wet = 1;
    float offRoad = 1;
};

Coping CopingOf(std::string_view tyres) {
    constexpr std::pair<std::string_view, Coping> kTyres[] = {{"Offroad", {0.79f, 2}},
                                                              {"Tourism", {1.2f, 1.33f}},
                                                              {"Slicks", {0.5f, 0.67f}},
                                                              {"All-Surface", {1.07f, 1.88f}}};
    auto found = std::ranges::find(kTyres, tyres, [](const auto& entry) { return entry.first; });
    return found == std::end(kTyres) ? Coping() : found->second;
}

Coping CopingOf(DriveType drive) {
    return drive == DriveType::FourWD ? Coping{1.33f, 1.9f}
           : drive == DriveType::RWD  ? Coping{1.03f, 1.095f}
                                      : Coping();
}

float FactorOf(GroundClearanceType clearance) {
    return clearance == GroundClearanceType::High ? 2.2f : clearance == GroundClearanceType::Medium ? 2 : 1;
}

float FactorOf(bool hasAid) {
    return hasAid ? 1 : 0.9f;
}

/// One figure of one car.
struct Figure {
    ChallengeCoefficient coefficient;
    const char* reason;
    float weighted;  // the lower, the better
};

std::vector<Figure> FiguresOf(const ChallengeData& race, const CardRecord& card, const ChallengeStats& stats) {
    using enum ChallengeCoefficient;
    float speed = stats.m_highestSpeedReached;
    float clearance = FactorOf(card.GroundClearance());
    Coping tyres = CopingOf(card.TyreType());
    Coping drive = CopingOf(card.DriveTractionType());
    return {
        {Braking, "ADVICE_BRAKING", race.m_brakingCoefficient * card.SixtyTo0Distance()},
        {Handling, "ADVICE_HANDLING", race.m_handlingCoefficient * ShownFigures::Handling(card)},
        {Mass, "ADVICE_MASS", race.m_massCoefficient * card.Mass()},
        {ZeroSixty, "ADVICE_ZEROTO60", race.m_zeroToSixtyCoefficient * ShownFigures::ZeroTo60Time(card)},
        {SixtyOneTwenty, "ADVICE_TOP_SPEED", race.m_sixtyToOneTwentyCoefficient * speed},
        {RideHeight, "ADVICE_RIDE_HEIGHT", race.m_groundClearanceCoefficient * clearance},
        {Tyres, "ADVICE_TYRES",
         race.m_wetTyresCoefficient * tyres.wet + race.m_offRoadTyresCoefficient * tyres.offRoad},
        {Drive, "ADVICE_DRIVE_TRACTION",
         race.m_wetDriveCoefficient * drive.wet + race.m_offRoadDriveCoefficient * drive.offRoad},
        {TractionControl, "ADVICE_TRACTION_CONTROL",
         race.m_tractionControlCoefficient * FactorOf(card.TractionControl())},
        {ABS, "ADVICE_ABS", race.m_absCoefficient * FactorOf(card.ABS())},
    };
}

/// The figures in which the winner is better, the greatest advantage first. Those that don't count in this race are
/// left out.
std::vector<Figure> ByAdvantage(std::vector<Figure> winner, const std::vector<Figure>& loser) {
    for (size_t i = 0; i < winner.size(); ++i) {
        winner[i].weighted = loser[i].weighted - winner[i].weighted;
    }
    std::erase_if(winner, [](const Figure& figure) { return figure.weighted <= 0; });
    std::ranges::stable_sort(winner, std::greater(), &Figure::weighted);
    return winner;
}

const char* ReasonFor(const Figure& figure, const CardRecord& winner, const CardRecord& loser) {
    if (figure.coefficient == ChallengeCoefficient::SixtyOneTwenty &&
        ShownFigures::TopSpeed(winner) <= ShownFigures::TopSpeed(loser)) {
        return "ADVICE_ZEROTO100";
    }
    bool neverReachesSixty = winner.TopSpeed() < 60;
    return figure.coefficient == ChallengeCoefficient::ZeroSixty && neverReachesSixty ? "ADVICE_ZEROTO30"
                                                                                      : figure.reason;
}

/// The figure on the card that shows this advantage, if there is one.
std::optional<HintType> HintFor(ChallengeCoefficient coefficient, const ChallengeData& race, const CardRecord& winner,
                                const CardRecord& loser) {
    auto hintIf = [](bool holds, HintType hint) { return holds ? std::optional(hint) : std::nullopt; };
    bool isSlippery = race.HasMixedSurfaces() || race.GetSurface(0) != SurfaceType::AsphaltDry;
    switch (coefficient) {
        case ChallengeCoefficient::Handling:
            return hintIf(
                ShownFigures::Handling(winner) > ShownFigures::Handling(loser) && race.m_handlingCoefficient != 0,
                HintType::Handling);
        case ChallengeCoefficient::ZeroSixty:
            return hintIf(ShownFigures::ZeroTo60Time(winner) < ShownFigures::ZeroTo60Time(loser) &&
                              race.m_zeroToSixtyCoefficient != 0,
                          HintType::Zeroto60);
        case ChallengeCoefficient::SixtyOneTwenty:
            return hintIf(ShownFigures::TopSpeed(winner) > ShownFigures::TopSpeed(loser) &&
                              race.m_sixtyToOneTwentyCoefficient != 0,
                          HintType::TopSpeed);
        case ChallengeCoefficient::Mass:
            return hintIf(winner.Mass() < loser.Mass(), HintType::Mass);
        case ChallengeCoefficient::Tyres:
            return hintIf(isSlippery && winner.CardData().TyreType() != loser.CardData().TyreType(), HintType::Tyres);
        case ChallengeCoefficient::Drive:
            return hintIf(isSlippery && winner.DriveTractionType() > loser.DriveTractionType(),
                          HintType::DriveTraction);
        default:
            return std::nullopt;
    }
}

}  // namespace

void RaceResultAnalyzer::SetChallengeResult(const ChallengeResult& result) {
    *this = {};
    m_winner = result.m_winner;
    if (m_winner != ChallengeWinner::Car1 && m_winner != ChallengeWinner::Car2) {
        return;
    }
    const ChallengeData& race = *result.ChallengeData();
    const CardRecord& winner = *(DidPlayerWin() ? result.PlayerCardRecord() : result.OpponentCardRecord());
    const CardRecord& loser = *(DidPlayerWin() ? result.OpponentCardRecord() : result.PlayerCardRecord());
    std::vector<Figure> figures =
        ByAdvantage(FiguresOf(race, winner, DidPlayerWin() ? result.m_car1Stats : result.m_car2Stats),
                    FiguresOf(race, loser, DidPlayerWin() ? result.m_car2Stats : result.m_car1Stats));
    for (const Figure& figure : figures | std::views::take(kMaxReasonsToDisplay)) {
        m_displayReasonStrings.push_back(Localisation::Localise(ReasonFor(figure, winner, loser)));
        if (std::optional<HintType> hint = HintFor(figure.coefficient, race, winner, loser)) {
            m_winnerHints.push_back(*hint);
        }
    }
    if (figures.empty()) {
        m_displayReasonStrings.push_back(Localisation::Localise("ADVICE_BETTER_SPEC"));
    }
}

}  // namespace gridlane
