// Shows the player and the chosen opponent face to face for a moment.
#pragma once

#include "engine/ui/label.h"
#include "features/match_flow/match_screen_controllers.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class IMatchEngine;
class UIChallengeCardEventVSScreen;
class UIProfilePicture;

class IUIChallengeCardEventVSScreenController : public IUIScreenController<UIChallengeCardEventVSScreen> {
public:
    virtual IUIQuickChallengeCardPickScreenController* QuickChallengeCardPickScreenController() = 0;
};

/// When its transition is over, it opens the screen on which the player sets the cards. Without a controller it shows
/// the selected event.
class UIChallengeCardEventVSScreen : public ScreenBase {
    DESCRIBE(UIChallengeCardEventVSScreen, ScreenBase, m_eventName, m_playerName, m_playerScore, m_playerProfilePic,
             m_opponentName, m_opponentScore, m_opponentProfilePic, m_matchEngine)
public:
    /// Shows both sides, and the bars.
    void ShowMatch(const EventGL& event);

    BackKeyAction OnBackKey() const override { return BackKeyAction::Ignore; }
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;
    void OnHasTransitionedOut() override;

private:
    Routine MoveOn();

    Ref<Label> m_eventName, m_playerName, m_playerScore, m_opponentName, m_opponentScore;
    Ref<UIProfilePicture> m_playerProfilePic, m_opponentProfilePic;
    Use<IMatchEngine> m_matchEngine;

    std::shared_ptr<IUIChallengeCardEventVSScreenController> m_controller;
};

}  // namespace gridlane
