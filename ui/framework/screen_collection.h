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

/// Creates each screen from the template of its name when the game starts, and keeps it hidden until the screen manager
/// needs it. The names are in one of two places: a list in which "LOAD MARKER" separates groups, the first of which is
/// that of the start screens; or two assets with lists of names, the second of which is loaded when the server has said
/// which features are on. The assets only say which screens are ready at once: any other is created when somebody first
/// asks for it.
///
/// Each screen is reported by Screen_Loaded, and the whole collection by Screen_StartScreensLoaded and
/// Screen_AllScreensLoaded.
class ScreenCollection : public Component, public IInjectable {
    DESCRIBE(ScreenCollection, Component, m_startupScreenNames, m_screenNames, m_useScreenNamesAssets,
             m_earlyLoadScreenNames, m_killSwitchScreenNames)
public:
    static constexpr std::string_view kLoadMarker = "LOAD MARKER";

    Ref<ScreenBase> FindScreen(const std::string& name) const;
    bool HasScreen(const std::string& name) const { return FindScreen(name) != nullptr; }
    /// The same, but creates the screen if no asset names it. Null while it is being loaded, or if there is none.
    Ref<ScreenBase> FindOrCreateScreen(const std::string& name);

    /// Takes over the screens of another collection, which may be destroyed afterwards. Its start screens follow those
    /// of this one.
    void AddScreens(ScreenCollection& other);
    /// Creates the screen at once.
    void AddScreen(const std::string& name, const ObjectTemplate& screenTemplate);
    void LoadEarlyLoadScreens();
    void LoadKillSwitchScreens();

    /// If the names come from assets, this is true only while the event that reports it is being routed.
    bool StartScreensLoaded() const { return m_startScreensLoaded; }
    /// In the order in which they are shown. A screen that is still being loaded is null.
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
    bool IsInAssets(const std::string& name) const;
    /// Returns whether this was the last start screen to be loaded.
    bool PlaceStartScreen(const std::string& name, const Ref<ScreenBase>& screen);
    void TellStartScreensLoaded();

    std::vector<std::string> m_startupScreenNames;  // set by the template only if the names come from assets
    std::vector<std::string> m_screenNames;
    bool m_useScreenNamesAssets = false;
    std::shared_ptr<UIScreenNames> m_earlyLoadScreenNames;
    std::shared_ptr<UIScreenNames> m_killSwitchScreenNames;

    std::map<std::string, Ref<ScreenBase>> m_allScreens;
    std::vector<Ref<ScreenBase>> m_startScreens;
    bool m_startScreensLoaded = false;
    bool m_hasTakenOver = false;  // until then, a screen may still come from the other collection
    int m_loadsUnderWay = 0;
};

}  // namespace gridlane
