// The root of the game: it creates everything that lasts for the whole run.
#pragma once

#include "contracts/game/game.h"
#include "engine/view/shader.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class PrefabInstantiator;
struct GameSyncResponseDto;

/// Shaders that are compiled while the program starts, so that the game doesn't stutter when they are first used.
struct ShaderVariantCollection {
    std::vector<std::shared_ptr<Shader>> shaders{};
    MEMBERS(ShaderVariantCollection, shaders)
};

/// It is an object of the main scene (data/templates/scenes/Main.json), which also determines when things begin to
/// live: the objects below "LoginObjects" at the login, those below "GameObjects" at the end of the first boot sync,
/// whether that succeeds or not. Parts of the module table that aren't in the scene are created with the latter.
///
/// Every step of the start writes a line with its time to the log.
class GameRoot : public Game {
    DESCRIBE(GameRoot, Game, m_resolverRunMode, m_shaderVariantCollections, m_loginPrefabInstantiator,
             m_gamePrefabInstantiator, m_managers)
public:
    /// Deletes everything that is stored on this device, as if the game were newly installed. SaveGameDeleted is raised
    /// first, for those who hold some of it in memory. If the game goes on, it asks the next player what it has asked
    /// at its start, and the login waits for the answers.
    void DeleteSaveGame(bool shouldQuitGame) override;

protected:
    bool WasNothingStored() const override;
    void ChooseFrameRate(bool isFast) override;

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    // The steps of creation.
    void ChooseQuality();
    static void CreatePlatformServices();
    void InitFeatureSetBehaviour();
    void WarmUpShaders();

    // Runs from the first frame on.
    Routine Start();
    void ListenToLogin();
    void BindDependenciesForKnownTypes();
    void InjectDependenciesForKnownTypes();
    Routine DecideTargetedAds();
    Routine AskNextPlayer();
    void StoreDeviceSettings();
    void StartLoginProcess(const std::string& deckHash);

    // What happens after the login and after each boot sync (game_root_boot_sync.cpp).
    void OnServerLoginSuccess();
    void OnUserChanged();
    Routine HideLastPlayer();
    Routine SetUpAnalytics();
    /// The answer is null if the sync failed. The game then shows its screens all the same, and offers to try again.
    void InstantiateGamePrefabsFromBootSyncResponse(std::shared_ptr<GameSyncResponseDto> answer);
    void InstantiateGamePrefabsWithoutResponse();
    void WakeGamePrefabs();
    void ApplyFeatures(const GameSyncResponseDto* answer);
    Routine FanOutWhenReady(std::shared_ptr<GameSyncResponseDto> answer);
    void StartManagers(const GameSyncResponseDto& answer);
    void OnAllScreensLoaded();

    bool m_resolverRunMode = false;                                   // loads only tables and races, for the batch tool
    std::vector<ShaderVariantCollection> m_shaderVariantCollections;  // one for each quality level
    OptionalRef<PrefabInstantiator> m_loginPrefabInstantiator;
    OptionalRef<PrefabInstantiator> m_gamePrefabInstantiator;
    OptionalRef<SceneObject> m_managers;  // the parts that aren't in the scene are added to this object

    RouterSubscription m_allScreensLoadedSubscription;
    Started m_hidingLastPlayer;
};

}  // namespace gridlane
