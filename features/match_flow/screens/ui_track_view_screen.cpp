/*
 * Keeps one picture behind the other screens and lays three graphics over it: a cover for the
 * track and two that darken the view for a pack. The handlers registered in OnWillTransitionIn
 * drive it: camera modes go through SetMode, which picks the picture, and pack events go to FadeIn
 * and FadeOut. A Fading ties a graphic to its running fade, which is stopped before the next one
 * starts, so that two routines don't write the same alpha. OnRefreshContent has to run before
 * those events, since it binds the graphics.
 */
#include "features/match_flow/screens/ui_track_view_screen.h"

#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/match_flow/screens/ui_challenge_card_pick_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/race_view/cameras/track_camera.h"
#include "foundation/maths/curve_utils.h"
#include "match/races/challenge_data.h"
#include "ui/widgets/screen_images.h"
#include "ui/widgets/timed_theme.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UITrackViewScreen)

namespace {

constexpr Color kWhite{1, 1, 1};
constexpr Color kBlack{0, 0, 0};

// The part of `seconds` that has passed since `start`: 0.3 s into a fade of 0.75 s gives 0.4. The
// clamp keeps a late frame from carrying a fade past its target.
float ShareSince(double start, float seconds) {
    return std::clamp(static_cast<float>(Clock::GameTime() - start) / seconds, 0.f, 1.f);
}

}  // namespace

void UITrackViewScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    m_blocker.graphic = m_trackLoadingBlocker;
    m_packBackground.graphic = m_cardPackOpeningBackground;
    m_vignette.graphic = m_cardPackOpeningVignette;
    for (Fading* fading : {&m_blocker, &m_packBackground, &m_vignette}) {
        Hide(*fading);
    }
    LoadBackground();
    // Applies the last mode again, so a refresh keeps what the camera asked for. If the backdrop
    // isn't loaded yet, the view stays off until SetBackground comes back here.
    SetMode(m_mode);
}

void UITrackViewScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    using enum UIEventCode;
    Listen({TrackCamera_SetMode}, &UITrackViewScreen::OnSetMode);
    Listen({Screen_WillTransitionOut}, &UITrackViewScreen::OnScreenWillTransitionOut);
    Listen({Track_Load}, &UITrackViewScreen::OnTrackLoad);
    Listen({CardPack_Opening}, &UITrackViewScreen::OnCardPackOpening);
    Listen({CardPack_CardReveal}, &UITrackViewScreen::OnCardPackCardReveal);
    Listen({CardPack_Closing}, &UITrackViewScreen::OnCardPackClosing);
}

// ---- Track or backdrop

void UITrackViewScreen::LoadBackground() {
    if (m_trackViewBackground) {
        return;
    }
    // Release and failure both set the backdrop to null, which switches the view off in
    // UIBackground mode and lets the next refresh request the image again.
    ImageActions actions{.owner = Ref<const Object>(this),
                         .imageLoaded = [this](const std::shared_ptr<Texture>& image) { SetBackground(image); },
                         .imageReleased = [this] { SetBackground(nullptr); },
                         .imageLoadFailed = [this] { SetBackground(nullptr); }};
    constexpr bool kCacheUntilRelease = true;
    m_screenManager->GetScreenImages()->ResourcesLoad(m_trackViewBackgroundName, ScreenImageFlags::Home, actions,
                                                      ScreenImages::ImageLoadType::Queued, kCacheUntilRelease);
}

void UITrackViewScreen::SetBackground(std::shared_ptr<Texture> background) {
    m_trackViewBackground = std::move(background);
    // In the other modes the backdrop isn't on show, so it is just kept until UIBackground
    // returns.
    if (m_mode == TrackCameraMode::UIBackground) {
        SetMode(m_mode);
    }
}

// None changes nothing. A mode that leaves `picture` null, such as RaceView, switches the track
// view off.
void UITrackViewScreen::SetMode(TrackCameraMode mode) {
    if (mode == TrackCameraMode::None) {
        return;
    }
    m_mode = mode;
    std::shared_ptr<Texture> picture;
    if (mode == TrackCameraMode::UIBackground) {
        picture = m_trackViewBackground;
        Hide(m_blocker);
    } else if (mode == TrackCameraMode::TrackView) {
        picture = Game::TrackCamera()->RenderTexture();
        // Unlike the other modes, this one fades the cover away to uncover the still. Nothing
        // happens if the cover isn't up.
        FadeOut(m_blocker, m_trackLoadingBlockerFadeOutTime);
    } else if (mode == TrackCameraMode::RaceView) {
        Hide(m_blocker);  // the developers' screens come here without a still of the track
    }
    m_trackView->SetTexture(picture);
    m_trackView->Owner().SetActive(picture != nullptr);
    UIUtils::SetGameObjectActive(m_seasonalBackgroundPanel, mode == TrackCameraMode::UIBackground);
}

/// This screen is shown only once, before the server has told the time, so the season is looked up for each menu.
void UITrackViewScreen::OnSetMode(TrackCameraMode mode) {
    SetMode(mode);
    if (mode == TrackCameraMode::UIBackground && m_seasonalBackgroundPanel) {
        for (const Ref<TimedTheme>& theme : m_seasonalBackgroundPanel->FindAllBelow<TimedTheme>(Inactive::Include)) {
            theme->Process(Game::ServerTime());
        }
    }
}

// Puts the cover up at once, without a fade. Tinted white it shows the backdrop, so it looks like
// what was there before; tinted black it is dark.
void UITrackViewScreen::OnTrackLoad(ChallengeData& challenge) {
    const auto& races = Game::Find<IMatchEngine>()->AllChallenges();
    // The race is compared by address, so it must be the engine's own object. The check for an
    // empty list comes first because front() needs an element.
    bool isUnnoticed =
        !races.empty() && &challenge == races.front().get() && m_screenManager->TopScreen().As<IPickPlayerDeckScreen>();
    // A fade out still running would go on lowering the alpha and switch the cover off at its end.
    StopRoutine(m_blocker.fade);
    m_trackLoadingBlocker->SetTexture(m_trackViewBackground);
    m_trackLoadingBlocker->SetColor(isUnnoticed ? kWhite : kBlack);
    m_trackLoadingBlocker->Owner().SetActive(true);
}

void UITrackViewScreen::OnScreenWillTransitionOut(ScreenBase& screen) {
    // Darkens the view between two races, when the results give way to the next card pick. Other
    // screens that leave don't touch the cover.
    if (screen.As<UIChallengeResultsScreen>() && m_screenManager->TopScreen().As<UIChallengeCardPickScreen>()) {
        FadeIn(m_blocker, kBlack.WithAlpha(0), 1, m_trackLoadingBlockerFadeInTime);
    }
}

// ---- Opening a pack

void UITrackViewScreen::OnCardPackOpening() {
    FadeIn(m_packBackground, m_cardPackOpeningBackgroundColour.WithAlpha(0), 1, m_cardPackOpeningBackgroundFadeInTime);
    // With the default first entry of 0 the fade ends at once and leaves the vignette active but
    // clear, ready for the first reveal.
    FadeIn(m_vignette, kWhite.WithAlpha(0), m_cardPackOpeningVignetteTierToAlpha.at(0),
           m_cardPackOpeningBackgroundFadeInTime);
}

// Tiers count from 1 and are clamped to the table: by default tier 3 gives 0.5, and tier 9 gives
// the last entry, 1. The fade starts from the present alpha to avoid a jump. If that is already
// above the target, as with tier 2 after tier 3, the vignette stays as dark as it is.
void UITrackViewScreen::OnCardPackCardReveal(int tier) {
    const std::vector<float>& alphas = m_cardPackOpeningVignetteTierToAlpha;
    float now = m_cardPackOpeningVignette->Owner().IsActiveSelf() ? m_cardPackOpeningVignette->GetColor().a : 0;
    FadeIn(m_vignette, kWhite.WithAlpha(now), alphas.at(std::clamp<ptrdiff_t>(tier, 1, std::ssize(alphas)) - 1),
           m_cardPackOpeningVignetteFadeInTime);
}

void UITrackViewScreen::OnCardPackClosing() {
    FadeOut(m_packBackground, m_cardPackOpeningBackgroundFadeOutTime);
    FadeOut(m_vignette, m_cardPackOpeningBackgroundFadeOutTime);
}

// ---- Fades

void UITrackViewScreen::FadeIn(Fading& fading, Color from, float toAlpha, float seconds) {
    StopRoutine(fading.fade);
    fading.fade = StartRoutine(FadeInGraphic(fading.graphic, from, toAlpha, seconds));
}

// A hidden graphic is left alone. Otherwise the fade starts from the present alpha, so it can take
// over from a fade in that was cut short.
void UITrackViewScreen::FadeOut(Fading& fading, float seconds) {
    if (fading.graphic->Owner().IsActiveSelf()) {
        StopRoutine(fading.fade);
        fading.fade = StartRoutine(FadeOutGraphic(fading.graphic, seconds));
    }
}

void UITrackViewScreen::Hide(Fading& fading) {
    StopRoutine(fading.fade);
    fading.graphic->Owner().SetActive(false);
}

// The parameters are taken by value because the routine outlives the call that starts it. The
// cubic curve starts slowly: halfway through, a fade from 0 to 1 has reached 0.125.
Routine UITrackViewScreen::FadeInGraphic(Ref<Graphic> graphic, Color from, float toAlpha, float seconds) {
    graphic->SetColor(from);
    graphic->Owner().SetActive(true);
    for (double start = Clock::GameTime(); graphic->GetColor().a < toAlpha;) {
        AWAIT(NextFrame);
        graphic->SetAlpha(std::lerp(from.a, toAlpha, CurveUtils::CubicIn(ShareSince(start, seconds))));
    }
}

Routine UITrackViewScreen::FadeOutGraphic(Ref<Graphic> graphic, float seconds) {
    float from = graphic->GetColor().a;
    for (double start = Clock::GameTime(); graphic->GetColor().a > 0;) {
        AWAIT(NextFrame);
        graphic->SetAlpha(std::lerp(from, 0.f, CurveUtils::CubicOut(ShareSince(start, seconds))));
    }
    // Being inactive marks the graphic as hidden: FadeOut then skips it, and a card reveal starts
    // from alpha 0.
    graphic->Owner().SetActive(false);
}

}  // namespace gridlane
