/*
 * Fills analytics payloads with what is known of a club battle: season, sector, role, score and
 * club names. The helper takes each payload by value, adds to it and returns it, and it looks the
 * battle up in the manager's war state at the time of the call. After a match, the first handler
 * collects the general match figures and then sends the payload through its helper twice, for the
 * battle and for the club's name. The second handler lets its base class fill the payload before
 * it adds two reward counts.
 */
#include "features/clubs/analytics/clubs_analytics.h"

#include "contracts/game/game.h"
#include "features/analytics/collector/match_analytics.h"
#include "features/clubs/tables/club_data_list.h"
#include "features/clubs/tables/clubs_sector_reference_list.h"
#include "match/engine/match_resolver.h"

namespace gridlane {

namespace {

// Gives the localisation key and not the translated name, so the reported value doesn't depend on
// the player's language. A faction that isn't in the table gives an empty string.
std::string ClubNameKey(const GUID& factionId) {
    const ClubData* club = DesignTable<ClubDataList>()->FindClubData(factionId);
    return club ? club->m_clubNameLocalisationKey : "";
}

}  // namespace

ClubsManager::AnalyticsHelper::AnalyticsHelper(ClubsManager& clubsManager) : m_clubsManager(clubsManager) {}

// Goes from the battle to its sector on the war map, and from the sector's coordinates to the
// name. If the map has no sector for the battle, the name is empty.
std::string ClubsManager::AnalyticsHelper::SectorNameOf(const ClubEvent& event) const {
    std::shared_ptr<ClubsWarMapSector> sector = m_clubsManager->War().FindWarMapSector(event);
    return sector ? DesignTable<ClubsSectorReferenceList>()->GetSectorName(sector->m_x, sector->m_y) : "";
}

AnalyticsPayload ClubsManager::AnalyticsHelper::AddMatchCompleteParameters(AnalyticsPayload payload,
                                                                           const GUID& eventId) const {
    if (!m_clubsManager) {
        DebugUtils::LogError(this, "Clubs Manager reference is Null !");
        return payload;
    }
    // An unknown battle leaves the payload as it came, without empty parameters.
    if (std::shared_ptr<ClubEvent> event = m_clubsManager->War().GetClubEvent(eventId)) {
        GUID faction = m_clubsManager->PlayerFactionId();
        std::shared_ptr<ClubEventPlayerFaction> standing = m_clubsManager->GetClubEventPlayerFaction();
        payload.Add("Season", event->m_seasonId.ToString());
        payload.Add("Sector", SectorNameOf(*event));
        payload.Add("Role", event->m_attackerId == faction ? "Attack" : "Defend");
        // The score delta is optional. Without one, 0 is reported, just as for a match that
        // brought no points.
        payload.Add("Score",
                    std::to_string(event->EventGL()->m_leaderboardData.GetPreviousPlayerScoreDelta().value_or(0)));
        payload.Add("ClubFactionGUID", faction.ToString());
        payload.Add("ClubFactionLifetimePoints", std::to_string(standing ? standing->m_factionPoints : 0));
    }
    return payload;
}

AnalyticsPayload ClubsManager::AnalyticsHelper::AddEventRegisterParameters(AnalyticsPayload payload,
                                                                           const GUID& eventId) const {
    if (std::shared_ptr<ClubEvent> event = m_clubsManager->War().GetClubEvent(eventId)) {
        GUID faction = m_clubsManager->PlayerFactionId();
        // A sector that nobody has attacked yet has no valid attacker id, and a player who
        // registers there counts as its attacker. With defender X, no attacker and a player of
        // club Y, the role is "Attack" and the opponent is X.
        bool attacks = event->m_attackerId == faction || !event->m_attackerId.IsValid();
        payload.Add("Role", attacks ? "Attack" : "Defend");
        payload.Add("ClubName", ClubNameKey(faction));
        payload.Add("OpponentClubName", ClubNameKey(attacks ? event->m_defenderId : event->m_attackerId));
        payload.Add("Sector", SectorNameOf(*event));
    }
    return payload;
}

AnalyticsPayload ClubsManager::AnalyticsHelper::AddClubNameParameter(AnalyticsPayload payload,
                                                                     const GUID& factionId) const {
    payload.Add("ClubName", ClubNameKey(factionId));
    return payload;
}

GUID ClubsManager::AnalyticsHelper::GetUpsellCardPackID(const GUID& eventId) const {
    std::shared_ptr<ClubEvent> event = m_clubsManager->War().GetClubEvent(eventId);
    return event ? event->Data().m_eventCardPackId : GUID::Invalid;
}

bool ClubsAnalyticsHandler::SetPayload(AnalyticsCollector& collector, AnalyticsEventCode, AnalyticsPayload& payload) {
    // The resolver is dereferenced below. Leaving here keeps the payload untouched.
    if (!m_match.matchResolver) {
        return false;
    }
    const MatchAnalytics& matches = collector.Matches();
    matches.AddCommonMatchCompletePayload(payload, *m_match.matchResolver, stats::kMatchCount);
    matches.AddCurrentHandPayload(payload);
    matches.AddEventDataPayload(payload, *m_match.event, *m_match.matchResolver);
    // The payload is moved into the helper, so the result must be assigned back or the figures
    // added above would be lost.
    payload = m_clubsHelper->AddMatchCompleteParameters(std::move(payload), m_match.event->Id());
    payload = m_clubsHelper->AddClubNameParameter(std::move(payload), m_playerFactionId);
    return true;
}

bool ClubsScreenTransitionAnalyticsHandler::SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code,
                                                       AnalyticsPayload& payload) {
    // If the base class refuses, the counts are left out too and the refusal is passed on.
    if (!ScreenTransitionTimeAnalyticHandler::SetPayload(collector, code, payload)) {
        return false;
    }
    payload.Add("ClubSectorRewards", std::to_string(m_sectorPrizeCount));
    payload.Add("ClubSeasonRewards", std::to_string(m_endOfSeasonPrizeCount));
    return true;
}

}  // namespace gridlane
