// A race to watch on a track that a tool itself has put into the scene.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "engine/core/object.h"

namespace gridlane {

class TrackData;

/// A parameter of the screen "TestMatchRaceScenarioScreen", which plays nothing if any of the five is missing.
class TestMatchRaceData : public Object {
public:
    TestMatchRaceData(std::shared_ptr<ChallengeData> challengeData, std::shared_ptr<ChallengeResult> challengeResult,
                      std::shared_ptr<CardRecord> playerCardRecord, std::shared_ptr<CardRecord> opponentCardRecord,
                      Ref<TrackData> trackData)
        : m_challengeData(std::move(challengeData)),
          m_challengeResult(std::move(challengeResult)),
          m_playerCardRecord(std::move(playerCardRecord)),
          m_opponentCardRecord(std::move(opponentCardRecord)),
          m_trackData(trackData) {}

    bool IsComplete() const {
        return m_challengeData && m_challengeResult && m_playerCardRecord && m_opponentCardRecord && m_trackData;
    }

    std::shared_ptr<ChallengeData> m_challengeData;
    std::shared_ptr<ChallengeResult> m_challengeResult;
    std::shared_ptr<CardRecord> m_playerCardRecord;
    std::shared_ptr<CardRecord> m_opponentCardRecord;
    Ref<TrackData> m_trackData;
};

}  // namespace gridlane
