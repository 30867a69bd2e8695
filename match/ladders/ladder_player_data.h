// How far the player has climbed one ladder.
#pragma once

#include <vector>

#include "engine/core/date_time.h"
#include "match/ladders/ladder_data.h"

namespace gridlane {

struct LadderPlayerDataDto;

class LadderPlayerData {
public:
    /// The stars that beat a rung.
    static constexpr int kStarsOfRung = 3;

    struct LadderPlayerRungData {
        int m_numWins = 0;
        bool m_entryCostPaid = false;
        int m_starsWon = 0;
        bool m_isComplete = false;  // the rung has no prize left; worked out by the game
    };

    /// Figures that are missing count as 0.
    void OnNetworkRefresh(const LadderPlayerDataDto& record);
    void RegenerateAttempts(int maximum) { m_numAttempts = maximum; }
    void RegenerateAttemptsDueToMissedRefresh(int maximum, DateTime refresh);

    /// The server has such a record only after the first match.
    bool HasPlayedBefore() const { return m_valid; }
    bool IsDefault() const { return !m_valid; }
    int GetWinsForRung(int rung) const { return Rung(rung).m_numWins; }
    bool IsSpecificRungInventoryItemEntryCostPaid(int rung) const { return Rung(rung).m_entryCostPaid; }

    GUID m_ladderId;
    int m_numAttempts = LadderData::kDefaultMaxAttemptsValue;
    DateTime m_lastAttemptsRefresh;
    int m_numOpponentsBeaten = 0;                   // also the index of the next rung
    int m_highestMatchScoreReached = 0;             // the stars won on the next rung so far
    bool m_rungInventoryItemEntryCostPaid = false;  // for the next rung
    std::vector<LadderPlayerRungData> m_rungData;   // for each rung that has been tried

private:
    LadderPlayerRungData Rung(int rung) const;

    bool m_valid = false;
};

}  // namespace gridlane
