// The goals of the open tab, sorted: those that can be claimed come first, finished ones last.
#pragma once

#include "features/progression/achievements/screen/ui_achievements_tile.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"

namespace gridlane {

class AchievementsScreenController;
class IDependencyInjector;

class AchievementsGridController {
public:
    AchievementsGridController(AchievementsScreenController& screenController, IDependencyInjector& injector)
        : m_screenController(screenController), m_dependencyInjector(injector) {}

    /// Both create new controllers for the tiles, from the current track. The grid shows them when the screen is
    /// refreshed next.
    void Refresh();
    void Refresh(AchievementsTabIndexes tab);

    const TileControllers<UIAchievementsTile>& ElementControllers() const { return m_achievementsTileControllers; }
    TileController<UIAchievementsTile> FocusedElement() const;

private:
    AchievementsScreenController& m_screenController;
    IDependencyInjector& m_dependencyInjector;
    AchievementsTabIndexes m_tab;
    TileControllers<UIAchievementsTile> m_achievementsTileControllers;
};

}  // namespace gridlane
