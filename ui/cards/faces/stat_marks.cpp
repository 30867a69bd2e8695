/*
 * Judges a car's stats for a race in two ways. MarkOfStat rates one stat against the unplayed
 * cards of a hand, while IsAheadIn compares two cards directly. Both use Counts to skip stats that
 * don't matter in the race, and both use the same ranks for drive and clearance. Rivals is a
 * snapshot of the hand, built for a single judgement.
 */
#include "ui/cards/faces/stat_marks.h"

#include <algorithm>
#include <limits>

#include "cards/card_record.h"
#include "match/engine/hand.h"
#include "match/races/challenge_data.h"
#include "ui/cards/faces/card_figures.h"

namespace gridlane {

namespace {

// Tyres that grip less than this get no mark, even if they are the best in the hand.
constexpr float kLeastUsefulFriction = 0.15f;

/// The cards of the hand that aren't played yet.
struct Rivals {
    // Borrowed pointers: the hand must keep its records for as long as this object is used.
    std::vector<const CardRecord*> cards;
    long slots = 0;  // includes empty slots

    explicit Rivals(const Hand& hand) {
        for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
            if (hand.HasCardBeenPlayed(slot)) {
                continue;
            }
            ++slots;
            if (hand.GetCardRecord(slot)) {
                cards.push_back(hand.GetCardRecord(slot).get());
            }
        }
    }

    bool AreLedBy(const CardRecord& card, auto figure) const {
        // Among equals max_element returns the first, so with 90, 120, 120 only the second card
        // leads. Cards are matched by GUID, so the card needn't be the same object as the one in
        // the hand. With no cards left, nobody leads.
        auto leader = std::ranges::max_element(cards, {}, figure);
        return leader != cards.end() && (*leader)->Guid() == card.Guid();
    }

    /// A property that all cards have is no advantage for any of them.
    bool OnlySomeHave(auto value, auto property) const {
        long count = std::ranges::count(cards, value, property);
        // Compared with the slots, not the cards, so an empty slot counts as one without the
        // property. Three like cards in four unplayed slots give 3 < 4 and pass; four give 4 < 4
        // and don't.
        return count >= 1 && count < slots;
    }
};

bool Counts(HintType stat, const ChallengeData& race) {
    if (stat == HintType::Tyres) {
        // Tyres aren't judged by the hints. They matter unless the race has dry asphalt as its
        // only surface.
        return race.NumSurfaces() != 1 || race.GetSurface(0) != SurfaceType::AsphaltDry;
    }
    float least = stat == HintType::Handling ? ChallengeData::kGripHintImportanceThreshold
                                             : ChallengeData::kStatHintImportanceThreshold;
    return std::ranges::any_of(race.GetStatHints(), [&](const ChallengeData::StatHint& hint) {
        return hint.m_hintType == stat && hint.m_hintValue >= least;
    });
}

// Takes a pointer so that it can serve as a projection over the cards of Rivals.
int DriveRank(const CardRecord* card) {
    DriveType drive = card->DriveTractionType();
    return drive == DriveType::FourWD ? 2 : drive == DriveType::RWD ? 1 : 0;
}

/// Speed bumps slow only low cars down, and rough ground all but the highest.
int ClearanceRank(const CardRecord* card, const ChallengeData& race) {
    using enum GroundClearanceType;
    GroundClearanceType clearance = card->GroundClearance();
    // With speed bumps Medium draws level with High at 2; without them it gets 1. Lower cars get 0
    // in both cases.
    return clearance == High || (clearance == Medium && race.m_hasSpeedBumps) ? 2 : clearance == Medium ? 1 : 0;
}

// Unlike in AreLedBy, cards that tie can all be best: ranks 2, 2, 0 mark both cards with 2. If all
// unplayed slots hold rank 2, none is marked.
bool HasBest(auto rankOf, const CardRecord& card, const Rivals& rivals) {
    int rank = rankOf(&card);
    return rivals.OnlySomeHave(rank, rankOf) &&
           std::ranges::none_of(rivals.cards, [&](const CardRecord* rival) { return rankOf(rival) > rank; });
}

const std::string& TyresOf(const CardRecord* card) {
    return card->CardData().TyreType();
}

/// The one of the first two surfaces on which the card grips better. Dry asphalt isn't considered.
SurfaceType DecidingSurface(const ChallengeData& race, const CardRecord& card) {
    auto grip = [&](int index) {
        return race.GetSurface(index) == SurfaceType::AsphaltDry ? 0
                                                                 : race.GetFrictionCoefficient(TyresOf(&card), index);
    };
    // Dry asphalt enters with a grip of 0. If it comes first and the second surface grips at 0.5,
    // 0 > 0.5 is false and the second decides. A tie also goes to the second.
    return race.GetSurface(race.NumSurfaces() == 1 || grip(0) > grip(1) ? 0 : 1);
}

StatMark MarkOfTyres(const ChallengeData& race, const CardRecord& card, const Hand& hand) {
    // All rivals are measured on the surface chosen for this card, even if another one would suit
    // them better.
    auto grip = [surface = DecidingSurface(race, card)](const CardRecord* rival) {
        return ChallengeData::GetFrictionCoefficient(TyresOf(rival), surface);
    };
    if (grip(&card) < kLeastUsefulFriction) {
        return StatMark::None;
    }
    Rivals rivals(hand);
    const CardRecord* first = hand.HasCardBeenPlayed(0) ? nullptr : hand.GetCardRecord(0).get();
    // If each unplayed slot has the same tyres as the first, nobody has an advantage and the mark
    // stays Important.
    bool tyresDiffer = first && rivals.OnlySomeHave(TyresOf(first), TyresOf);
    return tyresDiffer && rivals.AreLedBy(card, grip) ? StatMark::Best : StatMark::Important;
}

bool IsBestAt(HintType stat, const ChallengeData& race, const CardRecord& card, const Rivals& rivals) {
    switch (stat) {
        case HintType::TopSpeed:
            return rivals.AreLedBy(card, &CardRecord::TopSpeed);
        case HintType::Zeroto60:
            // Negated because AreLedBy looks for the largest figure: 4.5 and 6 seconds become -4.5
            // and -6, so the quicker car leads. Mass below works the same way.
            return rivals.AreLedBy(card, [](const CardRecord* rival) { return -rival->ZeroTo60Time(); });
        case HintType::Handling:
            return rivals.AreLedBy(card, &CardRecord::Handling);
        case HintType::DriveTraction:
            return HasBest(DriveRank, card, rivals);
        case HintType::RideHeight:
            return HasBest([&race](const CardRecord* rival) { return ClearanceRank(rival, race); }, card, rivals);
        case HintType::Mass:
            return rivals.AreLedBy(card, [](const CardRecord* rival) { return -rival->Mass(); });
        default:
            return false;
    }
}

/// A car that never reaches 60 mph is the slowest of all.
float SecondsToSixty(const CardRecord& card) {
    // Infinity puts such a car behind any with a finite time. Two of them tie, as neither infinity
    // is less than the other.
    return CardFigures::ReachesSixty(card.TopSpeed()) ? card.ZeroTo60Time() : std::numeric_limits<float>::infinity();
}

float GripOn(const ChallengeData& race, const CardRecord& card) {
    // A plain sum in which each surface weighs the same, dry asphalt included: grips of 0.8 and
    // 0.4 beat 0.9 and 0.2.
    float grip = 0;
    for (int surface = 0; surface < race.NumSurfaces(); ++surface) {
        grip += race.GetFrictionCoefficient(TyresOf(&card), surface);
    }
    return grip;
}

}  // namespace

StatMark MarkOfStat(HintType stat, const ChallengeData& race, const CardRecord* card, const Hand* hand) {
    if (!Counts(stat, race)) {
        return StatMark::None;
    }
    if (!card || !hand) {
        // Without a card or a hand there is nobody to compare with, so a stat that counts gets the
        // full mark.
        return StatMark::Best;
    }
    if (stat == HintType::Tyres) {
        return MarkOfTyres(race, *card, *hand);
    }
    return IsBestAt(stat, race, *card, Rivals(*hand)) ? StatMark::Best : StatMark::Important;
}

// Each comparison is strict, so of two equal cards neither is ahead. Without a race the other
// stats can still be compared, but tyres and ride height give false, because their value depends
// on the race.
bool IsAheadIn(HintType stat, const CardRecord& card, const CardRecord& rival, const ChallengeData* race) {
    if (race && !Counts(stat, *race)) {
        return false;
    }
    switch (stat) {
        case HintType::TopSpeed:
            return card.TopSpeed() > rival.TopSpeed();
        case HintType::Zeroto60:
            return SecondsToSixty(card) < SecondsToSixty(rival);
        case HintType::Handling:
            return card.Handling() > rival.Handling();
        case HintType::DriveTraction:
            return DriveRank(&card) > DriveRank(&rival);
        case HintType::Tyres:
            return race && GripOn(*race, card) > GripOn(*race, rival);
        case HintType::Mass:
            return card.Mass() < rival.Mass();
        case HintType::RideHeight:
            return race && ClearanceRank(&card, *race) > ClearanceRank(&rival, *race);
        default:
            return false;
    }
}

}  // namespace gridlane
