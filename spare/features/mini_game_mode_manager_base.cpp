/*
 * Leads a mode through the stages Idle, Loading, Running and Leaving, and each entry point checks
 * the stage before it acts. OnEnter starts LoadBootScene, which puts the game's bars, popups and
 * lights away; the exit event starts UnloadMainSceneAsync, which brings back the lights, bars and
 * music. Meanwhile OnSceneLoaded gives the objects of newly loaded scenes their dependencies.
 */
#include "spare/features/mini_game_mode_manager_base.h"

#include <ranges>

#include "contracts/audio/audio_event_code.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/scene_loader.h"
#include "engine/view/light.h"
#include "foundation/events/event_router.h"
#include "spare/foundation/dependency_injection_utils.h"
#include "ui/framework/popup_base.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(MiniGameModeManagerBase)

void MiniGameModeManagerBase::OnAwake() {
    Listen({EnumValue(m_modeExitCode)}, &MiniGameModeManagerBase::OnExitCode);
    SceneLoader::Loaded().Add(this, &MiniGameModeManagerBase::OnSceneLoaded);
}

void MiniGameModeManagerBase::OnFirstFrame() {
    // OnSceneLoaded dereferences this injector, so it must exist before the mode is entered.
    m_miniGameDependencyInjector = std::make_shared<LightDependencyInjector>(m_parentDependencyInjector.Get());
}

void MiniGameModeManagerBase::OnEnter() {
    if (m_stage == Stage::Idle) {
        m_stage = Stage::Loading;
        Route(AudioEventCode::Stop_Music, "FrontendMusic");
        m_backButtonService->SetActive(false);
        StartRoutine(LoadBootScene());
    }
}

Routine MiniGameModeManagerBase::LoadBootScene() {
    m_originalScene = Scene::Active();
    m_currentSceneLights.clear();
    // Collected before the boot scene loads, so that scene's own lights aren't among them. Lights
    // that are already off are skipped, and so aren't switched on when the mode ends.
    for (const Ref<Light>& light : Scene::FindAll<Light>(Inactive::Skip)) {
        m_currentSceneLights.push_back(light->Owner());
    }
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    // The flag is shared because the callback may outlive this routine.
    auto isLoaded = std::make_shared<bool>(false);
    SceneLoader::Load(m_modeBootScene, LoadScene::Additive, [isLoaded](const auto&) { *isLoaded = true; });
    AWAIT(Until([isLoaded] { return *isLoaded; }));

    // The loop runs over a copy of the list, so closing a popup can't disturb it.
    std::vector<Ref<PopupBase>> popups = m_screenManager->PopupsOpen();
    for (const Ref<PopupBase>& popup : popups | std::views::reverse) {
        m_screenManager->ClosePopup(popup, true);
    }
    SetGameLightsActive(false);
    if (std::shared_ptr<Scene> boot = Scene::FindLoaded(m_modeBootScene)) {
        Scene::SetActive(*boot);
    }
    // An exit event that arrives before this point is ignored, not kept for later.
    m_stage = Stage::Running;
}

void MiniGameModeManagerBase::OnSceneLoaded(std::shared_ptr<Scene> scene) {
    // The boot scene arrives while loading, the main scene usually while running. Scenes that load
    // in the other two stages belong to the game and are left alone.
    if (m_stage == Stage::Loading || m_stage == Stage::Running) {
        for (SceneObject* root : scene->Roots()) {
            DependencyInjectionUtils::InjectDependencies(*m_miniGameDependencyInjector, *root);
        }
    }
}

void MiniGameModeManagerBase::OnExitCode(const Param& isIntroductionFinished) {
    if (m_stage == Stage::Running) {
        // Set before anything else, so a second exit event can't start the unloading twice.
        m_stage = Stage::Leaving;
        Exit();
        StartRoutine(UnloadMainSceneAsync(isIntroductionFinished.ValueOr(false)));
    }
}

Routine MiniGameModeManagerBase::UnloadMainSceneAsync(bool goHome) {
    if (Ref<Scene> main = Scene::FindLoaded(m_modeMainScene)) {
        main->Unload();
        // The reference turns null once the scene is gone. If the main scene was never loaded,
        // there is nothing to wait for.
        AWAIT(Until([main] { return !main; }));
    }
    Scene::SetActive(*m_originalScene);
    SetGameLightsActive(true);
    m_backButtonService->SetActive(true);
    // The mode is idle before the home screen appears, so an entry that follows from showing it
    // isn't ignored.
    m_stage = Stage::Idle;
    if (goHome) {
        m_screenManager->ShowScreen("HomeScreen");
    }
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    Route(AudioEventCode::Play_Music, "FrontendMusic");
}

void MiniGameModeManagerBase::SetGameLightsActive(bool isActive) {
    for (const Ref<SceneObject>& light : m_currentSceneLights) {
        UIUtils::SetGameObjectActive(light, isActive);
    }
}

}  // namespace gridlane
