// The bundles are downloaded while the player watches: the progress is counted in cars, beside a strip of their
// pictures.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class IMatchEngine;

/// A download that fails is tried again if the game needs it, and otherwise leads back. Collecting grants nothing.
class UIDownloadScreen : public ScreenBase {
    DESCRIBE(UIDownloadScreen, ScreenBase, m_progressBarRoot, m_progressBarFill, m_progressLabel, m_progressAnimator,
             m_downloadComplete, m_freeCarMessage, m_collectButton, m_laterButton, m_cyclingCarImagesPanel,
             m_cyclingCarImagesPanelSpeed, m_cyclingCarImages, m_carIDs, m_matchEngine, OnCollectButtonPressed, GoBack)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;
    BackKeyAction OnBackKey() const override;

private:
    void LoadCarImages();
    void StartDownload();
    Routine DownloadAndOpenBundles();
    void ShowProgress(float progress);
    void MoveCarImages();
    static Routine Fade(Ref<CanvasGroup> panel, float from, float to);
    void OnDownloadFailed();
    Routine RetryOrLeave();
    void OnCollectButtonPressed() { GoBack(); }
    void GoBack() { m_screenManager->SwitchBack(); }

    Ref<CanvasGroup> m_progressBarRoot;
    Ref<Image> m_progressBarFill;
    Ref<Label> m_progressLabel;
    OptionalRef<Animator> m_progressAnimator;
    Ref<CanvasGroup> m_downloadComplete;
    Ref<SceneObject> m_freeCarMessage;  // shown until the end
    Ref<SceneObject> m_collectButton;
    Ref<SceneObject> m_laterButton;  // leaves; the download goes on
    Ref<RectTransform> m_cyclingCarImagesPanel;
    float m_cyclingCarImagesPanelSpeed = 5;
    std::vector<Ref<RawImage>> m_cyclingCarImages;  // show the cars twice over, so that the strip can begin anew unseen
    std::vector<GUID> m_carIDs;

    Use<IMatchEngine> m_matchEngine;
    Started m_download;
};

}  // namespace gridlane
