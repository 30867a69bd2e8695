// The race view without the rest of the game, on a clock of its own: for pictures and tests.
#pragma once

#include "engine/program/test_frame.h"
#include "tools/race_view/race_watcher.h"

namespace gridlane {

/// It needs the design sheets. Nothing is drawn but the pictures that are asked for.
class RaceStudio : protected TestFrame {
public:
    /// With rigs, the scene is the one in which they are set up.
    enum class Rigs : uint8_t { Off, On };

    explicit RaceStudio(Rigs rigs);
    ~RaceStudio();

    RaceWatcher& Watcher() const { return *m_watcher; }
    ChallengeRenderer& RaceView() const { return *m_raceView; }

    /// Until the track stands.
    void Load(const RaceToWatch& race);
    /// Until the cars are let go.
    void Start();
    /// Until the player has come so far, or the race is over.
    void RunTo(float metres);
    void RunUntil(const std::function<bool()>& holds);
    /// Of the next frame.
    Picture TakePicture();

private:
    Ref<ChallengeRenderer> m_raceView;
    Ref<RaceWatcher> m_watcher;
};

}  // namespace gridlane
