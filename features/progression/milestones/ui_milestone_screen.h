// The season's prizes at the top, today's objectives below, and a button that claims all earned prizes.
#pragma once

#include "features/progression/milestones/ui_milestone_prizes.h"
#include "features/progression/milestones/ui_milestone_progress_display.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIMilestoneScreen;

// What the screen asks of its controller. RefreshUI comes first, since the refresh is also what
// hands the controller to the screen.
class IUIMilestoneScreenController : public IUIScreenController<UIMilestoneScreen> {
public:
    // Receives the screen at each update, so the controller can set the times and the button
    // without keeping a reference to it.
    virtual void UpdateCallback(UIMilestoneScreen& screen) = 0;
    virtual void OnWillTransitionIn() = 0;
    virtual void OnHasTransitionedOut() = 0;
    virtual void OnClaimButtonClicked() = 0;
};

// Holds the widgets and forwards events. Times, claim text and button state have to be set from
// outside.
class UIMilestoneScreen : public ScreenBase {
    DESCRIBE(UIMilestoneScreen, ScreenBase, m_objectiveRefreshTimer, m_seasonTimer, m_nextPrize, m_grandPrize,
             m_progressDisplay, m_claimButton, m_claimText, m_claimButtonGlintObject, OnClaimAllButtonClicked)
public:
    UIMilestonePrizes& NextRewardPanel() const { return *m_nextPrize; }
    UIMilestonePrizes& GrandPrizePanel() const { return *m_grandPrize; }
    UIMilestoneProgressDisplay& ProgressDisplay() const { return *m_progressDisplay; }
    // Both arguments have the same type, so the compiler won't notice a swap: the objectives come
    // first, then the season.
    void SetTimesLeft(TimeSpan ofObjectives, TimeSpan ofSeason);
    void SetClaimButtonIsInteractable(bool isInteractable);
    void SetClaimText(const std::string& text) { m_claimText->SetText(text); }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

protected:
    void UpdateCallback() override;

private:
    void OnClaimAllButtonClicked();

    Ref<Label> m_objectiveRefreshTimer, m_seasonTimer;
    Ref<UIMilestonePrizes> m_nextPrize, m_grandPrize;
    Ref<UIMilestoneProgressDisplay> m_progressDisplay;
    Ref<Button> m_claimButton;
    Ref<Label> m_claimText;
    Ref<SceneObject> m_claimButtonGlintObject;
    // Empty until a refresh brings a controller, hence the test before each call. A later refresh
    // can replace it.
    Ref<IUIMilestoneScreenController> m_controller;
};

}  // namespace gridlane
