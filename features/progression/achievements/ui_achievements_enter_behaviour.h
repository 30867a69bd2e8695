// The button that opens the achievements. It shows how many goals have a prize to claim.
#pragma once

#include "features/home/popups/ui_dot_notifications_element.h"

namespace gridlane {

class AchievementsTrackData;
class IAchievementsService;
struct GameSyncResponseDto;

/// Hidden while there are no tracks. After the first week it gets another icon. Made from the template
/// "AchievementsButton".
class UIAchievementsEnterBehaviour : public UIElement {
    DESCRIBE(UIAchievementsEnterBehaviour, UIElement, m_dotNotificationsElement, m_achievementsIcon, m_buttonIconImage,
             m_achievementsService)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

protected:
    void AwakeCallback() override;

private:
    void Refresh();
    void OnBootSyncComplete(const GameSyncResponseDto& answer);
    void OnTrackEnded(const AchievementsTrackData& track);

    Ref<UIDotNotificationsElement> m_dotNotificationsElement;
    std::shared_ptr<Sprite> m_firstWeeksIcon, m_achievementsIcon;
    Ref<Image> m_buttonIconImage;
    Use<IAchievementsService> m_achievementsService;  // null when there are no achievements
};

}  // namespace gridlane
