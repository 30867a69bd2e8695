// A game mode that runs in scenes of its own, while the game waits behind it.
#pragma once

#include "contracts/game/game_event_code.h"
#include "engine/scene/scene.h"
#include "features/match_flow/modes/game_mode_manager.h"

namespace gridlane {

class IBackButtonService;
class IScreenManager;
class LightDependencyInjector;

/// Entering the mode loads its boot scene, which loads the main scene when it is ready. Only the event m_modeExitCode
/// ends the mode; its parameter is true when the player has finished the mode's introduction and goes home.
class MiniGameModeManagerBase : public GameModeManager {
    DESCRIBE(MiniGameModeManagerBase, GameModeManager, m_modeBootScene, m_modeMainScene, m_modeExitCode,
             m_backButtonService, m_screenManager, m_parentDependencyInjector)
protected:
    bool CanExitFromTopBarBackButton(const ScreenBase*) const override { return false; }
    void OnAwake() override;
    void OnFirstFrame() override;
    void OnEnter() override;

private:
    enum class Stage { Idle, Loading, Running, Leaving };

    Routine LoadBootScene();
    void OnSceneLoaded(std::shared_ptr<Scene> scene);
    void OnExitCode(const Param& isIntroductionFinished);
    Routine UnloadMainSceneAsync(bool goHome);
    void SetGameLightsActive(bool isActive);

    std::string m_modeBootScene;
    std::string m_modeMainScene;
    GameEventCode m_modeExitCode{};
    Use<IBackButtonService> m_backButtonService;
    Use<IScreenManager> m_screenManager;
    Use<LightDependencyInjector> m_parentDependencyInjector;

    Stage m_stage = Stage::Idle;
    std::shared_ptr<LightDependencyInjector> m_miniGameDependencyInjector;
    Ref<Scene> m_originalScene;
    std::vector<Ref<SceneObject>> m_currentSceneLights;
};

}  // namespace gridlane
