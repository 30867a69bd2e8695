/*
 * Turns the rows of a sheet into the terms of a battle's matches, and into the hands and results
 * of its computer drivers. Lead compares two hands race by race and gets the computer's from
 * ComputerHand, which chooses them under the races, limit and requirements that TermsOn also sets
 * for people. Chosen hands and the leads between two strengths stay in m_paddocks, which const
 * methods fill on demand.
 */
#include "server/clubs/battle_kinds.h"

#include "cards/filters/card_group.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/parse.h"
#include "match/eligibility/match_eligibility.h"
#include "match/races/challenge_set_list.h"
#include "server/calendar.h"

namespace gridlane {

DESCRIBED(BattleKinds)
static const bool s_sheet = RegisterSheet<BattleKinds>("ClubBattles");

namespace {

// The weakest hands aren't hopeless, and the strongest can be beaten by a good player.
constexpr float kWeakest = 0.05f;
constexpr float kStrongest = 0.8f;

}  // namespace

void BattleKind::ReadList(std::string_view header, std::string_view cell) {
    if (cell.empty()) {
        return;
    }
    ReadNumberedGuid(header, "Group GUID ", cell, groups);
    ReadNumberedGuid(header, "Challenge Set GUID ", cell, trackSets);
    // Keeps one paddock for each set of tracks, since both are looked up by the same index.
    m_paddocks.resize(trackSets.size());
    if (ColumnNumber(header, "Cards Required ")) {
        cardsRequired.push_back(Parse<int32_t>(cell).value());
    }
}

const std::vector<std::shared_ptr<ChallengeData>>& BattleKind::RacesOn(int trackSet) const {
    const ChallengeSetData* set = DesignTable<ChallengeSetList>()->GetEntryByGuid(trackSets.at(trackSet));
    if (!set) {
        throw std::invalid_argument("The battle " + name + " names a set of races that doesn't exist");
    }
    return set->Challenges();
}

MatchTerms BattleKind::TermsOn(int trackSet, const GUID& eventId) const {
    return {.mode = MatchMode::ClubEvent,
            .matchId = eventId,
            .races = RacesOn(trackSet),
            .maxHandRating = limit,
            .requirements = MatchEligibilityGroup::Create(groups, cardsRequired, *DesignTable<CardGroupList>())};
}

const CardRecordList& BattleKind::ComputerHand(int trackSet, int strength) const {
    Paddock& paddock = m_paddocks.at(trackSet);
    if (!paddock.chooser) {
        MatchTerms terms = TermsOn(trackSet, GUID::Invalid);
        paddock.chooser.emplace(terms.races, limit, terms.requirements.get());
    }
    CardRecordList& hand = paddock.hands.at(strength);
    if (hand.empty()) {
        // Strengths 0 to 5 are spread evenly from 0.05 to 0.8, so strength 2 gives 0.35. The
        // second argument is derived only from the battle's name, the set of tracks and the
        // strength.
        hand =
            paddock.chooser->Choose(std::lerp(kWeakest, kStrongest, static_cast<float>(strength) / (kStrengths - 1)),
                                    std::hash<GUID>()(IdFromName(fmt::format("{} {} {}", name, trackSet, strength))));
    }
    return hand;
}

int BattleKind::Lead(int trackSet, int strength, const CardRecordList& other) const {
    const CardRecordList& hand = ComputerHand(trackSet, strength);
    int lead = 0;
    for (size_t race = 0; race < hand.size(); ++race) {
        // Cards meet by position, so the other hand must be in the order of the races; at() throws
        // if it is shorter than the computer's.
        lead += ComputerHands::Runs().Lead(RacesOn(trackSet)[race], hand[race], other.at(race));
    }
    return lead;
}

int BattleKind::Lead(int trackSet, int strength, int otherStrength) const {
    // Only one half of the table is filled: the lead of strength 2 over 4 is that of 4 over 2 with
    // its sign changed.
    if (strength < otherStrength) {
        return -Lead(trackSet, otherStrength, strength);
    }
    std::optional<int>& lead = m_paddocks[trackSet].leads[strength][otherStrength];
    if (!lead) {
        lead = Lead(trackSet, strength, ComputerHand(trackSet, otherStrength));
    }
    return *lead;
}

void BattleKinds::SetEntries(const Sheet& sheet) {
    m_kinds = ReadRows<BattleKind>(sheet);
}

int BattleKinds::Count() {
    return static_cast<int>(DesignTable<BattleKinds>()->m_kinds.size());
}

const BattleKind& BattleKinds::At(int number) {
    const std::vector<BattleKind>& kinds = DesignTable<BattleKinds>()->m_kinds;
    // With 5 rows, number 12 gives index 2, the third row. The sheet needs at least one row.
    return kinds[number % kinds.size()];
}

}  // namespace gridlane
