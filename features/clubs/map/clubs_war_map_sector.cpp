/*
 * Keeps a sector in step with its event and with the server's data. The event supplies the owner
 * and the state, and the server's copy supplies the rest period, which is judged by the server's
 * time.
 */
#include "features/clubs/map/clubs_war_map_sector.h"

#include "contracts/game/game.h"

namespace gridlane {

bool ClubsWarMapSector::IsInCooldown() const {
    if (!m_isInCooldown) {
        return false;
    }
    DateTime now = Game::ServerTime();
    // Both ends count as part of the rest.
    return m_coolDownStartTime <= now && now <= m_coolDownEndTime;
}

bool ClubsWarMapSector::TrySetClubEvent(const std::shared_ptr<ClubEvent>& clubEvent, bool forceUpdate) {
    if (!clubEvent || (clubEvent->Id() != m_eventId && !forceUpdate)) {
        return false;
    }
    m_clubEvent = clubEvent;
    m_eventId = clubEvent->Id();
    m_ownerId = clubEvent->m_defenderId;
    // The rest comes first, so a resting sector is COOLDOWN whatever its event says. If no case
    // fits, the former state stays.
    if (m_isInCooldown) {
        m_currentState = State::COOLDOWN;
    } else if (clubEvent->IsDormant()) {
        m_currentState = State::DORMANT;
    } else if (clubEvent->HasFinished()) {
        m_currentState = State::ENDED;
    } else if (clubEvent->IsUnderAttack()) {
        m_currentState = State::CONTESTED;
    }
    return true;
}

void ClubsWarMapSector::UpdateMapSector(const ClubsWarMapSector& serverSector) {
    // True even if the rest seems not to have begun yet. The game's clock may be behind, and no later message would
    // report it.
    m_isInCooldown = serverSector.m_isInCooldown && Game::ServerTime() <= serverSector.m_coolDownEndTime;
    m_coolDownStartTime = serverSector.m_coolDownStartTime;
    m_coolDownEndTime = serverSector.m_coolDownEndTime;
    m_lastEventName = serverSector.m_lastEventName;
}

void ClubsWarMapSector::ResetData() {
    // Fields are kept by copying them into a fresh sector, so a new field is cleared unless it is
    // copied here too.
    ClubsWarMapSector empty(m_x, m_y);
    empty.m_factionSeasonId = m_factionSeasonId;
    empty.m_currentState = m_currentState;
    *this = std::move(empty);
}

}  // namespace gridlane
