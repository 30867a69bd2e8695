// Where all code finds what lasts for the whole run.
#pragma once

#include "contracts/analytics/request_analytics_context.h"
#include "contracts/game/i_save_game_deletion_service.h"
#include "contracts/game/module_table.h"
#include "engine/core/date_time.h"
#include "foundation/sheets/design_table.h"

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

/// The look-ups of the game's root, which every floor may ask. How the root brings the game to life is told by
/// GameRoot, on the top floor.
class Game : public Component, public ISaveGameDeletionService {
    DESCRIBE(Game, Component, m_isTestMatchMode, m_splashScreen)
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
    static bool IsNewPlayer() { return m_instance->WasNothingStored(); }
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
    static void SetHighFPSMode(bool isFast) { m_instance->ChooseFrameRate(isFast); }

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

    static void QuitGame();

protected:
    virtual bool WasNothingStored() const = 0;
    virtual void ChooseFrameRate(bool isFast) = 0;

    void OnCreated() override;
    void OnDestroyed() override;
    /// Parts may have come or gone: the next look-up of each searches again.
    static void ForgetFoundParts() { ++m_caching; }

    static inline bool m_allScreensLoaded = false;
    OptionalRef<SceneObject> m_splashScreen;
    std::shared_ptr<LightDependencyInjector> m_dependencyInjector;
    ModuleTable m_parts;

private:
    static inline Ref<Game> m_instance;
    static inline bool m_destroyed = false;
    static inline bool m_isPlaying = false;
    static inline bool m_isLowPowerDevice = false;
    static inline int m_caching = 1;
    static inline Ref<GameModeManager> m_currentGameModeManager;
    static inline RequestAnalyticsContext m_requestContext = RequestAnalyticsContext::Unknown;
    static inline std::string m_requestContextId;
    static inline std::string m_requestContextName;

    bool m_isTestMatchMode = false;
};

}  // namespace gridlane
