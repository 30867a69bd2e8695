// The debug pages of what is drawn: the screens, their pictures and effects, and the camera of the race.
#include "features/race_view/rendering/camera_settings.h"
#include "tools/debug/debug_page.h"
#include "ui/framework/screen_manager.h"
#include "ui/framework/screen_vfx.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

namespace {

void DrawScreens(ScreenManager& screens) {
    screens.RenderDebugPanel();
}
const DebugPage s_screens("Screen Manager", DebugPage::Screens, &DrawScreens);

void DrawImages(ScreenManager& screens) {
    DebugPage::DrawIfThere(screens.GetScreenImages(), &ScreenImages::RenderDebugPanel);
}
const DebugPage s_images("Screen Images", DebugPage::Screens, &DrawImages);

void DrawEffects(ScreenManager& screens) {
    DebugPage::DrawIfThere(screens.GetScreenVFX(), &ScreenVFX::RenderDebugPanel);
}
const DebugPage s_effects("Screen VFX", DebugPage::Screens, &DrawEffects);

const DebugPage s_camera("Race Camera", DebugPage::Screens, [] {
    DebugPage::DrawIfThere(Scene::Find<CameraSettings>(Inactive::Include), &CameraSettings::RenderDebugPanel);
});

}  // namespace

}  // namespace gridlane
