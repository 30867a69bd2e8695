// For developers: a few races to watch, each of which shows something else of the race view.
#pragma once

#include "tools/race_view/race_watcher.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIRaceViewTestScreen : public ScreenBase {
    DESCRIBE(UIRaceViewTestScreen, ScreenBase, m_watcher, m_status, m_races, Watch)
public:
    /// The screen is created when it is first shown.
    static void Show();

    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;

private:
    void Watch(int race) { m_watcher->Load(m_races.at(race)); }

    Ref<RaceWatcher> m_watcher;
    Ref<Label> m_status;
    std::vector<RaceToWatch> m_races;
};

}  // namespace gridlane
