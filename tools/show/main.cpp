// gridlane-show TEMPLATE PICTURE.png [TEXT]: writes a picture of a screen, popup or widget as its template lays it out,
// with the text that it is opened with.
#include <cstdio>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/program/frame.h"
#include "engine/program/program.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/view/window.h"
#include "platform/languages/localisation.h"
#include "tools/usage.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

static SceneObject& NewPage() {
    SceneObject& page = SceneObject::CreateInactive("Page");
    page.AddComponent<Canvas>();
    page.AddComponent<CanvasScaler>();
    page.SetActive(true);
    return page;
}

static void Show(const ObjectTemplate& shown, const std::string& text) {
    SceneObject& object = shown.Instantiate(shown.Has(Canvas::StaticClass()) ? nullptr : &NewPage());
    object.SetActive(true);
    for (const Ref<Canvas>& canvas : object.FindAllBelow<Canvas>(Inactive::Include)) {
        canvas->SetMode(CanvasMode::Overlay);
    }
    if (Ref<ScreenBase> screen = object.Find<ScreenBase>()) {
        if (Ref<SceneObject> background = object.FindChild("BlurredBackground")) {
            background->Destroy();  // it would show what is behind it, and here there is nothing
            Frame::Run();
        }
        screen->BroadcastOnInit({});
        screen->SetActive(true);
        screen->BroadcastOnRefreshContent(text.empty() ? Param() : Param(text));
    } else {
        for (const Ref<Label>& label : object.FindAllBelow<Label>(Inactive::Include)) {
            label->SetText(Localisation::Localise(label->Text()));
        }
    }
}

}  // namespace gridlane

int main(int count, char** arguments) {
    using namespace engine;
    gridlane::MindUsage(count, arguments, 2, 3,
                        "Usage: gridlane-show TEMPLATE PICTURE.png [TEXT]\n"
                        "Writes a picture of a screen, popup or widget as its template lays it out.\n");
    Window& window = Window::Open({.offScreen = true});
    std::shared_ptr<ObjectTemplate> shown = Assets::Get<ObjectTemplate>(arguments[1]);
    if (!shown) {
        std::fprintf(stderr, "There is no template %s.\n", arguments[1]);
        return 1;
    }
    gridlane::Show(*shown, count > 3 ? arguments[3] : "");
    int status = Program::Run(10);
    File::Write(arguments[2], window.Read().ToPng());
    return status;
}
