#include "features/clubs/clubs_manager.h"

#include <algorithm>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/clubs/analytics/clubs_analytics.h"
#include "features/clubs/club_events_controller.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/commands/war_news_commands.h"
#include "features/clubs/map/battle_access.h"
#include "features/onboarding/tutorial/introductions/ui_clubs_tutorial_overlay.h"
#include "foundation/containers/maps.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "network/records/club_records.h"

namespace gridlane {

DESCRIBED(ClubsManager)
static const bool s_registered = ModuleTable::Register<ClubsManager>();

ClubsManager::ClubsManager() : GameModeManager(kGameMode) {}

void ClubsManager::OnAwake() {
    m_analyticsHelper = std::make_shared<AnalyticsHelper>(*this);
    using enum ClubRewardList;
    for (ClubRewardList list :
         {EventParticipation, EventPerformance, EventRank, SeasonParticipation, SeasonPerformance, SeasonRank}) {
        m_criteriaLists.emplace(list, list);
    }

    auto listen = [this](EnumValue code, auto handler) {
        EventSubscriptions().push_back(EventRouter::Global().Subscribe(this, {code}, handler));
    };
    listen(GameEventCode::Network_RequestFactionSync, &ClubsManager::OnRequestFactionsSync);
    listen(GameEventCode::Network_ReceivedClubEventFactionPlayerData, &ClubsManager::OnReceivedFactionPlayerData);
    listen(GameEventCode::ClubEvent_RequestEventDetail, &ClubsManager::OnRequestEventDetail);
    listen(GameEventCode::ClubEvent_RequestQuitMatch, &ClubsManager::OnRequestQuitMatch);
    listen(GameEventCode::ClubEvent_RequestLeaderboard, &ClubsManager::OnRequestLeaderboard);
    listen(UIEventCode::Screen_HasTransitionedIn, &ClubsManager::OnScreenHasTransitionedIn);
    listen(UIEventCode::ClubEvent_CurrentlyViewing, &ClubsManager::OnCurrentlyViewing);
    listen(GameEventCode::ClubEvent_RequestEventRewardValues, &ClubsManager::NetworkRequestEventRewardValues);
    listen(UIEventCode::ClubEvent_RequestShowWarMapScreen, &ClubsManager::OnRequestShowWarMapScreen);
    listen(UIEventCode::ClubEvent_RequestShowWarMapScreenFromDeepLink,
           &ClubsManager::OnRequestShowWarMapScreenFromDeepLink);
    listen(GameEventCode::Match_Result, &ClubsManager::OnMatchResult);
}

void ClubsManager::ForgetPlayer() {
    m_player = {};
}

void ClubsManager::OnEnter() {
    m_matchEngine->SelectNothing();
    DisposeController();
    m_clubEventsController = std::make_shared<ClubEventsController>(*this, *m_dependencyInjector);
    m_dependencyInjector->Inject(*m_clubEventsController);
    m_clubEventsController->ShowLandingScreen(true);
}

void ClubsManager::OnExit() {
    GameModeManager::OnExit();
    DisposeController();
}

void ClubsManager::DisposeController() {
    if (auto controller = std::exchange(m_clubEventsController, nullptr)) {
        controller->Dispose();
    }
}

bool ClubsManager::CanExitFromTopBarBackButton(const ScreenBase* topScreen) const {
    return club_screens::Is(topScreen, club_screens::kMap) || club_screens::Is(topScreen, club_screens::kFactions);
}

void ClubsManager::OnFrame() {
    UpdateSocketsAndQueues();
    if (m_active_season) {
        UpdateClubEvents();
        WatchSeasonsEnd();
    }
}

// ---- Where the player is

Ref<ScreenBase> ClubsManager::TopScreen() const {
    return m_screenManager->TopScreen();
}

bool ClubsManager::IsOnScreen(std::string_view name) const {
    return club_screens::Is(TopScreen().Get(), name);
}

bool ClubsManager::IsClubTutorialShown() const {
    return m_tutorialManager->ActiveScreenTutorialOverlay().As<UIClubsTutorialOverlay>() != nullptr;
}

void ClubsManager::OnCurrentlyViewing(const Param& eventId) {
    m_currentViewClubEvent = eventId.ValueOr(GUID::Invalid);
}

// ---- The player and their faction

GUID ClubsManager::PlayerFactionId() const {
    return HasJoinedFaction() ? m_player.faction->m_factionGuid : GUID::Invalid;
}

bool ClubsManager::CanPlayClubs(int playerLevel, int playerEloScore) const {
    return m_clubEventConfig && m_clubEventConfig->Admits(playerLevel, playerEloScore);
}

void ClubsManager::SetConfig(const ClubEventConfig& config) {
    m_clubEventConfig = config;
    Route(GameEventCode::ClubEvent_UpdatedClubEventConfig, Param::Of(config));
}

void ClubsManager::OnReceivedFactionPlayerData(const Param& record) {
    ReceiveFactionPlayerData(record.As<FactionPlayerDataDto>());
}

void ClubsManager::ReceiveFactionPlayerData(const FactionPlayerDataDto* record) {
    if (record) {
        m_player.faction = std::make_shared<ClubEventPlayerFaction>(*record);
    }
}

// ---- Seasons

TimeSpan ClubsManager::GetTimeLeftForSeason(const ClubSeason& season) {
    return season.m_endDateTime - Game::ServerTime();
}

bool ClubsManager::HasSeasonEnded(const std::optional<ClubSeason>& season) {
    return !season || GetTimeLeftForSeason(*season) <= TimeSpan();
}

bool ClubsManager::HasJoinedSeason(const GUID& seasonId) const {
    return std::ranges::count(m_player.seasons, seasonId, &ClubFactionPlayerSeason::m_factionSeasonId) > 0;
}

void ClubsManager::ReceiveFactionPlayerSeason(const FactionSeasonPlayerDataDto& record) {
    m_player.seasons.push_back({.m_factionSeasonId = GUID(*record.factionSeasonId),
                                .m_region = *record.region,
                                .m_rewardsReady = record.rewardsReady.value()});
}

void ClubsManager::RemovePlayerSeason(const GUID& seasonId) {
    std::erase_if(m_player.seasons, [&](const auto& season) { return season.m_factionSeasonId == seasonId; });
}

void ClubsManager::ReceiveFullSync(const FullSync& sync) {
    m_isInSeason = true;
    Route(GameEventCode::Network_UpdatesServerDateTime, sync.ServerDateTimeNow());
    if (!HasSeasonEnded(sync.currentSeason)) {
        m_active_season = sync.currentSeason;
    }
    m_next_season = sync.nextSeason;
    if (sync.config) {
        SetConfig(*sync.config);
    }
    m_clubEvents.clear();
    for (const std::shared_ptr<ClubEvent>& event : sync.currentSeasonClubEvents) {
        AddClubEvent(event);
    }
    for (const ClubEventBalanceOfPowerUpdateMessage& balance : sync.balanceOfPower) {
        UpdateBalanceOfPower(balance);
    }
    m_warMap = sync.map;
    m_warMap->MapClubEventsToSectors(sync.currentSeasonClubEvents);
    m_warMapRelationshipLayer.Refresh(*m_warMap);
    m_player.battles = sync.joinedClubEventData;
    m_player.seasons = sync.joinedSeasonsData;
}

void ClubsManager::WatchSeasonsEnd() {
    if (HasSeasonEnded(m_active_season)) {
        m_active_season.reset();
        EnqeueClubSocketCommand(std::make_shared<EndOfSeasonCommand>());
    } else if (m_clubEventConfig && !m_globalLock &&
               GetTimeLeftForSeason(*m_active_season).TotalMilliseconds() <= m_clubEventConfig->ClubEventDurationMS) {
        m_globalLock = true;
        Route(UIEventCode::ClubEvent_RefreshUIClubsMapScreen, m_warMap);
    }
}

// ---- The map

WarMapSectorRelationshipDetails ClubsManager::GetWarMapSectorRelationshipDetails(int x, int y) const {
    std::shared_ptr<ClubsWarMapSector> sector = GetWarMapSector(x, y);
    if (!sector) {
        return {};
    }
    return m_warMapRelationshipLayer.GetWarMapSectorRelationshipDetails(*sector, *m_warMap, PlayerFactionId());
}

std::shared_ptr<ClubsWarMapSector> ClubsManager::UpdateWarMapSector(const ClubsWarMapSector& serverSectorData,
                                                                    const std::shared_ptr<ClubEvent>& event,
                                                                    bool forceUpdate) {
    std::shared_ptr<ClubsWarMapSector> sector = GetWarMapSector(serverSectorData.m_x, serverSectorData.m_y);
    sector->UpdateMapSector(serverSectorData);
    sector->TrySetClubEvent(event, forceUpdate);
    m_warMapRelationshipLayer.Refresh(*m_warMap);
    return sector;
}

std::vector<std::shared_ptr<ClubsWarMapSector>> ClubsManager::GetPlayableWarMapSectorList() const {
    std::vector<std::shared_ptr<ClubsWarMapSector>> sectors = m_warMap->Sectors();
    std::erase_if(sectors, [this](const auto& sector) {
        return sector->IsInCooldown() || !CalculateCanPlayClubEvent(sector->m_eventId);
    });
    return sectors;
}

// ---- Battles

std::shared_ptr<ClubEvent> ClubsManager::GetClubEvent(const GUID& eventId) const {
    return eventId.IsValid() ? ValueOrNone(m_clubEvents, eventId) : nullptr;
}

bool ClubsManager::IsClubEventPartOfThisSeason(const ClubEvent& event) const {
    return m_active_season && event.m_seasonId == m_active_season->m_factionSeasonId;
}

void ClubsManager::AddClubEvent(const std::shared_ptr<ClubEvent>& event) {
    event->CreateWinConditions(m_clubEventConfig.value());
    m_clubEvents[event->Id()] = event;
}

bool ClubsManager::UpdateClubEventStateFromServer(const ClubEvent& serverClubEventData) {
    std::shared_ptr<ClubEvent> event = GetClubEvent(serverClubEventData.Id());
    if (event) {
        event->CopyFromServer(serverClubEventData);
    }
    return event != nullptr;
}

std::shared_ptr<ClubEvent> ClubsManager::UpdateBalanceOfPower(const ClubEventBalanceOfPowerUpdateMessage& message) {
    std::shared_ptr<ClubEvent> event = GetClubEvent(message.Id);
    if (!event) {
        return nullptr;
    }
    event->UpdateScores(message.Scores);
    event->UpdatePlayerCount(message.NumPlayers);
    if (ClubEvent::IsBalanceOfPowerUpdateListValid(message.Durations)) {
        // The server reports how long each side has held the lead. That is the time that the other side has lost.
        event->UpdateDurations({m_clubEventConfig->WinConditionHoldDurationDefenderMs - message.Durations[1],
                                m_clubEventConfig->WinConditionHoldDurationAttackerMs - message.Durations[0]});
    }
    event->StartWinConditions();
    return event;
}

void ClubsManager::UpdateClubEvents() {
    auto isBeingEnded = [this](const GUID& eventId) {
        return std::ranges::count(m_socketProcessingCommandQueue.GetCommandsFromType<ProcessEventEndedMessageCommand>(),
                                  eventId, &SectorNewsCommand::EventId) > 0;
    };
    for (const std::shared_ptr<ClubsWarMapSector>& sector : m_warMap->Sectors()) {
        const std::shared_ptr<ClubEvent>& event = sector->m_clubEvent;
        if (!event) {
            continue;
        }
        event->Update(Clock::UnscaledFrameTime());
        if (sector->m_currentState != ClubsWarMapSector::State::ENDED && event->HasFinished() &&
            !isBeingEnded(event->Id())) {
            EnqeueClubSocketCommand(std::make_shared<ProcessEventEndedMessageCommand>(SectorNews{event, *sector}));
        }
    }
}

// ---- The player in the battles

const ClubEventPlayerData* ClubsManager::FindClubEventPlayerData(const GUID& eventId) const {
    auto found = std::ranges::find(m_player.battles, eventId, &ClubEventPlayerData::m_eventId);
    return found == m_player.battles.end() ? nullptr : &*found;
}

const ClubEventPlayerData* ClubsManager::FindRegisteredClubEventPlayerDataForCurrentMap() const {
    for (const ClubEventPlayerData& entry : m_player.battles) {
        if (std::shared_ptr<ClubEvent> event = GetClubEvent(entry.m_eventId); event && !event->HasFinished()) {
            return &entry;
        }
    }
    return nullptr;
}

void ClubsManager::RemoveClubEventPlayerData(const GUID& eventId) {
    std::erase_if(m_player.battles, [&](const auto& entry) { return entry.m_eventId == eventId; });
}

bool ClubsManager::CalculateCanPlayClubEvent(const GUID& eventId) const {
    std::shared_ptr<ClubEvent> event = GetClubEvent(eventId);
    return event && CalculateCanPlayClubEvent(*event);
}

bool ClubsManager::CalculateCanPlayClubEvent(const ClubEvent& event) const {
    const ClubEventPlayerData* running = FindRegisteredClubEventPlayerDataForCurrentMap();
    BattleAccess access{*m_warMap, m_warMapRelationshipLayer, PlayerFactionId(),
                        running ? running->m_eventId : GUID::Invalid, m_globalLock};
    return access.To(event, event.HasFinished()) == StartMatchResult::SUCCESS;
}

std::shared_ptr<ClubEventDetail> ClubsManager::CreateClubEventDetail(const GUID& eventId) const {
    std::shared_ptr<ClubEvent> event = GetClubEvent(eventId);
    std::shared_ptr<ClubsWarMapSector> sector = m_warMap->FindSector(eventId);
    if (!event || !sector) {
        return nullptr;
    }
    auto detail = std::make_shared<ClubEventDetail>();
    detail->clubEvent = event;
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

void ClubsManager::OnRequestEventDetail(const Param& eventId) {
    if (std::shared_ptr<ClubEventDetail> detail = CreateClubEventDetail(eventId.ValueOr(GUID::Invalid))) {
        Route(GameEventCode::Network_ReceivedClubEventDetailSuccess, detail);
    } else {
        Route(GameEventCode::Network_ReceivedClubEventDetailFail, eventId);
    }
}

void ClubsManager::OnMatchResult(const Param& result) {
    const auto* match = result.As<MatchResultData>();
    if (match && match->event && match->event->m_isClubEvent) {
        Route(AnalyticsEventCode::Generic_Event,
              std::make_shared<ClubsAnalyticsHandler>(m_analyticsHelper, *match, PlayerFactionId()));
    }
}

// ---- Rewards

std::vector<ClubEventPlayerData> ClubsManager::GetRewardsReadyEventsList() const {
    std::vector<ClubEventPlayerData> ready;
    std::ranges::copy_if(m_player.battles, std::back_inserter(ready), &ClubEventPlayerData::m_hasPrizesBeenAwarded);
    return ready;
}

std::vector<ClubFactionPlayerSeason> ClubsManager::GetRewardsReadySeasonsList() const {
    std::vector<ClubFactionPlayerSeason> ready;
    std::ranges::copy_if(m_player.seasons, std::back_inserter(ready), &ClubFactionPlayerSeason::m_rewardsReady);
    return ready;
}

ClubRewardMultiplier ClubsManager::GetRewardMultiplierValues() const {
    const ClubEventConfig& config = m_clubEventConfig.value();
    bool isHeld = m_player.faction && m_player.faction->HasBoughtClubRewardMultiplier();
    return {
        isHeld, config.ClubRewardMultiplierHardCurrencyCost,
        isHeld ? m_player.faction->m_clubRewardMultiplierForSoftCurrency : config.ClubRewardMultiplierForSoftCurrency,
        isHeld ? m_player.faction->m_clubRewardMultiplierForClubXP : config.ClubRewardMultiplierForClubXP};
}

}  // namespace gridlane
