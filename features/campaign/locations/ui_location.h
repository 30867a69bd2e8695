// A location on the map: a tall picture with the player's stars and the prize cars, or with a padlock.
#pragma once

#include "contracts/match/match_fwd.h"
#include "engine/animation/animator.h"
#include "engine/core/format.h"
#include "engine/ui/control.h"
#include "features/campaign/locations/ui_campaign_prize_preview_card.h"
#include "ui/framework/ui_controllers.h"
#include "ui/widgets/adjusters/picture_adjusters.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

class UILocation;

class IUILocationController : public IUIElementController<UILocation> {
public:
    virtual void OnHasTransitionedIn(UILocation& uiLocation) = 0;
    virtual void OnClicked(UILocation& uiLocation) = 0;
    /// Unlocked tiles are wider.
    virtual bool IsUnlocked() = 0;
};

/// Shows what its controller tells it. Its animator is switched off when an animation has ended.
class UILocation : public UIElement {
    DESCRIBE(UILocation, UIElement, m_button, m_animator, m_nameLabel, m_regionLabel, m_locationImage,
             m_locationLockedImage, m_padlockImageOverlayRectTransform, m_padlockImage, m_completedLabel1,
             m_completedLabel2, m_starsNeededSign, m_prizePreviewPanel, m_prizePreviewCards,
             m_lockedImageAspectRatioFitter, m_locationImageAspectRatioFitter, m_ftueLock, OnClicked)
public:
    static constexpr const char* kLocationLockedState = "LocationLocked";
    static constexpr const char* kLocationUnlockState = "LocationUnlock";
    static constexpr const char* kLocationCurrentState = "LocationCurrent";

    void Setup(IUILocationController& controller);
    void Clear();
    void OnHasTransitionedIn() override;
    void OnClicked();

    /// Used only for a tile without a controller.
    const gridlane::LocationData* LocationData() const { return m_locationData; }
    void SetLocationData(const gridlane::LocationData* location) { m_locationData = location; }

    void SetNameLabelText(const std::string& text) { UIUtils::SetText(m_nameLabel, text); }
    void SetRegionLabelText(const std::string& text) { UIUtils::SetText(m_regionLabel, text); }
    /// An empty path removes the picture.
    void SetLocationImage(const std::string& path) { SetImage(*m_locationImage, path); }
    void SetLocationLockedImage(const std::string& path) { SetImage(*m_locationLockedImage, path); }
    void SetButtonInteractable(bool isInteractable) { UIUtils::SetButtonInteractable(m_button, isInteractable); }
    void SetStarsNumeratorText(int stars) { UIUtils::SetText(m_completedLabel1, stars); }
    void SetStarsDenominatorText(int stars) { UIUtils::SetText(m_completedLabel2, Format("/{0}", stars)); }
    /// A padlock tells the stars that unlock the location from those that can be won there.
    void ShowStarsNeededSign(bool show) { m_starsNeededSign->SetActive(show); }
    void SetFtueLocked(bool isLocked) { UIUtils::SetGameObjectActive(m_ftueLock, isLocked); }
    void SetPrizeCarPreviews(const std::vector<CampaignPrizeCarData>& cars);

    void PlayAnimationCurrentlySelected() { Play(kLocationCurrentState); }
    void PlayAnimationLocked() { Play(kLocationLockedState); }
    void PlayAnimationUnlocked() { Play(kLocationUnlockState); }
    void SetEnabledAnimator(bool isEnabled);

protected:
    void AwakeCallback() override;

private:
    void SetImage(UILoadedImage& image, const std::string& path);
    Routine FitImages();
    void Play(const char* state);
    Routine KillAnim();
    void RestorePadlock();

    Ref<Button> m_button;
    Ref<Animator> m_animator;
    Ref<Label> m_nameLabel;
    Ref<Label> m_regionLabel;
    Ref<UILoadedImage> m_locationImage;
    Ref<UILoadedImage> m_locationLockedImage;
    Ref<RectTransform> m_padlockImageOverlayRectTransform;
    Ref<Image> m_padlockImage;
    Ref<Label> m_completedLabel1;  // the stars that the player has won
    Ref<Label> m_completedLabel2;  // all stars of the location; while it is locked, those that unlock it
    Ref<SceneObject> m_starsNeededSign;
    Ref<SceneObject> m_prizePreviewPanel;
    std::vector<Ref<UICampaignPrizePreviewCard>> m_prizePreviewCards;
    Ref<UIRawImageAspectRatioFitter> m_lockedImageAspectRatioFitter;
    Ref<UIRawImageAspectRatioFitter> m_locationImageAspectRatioFitter;
    Ref<SceneObject> m_ftueLock;

    Ref<IUILocationController> m_controller;
    const gridlane::LocationData* m_locationData = nullptr;
    // These are the values of the layout, to undo what the animation of the unlocking changes.
    glm::vec2 m_padlockDefaultSizeDelta{0};
    glm::vec2 m_padlockOverlayOffsetMax{0};
    glm::vec2 m_padlockOverlayOffsetMin{0};
    Started m_killAnim;
};

}  // namespace gridlane
