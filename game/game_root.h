// The root of the game: it brings everything to life that lasts for the whole run.
#pragma once

#include "contracts/game/game.h"
#include "engine/view/shader.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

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
/// Every step of the start writes a line with its time to the log.
class GameRoot : public Game {
    DESCRIBE(GameRoot, Game, m_resolverRunMode, m_shaderVariantCollections, m_loginPrefabInstantiator,
             m_gamePrefabInstantiator, m_managers)
public:
    /// Everything that is stored on this device, as after a fresh installation. Those who hold some of it in memory
    /// hear SaveGameDeleted first.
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

    // The first frame.
    Routine Start();
    void ListenToLogin();
    void BindDependenciesForKnownTypes();
    void InjectDependenciesForKnownTypes();
    Routine DecideTargetedAds();
    void StartLoginProcess(const std::string& deckHash);

    // What follows from the login and from each boot sync (game_root_boot_sync.cpp).
    void OnServerLoginSuccess();
    void OnUserChanged();
    Routine HideLastPlayer();
    Routine SetUpAnalytics();
    /// The game shows its screens, and offers to try again, also when the answer is none.
    void InstantiateGamePrefabsFromBootSyncResponse(std::shared_ptr<GameSyncResponseDto> answer);
    void InstantiateGamePrefabsWithoutResponse();
    void WakeGamePrefabs();
    void ApplyFeatures(const GameSyncResponseDto* answer);
    Routine FanOutWhenReady(std::shared_ptr<GameSyncResponseDto> answer);
    void StartManagers(const GameSyncResponseDto& answer);
    void OnAllScreensLoaded();

    bool m_resolverRunMode = false;                                   // only tables and races, for the batch tool
    std::vector<ShaderVariantCollection> m_shaderVariantCollections;  // by quality level
    OptionalRef<PrefabInstantiator> m_loginPrefabInstantiator;
    OptionalRef<PrefabInstantiator> m_gamePrefabInstantiator;
    OptionalRef<SceneObject> m_managers;  // gets the parts that don't stand in the scene

    RouterSubscription m_allScreensLoadedSubscription;
};

}  // namespace gridlane
