// The story of the festivals: an overlay on each screen from home to the first match. A tap anywhere moves it on.
#pragma once

#include "engine/scene/transform.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

/// Lies above the screen that it explains.
class UIFestivalTutorialOverlay : public ScreenBase {
    DESCRIBE(UIFestivalTutorialOverlay, ScreenBase, OnPlayerClick)
public:
    virtual void OnPlayerClick() {}
};

class UIHomeScreenFestivalTutorialOverlay : public UIFestivalTutorialOverlay {
    DESCRIBE(UIHomeScreenFestivalTutorialOverlay, UIFestivalTutorialOverlay)
public:
    void OnPlayerClick() override;
};

/// Frames the first festival's tile.
class UISinglePlayerSelectScreenFestivalTutorialOverlay : public UIFestivalTutorialOverlay {
    DESCRIBE(UISinglePlayerSelectScreenFestivalTutorialOverlay, UIFestivalTutorialOverlay, m_pointer, m_highlightPanel)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnPlayerClick() override;

private:
    Ref<RectTransform> m_pointer;
    Ref<RectTransform> m_highlightPanel;
};

/// Shows its steps one after the other, from the first each time that it comes.
class UIFestivalStepsTutorialOverlay : public UIFestivalTutorialOverlay {
    DESCRIBE(UIFestivalStepsTutorialOverlay, UIFestivalTutorialOverlay, m_steps, m_analyticsEvent)
public:
    void OnPlayerClick() override;

protected:
    void OnEnableCallback() override;
    /// Counts those after the last step, from 0.
    virtual void OnTapBeyondSteps(size_t /*tap*/) {}

private:
    std::vector<Ref<SceneObject>> m_steps;
    std::string m_analyticsEvent;  // of the first step
    size_t m_currentStep = 0;
};

class UIFestivalAreaScreenTutorialOverlay : public UIFestivalStepsTutorialOverlay {
    DESCRIBE(UIFestivalAreaScreenTutorialOverlay, UIFestivalStepsTutorialOverlay)
protected:
    /// The first opens the first area. Should it still be there for another, that ends the story.
    void OnTapBeyondSteps(size_t tap) override;
};

class UIFestivalLevelSelectScreenTutorialOverlay : public UIFestivalStepsTutorialOverlay {
    DESCRIBE(UIFestivalLevelSelectScreenTutorialOverlay, UIFestivalStepsTutorialOverlay)
protected:
    /// Ends the story and opens the first match.
    void OnTapBeyondSteps(size_t tap) override;
};

}  // namespace gridlane
