// The common base of the screens on which cards of the hand are set against races.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "engine/ui/label.h"
#include "features/match_flow/match_screen_controllers.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

struct UIChallengeScreenUtil {
    /// Makes the hand bar offer its cards for the races. This is the same in all modes.
    static void RouteAppropriateEvent(const EventGL* event = nullptr);
};

/// Below the races lies the hand. Until the races start, the only way out is to quit the match.
class UIChallengeCardPickScreenBase : public ScreenBase {
    DESCRIBE(UIChallengeCardPickScreenBase, ScreenBase, m_quitButtonRoot, m_quitButtonText, m_debugBestScoreButton,
             m_matchEngine, OnQuitButtonClicked)
public:
    /// Shows which match is played. The screen that asks for one card at a time has no room for a title.
    virtual void SetTitleLabelText(const std::string& /*text*/) {}
    /// Shows or hides the button that puts all cards back into the hand, on the screen for all races.
    virtual void SetActiveRefreshButton(bool /*isActive*/) {}
    void SetQuitButtonLabelText(const std::string& text) { m_quitButtonText->SetText(text); }
    void SetQuitButtonActive(bool isActive) { m_quitButtonRoot->SetActive(isActive); }
    void SetActiveDebugBestScoreButton(bool isActive);
    void OnQuitButtonClicked();

    BackKeyAction OnBackKey() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

    /// When false, the quit button stays hidden the next time that the screen is shown.
    void SetShowQuitButton(bool isShown) { m_showQuitButton = isShown; }
    /// For whoever fills the screen: it holds for that one time.
    bool TakeShowQuitButton() { return std::exchange(m_showQuitButton, true); }

protected:
    Use<IMatchEngine> m_matchEngine;
    Use<IUIQuickChallengeCardPickScreenController> m_controller;

private:
    Ref<SceneObject> m_quitButtonRoot;
    Ref<Label> m_quitButtonText;
    OptionalRef<SceneObject> m_debugBestScoreButton;
    bool m_showQuitButton = true;
};

}  // namespace gridlane
