// What the game knows of the club war: the season, its map and battles, and the player's part in them.
#pragma once

#include <unordered_map>

#include "features/clubs/map/battle_access.h"
#include "features/clubs/records/club_event_detail.h"
#include "features/clubs/records/club_event_player_faction.h"
#include "features/clubs/rewards/club_event_reward.h"
#include "features/clubs/sockets/club_socket_news.h"

namespace gridlane {

struct FactionSeasonPlayerDataDto;

/// The clubs' manager owns it. Screens read it; the commands (commands/) change it as the server's messages say. A
/// battle stays the same object from its first message to its end, so whoever holds one sees all its changes.
///
/// Functions that look something up return null if it doesn't exist.
class WarState {
public:
    // ---- The player and their faction

    const std::shared_ptr<ClubEventPlayerFaction>& GetClubEventPlayerFaction() const { return m_player.faction; }
    GUID PlayerFactionId() const { return HasJoinedFaction() ? m_player.faction->m_factionGuid : GUID::Invalid; }
    bool HasJoinedFaction() const { return m_player.faction && m_player.faction->m_isValid; }
    bool IsMyFactionTheWinner(const GUID& factionId) const {
        return HasJoinedFaction() && PlayerFactionId() == factionId;
    }
    /// Empty before the first sync.
    const std::optional<ClubEventConfig>& Config() const { return m_clubEventConfig; }

    // ---- Seasons

    /// From the map's arrival until the player leaves it for good, or has been told that the season is over.
    bool IsInSeason() const { return m_isInSeason; }
    /// Empty outside the clubs, and when the season is over.
    const std::optional<ClubSeason>& ActiveSeason() const { return m_active_season; }
    const std::optional<ClubSeason>& NextSeason() const { return m_next_season; }
    static TimeSpan GetTimeLeftForSeason(const ClubSeason& season);
    /// Also true without a season.
    static bool HasSeasonEnded(const std::optional<ClubSeason>& season);
    bool HasJoinedSeason(const GUID& seasonId) const;
    bool HasJoinedCurrentSeason() const {
        return m_active_season && HasJoinedSeason(m_active_season->m_factionSeasonId);
    }

    // ---- The map

    const std::shared_ptr<ClubsWarMap>& WarMap() const { return m_warMap; }
    std::shared_ptr<ClubsWarMapSector> GetWarMapSector(int x, int y) const { return m_warMap->GetSector(x, y); }
    std::shared_ptr<ClubsWarMapSector> FindWarMapSector(const ClubEvent& event) const {
        return m_warMap->FindSector(event.Id());
    }
    WarMapSectorRelationshipDetails GetWarMapSectorRelationshipDetails(int x, int y) const;
    /// While it is locked, the player can't start a new battle: the season is nearly over, or the server is deciding
    /// the battle that they fought.
    bool IsMapLocked() const { return m_globalLock; }

    // ---- The battles, and the player in them

    std::shared_ptr<ClubEvent> GetClubEvent(const GUID& eventId) const;
    bool HasClubEvent(const GUID& eventId) const { return GetClubEvent(eventId) != nullptr; }
    bool HasClubEventsForSeason() const { return !m_clubEvents.empty(); }
    bool IsClubEventPartOfThisSeason(const ClubEvent& event) const;
    std::shared_ptr<ClubEventDetail> CreateClubEventDetail(const GUID& eventId) const;

    const ClubEventPlayerData* FindClubEventPlayerData(const GUID& eventId) const;
    bool DidPlayerJoinClubEvent(const GUID& eventId) const { return FindClubEventPlayerData(eventId) != nullptr; }
    /// The player's entry in the battle that they are fighting now; null without one.
    const ClubEventPlayerData* FindRegisteredClubEventPlayerDataForCurrentMap() const;
    bool CalculateCanPlayClubEvent(const GUID& eventId) const;
    bool CalculateCanPlayClubEvent(const ClubEvent& event) const {
        return AccessTo(event) == StartMatchResult::SUCCESS;
    }
    StartMatchResult AccessTo(const ClubEvent& event) const;
    /// The sectors where the player can race now, column by column.
    std::vector<std::shared_ptr<ClubsWarMapSector>> GetPlayableWarMapSectorList() const;

    // ---- The rewards that wait

    std::vector<ClubEventPlayerData> GetRewardsReadyEventsList() const;
    std::vector<ClubFactionPlayerSeason> GetRewardsReadySeasonsList() const;
    bool HasUnclaimedEndOfEventPrize() const { return !GetRewardsReadyEventsList().empty(); }
    bool HasUnclaimedSeasonPrize() const { return !GetRewardsReadySeasonsList().empty(); }
    ClubRewardMultiplier GetRewardMultiplierValues() const;

    // ---- What changes it

    void ReceiveFullSync(const FullSync& sync);
    void SetConfig(const ClubEventConfig& config);
    void SetMapLocked(bool isLocked) { m_globalLock = isLocked; }
    void EndSeason() { m_active_season.reset(); }
    void LeaveSeason();
    /// Adds a battle with full holding times.
    void AddClubEvent(const std::shared_ptr<ClubEvent>& event);
    void RemoveClubEvent(const GUID& eventId) { m_clubEvents.erase(eventId); }
    /// Returns false for a battle that it doesn't know.
    bool UpdateClubEventStateFromServer(const ClubEvent& serverClubEventData);
    std::shared_ptr<ClubEvent> UpdateBalanceOfPower(const ClubEventBalanceOfPowerUpdateMessage& message);
    /// Updates the sector at the same place of the game's map, which must exist, and returns it.
    std::shared_ptr<ClubsWarMapSector> UpdateWarMapSector(const ClubsWarMapSector& serverSectorData,
                                                          const std::shared_ptr<ClubEvent>& event, bool forceUpdate);
    /// Does nothing for null.
    void ReceiveFactionPlayerData(const FactionPlayerDataDto* record);
    void ReceiveFactionPlayerSeason(const FactionSeasonPlayerDataDto& record);
    void RemovePlayerSeason(const GUID& seasonId);
    /// Replaces the entry for the same battle, if there is one.
    void ReceiveClubEventPlayerData(const ClubEventPlayerData& entry);
    void RemoveClubEventPlayerData(const GUID& eventId);
    void ForgetPlayer() { m_player = {}; }

private:
    struct OfPlayer {
        std::shared_ptr<ClubEventPlayerFaction> faction{};
        std::vector<ClubFactionPlayerSeason> seasons{};
        std::vector<ClubEventPlayerData> battles{};
    };
    OfPlayer m_player;
    std::optional<ClubEventConfig> m_clubEventConfig;

    bool m_isInSeason = false;
    std::optional<ClubSeason> m_active_season;
    std::optional<ClubSeason> m_next_season;
    std::shared_ptr<ClubsWarMap> m_warMap = std::make_shared<ClubsWarMap>();
    WarMapRelationshipLayerV1 m_warMapRelationshipLayer;
    std::unordered_map<GUID, std::shared_ptr<ClubEvent>> m_clubEvents;
    bool m_globalLock = false;
};

}  // namespace gridlane
