// Shows the first screens as soon as they are loaded.
#pragma once

#include "foundation/events/event_router.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

/// The boot splash has a small screen manager and collection of its own, so that it needn't wait for the main ones.
/// These take the splash over once the game is loaded.
class StartScreens : public Component {
    DESCRIBE(StartScreens, Component, m_screenCameras, m_screenManager, m_screenCollection, m_bootScreenManager,
             m_bootScreenCollection)
public:
    /// Sets the cameras and collections of both screen managers.
    void SetUpScreenManagers();

protected:
    void OnCreated() override;

private:
    void OnStartScreensLoaded(ScreenCollection& loaded);
    void OnBootSplashReady();

    OptionalRef<ScreenCameras> m_screenCameras;
    OptionalRef<ScreenManager> m_screenManager;
    OptionalRef<ScreenCollection> m_screenCollection;
    OptionalRef<ScreenManager> m_bootScreenManager;  // null once the main one has taken over
    OptionalRef<ScreenCollection> m_bootScreenCollection;
    Subscriptions m_subscriptions;
};

}  // namespace gridlane
