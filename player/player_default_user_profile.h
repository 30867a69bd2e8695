// What a new player starts with, and the levels that open game modes.
#pragma once

#include <optional>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// The one row of the sheet "PlayerDefaultUserProfile".
class PlayerDefaultUserProfileData {
    COLUMNS(PlayerDefaultUserProfileData, ("Level", m_level), ("MaxLevel", m_maxLevel), ("XP", m_xp), ("Cash", m_cash),
            ("Gold", m_gold), ("FreeSlots", m_freeSlots), ("EventsUnlockRQ", m_eventsUnlockRQ),
            ("LadderUnlockRQ", m_ladderUnlockRQ))
public:
    int MinLevel() const { return m_level; }  // also the level of a new player
    int MaxLevel() const { return m_maxLevel; }
    int XP() const { return m_xp; }
    int Cash() const { return m_cash; }
    int Gold() const { return m_gold; }
    int FreeSlots() const { return m_freeSlots; }
    int EventsUnlockRQ() const { return m_eventsUnlockRQ; }
    /// Events open when the player has passed the lesson about them. For players without lessons, who pass no value,
    /// they open at a certain level.
    bool AreEventsOpen(int level, std::optional<bool> hasPassedTheirLesson) const {
        return hasPassedTheirLesson.value_or(level >= m_eventsUnlockRQ);
    }
    int LadderUnlockRQ() const { return m_ladderUnlockRQ; }

private:
    int m_level = 0;
    int m_maxLevel = 0;
    int m_xp = 0;
    int m_cash = 0;
    int m_gold = 0;
    int m_freeSlots = 0;
    int m_eventsUnlockRQ = 0;
    int m_ladderUnlockRQ = 0;
};

class PlayerDefaultUserProfile : public Object, public IGoogleWorksheet {
    DESCRIBE(PlayerDefaultUserProfile, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const PlayerDefaultUserProfileData& DefaultUserProfile() const { return m_defaultUserProfile; }

private:
    PlayerDefaultUserProfileData m_defaultUserProfile;
};

}  // namespace gridlane
