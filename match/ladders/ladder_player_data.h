// How far the player has climbed one ladder.
#pragma once

#include <vector>

#include "engine/core/date_time.h"
#include "match/ladders/ladder_data.h"

namespace gridlane {

struct LadderPlayerDataDto;

class LadderPlayerData {
public:
    /// A rung is beaten with this many stars.
    static constexpr int kStarsOfRung = 3;

    struct LadderPlayerRungData {
        int m_numWins = 0;
        bool m_entryCostPaid = false;
        int m_starsWon = 0;
        bool m_isComplete = false;  // nothing is left to win; found out by the game
    };

    /// A figure that is missing counts as 0.
    void OnNetworkRefresh(const LadderPlayerDataDto& record);
    void RegenerateAttempts(int maximum) { m_numAttempts = maximum; }
    void RegenerateAttemptsDueToMissedRefresh(int maximum, DateTime refresh);

    /// The server has a record from the first match on.
    bool HasPlayedBefore() const { return m_valid; }
    bool IsDefault() const { return !m_valid; }
    int GetWinsForRung(int rung) const { return Rung(rung).m_numWins; }
    bool IsSpecificRungInventoryItemEntryCostPaid(int rung) const { return Rung(rung).m_entryCostPaid; }

    GUID m_ladderId;
    int m_numAttempts = LadderData::kDefaultMaxAttemptsValue;
    DateTime m_lastAttemptsRefresh;
    int m_numOpponentsBeaten = 0;                   // which is also the index of the next rung
    int m_highestMatchScoreReached = 0;             // stars, on the next rung
    bool m_rungInventoryItemEntryCostPaid = false;  // of the next rung
    std::vector<LadderPlayerRungData> m_rungData;   // of those that have been tried

private:
    LadderPlayerRungData Rung(int rung) const;

    bool m_valid = false;
};

}  // namespace gridlane
