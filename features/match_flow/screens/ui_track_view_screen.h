// The background of all other screens: a still picture of the track, or a backdrop.
#pragma once

#include "contracts/race_view/track_camera_mode.h"
#include "engine/ui/image.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ChallengeData;

/// The screen stays open for the whole run and follows the mode of the track camera. It covers the track while that is
/// being loaded. While a pack is opened it darkens, and the rarer the card, the darker it gets.
class UITrackViewScreen : public ScreenBase {
    DESCRIBE(UITrackViewScreen, ScreenBase, m_trackView, m_trackLoadingBlocker, m_trackLoadingBlockerFadeInTime,
             m_trackLoadingBlockerFadeOutTime, m_trackViewBackgroundName, m_cardPackOpeningBackground,
             m_cardPackOpeningBackgroundColour, m_cardPackOpeningBackgroundFadeInTime,
             m_cardPackOpeningBackgroundFadeOutTime, m_cardPackOpeningVignette, m_cardPackOpeningVignetteFadeInTime,
             m_cardPackOpeningVignetteTierToAlpha, m_seasonalBackgroundPanel)
public:
    int SortingOrder() const override { return ScreenLayers::TrackView; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    /// A graphic together with its current fade; there is never more than one.
    struct Fading {
        Ref<Graphic> graphic{};
        Started fade{};
    };

    void LoadBackground();
    void SetBackground(std::shared_ptr<Texture> background);
    void SetMode(TrackCameraMode mode);
    void OnSetMode(TrackCameraMode mode);
    void OnTrackLoad(ChallengeData& challenge);
    void OnScreenWillTransitionOut(ScreenBase& screen);
    void OnCardPackOpening();
    void OnCardPackCardReveal(int tier);
    void OnCardPackClosing();

    void FadeIn(Fading& fading, Color from, float toAlpha, float seconds);
    void FadeOut(Fading& fading, float seconds);
    void Hide(Fading& fading);
    Routine FadeInGraphic(Ref<Graphic> graphic, Color from, float toAlpha, float seconds);
    Routine FadeOutGraphic(Ref<Graphic> graphic, float seconds);

    Ref<RawImage> m_trackView, m_trackLoadingBlocker;
    float m_trackLoadingBlockerFadeInTime = 1.15f;  // all these times are in seconds
    float m_trackLoadingBlockerFadeOutTime = 0.75f;
    std::string m_trackViewBackgroundName;
    Ref<Image> m_cardPackOpeningBackground, m_cardPackOpeningVignette;
    Color m_cardPackOpeningBackgroundColour{0.8f, 0.8f, 0.8f};
    float m_cardPackOpeningBackgroundFadeInTime = 1.15f;
    float m_cardPackOpeningBackgroundFadeOutTime = 0.75f;
    float m_cardPackOpeningVignetteFadeInTime = 1.15f;
    std::vector<float> m_cardPackOpeningVignetteTierToAlpha{0, 0.25f, 0.5f, 0.75f, 1, 1, 1};
    OptionalRef<SceneObject> m_seasonalBackgroundPanel;

    std::shared_ptr<Texture> m_trackViewBackground;
    TrackCameraMode m_mode = TrackCameraMode::UIBackground;
    Fading m_blocker, m_packBackground, m_vignette;
};

}  // namespace gridlane
