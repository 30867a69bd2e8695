// Stores values that the ladders need again and again: how many of the player's cards meet each rule, and the surface
// of the races.
#pragma once

#include <map>

#include "contracts/cards/card_fwd.h"
#include "engine/core/date_time.h"
#include "foundation/events/router_subscription.h"
#include "match/ladders/eligibility_filter_results_cache.h"

namespace gridlane {

class ICardFilteringManager;
class LadderData;

/// Each rule is counted only once, even if several zones have it. If the deck has changed when the player leaves the
/// garage, the cards are counted again, and EligibilityResultsCache_Updated is routed.
class LadderResultsCache : public Object, public IEligibilityFilterResultsCache {
public:
    LadderResultsCache();

    void Build(IPlayerDeckService& deck, const std::vector<std::shared_ptr<LadderGL>>& ladders) override;
    void Rebuild() override;
    int GetCardCount(const EligibilityFilterResultsCacheId& rule) const override;
    void EmptyCache() override { m_results.clear(); }
    void RemoveCriteria(const LadderGL& ladder) override;

protected:
    using Rule = EligibilityFilterResultsCacheId;
    virtual std::vector<Rule> RulesOf(const LadderData& ladder) const = 0;
    virtual int Count(const Rule& rule, const CardRecordList& cards) const = 0;

private:
    struct CardCountReference {
        int RefCount = 0;  // the number of zones that have the rule
        int CardCount = 0;
    };

    std::map<Rule, CardCountReference> m_results;
    Ref<IPlayerDeckService> m_playerDeckService;
    DateTime m_lastModifiedPlayerDeckDateTime;
    RouterSubscription m_garageClosed;
};

/// For zones whose rules are queries.
class LadderFlexibleCriteriaResultsCache final : public LadderResultsCache {
public:
    explicit LadderFlexibleCriteriaResultsCache(ICardFilteringManager& filtering);

private:
    std::vector<Rule> RulesOf(const LadderData& ladder) const override;
    int Count(const Rule& rule, const CardRecordList& cards) const override;

    Ref<ICardFilteringManager> m_cardFilteringManager;
};

class ChallengeSurfaceLabelCache {
public:
    /// On-road, off-road or mixed, in the player's language.
    const std::string& GetSurfaceLabelForChallenge(const GUID& challengeSet);

private:
    std::map<GUID, std::string> m_challengeSurfaceLabels;
};

}  // namespace gridlane
