/*
 * Chooses a card in two steps: the weights of the race settle on one figure, then the unplayed
 * cards are compared by that figure alone. A table pairs the weight of each figure with a function
 * that rates a card, so a new figure needs just a new row.
 */
#include "match/engine/ai_card_picker.h"

#include <algorithm>

#include "cards/card_record.h"
#include "engine/program/random.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "match/races/challenge_data.h"

namespace gridlane {

namespace {

struct Figure {
    float (ChallengeData::*weight)() const;
    float (*merit)(const CardRecord&);  // the higher, the better
};

// Figures where less is better are negated, so that one comparison serves all rows: 3.1 seconds
// become -3.1, which beats -4.5. Traction is rated by the numeric value of its type, so the order
// of that enum is a ranking.
const Figure kFigures[] = {
    {&ChallengeData::DriveTractionHint, [](const CardRecord& c) { return static_cast<float>(c.DriveTractionType()); }},
    {&ChallengeData::Zeroto60Hint, [](const CardRecord& card) { return -card.ZeroTo60Time(); }},
    {&ChallengeData::TopSpeedHint, [](const CardRecord& card) { return card.TopSpeed(); }},
    {&ChallengeData::SixtyTo0Hint, [](const CardRecord& card) { return -card.SixtyTo0Distance(); }},
    {&ChallengeData::HandlingHint, [](const CardRecord& card) { return card.Handling(); }},
    {&ChallengeData::MassHint, [](const CardRecord& card) { return -card.Mass(); }},
};

// The exact comparison of floats holds because the highest weight is itself one of those compared,
// so the list has at least one entry. With weights 0, 5, 2, 5, 1, 0, chance decides between
// Zeroto60Hint and SixtyTo0Hint.
const Figure& MostImportantFigure(const ChallengeData& challenge) {
    auto weight = [&challenge](const Figure& figure) { return (challenge.*figure.weight)(); };
    float highest = weight(std::ranges::max(kFigures, {}, weight));
    std::vector<Figure const*> important;
    for (const Figure& figure : kFigures) {
        if (weight(figure) == highest) {
            important.push_back(&figure);
        }
    }
    return *Random::Pick(important);
}

}  // namespace

std::shared_ptr<CardRecord> AICardPicker::PickCard(const Hand& hand, const ChallengeData& challenge) {
    const Figure& figure = MostImportantFigure(challenge);
    std::shared_ptr<CardRecord> best;
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        const std::shared_ptr<CardRecord>& card = hand.GetCardRecord(slot);
        // The strict comparison leaves a tie to the lower slot. The card isn't marked as played
        // here; that is up to the caller.
        if (card && !hand.HasCardBeenPlayed(slot) && (!best || figure.merit(*card) > figure.merit(*best))) {
            best = card;
        }
    }
    if (!best) {
        DebugUtils::LogErrorFromStatic("Couldn't find a card to play!");
    }
    return best;
}

}  // namespace gridlane
