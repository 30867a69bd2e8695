// The button of the home screen that leads to the rewards for adverts. It also shows how the video bonus stands.
#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ITutorialManager;
class PlayerAds;

class UIAdsButton : public UIElement {
    DESCRIBE(UIAdsButton, UIElement, m_animator, m_videoFreeLabel, m_videoBonusTitleLabel, m_videoBonusTimerLabel,
             m_videoBonusReadyLabel, m_contextIcon, m_tutorialManger, OnClicked)
public:
    static constexpr const char* kAdButtonOnStateName = "AdButtonOn";
    static constexpr const char* kAdButtonOffStateName = "AdButtonOff";

    /// The time until the bonus is ready, as "03:59:07".
    static std::string TimeLeftText(const PlayerAds& ads);

    void OnClicked();
    void OnPlayerAdStateChange(int a_adState) { SetVideoPips(a_adState); }
    /// Changes only the looks of the button: it works also while the player waits for the bonus, since the ladders are
    /// open.
    void EnableAdButton(bool enable);

    void OnRefreshContent(const Param& parameter) override;

protected:
    void UpdateCallback() override;

private:
    void SetVideoPips(int pipCount);

    OptionalRef<Animator> m_animator;
    OptionalRef<Label> m_videoFreeLabel, m_videoBonusTitleLabel, m_videoBonusTimerLabel, m_videoBonusReadyLabel;
    OptionalRef<SceneObject> m_contextIcon;
    Use<ITutorialManager> m_tutorialManger;

    Ref<PlayerAds> m_playerAdsRef;
    std::optional<double> m_nextVideoBonusTimerUpdate;  // in unscaled time; empty unless the player waits for the bonus
};

}  // namespace gridlane
