// The race screen of developers: the player's own, with graphs of the physics over it.
#pragma once

#include "features/match_flow/screens/ui_race_scenario_screen.h"

namespace gridlane {

class TestMatchRaceData;
class UICard;
class UITestRaceGraphs;

/// It plays one of three things:
///  - After a test match screen, the race that was resolved there. The two cards open it; once it is over, a tap leads
///    back to that screen.
///  - Given a TestMatchRaceData, that race on the tool's own track. It stays at the finish, for the tool to go on.
///  - Else the match's current race, as the game would, and then its result.
class UITestMatchRaceScenarioScreen : public UIRaceScenarioScreen, public IPointerClick {
    DESCRIBE(UITestMatchRaceScenarioScreen, UIRaceScenarioScreen, m_raceIntroRoot, m_raceIntroAnimator,
             m_raceIntroPlayerCard, m_raceIntroOpponentCard, m_graphs, m_hint)
public:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

    BackKeyAction OnBackKey() const override { return BackKeyAction::QuitMatch; }
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;

protected:
    void ChooseRace(const Param& parameter) override;
    bool IsIntroOver() const override;
    void StartRacing() override;
    void UpdateHUD() override;
    Routine HandOverToResults() override;
    void LateUpdateCallback() override;

private:
    enum class Source { TestMatch, Preview, Match };

    void Preview(const TestMatchRaceData& preview);
    void PlayTestRace(const std::shared_ptr<ChallengeData>& race, const std::shared_ptr<ChallengeResult>& result);
    void ShowIntro();
    void ShowScoreOfFailedRace();
    void RenderDebugUI();

    void OnMatchQuitClicked();
    void OnPopupYes(PopupBase& popup);
    void OnPopupClosed(PopupBase& popup);
    void OnMatchQuit(const Param& match);

    Ref<SceneObject> m_raceIntroRoot;
    Ref<Animator> m_raceIntroAnimator;
    Ref<UICard> m_raceIntroPlayerCard, m_raceIntroOpponentCard;
    Ref<UITestRaceGraphs> m_graphs;
    Ref<Label> m_hint;

    Source m_source = Source::Match;  // decided once for each playback, because going back forgets the previous screen
    bool m_wasOverWhenPressed = false;
    Ref<PopupBase> m_quitMatchYesNoPopup;
};

}  // namespace gridlane
