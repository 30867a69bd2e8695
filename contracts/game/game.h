// The place where all code finds the objects that last for the whole run.
#pragma once

#include "contracts/analytics/request_analytics_context.h"
#include "contracts/game/i_save_game_deletion_service.h"
#include "contracts/game/module_table.h"
#include "engine/core/date_time.h"
#include "foundation/sheets/design_table.h"

/// The parts that all code may ask for: Game::Currency()->GetBalance(...). A part that doesn't exist is an empty Ref.
/// Parts that are only injected needn't be listed here.
// clang-format off
#define GRIDLANE_GAME_PARTS(part) \
    part(ABTestingManager) part(AdsManager) part(AnalyticsCollector) part(AsyncLoadDelegate) part(CampaignList) \
    part(CardFilteringManager) part(ChallengeRenderer) part(ClubsManager) part(CoroutineDelegate) part(Currency) \
    part(DailyRewardManager) part(DeepLinksManager) part(EventManager) part(LadderManager) part(LoginManager) \
    part(Match) part(NetworkSync) part(NotificationManager) part(PeriodicIapManager) part(Player) part(Products) \
    part(RewardedAdManager) part(ScreenCameras) part(ScreenCollection) part(ScreenManager) part(SocialLoginManager) \
    part(TrackCamera) part(TutorialManager) part(VFXCamera)

/// The design tables: Game::CardList()->AllCards(). They are null until they are read.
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

/// The part of the game's root that every floor may use: it finds things. GameRoot, on the top floor, derives from it
/// and tells how the game starts.
class Game : public Component, public ISaveGameDeletionService {
    DESCRIBE(Game, Component, m_isTestMatchMode, m_splashScreen)
public:
    /// The running game. Once it has ended the Ref is empty, and an error is logged.
    static Ref<Game> Get();
    static bool Exists() { return static_cast<bool>(m_instance); }
    LightDependencyInjector& DependencyInjector() { return *m_dependencyInjector; }

    /// Finds a part by its class or by an interface of it.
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

    // These are templates, because most of the classes are known only to the code that asks for them.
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

    /// Whether nothing was stored on this device when the program started.
    static bool IsNewPlayer() { return m_instance->WasNothingStored(); }
    static bool IsLowPowerDevice() { return m_isLowPowerDevice; }
    static void SetIsLowPowerDevice(bool isLowPower) { m_isLowPowerDevice = isLowPower; }
    /// True from the first step of the root's creation on.
    static bool IsPlaying() { return m_isPlaying; }
    /// Despite its name, this is true as soon as screens are being loaded; most of them may still be on their way.
    static bool AllScreensLoaded() { return m_allScreensLoaded; }
    static bool IsTestMatchMode() { return Exists() && m_instance->m_isTestMatchMode; }
    /// The time by the server's clock. Where no game runs, in the server and in tools, it is the program's own.
    static DateTime ServerTime();

    /// Chooses 60 frames per second instead of 30, which costs a phone more power. The choice is kept for the next
    /// start.
    static void SetHighFPSMode(bool isFast) { m_instance->ChooseFrameRate(isFast); }

    /// The picture that covers the first seconds of the game.
    static Ref<SceneObject> SplashScreen() { return Exists() ? m_instance->m_splashScreen : nullptr; }

    /// The game mode that the player has entered, or none.
    static Ref<GameModeManager> CurrentGameModeManager() { return m_currentGameModeManager; }
    static void SetCurrentGameModeManager(const Ref<GameModeManager>& manager) { m_currentGameModeManager = manager; }

    /// Why the next request spends or gives currency. It is set just before the request, and stays until it is set
    /// again.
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
    /// Call it when parts may have come or gone: each is searched anew when it is next asked for.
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
