// The button of the home screen that leads to the challenges.
#pragma once

#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class UIChallengesHomeScreenButton : public Component {
    DESCRIBE(UIChallengesHomeScreenButton, Component, m_ladderImagePanel, m_dungeonsImagePanel, m_backgroundImage,
             m_ladderLockedPanel)
public:
    /// Chooses one of the two pictures for the mode.
    void Setup(bool isDungeonsOn);
    /// While it is locked, the button is grey, and a tap on it should say why.
    void SetLockPanel(bool isLocked);

private:
    OptionalRef<SceneObject> m_ladderImagePanel;
    OptionalRef<SceneObject> m_dungeonsImagePanel;
    OptionalRef<UILoadedImage> m_backgroundImage;
    OptionalRef<SceneObject> m_ladderLockedPanel;
};

}  // namespace gridlane
