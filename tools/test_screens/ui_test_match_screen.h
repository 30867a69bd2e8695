// Lets a developer race any two cars on any race, without a deck and without the server.
#pragma once

#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"
#include "contracts/ui/i_back_button_service.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "ui/framework/ui_screen_with_track.h"

namespace gridlane {

class UIDebugRaceReasonsPanel;
class UITestCarPicker;
class UITestRacePicker;

/// The cars are on the left and on the right, the race between them, and its track behind. The race can be shown as a
/// result, as the reasons for it, or be watched with graphs (UITestMatchRaceScenarioScreen).
class UITestMatchScreen : public UIScreenWithTrack, public IClosesFirst {
    DESCRIBE(UITestMatchScreen, UIScreenWithTrack, m_player, m_opponent, m_race, m_resultsRoot, m_noResultsRoot,
             m_resultPlate, m_resultLabel, m_car1ScoreBreakdown, m_car2ScoreBreakdown, m_playButton, m_reasonsPanelRoot,
             m_reasonsPanel, m_carFollowCameraToggle, OnRandomAllButtonClicked, OnShowResultsClicked,
             OnShowReasonsButtonClicked, OnCloseReasonsButtonClicked, OnPlayClicked, OnRecordCameraCurveToggle,
             OnCarFollowCameraToggle)
public:
    /// The last simulated race, with its cards; null if there was none yet.
    const std::shared_ptr<gridlane::ChallengeResult>& ChallengeResult() const { return m_challengeResult; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    bool CloseBeforeGoingBack() override;

protected:
    void UpdateCallback() override;
    /// Called once, when the screen is first shown.
    virtual void SetupUI();

    Ref<UITestCarPicker> m_player, m_opponent;

private:
    void OnRandomAllButtonClicked();
    void OnShowResultsClicked();
    void OnShowReasonsButtonClicked();
    void OnCloseReasonsButtonClicked() { m_reasonsPanelRoot->SetActive(false); }
    void OnPlayClicked();
    void OnRecordCameraCurveToggle(bool isOn);
    void OnCarFollowCameraToggle(bool isOn);

    void OnRaceChanged();
    void ShowWinner(ChallengeWinner winner);
    void SetResultsVisible(bool visible);

    Ref<UITestRacePicker> m_race;
    Ref<SceneObject> m_resultsRoot, m_noResultsRoot;
    Ref<Image> m_resultPlate;
    Ref<Label> m_resultLabel, m_car1ScoreBreakdown, m_car2ScoreBreakdown;
    Ref<Button> m_playButton;
    Ref<SceneObject> m_reasonsPanelRoot;
    Ref<UIDebugRaceReasonsPanel> m_reasonsPanel;
    Ref<Toggle> m_carFollowCameraToggle;

    std::shared_ptr<gridlane::ChallengeResult> m_challengeResult;
    bool m_uiSetup = false;
    bool m_needsTrack = false;    // whether the loaded track isn't that of the chosen race
    bool m_leavesToRace = false;  // whether the screen is left for the race, and so keeps the track
};

}  // namespace gridlane
