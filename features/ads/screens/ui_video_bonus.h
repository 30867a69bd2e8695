// The strip below the ladders with the progress towards the video bonus, and the player's next step.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Shows one of three: a button for the next video, the time that is left, or a button that collects the gold.
class UIVideoBonus : public UIElement {
    DESCRIBE(UIVideoBonus, UIElement, m_filledPips, m_rule, m_watch, m_wait, m_timeLeft, m_collect, OnClicked)
public:
    void OnRefreshContent(const Param& parameter) override;

protected:
    void UpdateCallback() override;

private:
    void ShowState();
    void OnClicked();

    std::vector<Ref<SceneObject>> m_filledPips;
    Ref<SceneObject> m_watch, m_wait, m_collect;
    Ref<Label> m_rule, m_timeLeft;
};

}  // namespace gridlane
