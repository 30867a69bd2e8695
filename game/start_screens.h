// Shows the first screens as soon as they are there.
#pragma once

#include "foundation/events/router_subscription.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

/// The boot splash comes with a small screen manager and collection of its own, so that it needn't wait for the others.
/// Once it is ready the main ones take it over.
class StartScreens : public Component {
    DESCRIBE(StartScreens, Component, m_screenCameras, m_screenManager, m_screenCollection, m_bootScreenManager,
             m_bootScreenCollection)
public:
    /// Gives both managers their cameras and collections.
    void SetUpScreenManagers();

protected:
    void OnCreated() override;

private:
    void OnStartScreensLoaded(const Param& collection);
    void OnBootSplashReady();

    OptionalRef<ScreenCameras> m_screenCameras;
    OptionalRef<ScreenManager> m_screenManager;
    OptionalRef<ScreenCollection> m_screenCollection;
    OptionalRef<ScreenManager> m_bootScreenManager;  // until the main one takes over
    OptionalRef<ScreenCollection> m_bootScreenCollection;
    std::vector<RouterSubscription> m_subscriptions;
};

}  // namespace gridlane
