/*
 * Brings the first screens up in two steps. When a collection has loaded, its start screens are
 * pushed on the manager it belongs to, which may be the small one of the boot splash. When the
 * splash reports that it is ready, its screens move to the main collection, the main manager shows
 * it, and the boot manager is destroyed. The references are optional, so each step checks the ones
 * it uses.
 */
#include "game/start_screens.h"

#include "contracts/game/game.h"
#include "contracts/ui/screen_words.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "platform/boot_log.h"
#include "ui/framework/screen_cameras.h"
#include "ui/framework/screen_collection.h"

namespace gridlane {

DESCRIBED(StartScreens)

void StartScreens::OnCreated() {
    m_subscriptions.Listen(this, {UIEventCode::Screen_StartScreensLoaded}, &StartScreens::OnStartScreensLoaded);
    m_subscriptions.Listen(this, {UIEventCode::BootSplashScreen_Ready}, &StartScreens::OnBootSplashReady);
}

void StartScreens::SetUpScreenManagers() {
    if (m_screenCameras) {
        m_screenCameras->SetRearLayersSortingOrder(ScreenLayers::ChallengeCard);
    }
    if (m_screenManager) {
        m_screenManager->SetScreenCameras(m_screenCameras);
        m_screenManager->SetScreenCollection(m_screenCollection);
    }
    if (m_bootScreenManager) {
        m_bootScreenManager->SetScreenCameras(m_screenCameras);
        m_bootScreenManager->SetScreenCollection(m_bootScreenCollection);
    }
}

void StartScreens::OnStartScreensLoaded(ScreenCollection& loaded) {
    Ref collection = &loaded;
    Ref<SceneObject> splash = Game::SplashScreen();
    // Loading the main collection doesn't touch the splash picture; it gives way to the boot
    // collection alone.
    if (splash && collection == m_bootScreenCollection) {  // until then it is behind the questions to the player
        splash->SetActive(false);
    }
    LogBoot("start screens loaded for: " + collection->Owner().Name());
    for (const Ref<ScreenManager>& manager : {m_screenManager, m_bootScreenManager}) {
        if (!manager || !manager->IsScreenCollectionForScreenManager(collection)) {
            continue;
        }
        // Goes through a copy of the list, so that the loop stays valid even if pushing a screen
        // changes the collection.
        for (const Ref<ScreenBase>& screen : std::vector(collection->StartScreens())) {
            if (screen) {
                manager->PushScreen(screen->Owner().Name(), {}, true);
            }
        }
    }
}

/// The splash is ready again after every later login. It is where it belongs then, or the player is already leaving it.
void StartScreens::OnBootSplashReady() {
    if (!m_bootScreenManager) {
        return;
    }
    // The screens are added before the push, because the main manager is asked for the splash by
    // name.
    if (m_screenCollection && m_bootScreenCollection) {
        m_screenCollection->AddScreens(*m_bootScreenCollection);
    }
    if (m_screenManager) {
        m_screenManager->PushScreen("BootSplashScreen", {}, false);
    }
    m_bootScreenManager->Owner().Destroy();
    // From here on, a repeated ready event returns at the top, and the loop over the managers
    // skips this one.
    m_bootScreenManager = nullptr;
}

}  // namespace gridlane
