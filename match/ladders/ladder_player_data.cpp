/*
 * Copies the server's record of a player's climb into plain fields and answers questions about
 * single rungs from that copy. Reading a record also ends the default state, even if its id was
 * empty.
 */
#include "match/ladders/ladder_player_data.h"

#include "foundation/log/debug_utils.h"
#include "network/records/ladder_records.h"
#include "platform/time/time_utils.h"

namespace gridlane {

void LadderPlayerData::OnNetworkRefresh(const LadderPlayerDataDto& record) {
    if (record.ladderId->empty()) {
        DebugUtils::LogErrorFromStatic("LadderData: FAILED to refresh ladder data - missing field 'id'");
    } else {
        m_ladderId = GUID(*record.ladderId);
    }
    m_numOpponentsBeaten = record.currentRung.value_or(0);
    m_lastAttemptsRefresh = TimeUtils::ParseJavaScriptISODateTimeString(*record.lastTicketRegen);
    m_highestMatchScoreReached = record.starsWon.value_or(0);
    m_numAttempts = record.numTickets.value_or(0);
    // Unlike the figures above, a missing flag keeps its earlier value.
    m_rungInventoryItemEntryCostPaid = record.rungEntryCostPaid.value_or(m_rungInventoryItemEntryCostPaid);
    // Without a list the known rungs stay; an empty list clears them. A null entry still fills its
    // place, because the position is the rung's index. Rebuilt entries start with m_isComplete
    // false.
    if (record.rungs) {
        m_rungData.clear();
        for (const std::shared_ptr<LadderRungDto>& rung : *record.rungs) {
            m_rungData.push_back(rung ? LadderPlayerRungData{rung->numWins.value_or(0),
                                                             rung->entryCostPaid.value_or(false),
                                                             rung->starsWon.value_or(0)}
                                      : LadderPlayerRungData());
        }
    }
    m_valid = true;
}

void LadderPlayerData::RegenerateAttemptsDueToMissedRefresh(int maximum, DateTime refresh) {
    m_numAttempts = maximum;
    m_lastAttemptsRefresh = refresh;
}

// Rungs outside the list, including negative ones, read as unpaid, with no wins or stars.
LadderPlayerData::LadderPlayerRungData LadderPlayerData::Rung(int rung) const {
    return rung >= 0 && rung < std::ssize(m_rungData) ? m_rungData[rung] : LadderPlayerRungData();
}

}  // namespace gridlane
