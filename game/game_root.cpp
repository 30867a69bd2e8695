/*
 * Brings the game up in stages and leads it to the login. OnCreated sets up logging, the platform
 * services and the parts. On the first frame Start begins a routine that attaches the login
 * listeners, injects the parts and then waits for the targeted ads decision and the deck hash,
 * before the login objects are created. Results of the login and boot sync come back through
 * signals connected in ListenToLogin. DeleteSaveGame can return a running game to the consent
 * questions. The resolver mode stops after the error log is set up and never reaches Start.
 */
#include "game/game_root.h"

#include "contracts/audio/audio_event_code.h"
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_game_part.h"
#include "contracts/game/same_player.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/program/program.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/accounts/game_utils.h"
#include "features/accounts/login_manager.h"
#include "features/accounts/social/corvex_social.h"
#include "features/ads/mediation/corvex_ads.h"
#include "features/analytics/collector/analytics_collector.h"
#include "features/consent/consent_flow.h"
#include "features/consent/startup_consent.h"
#include "features/race_view/rendering/shader_lods.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "game/feature_set_behaviour.h"
#include "game/network_sync.h"
#include "game/start_screens.h"
#include "network/corvex_backend.h"
#include "network/corvex_backend_rest_api.h"
#include "network/server_addresses.h"
#include "platform/assets/prefab_instantiator.h"
#include "platform/audio/audio_manager.h"
#include "platform/boot_log.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"
#include "platform/player_file.h"
#include "platform/services/corvex_analytics.h"
#include "platform/services/corvex_notifications.h"
#include "platform/services/corvex_store.h"
#include "platform/services/corvex_support.h"
#include "player/deck/player_deck.h"

namespace gridlane {

DESCRIBED(GameRoot)

bool GameRoot::WasNothingStored() const {
    return GameUtils::IsNewPlayer();
}

void GameRoot::OnCreated() {
    Game::OnCreated();
    // The error log comes first, so that failures in the later steps can be reported. If it is
    // initialised already, it is left as it is.
    if (!DebugUtils::IsRapid7Initialised()) {
        DebugUtils::InitRapid7("Android", DeviceFacts::GetBundleVersion(), ToText(CorvexBackend::CurrentHostType()));
    }
    if (m_resolverRunMode) {
        return;
    }
    if (m_splashScreen) {
        m_splashScreen->SetActive(true);
    }
    LogBoot("game awake.");
    CorvexCore::Create();
    CorvexPlayerPrefs::Create();
    // Must come before WarmUpShaders, which picks its collection by the quality level that is set
    // here.
    ChooseQuality();
    CreatePlatformServices();
    LogBoot("CorvexPlatform created.");
    Input::SetMultiTouch(false);
    // The subscription is kept in a member because OnDestroyed has to dispose of it.
    m_allScreensLoadedSubscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::Screen_AllScreensLoaded}, &GameRoot::OnAllScreensLoaded);
    InitFeatureSetBehaviour();
    if (m_managers) {
        m_parts.Create(*m_managers);
        // Create has just changed the set of parts, so earlier findings are dropped before the
        // loop below looks for them.
        ForgetFoundParts();
    }
    // Comes after Create, so that the parts added to m_managers are told as well.
    for (const Ref<IGamePart>& part : m_parts.FindAll<IGamePart>()) {
        part->OnGameCreated();
    }
    ShaderLods::Create();
    WarmUpShaders();
}

void GameRoot::ChooseQuality() {
    Graphics::SetQualityLevel(DeviceFacts::GetQualityLevel());
    // Index 0 or 1 counts as low power, 2 and above doesn't.
    SetIsLowPowerDevice(DeviceFacts::GetDevicePowerIndex() < 2);
}

void GameRoot::CreatePlatformServices() {
    CorvexBackend::Create();
    CorvexStore::Create();
    CorvexNotifications::Create()->Initialize();
    CorvexSupport::Create();
    CorvexSocial::Create();
    // The ads are created here but not initialised. That waits until the player's choice is known,
    // see DecideTargetedAds.
    CorvexAds::Create();
    RemoteConfig::SetHost(ServerAddresses::Of(CorvexBackend::CurrentHostType()));
    CorvexAnalytics::Create();
}

void GameRoot::InitFeatureSetBehaviour() {
    // Also finds the object while it is inactive. If there is none, the start goes on and the
    // error is just logged.
    if (Ref<FeatureSetBehaviour> features = Scene::Find<FeatureSetBehaviour>(Inactive::Include)) {
        features->Init();
    } else {
        DebugUtils::LogError(this,
                             "Feature set behaviour not found when initialising. Feature configuration may not work!");
    }
}

// The quality level is the index into m_shaderVariantCollections. With three collections, levels 0
// to 2 can be warmed up, and level 3 is skipped without an error. A negative level becomes a huge
// number in the cast and fails the same range check.
void GameRoot::WarmUpShaders() {
    auto level = static_cast<size_t>(Graphics::QualityLevel());
    if (level >= m_shaderVariantCollections.size() || m_shaderVariantCollections[level].shaders.empty()) {
        return;
    }
    CorvexCore::Log(fmt::format("Warming up shaders for quality level {}", level));
    double begin = Clock::RealTime();
    for (const std::shared_ptr<Shader>& shader : m_shaderVariantCollections[level].shaders) {
        shader->WarmUp();
    }
    CorvexCore::Log(
        fmt::format("Warming up shaders took {} seconds.", ToText(static_cast<float>(Clock::RealTime() - begin))));
}

void GameRoot::OnFirstFrame() {
    if (!m_resolverRunMode) {
        StartRoutine(Start());
    }
}

Routine GameRoot::Start() {
    // A stored choice wins. Without one, the fast mode is the default from MidLod upwards.
    SetHighFPSMode(CorvexPlayerPrefs::GetInt("HighFPSMode", ShaderLods::Lod() >= ShaderLods::MidLod ? 1 : 0) == 1);
    // Without this instantiator there is nothing to log in for, so apart from the frame rate
    // nothing of the start happens.
    if (!m_gamePrefabInstantiator) {
        co_return;
    }
    Ref<PlayerDeck> deck = m_parts.Find<PlayerDeck>();
    if (deck) {
        // Runs beside the steps below, so that the hash can be worked out while the player is
        // still deciding about ads. Its result is awaited before the login.
        StartRoutine(deck->CalculateSavedDeckHashAsync());
    }
    AnalyticsCollector()->Initialise();
    if (Ref<StartScreens> screens = Find<StartScreens>()) {
        screens->SetUpScreenManagers();
    }
    LogBoot("loading prefabs.");
    // The listeners must be connected before StartLoginProcess, or an early answer would be missed
    // and the game objects would not wake.
    ListenToLogin();
    // Bind comes before Inject, because the injector can hand out only what has been bound to it.
    BindDependenciesForKnownTypes();
    InjectDependenciesForKnownTypes();
    AWAIT(DecideTargetedAds());
    // Ends at once if there is no deck. Otherwise the hash must be there, because the next line
    // dereferences it. Without a deck the login gets the text "null".
    AWAIT(Until([deck] { return !deck || deck->DeckHash(); }));
    StartLoginProcess(deck ? *deck->DeckHash() : "null");
}

// Vertical sync has to agree with the target, or it would hold the game at another rate: on a 60
// Hz screen an interval of 1 allows 60 frames, an interval of 2 allows 30. If it is off, it stays
// off. Start reads the stored 1 or 0 at the next launch.
void GameRoot::ChooseFrameRate(bool isFast) {
    Program::SetTargetFrameRate(isFast ? 60 : 30);
    if (Window::Get().VerticalSync() != 0) {
        Window::Get().SetVerticalSync(isFast ? 1 : 2);
    }
    CorvexPlayerPrefs::SetInt("HighFPSMode", isFast ? 1 : 0, false);
}

void GameRoot::ListenToLogin() {
    if (Ref<class NetworkSync> sync = NetworkSync()) {
        sync->ServerBootSyncSuccessEvent.Add(this, &GameRoot::InstantiateGamePrefabsFromBootSyncResponse);
        // These three lead to the same method as a success, but with a null answer, so the screens
        // appear even if no state has come.
        for (Signal<>* failure :
             {&sync->ServerBootSyncFailedEvent, &sync->LoginProcessFailedEvent, &sync->UpgradeRequiredEvent}) {
            failure->Add(this, &GameRoot::InstantiateGamePrefabsWithoutResponse);
        }
    }
    // After these answers neither the login nor the sync ends. The player is told by a popup, and for that the screens
    // are needed.
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    for (Signal<>* refusal : {&backend->AccountDeleted, &backend->EndpointDisabled, &backend->RegionUnsupported}) {
        refusal->Add(this, &GameRoot::WakeGamePrefabs);
    }
    backend->UserChanged.Add(this, &GameRoot::OnUserChanged);
    if (Ref<class LoginManager> login = LoginManager()) {
        login->ServerLoginSuccess.Add(this, &GameRoot::OnServerLoginSuccess);
    }
}

void GameRoot::BindDependenciesForKnownTypes() {
    m_parts.Bind(*m_dependencyInjector);
}

void GameRoot::InjectDependenciesForKnownTypes() {
    // Serves components that are created later. The parts that exist already are injected by the
    // line below.
    Scene::SetInjector([injector = m_dependencyInjector](Component& component) { injector->Inject(component); });
    m_parts.Inject(*m_dependencyInjector);
}

// Runs at the start and again for the next player after a deletion. If a CMP is required, the
// limited setting is stored right after the popup attempt; otherwise the routine waits until a
// decision is there, which may be one from an earlier run.
Routine GameRoot::DecideTargetedAds() {
    Ref<StartupConsent> consent = Find<StartupConsent>();
    Ref<ITargetedAdsHelper> targetedAds = Find<ITargetedAdsHelper>();
    bool isAsking = consent->TryShowTargetedAdsPopup();
    if (consent->MustHaveCmp()) {
        targetedAds->SetConsent(TargetedAdsConsent::LimitDataUse);
    }
    AWAIT(Until([targetedAds] { return GameUtils::HasPlayerMadeTargetedAdsDecision(*targetedAds); }));
    if (!isAsking) {  // if the player was asked, their answer has done it already
        // Everything but an explicit DontLimitDataUse counts as limited.
        bool isLimited = targetedAds->Consent() != TargetedAdsConsent::DontLimitDataUse;
        CorvexAds::Get()->Initialize(isLimited);
        if (!consent->MustHaveCmp()) {  // there what was agreed to for each service counts, which Initialize has told
            CorvexAds::Get()->OptOutOfPersonalizedAds(isLimited);
        }
    }
}

void GameRoot::StartLoginProcess(const std::string& deckHash) {
    if (!m_loginPrefabInstantiator) {
        return;
    }
    // The second callback holds deckHash by reference, so this relies on Instantiate calling it
    // before it returns. The login begins there and not earlier, because the login objects must
    // have started first.
    m_loginPrefabInstantiator->Instantiate([] { LogBoot("INIT prefabs awake."); },
                                           [&deckHash] {
                                               LogBoot("INIT prefabs started.");
                                               if (Ref<class NetworkSync> sync = NetworkSync()) {
                                                   sync->StartLogin(deckHash);
                                               }
                                           });
}

// Asks for consent first and then for targeted ads. An inactive ConsentFlow is skipped.
Routine GameRoot::AskNextPlayer() {
    if (Ref<ConsentFlow> flow = Scene::Find<ConsentFlow>(Inactive::Skip)) {
        AWAIT(flow->Ask());
    }
    AWAIT(DecideTargetedAds());
}

void GameRoot::DeleteSaveGame(bool shouldQuitGame) {
    // Precedes the event, so that its handlers already run under the next player.
    PlayerOfThisRun::Next();
    Route(GameEventCode::SaveGameDeleted);
    CorvexPlayerPrefs::DeleteAll();
    PlayerFile::DeleteAll();
    CorvexBackend_RESTAPI::DeleteTokens();
    if (shouldQuitGame) {
        // Otherwise something saved on the way out could bring back preferences that have just
        // been deleted.
        Prefs::StopSaving();
        QuitGame();
    } else if (Ref<ITargetedAdsHelper> targetedAds = m_parts.Find<ITargetedAdsHelper>()) {  // none before the start
        // Must follow DeleteAll, which would wipe these settings again. Resetting the consent to
        // None then makes the old player's decision void before the next one is asked.
        StoreDeviceSettings();
        targetedAds->SetConsent(TargetedAdsConsent::None);
        StartRoutine(AskNextPlayer());
    }
}

/// The game goes on as loud and as smooth as it was, so it must be so after a restart, too.
void GameRoot::StoreDeviceSettings() {
    // The volumes are still those in use, so sending them again gets them stored after the
    // deletion.
    Route(AudioEventCode::Set_Music_Volume, AudioManager::MusicVolume());
    Route(AudioEventCode::Set_SFX_Volume, AudioManager::SFXVolume());
    // Writes HighFPSMode anew: a target of 60 gives 1, any other, such as 30, gives 0.
    ChooseFrameRate(Program::TargetFrameRate() == 60);
}

void GameRoot::OnDestroyed() {
    Game::OnDestroyed();
    m_allScreensLoadedSubscription.Dispose();
    // Closed last, so that errors during the steps above can still be reported.
    DebugUtils::CloseRapid7();
}

}  // namespace gridlane
