// The root of the game: it brings everything to life that lasts for the whole run, and all code finds it there.
#pragma once

#include "engine/core/date_time.h"
#include "engine/view/shader.h"
#include "foundation/events/router_subscription.h"
#include "foundation/sheets/design_table.h"
#include "game/i_save_game_deletion_service.h"
#include "game/module_table.h"
#include "game/request_analytics_context.h"

/// The parts that all code may ask for: Game::Currency()->GetBalance(...). Each reads as none while nobody brings it.
/// What is injected doesn't need to stand here.
// clang-format off
#define GRIDLANE_GAME_PARTS(part) \
    part(ABTestingManager) part(AdsManager) part(AnalyticsCollector) part(AsyncLoadDelegate) part(CampaignList) \
    part(CardFilteringManager) part(ChallengeRenderer) part(ClubsManager) part(CoroutineDelegate) part(Currency) \
    part(DailyRewardManager) part(DeepLinksManager) part(EventManager) part(LadderManager) part(LoginManager) \
    part(Match) part(NetworkSync) part(NotificationManager) part(PeriodicIapManager) part(Player) part(Products) \
    part(RewardedAdManager) part(ScreenCameras) part(ScreenCollection) part(ScreenManager) part(SocialLoginManager) \
    part(TrackCamera) part(TutorialManager) part(VFXCamera)

/// The design tables: Game::CardList()->AllCards(). Null until they were read.
#define GRIDLANE_GAME_TABLES(table) \
    table(CardDriveTractionList) table(CardGroupList) table(CardList) table(CardManufacturerList) \
    table(CardPackList) table(CardRankingList) table(CardSlotPackList) table(CardSurfaceTractionList) \
    table(CardTagsList) table(CardTierList) table(CardTyreList) table(CardUpgradeLibrary) table(ChallengeList) \
    table(ChallengeSetList) table(MatchList) table(MatchPrizeList) table(OpponentList) \
    table(PlayerDefaultUserProfile) table(PlayerLevelList) table(PlayerLevelScalingConversionList) \
    table(StatCoeffList)
// clang-format on

namespace gridlane {

#define GRIDLANE_DECLARE(Name) class Name;
GRIDLANE_GAME_PARTS(GRIDLANE_DECLARE)
GRIDLANE_GAME_TABLES(GRIDLANE_DECLARE)
#undef GRIDLANE_DECLARE

class CardTyreAccelerationTractionDataList;
class GameModeManager;
class IFtueManager;
class LocationList;
class PrefabInstantiator;
struct GameSyncResponseDto;

/// Shaders that are made ready while the program starts, so that their first picture doesn't stutter.
struct ShaderVariantCollection {
    std::vector<std::shared_ptr<Shader>> shaders{};
    MEMBERS(ShaderVariantCollection, shaders)
};

/// Stands in the main scene (data/templates/scenes/Main.json), which also says what lives from when: the objects below
/// "LoginObjects" from the login on, those below "GameObjects" from the end of the first boot sync, whatever its
/// outcome. Parts of the module table that don't stand in the scene join the latter.
///
/// Every step of the start writes a line with its time (docs/architecture.md shows them).
class Game : public Component, public ISaveGameDeletionService {
    DESCRIBE(Game, Component, m_resolverRunMode, m_isTestMatchMode, m_splashScreen, m_shaderVariantCollections,
             m_loginPrefabInstantiator, m_gamePrefabInstantiator, m_managers)
public:
    /// None, with an error in the log, once the game has ended.
    static Ref<Game> Get();
    static bool Exists() { return static_cast<bool>(m_instance); }
    LightDependencyInjector& DependencyInjector() { return *m_dependencyInjector; }

    /// A part by its class or an interface of it.
    template <class T>
    static Ref<T> Find() {
        static Ref<T> found;
        static int caching = 0;
        if (caching != m_caching) {
            Ref<Game> game = Get();
            if (!game) {
                return nullptr;
            }
            found = game->m_parts.Find<T>();
            caching = m_caching;
        }
        return found;
    }

    // Templates, because most of these classes are known only to whoever asks for them.
#define GRIDLANE_PART(Name)             \
    template <class T = gridlane::Name> \
    static Ref<T> Name() {              \
        return Find<T>();               \
    }
    GRIDLANE_GAME_PARTS(GRIDLANE_PART)
#undef GRIDLANE_PART
    template <class T = IFtueManager>
    static Ref<T> FtueManager() {
        return Find<T>();
    }

#define GRIDLANE_TABLE(Name)            \
    template <class T = gridlane::Name> \
    static T* Name() {                  \
        return DesignTable<T>();        \
    }
    GRIDLANE_GAME_TABLES(GRIDLANE_TABLE)
#undef GRIDLANE_TABLE
    template <class T = CardTyreAccelerationTractionDataList>
    static T* CardTyreAccelerationTractionList() {
        return DesignTable<T>();
    }
    template <class T = LocationList>
    static T* AllLocationsList() {
        return DesignTable<T>();
    }

    /// Nothing had ever been stored on this device when the program started.
    static bool IsNewPlayer();
    static bool IsLowPowerDevice() { return m_isLowPowerDevice; }
    static void SetIsLowPowerDevice(bool isLowPower) { m_isLowPowerDevice = isLowPower; }
    /// From the first step of the root's creation.
    static bool IsPlaying() { return m_isPlaying; }
    /// Also true while the later ones are still on their way.
    static bool AllScreensLoaded() { return m_allScreensLoaded; }
    static bool IsTestMatchMode() { return Exists() && m_instance->m_isTestMatchMode; }
    /// By the server's clock. Where no game runs, in the server and in tools, the program's own.
    static DateTime ServerTime();

    /// 60 frames a second in place of 30, which costs a phone more power. Kept for the next start.
    static void SetHighFPSMode(bool isFast);

    /// The picture that covers the first seconds.
    static Ref<SceneObject> SplashScreen() { return Exists() ? m_instance->m_splashScreen : nullptr; }

    /// The mode that the player has entered.
    static Ref<GameModeManager> CurrentGameModeManager() { return m_currentGameModeManager; }
    static void SetCurrentGameModeManager(const Ref<GameModeManager>& manager) { m_currentGameModeManager = manager; }

    /// Why currency will be spent or given next: set just before the request, and kept until the next call.
    static RequestAnalyticsContext RequestContext() { return m_requestContext; }
    static const std::string& RequestContextId() { return m_requestContextId; }
    static const std::string& RequestContextName() { return m_requestContextName; }
    static void SetRequestContext(RequestAnalyticsContext context, std::string id, std::string name);

    /// Everything that is stored on this device, as after a fresh installation. Those who hold some of it in memory
    /// hear SaveGameDeleted first.
    void DeleteSaveGame(bool shouldQuitGame) override;
    static void QuitGame();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    // The steps of creation.
    void ChooseQuality();
    static void CreatePlatformServices();
    void InitFeatureSetBehaviour();
    void WarmUpShaders();

    // The first frame.
    Routine Start();
    void ListenToLogin();
    void BindDependenciesForKnownTypes();
    void InjectDependenciesForKnownTypes();
    Routine DecideTargetedAds();
    void StartLoginProcess(const std::string& deckHash);

    // What follows from the login and from each boot sync (game_boot_sync.cpp).
    void OnServerLoginSuccess();
    Routine SetUpAnalytics();
    /// The game shows its screens, and offers to try again, also when the answer is none.
    void InstantiateGamePrefabsFromBootSyncResponse(std::shared_ptr<GameSyncResponseDto> answer);
    void InstantiateGamePrefabsWithoutResponse();
    void ApplyFeatures(const GameSyncResponseDto* answer);
    Routine FanOutWhenReady(std::shared_ptr<GameSyncResponseDto> answer);
    void StartManagers(const GameSyncResponseDto& answer);
    void OnAllScreensLoaded();

    static inline Ref<Game> m_instance;
    static inline bool m_destroyed = false;
    static inline bool m_allScreensLoaded = false;
    static inline bool m_isPlaying = false;
    static inline bool m_isLowPowerDevice = false;
    static inline int m_caching = 1;  // moves on whenever parts may have come or gone
    static inline Ref<GameModeManager> m_currentGameModeManager;
    static inline RequestAnalyticsContext m_requestContext = RequestAnalyticsContext::Unknown;
    static inline std::string m_requestContextId;
    static inline std::string m_requestContextName;

    bool m_resolverRunMode = false;  // only tables and races, for the batch tool
    bool m_isTestMatchMode = false;
    OptionalRef<SceneObject> m_splashScreen;
    std::vector<ShaderVariantCollection> m_shaderVariantCollections;  // by quality level
    OptionalRef<PrefabInstantiator> m_loginPrefabInstantiator;
    OptionalRef<PrefabInstantiator> m_gamePrefabInstantiator;
    OptionalRef<SceneObject> m_managers;  // gets the parts that don't stand in the scene

    std::shared_ptr<LightDependencyInjector> m_dependencyInjector;
    ModuleTable m_parts;
    RouterSubscription m_allScreensLoadedSubscription;
};

}  // namespace gridlane
