// Does what the go button of an objective promises: takes the player to where it can be worked on.
#pragma once

#include "engine/core/describe.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class IClubsManager;
class IEventModeManager;
class IFtueManager;
class IPlayerLevelService;
class IScreenManager;
class ITutorialManager;
class PlayerDefaultUserProfile;

/// Whoever shows objectives creates and injects a helper. If the place is still locked, the player is told so and
/// stays.
class ObjectiveNavigationHelper : public Object {
    DESCRIBE(ObjectiveNavigationHelper, Object, m_screenManager, m_eventModeManager, m_ftueManager, m_tutorialManager,
             m_playerLevelService, m_clubsManager, m_defaultPlayerUserProfile)
public:
    /// Without this asset, objectives about lessons lead nowhere.
    std::shared_ptr<GameModeEnum> FtueGameModeEnum;

    /// These two take the number of an ObjectiveType.
    bool HasNavigationMethodFor(int objectiveType) const;
    /// `target` may name the location, the lesson, or the id of the event or ladder that the objective is about.
    void TryNavigateTo(int objectiveType, const Param& target = {});
    void NavigateToMilestones();

private:
    enum class Place { Nowhere, Ads, AnyMatch, Campaign, Events, Clubs, Ladders, Festivals, Store, Garage, Lesson };

    Place PlaceOf(int objectiveType) const;
    bool IsOpen(Place place) const;
    void GoTo(Place place, const Param& target);

    Use<IScreenManager> m_screenManager;
    Use<IEventModeManager> m_eventModeManager;
    Use<IFtueManager> m_ftueManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<IClubsManager> m_clubsManager;  // null when there are no clubs
    Use<PlayerDefaultUserProfile> m_defaultPlayerUserProfile;
};

}  // namespace gridlane
