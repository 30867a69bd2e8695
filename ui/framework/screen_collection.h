// All screens of the game, by name.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/injectable.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_screen_names.h"

namespace engine {
class ObjectTemplate;
}  // namespace engine

namespace gridlane {

/// Makes each screen from the template of its name when the game starts, and keeps it hidden until the screen manager
/// asks for it. Which ones comes from one of two places: a list of names in which "LOAD MARKER" stands between groups,
/// the first of which are the start screens; or two name lists as assets, the second of which is loaded when the server
/// has said which features are on.
///
/// Tells of each screen by Screen_Loaded, and of itself by Screen_StartScreensLoaded and Screen_AllScreensLoaded.
class ScreenCollection : public Component, public IInjectable {
    DESCRIBE(ScreenCollection, Component, m_startupScreenNames, m_screenNames, m_useScreenNamesAssets,
             m_earlyLoadScreenNames, m_killSwitchScreenNames)
public:
    static constexpr std::string_view kLoadMarker = "LOAD MARKER";

    Ref<ScreenBase> FindScreen(const std::string& name) const;
    bool HasScreen(const std::string& name) const { return FindScreen(name) != nullptr; }

    /// Takes the screens out of another collection, which may end afterwards. Its start screens come behind these.
    void AddScreens(ScreenCollection& other);
    /// At once; also for screens that no list names, such as those of developers.
    void AddScreen(const std::string& name, const ObjectTemplate& screenTemplate);
    void LoadEarlyLoadScreens();
    void LoadKillSwitchScreens();

    /// With name lists as assets this is true only while it is being told.
    bool StartScreensLoaded() const { return m_startScreensLoaded; }
    /// In the order in which they are to be shown; none in the place of one that is still being loaded.
    const std::vector<Ref<ScreenBase>>& StartScreens() const { return m_startScreens; }
    bool UseScreenNamesAssets() const { return m_useScreenNamesAssets; }

    /// For debug pages.
    void DebugSetAllScreenCanvasAlpha(float alpha);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    Routine LoadListedScreens();
    Routine LoadScreensOf(std::shared_ptr<UIScreenNames> list);
    void LoadScreenAsync(const std::string& name);
    /// True when this was the last start screen to come.
    bool PlaceStartScreen(const std::string& name, const Ref<ScreenBase>& screen);
    void TellStartScreensLoaded();

    std::vector<std::string> m_startupScreenNames;  // authored only for name lists as assets
    std::vector<std::string> m_screenNames;
    bool m_useScreenNamesAssets = false;
    std::shared_ptr<UIScreenNames> m_earlyLoadScreenNames;
    std::shared_ptr<UIScreenNames> m_killSwitchScreenNames;

    std::map<std::string, Ref<ScreenBase>> m_allScreens;
    std::vector<Ref<ScreenBase>> m_startScreens;
    bool m_startScreensLoaded = false;
    int m_loadsUnderWay = 0;
};

}  // namespace gridlane
