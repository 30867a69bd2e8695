// What is reported to the analytics about each race: the event "Challenge.Complete".
#pragma once

#include <string>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "engine/core/object.h"

namespace gridlane {

class ISinglePlayerMatchData;

/// Sent with AnalyticsEventCode::Challenge_Complete, and valid only while that is routed.
class ChallengeCompleteAnalyticsEventDataHandler final : public Object, public IGenericAnalyticsEventPayloadHandler {
public:
    explicit ChallengeCompleteAnalyticsEventDataHandler(const ChallengeResult& result) : challengeResult(result) {}

    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;
    void AddTo(AnalyticsPayload& payload) const;

    const ChallengeResult& challengeResult;
    const ISinglePlayerMatchData* singlePlayerMatchData = nullptr;
    std::string matchName;
    int roundNumber = 0;
    int racesWon = 0;
    int retriesCount = 0;
    int carsOwnedCount = 0;
    std::string tag;  // the tag of the event or the ladder
};

/// Adds the level of each part that the card has, under names such as "Player.Engine".
void AddCardUpgradePayload(const std::string& prefix, const CardRecord& card, AnalyticsPayload& payload);

}  // namespace gridlane
