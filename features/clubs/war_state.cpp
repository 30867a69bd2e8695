/*
 * Holds the client's picture of the war: the season, the battles by id, the map with its
 * relationships, and the player's own entries. ReceiveFullSync rebuilds most of it, and the
 * smaller updates then change single battles, sectors or entries. The queries work out their
 * answers from this state at each call. Those that use the map or the config need both to have
 * arrived first, which a full sync brings about.
 */
#include "features/clubs/war_state.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "foundation/containers/maps.h"
#include "foundation/events/event_router.h"
#include "network/records/club_records.h"

namespace gridlane {

// ---- Seasons

TimeSpan WarState::GetTimeLeftForSeason(const ClubSeason& season) {
    // Negative once the end has passed.
    return season.m_endDateTime - Game::ServerTime();
}

bool WarState::HasSeasonEnded(const std::optional<ClubSeason>& season) {
    // No season counts as an ended one, and so does a season with exactly no time left.
    return !season || GetTimeLeftForSeason(*season) <= TimeSpan();
}

bool WarState::HasJoinedSeason(const GUID& seasonId) const {
    return std::ranges::count(m_player.seasons, seasonId, &ClubFactionPlayerSeason::m_factionSeasonId) > 0;
}

// ---- The map

WarMapSectorRelationshipDetails WarState::GetWarMapSectorRelationshipDetails(int x, int y) const {
    std::shared_ptr<ClubsWarMapSector> sector = GetWarMapSector(x, y);
    if (!sector) {
        // Coordinates outside the map give default details.
        return {};
    }
    return m_warMapRelationshipLayer.GetWarMapSectorRelationshipDetails(*sector, *m_warMap, PlayerFactionId());
}

// ---- The battles, and the player in them

std::shared_ptr<ClubEvent> WarState::GetClubEvent(const GUID& eventId) const {
    // An invalid id, as for a sector without a battle, is never looked up.
    return eventId.IsValid() ? ValueOrNone(m_clubEvents, eventId) : nullptr;
}

bool WarState::IsClubEventPartOfThisSeason(const ClubEvent& event) const {
    return m_active_season && event.m_seasonId == m_active_season->m_factionSeasonId;
}

std::shared_ptr<ClubEventDetail> WarState::CreateClubEventDetail(const GUID& eventId) const {
    std::shared_ptr<ClubEvent> event = GetClubEvent(eventId);
    std::shared_ptr<ClubsWarMapSector> sector = m_warMap->FindSector(eventId);
    // The detail needs the battle as well as its place on the map, so one without the other gives
    // null.
    if (!event || !sector) {
        return nullptr;
    }
    auto detail = std::make_shared<ClubEventDetail>();
    detail->clubEvent = event;
    // If the player hasn't joined this battle, the detail keeps its default entry. The entry and
    // the config are copied, whereas the battle is shared and goes on changing.
    if (const ClubEventPlayerData* entry = FindClubEventPlayerData(eventId)) {
        detail->clubEventPlayerData = *entry;
    }
    detail->clubEventConfig = *m_clubEventConfig;
    detail->playersFactionId = PlayerFactionId();
    detail->sectorX = sector->m_x;
    detail->sectorY = sector->m_y;
    detail->canBePlayedByLocalPlayer = CalculateCanPlayClubEvent(*event);
    return detail;
}

// The pointer leads into the player's list, so it is good only until an entry is added or removed
// or a full sync replaces the list.
const ClubEventPlayerData* WarState::FindClubEventPlayerData(const GUID& eventId) const {
    auto found = std::ranges::find(m_player.battles, eventId, &ClubEventPlayerData::m_eventId);
    return found == m_player.battles.end() ? nullptr : &*found;
}

const ClubEventPlayerData* WarState::FindRegisteredClubEventPlayerDataForCurrentMap() const {
    for (const ClubEventPlayerData& entry : m_player.battles) {
        // Entries of battles that aren't known here are skipped, as are finished ones. The first
        // that remains is the battle the player is bound to.
        if (std::shared_ptr<ClubEvent> event = GetClubEvent(entry.m_eventId); event && !event->HasFinished()) {
            return &entry;
        }
    }
    return nullptr;
}

bool WarState::CalculateCanPlayClubEvent(const GUID& eventId) const {
    std::shared_ptr<ClubEvent> event = GetClubEvent(eventId);
    return event && CalculateCanPlayClubEvent(*event);
}

StartMatchResult WarState::AccessTo(const ClubEvent& event) const {
    const ClubEventPlayerData* running = FindRegisteredClubEventPlayerDataForCurrentMap();
    // The rules get the battle in which the player is already registered, or an invalid id if
    // there is none.
    BattleAccess access{*m_warMap, m_warMapRelationshipLayer, PlayerFactionId(),
                        running ? running->m_eventId : GUID::Invalid, m_globalLock};
    return access.To(event, event.HasFinished());
}

std::vector<std::shared_ptr<ClubsWarMapSector>> WarState::GetPlayableWarMapSectorList() const {
    // Works on a copy, so the map keeps all its sectors. Those without a battle drop out too,
    // because their id finds none.
    std::vector<std::shared_ptr<ClubsWarMapSector>> sectors = m_warMap->Sectors();
    std::erase_if(sectors, [this](const auto& sector) {
        return sector->IsInCooldown() || !CalculateCanPlayClubEvent(sector->m_eventId);
    });
    return sectors;
}

// ---- The rewards that wait

std::vector<ClubEventPlayerData> WarState::GetRewardsReadyEventsList() const {
    std::vector<ClubEventPlayerData> ready;
    // Returns copies, so a caller can remove entries from the player's list while going through
    // the result.
    std::ranges::copy_if(m_player.battles, std::back_inserter(ready), &ClubEventPlayerData::m_hasPrizesBeenAwarded);
    return ready;
}

std::vector<ClubFactionPlayerSeason> WarState::GetRewardsReadySeasonsList() const {
    std::vector<ClubFactionPlayerSeason> ready;
    std::ranges::copy_if(m_player.seasons, std::back_inserter(ready), &ClubFactionPlayerSeason::m_rewardsReady);
    return ready;
}

ClubRewardMultiplier WarState::GetRewardMultiplierValues() const {
    // Throws if no config has been received.
    const ClubEventConfig& config = m_clubEventConfig.value();
    bool isHeld = m_player.faction && m_player.faction->HasBoughtClubRewardMultiplier();
    // Once bought, the multiplier keeps the values stored with the player. If it was bought at 2
    // and the config now says 1.5, the result is still 2. The price comes from the config in both
    // cases.
    return {
        isHeld, config.ClubRewardMultiplierHardCurrencyCost,
        isHeld ? m_player.faction->m_clubRewardMultiplierForSoftCurrency : config.ClubRewardMultiplierForSoftCurrency,
        isHeld ? m_player.faction->m_clubRewardMultiplierForClubXP : config.ClubRewardMultiplierForClubXP};
}

// ---- What changes it

void WarState::ReceiveFullSync(const FullSync& sync) {
    m_isInSeason = true;
    // The server's time goes out first, because the check of the season below compares with
    // Game::ServerTime().
    Route(GameEventCode::Network_UpdatesServerDateTime, sync.ServerDateTimeNow());
    // A season that is missing or over doesn't replace the one held so far.
    if (!HasSeasonEnded(sync.currentSeason)) {
        m_active_season = sync.currentSeason;
    }
    m_next_season = sync.nextSeason;
    // The config must be in place before the battles, since their win conditions and durations are
    // worked out from it. If the sync brings none, the previous one stays in use.
    if (sync.config) {
        SetConfig(*sync.config);
    }
    // A battle that is known already keeps its object, with its leaderboard and the match that the player has open.
    auto known = std::exchange(m_clubEvents, {});
    // Collects the battles in the server's order for the map below. Those that the sync doesn't
    // mention aren't carried over from the known ones.
    std::vector<std::shared_ptr<ClubEvent>> events;
    for (const std::shared_ptr<ClubEvent>& sent : sync.currentSeasonClubEvents) {
        std::shared_ptr<ClubEvent> event = ValueOrNone(known, sent->Id());
        event ? event->CopyFromServer(*sent) : void(event = sent);
        AddClubEvent(events.emplace_back(event));
    }
    // Runs after the battles are registered, because each update looks up its battle by id and is
    // skipped if there is none.
    for (const ClubEventBalanceOfPowerUpdateMessage& balance : sync.balanceOfPower) {
        UpdateBalanceOfPower(balance);
    }
    m_warMap = sync.map;
    // The sectors get their battles before the relationships are refreshed, so that these are
    // worked out from the complete new map.
    m_warMap->MapClubEventsToSectors(events);
    m_warMapRelationshipLayer.Refresh(*m_warMap);
    m_player.battles = sync.joinedClubEventData;
    m_player.seasons = sync.joinedSeasonsData;
}

void WarState::SetConfig(const ClubEventConfig& config) {
    m_clubEventConfig = config;
    // Sent after the config is stored, so that a listener that asks for it finds the new one.
    Route(GameEventCode::ClubEvent_UpdatedClubEventConfig, config);
}

void WarState::LeaveSeason() {
    m_isInSeason = false;
    EndSeason();
}

void WarState::AddClubEvent(const std::shared_ptr<ClubEvent>& event) {
    // Needs the config and throws without it. A battle with the same id is replaced in the map.
    event->CreateWinConditions(m_clubEventConfig.value());
    m_clubEvents[event->Id()] = event;
}

// Changes the existing object, so all who hold it see the new data. False means that the battle
// isn't known here; it isn't added.
bool WarState::UpdateClubEventStateFromServer(const ClubEvent& serverClubEventData) {
    std::shared_ptr<ClubEvent> event = GetClubEvent(serverClubEventData.Id());
    if (event) {
        event->CopyFromServer(serverClubEventData);
    }
    return event != nullptr;
}

std::shared_ptr<ClubEvent> WarState::UpdateBalanceOfPower(const ClubEventBalanceOfPowerUpdateMessage& message) {
    std::shared_ptr<ClubEvent> event = GetClubEvent(message.Id);
    if (!event) {
        return nullptr;
    }
    event->UpdateScores(message.Scores);
    event->UpdatePlayerCount(message.NumPlayers);
    // The two entries are read only if the list passes this check; otherwise the durations stay as
    // they were, while scores and player count are still updated. If both sides must hold for
    // 600000 ms and the list is {120000, 45000}, the defender has 555000 left and the attacker
    // 480000.
    if (ClubEvent::IsBalanceOfPowerUpdateListValid(message.Durations)) {
        // The server reports how long each side has held the lead. That is the time that the other side has lost.
        event->UpdateDurations({m_clubEventConfig->WinConditionHoldDurationDefenderMs - message.Durations[1],
                                m_clubEventConfig->WinConditionHoldDurationAttackerMs - message.Durations[0]});
    }
    event->StartWinConditions();
    return event;
}

std::shared_ptr<ClubsWarMapSector> WarState::UpdateWarMapSector(const ClubsWarMapSector& serverSectorData,
                                                                const std::shared_ptr<ClubEvent>& event,
                                                                bool forceUpdate) {
    // The coordinates must belong to a sector of the map.
    std::shared_ptr<ClubsWarMapSector> sector = GetWarMapSector(serverSectorData.m_x, serverSectorData.m_y);
    sector->UpdateMapSector(serverSectorData);
    sector->TrySetClubEvent(event, forceUpdate);
    // The relationships are derived from the map, so they would describe the old state without
    // this.
    m_warMapRelationshipLayer.Refresh(*m_warMap);
    return sector;
}

void WarState::ReceiveFactionPlayerData(const FactionPlayerDataDto* record) {
    // Without a record, the faction data held so far stays. With one, a new object takes its
    // place, and holders of the old one keep the old values.
    if (record) {
        m_player.faction = std::make_shared<ClubEventPlayerFaction>(*record);
    }
}

void WarState::ReceiveFactionPlayerSeason(const FactionSeasonPlayerDataDto& record) {
    // The record must contain all three values.
    m_player.seasons.push_back({.m_factionSeasonId = GUID(*record.factionSeasonId),
                                .m_region = *record.region,
                                .m_rewardsReady = record.rewardsReady.value()});
}

void WarState::RemovePlayerSeason(const GUID& seasonId) {
    std::erase_if(m_player.seasons, [&](const auto& season) { return season.m_factionSeasonId == seasonId; });
}

void WarState::ReceiveClubEventPlayerData(const ClubEventPlayerData& entry) {
    // Removing first keeps one entry for each battle and moves the updated one to the end. The
    // entry passed in must not be a reference into the player's own list, as it would be gone
    // before it is added.
    RemoveClubEventPlayerData(entry.m_eventId);
    m_player.battles.push_back(entry);
}

void WarState::RemoveClubEventPlayerData(const GUID& eventId) {
    // Does nothing if the player has no entry for this battle.
    std::erase_if(m_player.battles, [&](const auto& entry) { return entry.m_eventId == eventId; });
}

}  // namespace gridlane
