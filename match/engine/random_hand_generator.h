// Picks a hand for players who don't want to do it themselves.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/match/i_random_hand_generator.h"
#include "engine/core/describe.h"
#include "match/results/remembered_runs.h"

namespace gridlane {

class IMatchEngine;
class IPlayerDeckService;
class IPlayerLevelService;

/// Picks a card for each race from the garage, the best first. Whenever there is a hand that the match allows, it finds
/// one. It keeps the cards that the player has already chosen, comes close to the allowed rating, and suits the races;
/// chance decides between cards that do equally well.
class RandomHandGenerator final : public Object, public IRandomHandGenerator {
    DESCRIBE(RandomHandGenerator, Object, m_playerDeckService, m_playerLevelService, m_matchEngine)
public:
    using Races = std::vector<std::shared_ptr<ChallengeData>>;

    /// What a hand is wanted for.
    struct Task {
        Races races;
        int targetRQ;
        const MatchEligibilityGroup* requirements = nullptr;
        CardRecordList chosen{};  // may hold null for empty slots
    };

    /// For the selected match. Keeps what is in the player's hand, unless that is complete: then they want another one.
    /// Also reports the result to the analytics.
    RandomHand GetRandomHand(const std::shared_ptr<MatchEligibilityGroup>& eligibilityGroup, int challengeRQLimit,
                             const std::string& matchName) override;

    /// The same for any list of cards.
    RandomHand Build(const Task& task, const CardRecordList& keptCards);

private:
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<IMatchEngine> m_matchEngine;
    RememberedRuns m_runs;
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
