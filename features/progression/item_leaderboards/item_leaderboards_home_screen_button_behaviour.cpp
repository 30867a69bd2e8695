// The home screen's button for the item leaderboards. It appears with the modes in which their items can be won. The
// dot shows how many boards have been replaced by new ones since the player last looked.
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/progression/i_item_leaderboards_service.h"
#include "engine/core/while_alive.h"
#include "engine/scene/scene_object.h"
#include "features/home/popups/ui_dot_notifications_element.h"
#include "player/player_default_user_profile.h"
#include "player/prefs_of_player.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

namespace {

class ItemLeaderboardsHomeScreenButtonBehaviour final : public UIElement {
    DESCRIBE(ItemLeaderboardsHomeScreenButtonBehaviour, UIElement, m_button, m_notificationDot, m_leaderboardsService,
             m_FTUEManager, m_playerLevelService, m_defaultProfile, OnClick)
public:
    void OnWillTransitionIn() override {
        UIElement::OnWillTransitionIn();
        m_button->SetActive(m_leaderboardsService && IsOpen());
        if (m_button->IsActiveSelf()) {
            // Registers each time, because after a boot sync the service has lost its listener.
            m_leaderboardsService->RegisterForItemLeaderboardChangeCallback(
                WhileAlive(this, &ItemLeaderboardsHomeScreenButtonBehaviour::DetectChanges));
            m_notificationDot->SetActiveStatus(true);
            DetectChanges();
        }
    }

private:
    static constexpr const char* kSeenEvents = "SeenEventItemLeaderboard";
    static constexpr const char* kSeenChallenges = "SeenChallengesItemLeaderboard";

    /// The first board that a player meets is nothing new.
    static bool IsNew(const char* seenKey, const std::string& board) {
        std::string seen = PrefsOfPlayer::GetString(seenKey, "");
        if (seen.empty()) {
            See(seenKey, board);
        }
        return !seen.empty() && !board.empty() && seen != board;
    }
    static void See(const char* seenKey, const std::string& board) {
        if (!board.empty()) {
            PrefsOfPlayer::SetString(seenKey, board);
        }
    }

    bool IsOpen() const {
        bool takesLessons = m_FTUEManager && m_FTUEManager->IsUsingNewFtue();
        return m_defaultProfile->DefaultUserProfile().AreEventsOpen(
            m_playerLevelService->Level(),
            takesLessons ? std::optional(m_FTUEManager->IsMultiplayerUnlocked()) : std::nullopt);
    }

    void DetectChanges() {
        m_notificationDot->SetValue(
            IsNew(kSeenEvents, m_leaderboardsService->GetActiveEventItemLeaderboardID()) +
            IsNew(kSeenChallenges, m_leaderboardsService->GetActiveChallengesItemLeaderboardID()));
    }

    void OnClick() {
        See(kSeenEvents, m_leaderboardsService->GetActiveEventItemLeaderboardID());
        See(kSeenChallenges, m_leaderboardsService->GetActiveChallengesItemLeaderboardID());
        m_notificationDot->SetValue(0);
        Route(GameEventCode::ItemLeaderboards_RequestItemLeaderboardScreen);
    }

    Ref<SceneObject> m_button;
    Ref<UIDotNotificationsElement> m_notificationDot;
    Use<IItemLeaderboardsService> m_leaderboardsService;  // null while the feature is off
    Use<IFtueManager> m_FTUEManager;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<PlayerDefaultUserProfile> m_defaultProfile;
};
DESCRIBED(ItemLeaderboardsHomeScreenButtonBehaviour)

}  // namespace

}  // namespace gridlane
