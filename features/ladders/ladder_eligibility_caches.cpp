/*
 * Remembers how many of the player's cards meet each rule, so that the ladders needn't filter the
 * whole deck at every question. Build collects and counts the rules, Rebuild counts them again
 * once the deck has changed, and RemoveCriteria gives up those of one ladder. The base class keeps
 * the counts, while the derived class decides which rules a ladder has and how one is counted.
 * Surface labels have a separate cache, filled on demand.
 */
#include "features/ladders/ladder_eligibility_caches.h"

#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "foundation/events/event_router.h"
#include "match/engine/match_utils.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

LadderResultsCache::LadderResultsCache()
    : m_garageClosed(
          EventRouter::Global().Subscribe(this, {GameEventCode::Garage_Close}, &LadderResultsCache::Rebuild)) {}

void LadderResultsCache::Build(IPlayerDeckService& deck, const std::vector<std::shared_ptr<LadderGL>>& ladders) {
    m_playerDeckService = deck;
    // Without this a second Build would add to the old reference counts, and rules would outlive
    // their ladders.
    EmptyCache();
    for (const std::shared_ptr<LadderGL>& ladder : ladders) {
        for (const Rule& rule : RulesOf(ladder->m_ladderData)) {
            // Only the first mention of a rule is counted against the deck. A rule that three
            // zones share ends with a RefCount of 3 after one call of Count.
            if (CardCountReference& entry = m_results[rule]; entry.RefCount++ == 0) {
                entry.CardCount = Count(rule, deck.KeptCards());
            }
        }
    }
    m_lastModifiedPlayerDeckDateTime = deck.LastModifiedDateTime();
}

void LadderResultsCache::Rebuild() {
    // An equal date means that the deck is as it was at the last count, so neither the work nor
    // the event is needed.
    if (m_results.empty() || !m_playerDeckService ||
        m_playerDeckService->LastModifiedDateTime() == m_lastModifiedPlayerDeckDateTime) {
        return;
    }
    for (auto& [rule, entry] : m_results) {
        entry.CardCount = Count(rule, m_playerDeckService->KeptCards());
    }
    m_lastModifiedPlayerDeckDateTime = m_playerDeckService->LastModifiedDateTime();
    // Routed last, so that listeners who call GetCardCount get the new numbers.
    Route(GameEventCode::EligibilityResultsCache_Updated);
}

int LadderResultsCache::GetCardCount(const Rule& rule) const {
    auto entry = m_results.find(rule);
    // An unknown rule gives 0, just like a rule that no card meets.
    return entry == m_results.end() ? 0 : entry->second.CardCount;
}

// Takes off one reference for each zone that has the rule, mirroring Build, so call it once for a
// ladder. If a rule has 3 references and this ladder holds 2 of them, it stays with 1.
void LadderResultsCache::RemoveCriteria(const LadderGL& ladder) {
    for (const Rule& rule : RulesOf(ladder.m_ladderData)) {
        if (auto entry = m_results.find(rule); entry != m_results.end() && --entry->second.RefCount <= 0) {
            m_results.erase(entry);
        }
    }
}

LadderFlexibleCriteriaResultsCache::LadderFlexibleCriteriaResultsCache(ICardFilteringManager& filtering)
    : m_cardFilteringManager(filtering) {}

auto LadderFlexibleCriteriaResultsCache::RulesOf(const LadderData& ladder) const -> std::vector<Rule> {
    std::vector<Rule> rules;
    for (const std::shared_ptr<FlexibleCriteriaData>& zone : ladder.m_flexibleCriteria) {
        if (zone) {
            rules.insert(rules.end(), zone->CriteriaQuery().begin(), zone->CriteriaQuery().end());
        }
    }
    // Duplicates are left in on purpose, since the reference counts rely on them.
    return rules;
}

int LadderFlexibleCriteriaResultsCache::Count(const Rule& rule, const CardRecordList& cards) const {
    auto matching = m_cardFilteringManager->ApplyQueryCardRecordList(std::get<std::string>(rule), cards);
    return matching ? static_cast<int>(matching->size()) : 0;
}

const std::string& ChallengeSurfaceLabelCache::GetSurfaceLabelForChallenge(const GUID& challengeSet) {
    // One lookup both finds and inserts. The returned reference stays valid when more labels are
    // added, because a std::map doesn't move its elements.
    auto [label, isNew] = m_challengeSurfaceLabels.try_emplace(challengeSet);
    if (isNew) {
        label->second = MatchUtils::DetermineSurfaceLabelForChallengeSetDataGUID(challengeSet);
    }
    return label->second;
}

}  // namespace gridlane
