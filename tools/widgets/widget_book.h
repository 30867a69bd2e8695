// The pages of gridlane-widgets, with a tab for each.
#pragma once

#include "tools/widgets/sample_lists.h"
#include "ui/lists/tabs/ui_tabbed_menu.h"
#include "ui/widgets/numbers/level_up_counter_dial.h"
#include "ui/widgets/numbers/ui_animated_number.h"
#include "ui/widgets/numbers/ui_animated_progress_bar.h"
#include "ui/widgets/numbers/ui_countdown_timer.h"
#include "ui/widgets/numbers/ui_counting_number_text.h"

namespace gridlane {

/// Does for its pages what the screen manager does for a screen.
class WidgetBook : public UIElement {
    DESCRIBE(WidgetBook, UIElement, tabs, pages)
public:
    Ref<UITabbedMenu> tabs;
    std::vector<Ref<SceneObject>> pages;

    void Open(int page) const { tabs->SelectTab(page); }

protected:
    void StartCallback() override;
};

/// Tabs over one grid, as in the store.
class SectionsSample : public UIElement {
    DESCRIBE(SectionsSample, UIElement, tabs, grid)
public:
    Ref<UITabbedMenu> tabs;
    Ref<SampleGrid> grid;

    void OnInit(const Param& parameter) override;
};

/// Fills the widgets that normally a screen fills, and starts those that move.
class GadgetsPage : public UIElement {
    DESCRIBE(GadgetsPage, UIElement, bar, number, counter, countdown, dial, Play)
public:
    Ref<UIAnimatedProgressBar> bar;
    Ref<UIAnimatedNumber> number;
    Ref<UICountingNumberText> counter;
    Ref<UICountdownTimer> countdown;
    Ref<LevelUpCounterDial> dial;

    void OnInit(const Param& parameter) override;
    void Play();

protected:
    void UpdateCallback() override;

private:
    DateTime m_end;
};

}  // namespace gridlane
