/*
 * Turns the calls of derived screens into events that load or unload the track, and switches the
 * background effect and the camera to match. The loaded event is listened for from the start of
 * the transition in, so a screen should request its track after that.
 */
#include "ui/framework/ui_screen_with_track.h"

#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "foundation/events/event_router.h"
#include "match/races/challenge_data.h"

namespace gridlane {

DESCRIBED(UIScreenWithTrack)

void UIScreenWithTrack::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    m_eventSubscriptions.Listen(this, {UIEventCode::Track_Loaded}, &UIScreenWithTrack::OnTrackLoaded);
}

void UIScreenWithTrack::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    // UnloadTrack only sets the flag, and the assets are released once the screen has gone. The
    // exchange resets it, so a later exit without an unload releases nothing.
    if (std::exchange(m_trackUnloadRequested, false)) {
        Assets::ReleaseUnused();
    }
}

void UIScreenWithTrack::LoadTrack(const std::shared_ptr<ChallengeData>& challengeData) {
    Route(UIEventCode::Track_Load, challengeData);
}

void UIScreenWithTrack::LoadTrackInfo(const std::shared_ptr<ChallengeData>& challengeData,
                                      const Ref<TrackData>& trackData) {
    Route(UIEventCode::Track_Load_Info, LoadTrackInfoData{challengeData, trackData});
}

void UIScreenWithTrack::UnloadTrack() {
    m_trackUnloadRequested = true;
    Route(UIEventCode::Track_Unload);
    Route(UIEventCode::BackgroundVFX_Play);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
}

void UIScreenWithTrack::OnTrackLoaded() {
    // Reverses what UnloadTrack does to the background and camera. An override has to call this or
    // send both events itself.
    Route(UIEventCode::BackgroundVFX_Stop);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::TrackView);
}

}  // namespace gridlane
