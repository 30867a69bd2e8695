/*
 * Keeps the player's AchievementsManager up to date and shows the achievements screen on request.
 * A boot sync decides whether the feature runs and sets canUpdate; until then OnFrame and the
 * other news handlers leave the manager alone. Entering the game mode syncs first and opens the
 * screen from the callback, taking along the navigation target left in the game mode. What belongs
 * to the player sits in m_player, so one assignment drops it.
 */
#include "features/progression/achievements/achievements_context.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/progression/achievements/achievements_local_server_network_handler.h"
#include "features/progression/achievements/achievements_utils.h"
#include "features/progression/achievements/screen/achievements_screen_controller.h"
#include "features/progression/objectives/objective_navigation_helper.h"
#include "network/records/boot_sync_records.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(AchievementsContext)
static const bool s_registered = ModuleTable::Register<AchievementsContext>(&FeatureSetManager::Achievements);

void AchievementsContext::OnCreated() {
    using enum GameEventCode;
    m_eventSubscriptions.Listen(this, {Network_BootSyncComplete}, &AchievementsContext::OnBootSyncComplete);
    m_eventSubscriptions.Listen(this, {GameMode_RequestEnterGameMode}, &AchievementsContext::OnRequestEnterGameMode);
    m_eventSubscriptions.Listen(this, {PlayerLevel_SetLevel}, &AchievementsContext::OnPlayerSetLevel);
    m_eventSubscriptions.Listen(this, {Achievements_NetworkReceivePlayerData},
                                &AchievementsContext::OnNetworkReceivePlayerData);
    // Any failed request drops the target, since it may have been the sync that OpenScreen was
    // waiting for.
    m_eventSubscriptions.Listen(this, {Network_RequestFailed}, &AchievementsContext::ForgetTarget);
    m_eventSubscriptions.Listen(this, {UIEventCode::GameMode_RequestExit}, &AchievementsContext::ForgetTarget);
}

AchievementsManager& AchievementsContext::Manager() const {
    // A manager made here talks to the real network; one for the local server is made only in
    // SwitchServer. m_player is mutable so that const getters can create it.
    if (!m_player.manager) {
        m_player.manager = std::make_shared<AchievementsManager>(*m_dependencyInjector, m_networkHandler.Get());
    }
    return *m_player.manager;
}

void AchievementsContext::OnFrame() {
    if (m_player.canUpdate) {
        Manager().TryUpdateCheckTrackDataHasEnded();
    }
}

void AchievementsContext::ForgetPlayer() {
    // m_useLocalServer and m_localServer stay, so the next boot sync can switch to the local
    // server again.
    m_player = {};
}

// ---- News

void AchievementsContext::OnBootSyncComplete(const GameSyncResponseDto& answer) {
    if (!FeatureSetManager::Achievements() || !AchievementsUtils::IsFeatureEnabled(answer)) {
        return ForgetPlayer();
    }
    m_player.canUpdate = true;
    m_freshness.Asked();
    m_freshness.Answered();
    if (m_useLocalServer) {
        // The tracks and player data in the boot sync's answer go unused here, as the local server
        // supplies its own.
        return SwitchServer(true);
    }
    Manager().UpdateData(answer.achievementTracks, answer.achievementsPlayerData);
    if (answer.user && answer.user->raceQuota) {
        Manager().UpdateReachRaceQuotaAchievements(*answer.user->raceQuota, false);
    }
    // Comes after UpdateData, so that the choice is made with the tracks just received.
    Manager().SetFirstAvailableCurrentlyActiveAchievementsTrack();
    if (const auto& config = answer.achievementConfig) {
        Manager().UpdateFlexibleCardPacks(config->achievementFlexibleCardPacks,
                                          config->achievementFlexibleCardPacksChecksum);
    }
}

void AchievementsContext::AskAgain() {
    if (!m_player.canUpdate) {
        return;
    }
    m_freshness.Asked();
    Manager().RefreshQuietly(WhileAlive(this, [this] {
        m_freshness.Answered();
        // Checked when the answer arrives, as the screen may have been opened or closed while
        // waiting.
        if (IsScreenOnTop()) {
            m_player.screenController->ShowNews();
        }
    }));
}

void AchievementsContext::SwitchServer(bool useLocalServer) {
    m_useLocalServer = useLocalServer;
    m_localServer = useLocalServer ? std::make_shared<AchievementsLocalServerNetworkHandler>() : nullptr;
    // A manager is given its handler when it is made, so a switch needs a new one. It gets a raw
    // pointer, and m_localServer must keep the handler alive while the manager uses it.
    m_player.manager = std::make_shared<AchievementsManager>(
        *m_dependencyInjector, m_localServer ? m_localServer.get() : m_networkHandler.Get());
    m_player.manager->RequestSync(
        WhileAlive(this, [this] { Manager().SetFirstAvailableCurrentlyActiveAchievementsTrack(); }));
}

void AchievementsContext::OnPlayerSetLevel(int level) {
    if (m_player.canUpdate) {
        Manager().UpdateReachRaceQuotaAchievements(level, true);
    }
}

void AchievementsContext::OnNetworkReceivePlayerData(const RecordList<AchievementsPlayerDatumDto>& playerData) {
    if (m_player.canUpdate) {
        Manager().UpdateData({}, playerData);
    }
}

// ---- The screen

bool AchievementsContext::IsScreenOnTop() const {
    return m_screenManager && m_screenManager->TopScreen().As<UIAchievementsScreen>();
}

void AchievementsContext::OnRequestEnterGameMode(gridlane::GameModeEnum& mode) {
    // Modes are compared by address: only the achievements' own mode object counts.
    if (!m_player.canUpdate || &mode != AchievementsGameModeEnum().get()) {
        return;
    }
    // With the screen already on top there is no sync and nothing is opened; a target, if there is
    // one, goes straight to the controller.
    if (IsScreenOnTop()) {
        if (Param target = AchievementsGameModeEnum()->TakeNavigationData()) {
            m_player.screenController->TurnTo(target);
        }
    } else if (Manager().CurrentlyActiveTrackData()) {
        // OpenScreen runs from the sync's callback, not at once, and CurrentlyActiveTrackData was
        // already found non-null before asking.
        Manager().RequestSync(WhileAlive(this, &AchievementsContext::OpenScreen));
    } else {
        m_screenManager->ShowMessage(Format("{0} Code: {1}", Localisation::Localise("ACHIEVEMENTS_CANNOT_ENTER"),
                                            kCannotEnterNullCurrentAchievementTrack));
    }
}

void AchievementsContext::OpenScreen() {
    Manager().SetNavigationData(AchievementsGameModeEnum()->TakeNavigationData());

    auto navigation = std::make_shared<ObjectiveNavigationHelper>();
    m_dependencyInjector->Inject(*navigation);
    navigation->FtueGameModeEnum = Assets::Get<GameModeEnum>("FtueMode");
    // m_player.manager is set by now, since Manager() above creates it if need be.
    m_player.screenController =
        std::make_shared<AchievementsScreenController>(m_player.manager, *m_dependencyInjector, navigation);
    m_screenManager->Show<UIAchievementsScreen>(m_player.screenController);
    TrySendOpenedScreenFirstTimeAnalytic();
}

void AchievementsContext::TrySendOpenedScreenFirstTimeAnalytic() {
    // Sets the flag and tests its old value in one step, so the event goes out once until
    // ForgetPlayer resets the flag.
    if (!std::exchange(m_player.hasOpenedScreenFirstTime, true)) {
        Route(AnalyticsEventCode::Generic_Event, std::string("Onboarding.Opened"));
    }
}

void AchievementsContext::ForgetTarget() {
    AchievementsGameModeEnum()->NavigationData = {};
}

}  // namespace gridlane
