// The button that leads to the achievements, with the number of goals that wait to be claimed.
#pragma once

#include "features/home/popups/ui_dot_notifications_element.h"

namespace gridlane {

class AchievementsTrackData;
class IAchievementsService;
struct GameSyncResponseDto;

/// It hides while there are no tracks, and changes its icon after the first week. Its template is AchievementsButton.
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
    std::shared_ptr<Sprite> m_achievementsIcon;
    Ref<Image> m_buttonIconImage;
    Use<IAchievementsService> m_achievementsService;  // may be absent
};

}  // namespace gridlane
