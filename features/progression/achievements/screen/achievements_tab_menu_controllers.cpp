/*
 * Fills the two rows of tabs and decides which goals the grid shows. RefreshUI tells the rows
 * apart by the name of the menu's owner, then has Build make the buttons from a list of tabs. The
 * derived controllers supply the upper row: days in the first week, tracks after it. The lower row
 * follows m_shown, so the upper menu has to be refreshed first. A tab that is entered changes
 * m_shown, refreshes the grid and then asks for a refresh of the screen.
 */
#include "features/progression/achievements/screen/achievements_tab_menu_controllers.h"

#include "features/home/popups/ui_dot_notifications_element.h"
#include "features/progression/achievements/screen/achievements_screen_controller.h"
#include "ui/lists/tabs/tab_menu_behaviours.h"

namespace gridlane {

AchievementsManager& AchievementsTabMenuController::Manager() const {
    return m_screenController.Manager();
}

void AchievementsTabMenuController::RefreshUI(UIDynamicTabbedMenu& menu) {
    if (menu.Owner().Name() == kTabMenuGroupButtonName) {
        // The starting tab is worked out once, so later refreshes keep the tab that the player has
        // chosen.
        if (std::exchange(m_isFirstTimeShowing, false)) {
            ShowGoals(Manager().CalculateFirstUncompleteGroupIndexes());
        }
        // The tabs need a statement of their own. OpenGroupTab may depend on what GroupTabs has
        // just stored, as with m_tracks, and the order in which arguments are evaluated isn't
        // fixed.
        std::vector<Tab> tabs = GroupTabs();
        Build(m_groups, menu, tabs, OpenGroupTab(), &AchievementsTabMenuController::OnGroupTabEntered);
    } else if (menu.Owner().Name() == kTabMenuSubGroupButtonsName) {
        Build(m_subGroups, menu, SubGroupTabs(), m_shown.subGroup,
              &AchievementsTabMenuController::OnSubGroupTabEntered);
    }
}

std::vector<AchievementsTabMenuController::Tab> AchievementsTabMenuController::SubGroupTabs() const {
    const AchievementsTrack& track = Manager().CurrentlyActiveTrackData();
    std::vector<Tab> tabs;
    // Without a track or a group the list stays empty, and the lower row gets no buttons.
    if (auto group = track ? track->GetGoalGroup(m_shown.group) : nullptr) {
        for (const AchievementsGoalSubGroupData& subGroup : group->SubGroups()) {
            tabs.push_back(
                {subGroup.Name, subGroup.GetClaimablePrizeGoalsCount(Manager().CurrentlyActivePlayerDatum().get())});
        }
    }
    return tabs;
}

void AchievementsTabMenuController::Build(Row& row, UIDynamicTabbedMenu& menu, const std::vector<Tab>& tabs, int open,
                                          Handler onEntered) {
    // Gives the old buttons back and ends the old subscription before the row is overwritten, as
    // the row holds the references needed for both.
    Release(row);
    row = {&menu, menu.CreateButtons(static_cast<int>(tabs.size()))};
    auto handler = std::make_shared<NullTabMenuHandler>();
    for (size_t i = 0; i < tabs.size(); ++i) {
        UITabButton& button = *row.buttons[i];
        button.Owner().SetName(tabs[i].name);
        button.SetText(tabs[i].name);
        menu.AddTab(static_cast<int>(i), handler, tabs[i].isLocked);
        // The search includes inactive objects, so a dot that is switched off is found too, and
        // then switched on.
        Ref<UIDotNotificationsElement> dot = button.Owner().FindBelow<UIDotNotificationsElement>(Inactive::Include);
        dot->SetActiveStatus(true);
        dot->SetValue(tabs[i].claimable);
    }
    menu.SelectTab(open);  // before subscribing, because the player hasn't chosen this tab
    menu.SubscribeOnTabEntered(this, onEntered);
}

void AchievementsTabMenuController::Release(Row& row) {
    if (row.menu) {
        row.menu->UnsubscribeOnTabEntered(this);
        row.menu->FreeButtons(row.buttons);
    }
}

void AchievementsTabMenuController::HasTransitionedOut(UIDynamicTabbedMenu& menu) {
    // A menu that isn't the upper one is taken for the lower one.
    Release(m_groups.menu.Get() == &menu ? m_groups : m_subGroups);
}

void AchievementsTabMenuController::Dispose() {
    Release(m_groups);
    Release(m_subGroups);
}

void AchievementsTabMenuController::ShowGoals(AchievementsTabIndexes tab) {
    m_shown = tab;
    m_screenController.GridController().Refresh(tab);
}

void AchievementsTabMenuController::OnGroupTabEntered(int index) {
    // The choice comes first, because the refresh reads it back to select the open tab.
    ChooseGroupTab(index);
    m_screenController.RefreshScreen();
}

void AchievementsTabMenuController::OnSubGroupTabEntered(int index) {
    ShowGoals({m_shown.group, index});
    m_screenController.RefreshScreen();
}

// ---- The first week

std::vector<AchievementsTabMenuController::Tab> OnboardingAchievementsTabMenuController::GroupTabs() {
    std::vector<Tab> tabs;
    if (const AchievementsTrack& week = Manager().CurrentlyActiveTrackData()) {
        m_firstAvailableGroupIndex = week->CalculateFirstAvailableGroupIndex(Manager().Now());
        for (const auto& day : week->GoalGroups()) {
            // The size of the list is the index of the day being added. If
            // m_firstAvailableGroupIndex is 2, days 0 to 2 can be opened and day 3 is locked.
            bool isPast = std::ssize(tabs) < m_firstAvailableGroupIndex;
            tabs.push_back({day->Name,
                            isPast ? day->GetClaimablePrizeGoalsCount(Manager().CurrentlyActivePlayerDatum().get()) : 0,
                            std::ssize(tabs) > m_firstAvailableGroupIndex});
        }
    }
    return tabs;
}

void OnboardingAchievementsTabMenuController::ChooseGroupTab(int index) {
    ShowGoals({index, 0});
}

void OnboardingAchievementsTabMenuController::Update() {
    const AchievementsTrack& week = Manager().CurrentlyActiveTrackData();
    auto nextDay = week ? week->GetGoalGroup(m_firstAvailableGroupIndex + 1) : nullptr;
    if (nextDay && nextDay->HasStarted(Manager().Now())) {
        // Must happen before the refresh, since no member may be touched after it.
        ++m_firstAvailableGroupIndex;
        m_screenController.RefreshScreen();  // this may end the week, and destroy this controller
    }
}

// ---- After it

std::vector<AchievementsTabMenuController::Tab> DailyObjectivesAchievementsTabMenuController::GroupTabs() {
    m_tracks = Manager().GetLocalTrackDataList();
    std::vector<Tab> tabs;
    for (const AchievementsTrack& track : m_tracks) {
        // The dot counts the first group alone, which is the one that opens with the track.
        auto group = track->GetGoalGroup(0);
        auto datum = Manager().GetPlayerDatum(track->Id());
        tabs.push_back({track->Name(), group ? group->GetClaimablePrizeGoalsCount(datum.get()) : 0});
    }
    return tabs;
}

int DailyObjectivesAchievementsTabMenuController::OpenGroupTab() {
    return static_cast<int>(std::ranges::find(m_tracks, Manager().CurrentlyActiveTrackData()) - m_tracks.begin());
}

void DailyObjectivesAchievementsTabMenuController::ChooseGroupTab(int index) {
    // The track changes before the goals are shown, because ShowGoals works on the current track.
    // An index outside the list throws.
    Manager().ChangeAchievementsTrack(m_tracks.at(static_cast<size_t>(index))->Id());
    ShowGoals({});
}

}  // namespace gridlane
