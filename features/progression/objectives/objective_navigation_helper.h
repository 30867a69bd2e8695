// Does what the go button of an objective promises: takes the player to where it can be worked on.
#pragma once

#include "engine/core/describe.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class IClubsManager;
class IFtueManager;
class IPlayerLevelService;
class IScreenManager;
class ITutorialManager;
class PlayerDefaultUserProfile;

/// Whoever shows objectives creates and injects a helper. If the place is still locked, the player is told so and
/// stays. To lead to a certain event, ladder or lesson, set it on the asset of that mode first.
class ObjectiveNavigationHelper : public Object {
    DESCRIBE(ObjectiveNavigationHelper, Object, m_screenManager, m_ftueManager, m_tutorialManager, m_playerLevelService,
             m_clubsManager, m_defaultPlayerUserProfile)
public:
    /// Without this asset, objectives about lessons lead nowhere.
    std::shared_ptr<GameModeEnum> FtueGameModeEnum;

    static std::shared_ptr<GameModeEnum> CampaignModeEnum();
    static std::shared_ptr<GameModeEnum> EventModeEnum();
    static std::shared_ptr<GameModeEnum> LadderModeEnum();

    /// These two take the number of an ObjectiveType.
    bool HasNavigationMethodFor(int objectiveType) const;
    void TryNavigateTo(int objectiveType);
    void NavigateToMilestones();

private:
    enum class Place { Nowhere, Ads, AnyMatch, Campaign, Events, Clubs, Ladders, Festivals, Store, Garage, Lesson };

    Place PlaceOf(int objectiveType) const;
    bool IsOpen(Place place) const;
    void GoTo(Place place);

    Use<IScreenManager> m_screenManager;
    Use<IFtueManager> m_ftueManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<IClubsManager> m_clubsManager;  // null when there are no clubs
    Use<PlayerDefaultUserProfile> m_defaultPlayerUserProfile;
};

}  // namespace gridlane
