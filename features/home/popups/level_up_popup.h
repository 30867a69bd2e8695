// Celebrates a new level: a dial turns to the level, a text tells what it brings, and the popup closes by itself.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class LevelUpCounterDial;

class UILevelUpPopup : public PopupBase {
    DESCRIBE(UILevelUpPopup, PopupBase, m_levelUpCounterDial, m_levelUpText, m_closePopupDelay,
             PlayLevelUpAnimationState, PlayLevelUpAudio)
public:
    // These are called by its animation.
    void PlayLevelUpAnimationState();
    /// Takes 1 to 5. Each sound is higher than the one before.
    void PlayLevelUpAudio(int index);

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

private:
    bool OpensChallenges() const;
    Routine DelayedClosePopup();

    OptionalRef<LevelUpCounterDial> m_levelUpCounterDial;
    OptionalRef<Label> m_levelUpText;
    float m_closePopupDelay = 1;  // in seconds
    int m_levelUpFrom = 0;
    int m_levelUpTo = 0;
};

}  // namespace gridlane
