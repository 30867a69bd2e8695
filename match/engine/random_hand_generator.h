// Picks a hand for players who don't want to do it themselves.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/match/i_random_hand_generator.h"
#include "engine/core/describe.h"

namespace gridlane {

class IMatchEngine;
class IPlayerDeckService;
class IPlayerLevelService;

/// Picks a card for each race from the garage, the best first. Together they come close to the allowed rating and meet
/// the match's requirement. Chance decides between cards of similar rating. It can't serve two requirements at once.
class RandomHandGenerator final : public Object, public IRandomHandGenerator {
    DESCRIBE(RandomHandGenerator, Object, m_playerDeckService, m_playerLevelService, m_matchEngine)
public:
    /// Also reports the result to the analytics.
    RandomHand GetRandomHand(const std::shared_ptr<MatchEligibilityGroup>& eligibilityGroup, int challengeRQLimit,
                             const std::string& matchName) override;

    /// The same for any list of cards. `requirements` may be null.
    static RandomHand Build(const CardRecordList& keptCards, const MatchEligibilityGroup* requirements, int handSize,
                            int targetRQ);

private:
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<IMatchEngine> m_matchEngine;
};

class RandomHandAnalytic final : public Object, public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    static constexpr const char* kSuccessAnalyticName = "AutoFill.Pressed";
    static constexpr const char* kFailAnalyticName = "AutoFill.ErrorPopup";

    RandomHandAnalytic(std::string matchName, IRandomHandGenerator::RandomHand outcome)
        : m_matchName(std::move(matchName)), m_outcome(std::move(outcome)) {}

    std::string AnalyticsEventName() const override {
        return m_outcome.error.empty() ? kSuccessAnalyticName : kFailAnalyticName;
    }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    std::string m_matchName;
    IRandomHandGenerator::RandomHand m_outcome;
};

}  // namespace gridlane
