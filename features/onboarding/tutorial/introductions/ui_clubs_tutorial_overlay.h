// The story ClubsOnboarding: a few pages about the club war, which the information button of its screens opens again.
#pragma once

#include "engine/ui/image.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// The first time, it can be closed only on the last page. Later the back button of the top bar closes it, too.
class UIClubsTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIClubsTutorialOverlay, TutorialOverlayBase, m_pages, m_pageDotIndicators, m_factionLeaderImage,
             m_closeButtonObject, m_previousButtonObject, m_nextButtonObject, OnPreviousClicked, OnNextClicked,
             m_topBarShade, OnCloseClicked)
public:
    void SetPageIndex(int index);
    void OnWillTransitionIn() override;

private:
    Routine Script() override;
    bool IsShownAgain() const;
    void OnPreviousClicked() { SetPageIndex(m_panelIndex - 1); }
    void OnNextClicked() { SetPageIndex(m_panelIndex + 1); }
    void OnCloseClicked();

    std::vector<Ref<SceneObject>> m_pages;
    std::vector<Ref<Image>> m_pageDotIndicators;
    Ref<UILoadedImage> m_factionLeaderImage;
    Ref<SceneObject> m_closeButtonObject, m_previousButtonObject, m_nextButtonObject, m_topBarShade;
    int m_panelIndex = 0;
};

}  // namespace gridlane
