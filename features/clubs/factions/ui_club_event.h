// The first tile in the list of events, which leads to the clubs.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ClubsManager;
class IPlayerLevelService;
class UILoadedImage;

/// It is grey and locked until the player has the level and the trophies that it asks for.
class UIClubEvent : public UIElement {
    DESCRIBE(UIClubEvent, UIElement, m_clubEventImage, m_lock, m_about, m_minRQ, m_minTrophies, m_clubsManager,
             m_playerLevelService, OnClicked)
public:
    /// Call it when the rules of the war are known.
    void Setup();
    void Clear();
    void OnClicked();

private:
    Ref<UILoadedImage> m_clubEventImage;
    Ref<SceneObject> m_lock;
    Ref<Label> m_about, m_minRQ, m_minTrophies;
    Use<ClubsManager> m_clubsManager;
    Use<IPlayerLevelService> m_playerLevelService;
    bool m_isAvailable = false;
};

}  // namespace gridlane
