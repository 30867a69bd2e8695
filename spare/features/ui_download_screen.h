// Downloads the bundles while the player watches. Progress is counted in cars, beside a strip of their pictures.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class AssetBundleManager;
class IMatchEngine;

/// If a download fails, it is tried again when the game needs the bundles, and otherwise the screen leads back. The
/// button to collect a car only closes the screen: it grants nothing.
class UIDownloadScreen : public ScreenBase {
    DESCRIBE(UIDownloadScreen, ScreenBase, m_progressBarRoot, m_progressBarFill, m_progressLabel, m_progressAnimator,
             m_downloadComplete, m_freeCarMessage, m_collectButton, m_laterButton, m_cyclingCarImagesPanel,
             m_cyclingCarImagesPanelSpeed, m_cyclingCarImages, m_carIDs, m_matchEngine, m_bundles,
             OnCollectButtonPressed, GoBack)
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
    Ref<SceneObject> m_freeCarMessage;  // hidden once the download is complete
    Ref<SceneObject> m_collectButton;
    Ref<SceneObject> m_laterButton;  // leaves the screen while the download goes on
    Ref<RectTransform> m_cyclingCarImagesPanel;
    float m_cyclingCarImagesPanelSpeed = 5;
    std::vector<Ref<RawImage>> m_cyclingCarImages;  // each car comes twice, so that the strip can start over unnoticed
    std::vector<GUID> m_carIDs;

    Use<IMatchEngine> m_matchEngine;
    Use<AssetBundleManager> m_bundles;
    Started m_download;
};

}  // namespace gridlane
