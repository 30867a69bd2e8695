// What is reported to the analytics about the clubs.
#pragma once

#include "contracts/game/game_event_data.h"
#include "features/analytics/screen_transition_time.h"
#include "features/clubs/clubs_manager.h"

namespace gridlane {

/// For a battle that the manager doesn't know, it adds nothing.
class ClubsManager::AnalyticsHelper final : public IClubsHelper {
public:
    explicit AnalyticsHelper(ClubsManager& clubsManager);

    AnalyticsPayload AddMatchCompleteParameters(AnalyticsPayload payload, const GUID& eventId) const override;
    AnalyticsPayload AddEventRegisterParameters(AnalyticsPayload payload, const GUID& eventId) const override;
    AnalyticsPayload AddClubNameParameter(AnalyticsPayload payload, const GUID& factionId) const override;
    GUID GetUpsellCardPackID(const GUID& eventId) const override;

private:
    std::string SectorNameOf(const ClubEvent& event) const;

    Ref<ClubsManager> m_clubsManager;
};

/// Reports the end of a match in a battle.
class ClubsAnalyticsHandler final : public Object, public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    ClubsAnalyticsHandler(std::shared_ptr<IClubsHelper> clubsHelper, MatchResultData match, const GUID& playerFactionId)
        : m_clubsHelper(std::move(clubsHelper)), m_match(std::move(match)), m_playerFactionId(playerFactionId) {}

    std::string AnalyticsEventName() const override { return "ClubEventMatch.Complete"; }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    std::shared_ptr<IClubsHelper> m_clubsHelper;
    MatchResultData m_match;
    GUID m_playerFactionId;
};

/// Reports how long the player waited for the war map, and how many rewards were waiting.
class ClubsScreenTransitionAnalyticsHandler final : public ScreenTransitionTimeAnalyticHandler {
public:
    ClubsScreenTransitionAnalyticsHandler() : ScreenTransitionTimeAnalyticHandler("ClubEvents") {}

    void SetEndOfSeasonPrizeCount(ptrdiff_t count) { m_endOfSeasonPrizeCount = count; }
    void SetSectorPrizeCount(ptrdiff_t count) { m_sectorPrizeCount = count; }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    ptrdiff_t m_endOfSeasonPrizeCount = 0;
    ptrdiff_t m_sectorPrizeCount = 0;
};

}  // namespace gridlane
