// gridlane-show TEMPLATE PICTURE.png [TEXT]: writes a picture of a screen, popup or widget as its template lays it out,
// with the text that it is opened with. There is no player and no server, so lists are empty and some pictures white.
// Each error of the screen's own code is printed, and the rest is shown all the same.
#include <cstdio>

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/program/frame.h"
#include "engine/program/program.h"
#include "engine/program/workers.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/view/window.h"
#include "foundation/sheets/design_sheets.h"
#include "platform/data_folder.h"
#include "platform/languages/localisation.h"
#include "tools/usage.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

/// Has all the game's services, so that screens have somebody to ask. None of them starts: no player, no server.
class StoppedGame : public Game {
    DESCRIBE(StoppedGame, Game)
public:
    void DeleteSaveGame(bool) override {}

protected:
    bool WasNothingStored() const override { return false; }
    void ChooseFrameRate(bool) override {}
    void OnCreated() override {
        Game::OnCreated();
        SceneObject& services = SceneObject::CreateInactive("Services");
        for (const char* withSettings : {"Player", "ScreenManager"}) {
            Assets::Get<ObjectTemplate>(withSettings)->Instantiate(&services);
        }
        m_parts.Create(services);
        m_parts.Bind(*m_dependencyInjector);
        m_parts.Inject(*m_dependencyInjector);
        Scene::SetInjector([injector = m_dependencyInjector](Component& component) { injector->Inject(component); });
    }
};
DESCRIBED(StoppedGame)

static SceneObject& NewPage() {
    SceneObject& page = SceneObject::CreateInactive("Page");
    page.AddComponent<Canvas>();
    page.AddComponent<CanvasScaler>();
    page.SetActive(true);
    return page;
}

/// Some elements fail without a game, and must not keep the others from being shown.
template <class... A>
static void Tell(UIElement& element, void (UIElement::*hook)(A...), std::type_identity_t<A>... arguments) {
    try {
        (element.*hook)(arguments...);
    } catch (...) {
        Log::Exception(element.Owner().Path());
    }
}

static void TellAll(const SceneObject& screen, void (UIElement::*hook)(const Param&), const Param& parameter) {
    for (const Ref<UIElement>& element : screen.FindAllBelow<UIElement>(Inactive::Include)) {
        if (element) {
            Tell(*element, hook, parameter);
        }
    }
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
        TellAll(object, &UIElement::OnInit, {});
        screen->SetActive(true);
        TellAll(object, &UIElement::OnRefreshContent, text.empty() ? Param() : Param(text));
        Tell(*screen, &UIElement::OnWillTransitionIn);
        Frame::Run();
        Route(UIEventCode::TopBar_Show);  // the bars come only when a screen asks for them
        Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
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
    Workers::SetRepeatable(true);  // what is loaded is then there in time for the picture
    Window& window = Window::Open({.offScreen = true});
    std::shared_ptr<ObjectTemplate> shown = Assets::Get<ObjectTemplate>(arguments[1]);
    if (!shown) {
        std::fprintf(stderr, "There is no template %s.\n", arguments[1]);
        return 1;
    }
    // The services write a few files, and never into somebody's saved game.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("gridlane-show-{}", ::getpid());
    gridlane::DataFolder::Set(folder);
    gridlane::LoadDesignSheets(Assets::Root() / "sheets");
    SceneObject::Create("Game").AddComponent<gridlane::StoppedGame>();
    gridlane::Show(*shown, count > 3 ? arguments[3] : "");
    int status = Program::Run(60);
    std::filesystem::remove_all(folder);
    File::Write(arguments[2], window.Read().ToPng());
    return status;
}
