// One hexagon of the war map.
#pragma once

#include "features/clubs/records/club_event.h"

namespace gridlane {

/// A sector without an owner lies outside the playing field.
class ClubsWarMapSector {
public:
    NAMED_ENUM_IN_CLASS(State, int, DORMANT, CONTESTED, ENDED, COOLDOWN)

    ClubsWarMapSector() = default;
    ClubsWarMapSector(int x, int y) : m_x(x), m_y(y) {}

    bool HasEvent() const { return m_eventId.IsValid(); }
    /// Whether the sector rests now, by the server's clock.
    bool IsInCooldown() const;
    bool IsAttackable() const { return HasEvent() && !AttackerId().IsValid(); }

    // Who fights over it; the invalid id if it has no event.
    GUID AttackerId() const { return m_clubEvent ? m_clubEvent->m_attackerId : GUID::Invalid; }
    bool IsUnderAttack() const { return m_clubEvent && m_clubEvent->IsUnderAttack(); }
    bool HasEventFinished() const { return m_clubEvent && m_clubEvent->HasFinished(); }
    int AttackerPlayerCount() const { return m_clubEvent ? m_clubEvent->GetAttackerPlayerCount() : 0; }
    int DefenderPlayerCount() const { return m_clubEvent ? m_clubEvent->GetDefenderPlayerCount() : 0; }
    int TotalPlayerCount() const { return AttackerPlayerCount() + DefenderPlayerCount(); }
    int BucketSize() const { return m_clubEvent ? m_clubEvent->BucketSize() : 0; }

    /// Takes only the event that the sector names, unless forced. The event's defender becomes the owner.
    bool TrySetClubEvent(const std::shared_ptr<ClubEvent>& clubEvent, bool forceUpdate);
    /// Takes over everything else that the server says, including the last battle here.
    void UpdateMapSector(const ClubsWarMapSector& serverSector);
    /// Clears everything but the sector's place, season and state.
    void ResetData();

    int m_x = 0;  // the column, counted from the west
    int m_y = 0;  // the row, counted from the north; odd rows are shifted east by half a hexagon
    GUID m_factionSeasonId;
    GUID m_eventId;
    GUID m_ownerId;
    bool m_isHQ = false;
    bool m_isInCooldown = false;
    DateTime m_coolDownStartTime;
    DateTime m_coolDownEndTime;
    std::string m_lastEventName;

    State m_currentState = State::DORMANT;
    std::shared_ptr<ClubEvent> m_clubEvent;

    static void Members(auto&& member) {
        using Self = ClubsWarMapSector;
        member("x", &Self::m_x);
        member("y", &Self::m_y);
        member("factionSeasonId", &Self::m_factionSeasonId);
        member("eventId", &Self::m_eventId);
        member("ownerId", &Self::m_ownerId);
        member("isHQ", &Self::m_isHQ);
        member("isInCooldown", &Self::m_isInCooldown);
        member("cooldownStartDateTime", &Self::m_coolDownStartTime);
        member("cooldownEndDateTime", &Self::m_coolDownEndTime);
        member("lastPlayedEventName", &Self::m_lastEventName);
    }
};

}  // namespace gridlane
