// The lab's scene "Platform": a menu of screens, each of which tries one service of the platform.
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/log.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "foundation/text/compare.h"

namespace gridlane {

namespace {

/// Belongs on the root of a template in data/templates/lab/platform, which then appears in the menu.
class TestAppScreen : public Component {
    DESCRIBE(TestAppScreen, Component, m_testScreenName)
public:
    const std::string& GetScreenName() const { return m_testScreenName; }

private:
    std::string m_testScreenName;
};
DESCRIBED(TestAppScreen)

std::vector<std::shared_ptr<ObjectTemplate>> RegisterScreens() {
    Log::Info("TestAppScreenRegister: Registering Screens Started");
    std::vector<std::shared_ptr<ObjectTemplate>> screens;
    for (const std::string& name : Assets::Names<ObjectTemplate>("lab/platform/")) {
        if (auto screen = Assets::Get<ObjectTemplate>(name); screen->Has(TestAppScreen::StaticClass())) {
            screens.push_back(screen);
        }
    }
    std::ranges::sort(screens,
                      [](const auto& a, const auto& b) { return CompareAlphabetically(a->name, b->name) < 0; });
    Log::Info(fmt::format("TestAppScreenRegister: Registered {} test screens", screens.size()));
    return screens;
}

/// The panels of a screen are created when it is first chosen, and keep their state while another one is shown.
class MainMenu : public Component {
    DESCRIBE(MainMenu, Component, m_buttonPrefab, m_buttonList, m_testScreenViewport)
protected:
    void OnFirstFrame() override {
        for (const std::shared_ptr<ObjectTemplate>& screenPrefab : RegisterScreens()) {
            SceneObject& screen = screenPrefab->InstantiateInactive(m_testScreenViewport.Get());
            SceneObject& button = m_buttonPrefab->Instantiate(m_buttonList.Get());
            button.FindBelow<Label>(Inactive::Include)->SetText(screen.Find<TestAppScreen>()->GetScreenName());
            button.Find<Button>()->clicked.Add(this, [this, &screen] { ButtonPressed(screen); });
        }
    }

private:
    void ButtonPressed(SceneObject& screenToEnable) const {
        for (SceneObject* screen : m_testScreenViewport->Children()) {
            screen->SetActive(false);
        }
        screenToEnable.SetActive(true);
    }

    std::shared_ptr<ObjectTemplate> m_buttonPrefab;
    Ref<SceneObject> m_buttonList;
    Ref<SceneObject> m_testScreenViewport;
};
DESCRIBED(MainMenu)

/// Opens, closes and empties the panel with the messages of the tests.
class DebugControl : public Component {
    DESCRIBE(DebugControl, Component, debugPanel, debugText, OpenDebug, CloseDebug, ClearDebug)
private:
    void OpenDebug() { debugPanel->SetActive(true); }
    void CloseDebug() { debugPanel->SetActive(false); }
    void ClearDebug() { debugText->SetText(""); }

    Ref<SceneObject> debugPanel;
    Ref<Label> debugText;
};
DESCRIBED(DebugControl)

}  // namespace

}  // namespace gridlane
