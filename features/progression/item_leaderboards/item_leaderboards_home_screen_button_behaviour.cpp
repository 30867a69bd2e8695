// The home screen's button for the item leaderboards, which comes with the modes that give their items.
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/progression/i_item_leaderboards_service.h"
#include "engine/scene/scene_object.h"
#include "player/player_default_user_profile.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

namespace {

class ItemLeaderboardsHomeScreenButtonBehaviour final : public UIElement {
    DESCRIBE(ItemLeaderboardsHomeScreenButtonBehaviour, UIElement, m_button, m_leaderboardsService, m_FTUEManager,
             m_playerLevelService, m_defaultProfile, OnClick)
public:
    void OnWillTransitionIn() override {
        UIElement::OnWillTransitionIn();
        m_button->SetActive(m_leaderboardsService && IsOpen());
    }

private:
    bool IsOpen() const {
        if (m_FTUEManager && m_FTUEManager->IsUsingNewFtue()) {
            return m_FTUEManager->IsMultiplayerUnlocked();
        }
        return m_playerLevelService->Level() >= m_defaultProfile->DefaultUserProfile().EventsUnlockRQ();
    }

    void OnClick() { Route(GameEventCode::ItemLeaderboards_RequestItemLeaderboardScreen); }

    Ref<SceneObject> m_button;
    Use<IItemLeaderboardsService> m_leaderboardsService;  // absent while the feature is off
    Use<IFtueManager> m_FTUEManager;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<PlayerDefaultUserProfile> m_defaultProfile;
};
DESCRIBED(ItemLeaderboardsHomeScreenButtonBehaviour)

}  // namespace

}  // namespace gridlane
