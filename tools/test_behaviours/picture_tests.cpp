// The lab's scenes "Screenshot" and "Postprocessing": what can be done with a finished frame.
#include "engine/core/file.h"
#include "engine/core/log.h"
#include "engine/ui/graphic.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "platform/data_folder.h"

namespace gridlane {

namespace {

/// Takes a picture of the screen without the controls. A mark appears for it and stays afterwards.
class TestBakeTexture : public Component {
    DESCRIBE(TestBakeTexture, Component, m_stuffToHideDuringScreenShot, m_stuffToShowDuringScreenshot,
             OnShareButtonPressed)
private:
    void OnShareButtonPressed() { StartRoutine(Capture()); }

    Routine Capture() {
        ShowControls(false);
        m_stuffToShowDuringScreenshot->SetActive(true);
        AWAIT(EndOfFrame);
        const Picture picture = Window::Get().Read();
        ShowControls(true);
        const std::filesystem::path file = DataFolder::Path() / "Screenshot.png";
        File::Write(file, picture.ToPng());
        Log::Info("Written: " + file.string());
    }

    void ShowControls(bool areShown) const {
        for (const Ref<Graphic>& graphic : m_stuffToHideDuringScreenShot) {
            graphic->SetEnabled(areShown);
        }
    }

    std::vector<Ref<Graphic>> m_stuffToHideDuringScreenShot;
    Ref<SceneObject> m_stuffToShowDuringScreenshot;
};
DESCRIBED(TestBakeTexture)

/// Belongs on a camera's object. Without a material the picture isn't changed.
class TestPostprocessing : public Component, public IPicturePass {
    DESCRIBE(TestPostprocessing, Component, m_blitMaterial)
public:
    void OnPicture(const std::shared_ptr<RenderTexture>& source,
                   const std::shared_ptr<RenderTexture>& target) override {
        Graphics::Blit(source, target, m_blitMaterial.get());
    }

private:
    std::shared_ptr<Material> m_blitMaterial;
};
DESCRIBED(TestPostprocessing)

}  // namespace

}  // namespace gridlane
