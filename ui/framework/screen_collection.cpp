/*
 * Loads screen templates by name, creates a hidden screen from each and keeps it under its name
 * for FindScreen. The names come either from one list, in which markers separate groups, or from
 * assets with lists of their own. Both ways go through LoadScreenAsync and AddScreen, and a shared
 * count of loads under way tells the routines when a group is complete. The start screens are
 * gathered in fixed places, and an event goes out when they are there. A collection can also take
 * over the screens of another one.
 */
#include "ui/framework/screen_collection.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/assets/object_template.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "platform/assets/resource_manager.h"
#include "platform/boot_log.h"

namespace gridlane {

DESCRIBED(ScreenCollection)

void ScreenCollection::OnCreated() {
    if (!m_useScreenNamesAssets) {
        auto marker = std::ranges::find(m_screenNames, kLoadMarker);
        // The names before the first marker are the start screens: A, B, marker, C gives A and B.
        // Without a marker this list stays as it was.
        if (marker != m_screenNames.end()) {
            m_startupScreenNames.assign(m_screenNames.begin(), marker);
        }
    }
    // One empty place for each name, which PlaceStartScreen fills by index.
    m_startScreens.resize(m_startupScreenNames.size());
}

void ScreenCollection::OnFirstFrame() {
    if (m_useScreenNamesAssets) {
        LoadEarlyLoadScreens();
    } else {
        StartRoutine(LoadListedScreens());
    }
}

Ref<ScreenBase> ScreenCollection::FindScreen(const std::string& name) const {
    auto screen = m_allScreens.find(name);
    return screen == m_allScreens.end() ? nullptr : screen->second;
}

Ref<ScreenBase> ScreenCollection::FindOrCreateScreen(const std::string& name) {
    // Loads at once, holding up the caller, and only after AddScreens has taken over another
    // collection. Names in the asset lists are left out, as they have routines that load them.
    if (m_useScreenNamesAssets && m_hasTakenOver && !HasScreen(name) && !IsInAssets(name)) {
        std::shared_ptr<ObjectTemplate> screen = ResourceManager::LoadResource<ObjectTemplate>(name, false);
        if (screen && screen->Has(ScreenBase::StaticClass())) {
            AddScreen(name, *screen);
        }
    }
    return FindScreen(name);
}

bool ScreenCollection::IsInAssets(const std::string& name) const {
    return std::ranges::any_of(std::array{m_earlyLoadScreenNames, m_killSwitchScreenNames}, [&](const auto& list) {
        return list && std::ranges::find(list->ScreenNames(), name) != list->ScreenNames().end();
    });
}

Routine ScreenCollection::LoadListedScreens() {
    if (m_screenNames.empty()) {
        DebugUtils::LogError(
            this, fmt::format("{}: The ScreenCollection contains no screen names to load!", Clock::GameTime()));
    }
    for (const std::string& name : m_screenNames) {
        if (name != kLoadMarker) {
            // Not awaited, so all names up to the next marker load together.
            LoadScreenAsync(name);
            continue;
        }
        // A marker holds back the names after it until everything requested so far has answered.
        AWAIT(Until([this] { return m_loadsUnderWay == 0; }));
        // The flag keeps later markers from announcing the start screens again.
        if (!m_startupScreenNames.empty() && !m_startScreensLoaded) {
            TellStartScreensLoaded();
            AWAIT(NextFrame);
        }
    }
}

void ScreenCollection::LoadEarlyLoadScreens() {
    LogBoot("Load Early Load Screens");
    if (m_earlyLoadScreenNames) {
        StartRoutine(LoadScreensOf(m_earlyLoadScreenNames));
    }
}

void ScreenCollection::LoadKillSwitchScreens() {
    LogBoot("Load Kill Switch Screens");
    if (m_killSwitchScreenNames && m_earlyLoadScreenNames) {
        StartRoutine(LoadScreensOf(m_killSwitchScreenNames));
    }
}

Routine ScreenCollection::LoadScreensOf(std::shared_ptr<UIScreenNames> list) {
    bool isFirst = true;
    for (const std::string& name : list->ScreenNames()) {
        LoadScreenAsync(name);
        // Starts one load per frame to spread the work.
        AWAIT(NextFrame);
        if (std::exchange(isFirst, false)) {
            Route(UIEventCode::Screen_AllScreensLoaded, this);
        }
    }
    AWAIT(Until([this] { return m_loadsUnderWay == 0; }));
    LogBoot(fmt::format("All {} screens finished loading from {}", list->Length(), list->name));
}

void ScreenCollection::LoadScreenAsync(const std::string& name) {
    // Counted before the request, so that the count is right even if the answer comes quickly.
    ++m_loadsUnderWay;
    auto loaded = [this, name](const std::shared_ptr<ObjectTemplate>& screen) {
        // Also lowered when the template is missing, or the routines that wait for 0 would never
        // go on.
        --m_loadsUnderWay;
        if (screen) {
            AddScreen(name, *screen);
        }
    };
    ResourceManager::LoadResourceAsyncCallback<ObjectTemplate>(name, WhileAlive(this, loaded));
}

void ScreenCollection::AddScreen(const std::string& name, const ObjectTemplate& screenTemplate) {
    SceneObject& object = screenTemplate.Instantiate();
    bool completesStart = false;
    // An object without a screen is still attached below, but it isn't registered or announced.
    if (Ref<ScreenBase> screen = object.Find<ScreenBase>()) {
        try {
            screen->BroadcastOnInit({});
        } catch (...) {
            Log::Exception("OnInit of " + name);  // even if OnInit has thrown, the screen must be hidden
        }
        object.SetName(name);
        m_allScreens[name] = screen;
        completesStart = PlaceStartScreen(name, screen);
        // Hidden only after OnInit has run, and before others hear of the screen.
        screen->SetActive(false);
        Route(UIEventCode::Screen_Loaded, screen);
    }
    object.SetParent(&Owner(), Keep::Local);
    // Told only once the last start screen has its parent. With a plain list, LoadListedScreens
    // tells it at the marker instead.
    if (completesStart && m_useScreenNamesAssets) {
        TellStartScreensLoaded();
        m_startScreensLoaded = false;
    }
}

bool ScreenCollection::PlaceStartScreen(const std::string& name, const Ref<ScreenBase>& screen) {
    auto place = std::ranges::find(m_startupScreenNames, name) - m_startupScreenNames.begin();
    // A name that isn't a start screen, or whose place is taken, can't complete the start a second
    // time.
    if (place == std::ssize(m_startupScreenNames) || m_startScreens[static_cast<size_t>(place)]) {
        return false;
    }
    m_startScreens[static_cast<size_t>(place)] = screen;
    // For the names A and B, loading B first fills place 1 and gives false; A then fills place 0
    // and gives true.
    return std::ranges::all_of(m_startScreens, [](const Ref<ScreenBase>& start) { return start != nullptr; });
}

void ScreenCollection::TellStartScreensLoaded() {
    m_startScreensLoaded = true;
    Route(UIEventCode::Screen_StartScreensLoaded, this);
}

void ScreenCollection::AddScreens(ScreenCollection& other) {
    if (&other == this) {
        return;
    }
    for (const auto& [name, screen] : std::exchange(other.m_allScreens, {})) {
        if (screen) {
            screen->Owner().SetParent(&Owner(), Keep::Local);
            // A screen of the same name that was here before is replaced in the map.
            m_allScreens[name] = screen;
        }
    }
    std::ranges::move(std::exchange(other.m_startScreens, {}), std::back_inserter(m_startScreens));
    // From now on FindOrCreateScreen may load screens on demand.
    m_hasTakenOver = true;
}

void ScreenCollection::DebugSetAllScreenCanvasAlpha(float alpha) {
    for (const auto& [name, screen] : m_allScreens) {
        // Looks only at the first group found, and takes one that blocks the pointer as the sign
        // of a visible screen, because SetActive sets both together.
        Ref<CanvasGroup> group = screen ? screen->Owner().FindBelow<CanvasGroup>(Inactive::Include) : nullptr;
        if (group && group->BlocksPointer()) {  // skips hidden screens, which would all appear
            group->SetAlpha(alpha);
        }
    }
}

}  // namespace gridlane
