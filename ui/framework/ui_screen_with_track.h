// A screen with a race track as its background.
#pragma once

#include "contracts/ui/ui_event_data.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIScreenWithTrack : public ScreenBase {
    DESCRIBE(UIScreenWithTrack, ScreenBase)
public:
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

protected:
    void LoadTrack(const std::shared_ptr<ChallengeData>& challengeData);
    /// For a track that is already in the scene.
    void LoadTrackInfo(const std::shared_ptr<ChallengeData>& challengeData, const Ref<TrackData>& trackData);
    /// Also brings back the interface's own background.
    void UnloadTrack();
    virtual void OnTrackLoaded();

    bool m_trackUnloadRequested = false;
};

}  // namespace gridlane
