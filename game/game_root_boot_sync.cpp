// What GameRoot does when the login and the boot sync have ended.
#include "contracts/accounts/i_login_service.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/analytics/i_analytics_setup_service.h"
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_game_part.h"
#include "contracts/game/same_player.h"
#include "contracts/marketing/i_corvex_campaigns_service.h"
#include "contracts/player/i_player_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/splash.h"
#include "contracts/ui/ui_event_code.h"
#include "features/accounts/game_utils.h"
#include "features/ads/mediation/corvex_ads.h"
#include "features/consent/startup_consent.h"
#include "features/home/screens/ui_boot_splash_screen.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "game/boot_sync_events.h"
#include "game/game_root.h"
#include "game/network_sync.h"
#include "network/corvex_backend.h"
#include "network/records/boot_sync_records.h"
#include "platform/assets/prefab_instantiator.h"
#include "platform/boot_log.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/services/corvex_analytics.h"
#include "ui/framework/screen_collection.h"

namespace gridlane {

void GameRoot::OnServerLoginSuccess() {
    // From here on, logged errors carry the user's ID. Analytics runs as a routine because it may
    // have to wait for the player's decision.
    DebugUtils::SetRapid7UserID(Find<ILoginService>()->UserId());
    StartRoutine(SetUpAnalytics());
}

// Switches a running game to another account. The run moves on to the next player first, then the
// open game mode is asked to exit and the parts forget the old player, all before a new login is
// started, so that new state doesn't meet old.
void GameRoot::OnUserChanged() {
    if (!m_gamePrefabInstantiator->IsInstantiated()) {
        return;  // nothing to do after the first login of the run
    }
    PlayerOfThisRun::Next();
    Route(UIEventCode::GameMode_RequestExit);
    for (const Ref<IGamePart>& part : m_parts.FindAll<IGamePart>()) {
        part->ForgetPlayer();
    }
    // A login that is already waiting is left alone, so that there aren't two. No deck hash is
    // worked out here; "null" is the same text that Start sends without a deck.
    if (!NetworkSync()->IsWaitingToLogin()) {
        NetworkSync()->StartLogin("null");
    }
    // If the user changes twice in a row, the earlier routine may still be running. Stopping it
    // leaves one to watch the splash.
    StopRoutine(m_hidingLastPlayer);
    m_hidingLastPlayer = StartRoutine(HideLastPlayer());
}

/// Keeps the splash in front until the new player's state has come, however long that takes and whatever fails. A game
/// mode that is being left may still show a screen of its own, and the splash then covers it again.
Routine GameRoot::HideLastPlayer() {
    Ref<IScreenManager> screens = Find<IScreenManager>();
    while (!NetworkSync()->HasBootSyncSucceeded()) {
        Ref<ScreenBase> top = screens->TopScreen();
        // Checked anew each frame. Nothing is done while there is no screen or the splash is
        // already on top, so it isn't shown again and again.
        if (top && !top.As<UIBootSplashScreen>()) {
            ShowSplash(*screens);
        }
        AWAIT(NextFrame);
    }
}

// Nothing is set up or sent before the targeted ads decision. The session must be started before
// the boot analytics are sent. FanOutWhenReady in turn waits for analytics to have started.
Routine GameRoot::SetUpAnalytics() {
    Ref<ITargetedAdsHelper> targetedAds = Find<ITargetedAdsHelper>();
    AWAIT(Until([targetedAds] { return GameUtils::HasPlayerMadeTargetedAdsDecision(*targetedAds); }));
    Find<IAnalyticsSetupService>()->Setup();
    Find<IAnalyticsSetupService>()->StartSession();
    Find<StartupConsent>()->SendBootAnalytics(*Find<IAnalyticsService>());
}

void GameRoot::InstantiateGamePrefabsWithoutResponse() {
    InstantiateGamePrefabsFromBootSyncResponse(nullptr);
}

void GameRoot::WakeGamePrefabs() {
    // Without this check, a refusal late in the run would start another fan-out with a null
    // answer.
    if (!m_gamePrefabInstantiator->IsInstantiated()) {
        InstantiateGamePrefabsWithoutResponse();
    }
}

// The first call of the run creates the game objects, whatever the answer. Later calls find them
// there and just apply the features and pass the answer on.
void GameRoot::InstantiateGamePrefabsFromBootSyncResponse(std::shared_ptr<GameSyncResponseDto> answer) {
    if (m_gamePrefabInstantiator->IsInstantiated()) {
        ApplyFeatures(answer.get());
        StartRoutine(FanOutWhenReady(answer));
        return;
    }
    m_gamePrefabInstantiator->Instantiate([] { LogBoot("GAME prefabs awake."); },
                                          [this, &answer] {
                                              LogBoot("GAME prefabs started.");
                                              // Comes before the kill switch screens are loaded,
                                              // so that they meet the new feature switches.
                                              ApplyFeatures(answer.get());
                                              if (Ref<class ScreenCollection> screens = ScreenCollection()) {
                                                  screens->LoadKillSwitchScreens();
                                              }
                                              // The routine takes its own share of the answer,
                                              // which therefore outlives this callback and the
                                              // waiting.
                                              StartRoutine(FanOutWhenReady(answer));
                                          });
}

// A null answer changes nothing, so the features stay as they were. An answer without a killswitch
// still raises the event, but with no data, and the bindings remain. With one, the parts are
// looked up, bound and injected anew, in that order.
void GameRoot::ApplyFeatures(const GameSyncResponseDto* answer) {
    if (!answer) {
        return;
    }
    if (!answer->killswitch) {
        Route(GameEventCode::Network_ReceivedFeatureSetConfig);
        return;
    }
    Route(GameEventCode::Network_ReceivedFeatureSetConfig, *answer->killswitch);
    ForgetFoundParts();  // because the feature switches decide which parts exist
    BindDependenciesForKnownTypes();
    InjectDependenciesForKnownTypes();
}

Routine GameRoot::FanOutWhenReady(std::shared_ptr<GameSyncResponseDto> answer) {
    Ref<ITargetedAdsHelper> targetedAds = Find<ITargetedAdsHelper>();
    Ref<IAnalyticsSetupService> analytics = Find<IAnalyticsSetupService>();
    // The answer can come before the screens or the consent are ready. Its handlers may need both,
    // so it is held until then.
    AWAIT(Until([targetedAds, analytics] {
        return AllScreensLoaded() && GameUtils::HasPlayerMadeTargetedAdsDecision(*targetedAds) &&
               analytics->HasStarted();
    }));
    if (answer) {
        // Goes before the flag is read below, so that the flag can reflect the profile that has
        // just come.
        RouteBootSync(answer);
    }
    Ref<IPlayerService> player = Find<IPlayerService>();
    // Also done after a failed sync, with what is known of the player. Without a player service
    // the limit is off.
    Find<StartupConsent>()->SetDataUseLimited(player && player->IsFlagSet(ProfileFlags::LimitDataUse));
    if (answer) {
        StartManagers(*answer);
    }
}

// Quits an open match in each part before the network is announced, then sends the requests, and
// gives the parts the answer last. Both loops use the same list, so a part that is told to quit is
// also told of the sync.
void GameRoot::StartManagers(const GameSyncResponseDto& answer) {
    std::vector<Ref<IGamePart>> parts = m_parts.FindAll<IGamePart>();
    for (const Ref<IGamePart>& part : parts) {
        part->QuitOpenMatch();
    }
    Route(GameEventCode::Network_Available);
    CorvexAnalytics::SetCrashlyticsUserId(CorvexBackend::Get()->UserId());
    Route(GameEventCode::Network_RequestPlayerInventory);
    Route(GameEventCode::Network_RequestOffers);
    Route(GameEventCode::Network_RequestFestivalsConfig);
    Route(GameEventCode::Ladder_RequestInitialLadderSync);
    // The faction sync is requested only if banner notifications are switched on.
    if (FeatureSetManager::BannerNotifications()) {
        Route(GameEventCode::Network_RequestFactionSync);
    }
    Route(GameEventCode::Events_RequestEventsSync, true);
    Find<ICorvexCampaignsService>()->Setup();
    for (const Ref<IGamePart>& part : parts) {
        part->OnBootSynced(answer);
    }
}

void GameRoot::OnAllScreensLoaded() {
    LogBoot("all screens loaded.");
    // Releases FanOutWhenReady, which may have been waiting for this since the boot sync.
    m_allScreensLoaded = true;
}

}  // namespace gridlane
