// All screens of the game, by name.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/dependency_injector.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_screen_names.h"

namespace engine {
class ObjectTemplate;
}  // namespace engine

namespace gridlane {

/// Makes each screen from the template of its name when the game starts, and keeps it hidden until the screen manager
/// asks for it. Which ones comes from one of two places: a list of names in which "LOAD MARKER" stands between groups,
/// the first of which are the start screens; or name lists as assets, one loaded at once, one after the server has said
/// which features are on.
///
/// Routes UIEventCode Screen_Loaded for each screen, Screen_StartScreensLoaded and Screen_AllScreensLoaded.
class ScreenCollection : public Component, public IInjectable {
    DESCRIBE(ScreenCollection, Component, m_startupScreenNames, m_screenNames, m_useScreenNamesAssets,
             m_earlyLoadScreenNames, m_killSwitchScreenNames, m_dependencyInjector)
public:
    static constexpr std::string_view kLoadMarker = "LOAD MARKER";

    Ref<ScreenBase> FindScreen(const std::string& name) const;
    bool HasScreen(const std::string& name) const { return m_allScreens.contains(name); }

    /// Takes over the screens of another collection, which may end afterwards.
    void AddScreens(ScreenCollection& other);
    void LoadEarlyLoadScreens();
    void LoadKillSwitchScreens();

    /// With name lists as assets this is true only until it has been told.
    bool StartScreensLoaded() const { return m_startScreensLoaded; }
    /// In the order in which they are shown; those that are still being loaded read as none.
    const std::vector<Ref<ScreenBase>>& StartScreens() const { return m_startScreens; }
    bool UseScreenNamesAssets() const { return m_useScreenNamesAssets; }

    void DebugSetAllScreenCanvasAlpha(float alpha);

protected:
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    Routine LoadListedScreens();
    Routine LoadScreensOf(std::shared_ptr<UIScreenNames> list, int startIndex);
    void LoadScreenAsync(int index, const std::string& name);
    void OnScreenTemplateLoaded(int index, const std::string& name, const std::shared_ptr<ObjectTemplate>& screen);
    void AddLoadedScreen(int index, const std::string& name, ScreenBase& screen);
    void PlaceStartScreen(int index, const std::string& name, ScreenBase& screen);

    std::vector<std::string> m_startupScreenNames;
    std::vector<std::string> m_screenNames;
    bool m_useScreenNamesAssets = false;
    std::shared_ptr<UIScreenNames> m_earlyLoadScreenNames;
    std::shared_ptr<UIScreenNames> m_killSwitchScreenNames;
    Use<IDependencyInjector> m_dependencyInjector;

    std::map<std::string, Ref<ScreenBase>> m_allScreens;
    std::vector<Ref<ScreenBase>> m_startScreens;
    bool m_startScreensLoaded = false;
    int m_numScreenLoadsCompleted = 0;  // successful or not
    int m_numStartUpScreenLoadsCompleted = 0;
    int m_numScreens = 0;  // expected
};

}  // namespace gridlane
