// The two rows of tabs of the achievements. The upper one has the days of the first week, and later the tracks.
#pragma once

#include "features/progression/achievements/tracks/achievements_track_data.h"
#include "ui/lists/tabs/ui_dynamic_tabbed_menu.h"

namespace gridlane {

class AchievementsManager;
class AchievementsScreenController;

/// Builds both rows anew at each refresh. The lower one has the sub-groups of the group that is open in the upper.
class AchievementsTabMenuController : public Object {
public:
    static constexpr std::string_view kTabMenuGroupButtonName = "[TabMenu] GroupButtons";
    static constexpr std::string_view kTabMenuSubGroupButtonsName = "[TabMenu] SubGroupButtons";

    explicit AchievementsTabMenuController(AchievementsScreenController& screenController)
        : m_screenController(screenController) {}

    void RefreshUI(UIDynamicTabbedMenu& menu);
    void HasTransitionedOut(UIDynamicTabbedMenu& menu);
    /// Called in every frame.
    virtual void Update() {}
    void Dispose();

protected:
    struct Tab {
        std::string name{};
        int claimable = 0;  // the number on the tab's dot
        bool isLocked = false;
    };

    virtual std::vector<Tab> GroupTabs() = 0;
    virtual int OpenGroupTab() = 0;
    virtual void ChooseGroupTab(int index) = 0;

    AchievementsManager& Manager() const;
    /// Shows the goals of that tab of the current track.
    void ShowGoals(AchievementsTabIndexes tab);

    AchievementsScreenController& m_screenController;
    AchievementsTabIndexes m_shown;

private:
    struct Row {
        Ref<UIDynamicTabbedMenu> menu{};
        std::vector<Ref<UITabButton>> buttons{};
    };
    using Handler = void (AchievementsTabMenuController::*)(int);

    std::vector<Tab> SubGroupTabs() const;
    void Build(Row& row, UIDynamicTabbedMenu& menu, const std::vector<Tab>& tabs, int open, Handler onEntered);
    void Release(Row& row);
    void OnGroupTabEntered(int index);
    void OnSubGroupTabEntered(int index);

    Row m_groups, m_subGroups;
    bool m_isFirstTimeShowing = true;
};

/// A day that hasn't begun is locked. Its tab opens by itself if the day begins while the player is watching.
class OnboardingAchievementsTabMenuController : public AchievementsTabMenuController {
public:
    using AchievementsTabMenuController::AchievementsTabMenuController;
    void Update() override;

private:
    std::vector<Tab> GroupTabs() override;
    int OpenGroupTab() override { return m_shown.group; }
    void ChooseGroupTab(int index) override;

    int m_firstAvailableGroupIndex = 0;  // the newest day that has begun
};

/// Of the selected track, the first group is shown.
class DailyObjectivesAchievementsTabMenuController : public AchievementsTabMenuController {
public:
    using AchievementsTabMenuController::AchievementsTabMenuController;

private:
    std::vector<Tab> GroupTabs() override;
    int OpenGroupTab() override;
    void ChooseGroupTab(int index) override;

    std::vector<AchievementsTrack> m_tracks;  // in the order of their tabs
};

}  // namespace gridlane
