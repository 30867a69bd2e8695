// The race view without the rest of the game, on a clock of its own: for pictures and tests.
#pragma once

#include "engine/program/test_frame.h"
#include "tools/race_view/race_watcher.h"

namespace gridlane {

/// The design sheets must be loaded. Only the pictures that are asked for are drawn.
class RaceStudio : protected TestFrame {
public:
    /// With On, the scene is the one in which camera rigs are set up.
    enum class Rigs : uint8_t { Off, On };

    explicit RaceStudio(Rigs rigs);
    ~RaceStudio();

    RaceWatcher& Watcher() const { return *m_watcher; }
    ChallengeRenderer& RaceView() const { return *m_raceView; }

    /// Returns when the track is loaded.
    void Load(const RaceToWatch& race);
    /// Returns when the cars start.
    void Start();
    /// Returns when the player has driven that far, or when the race is over.
    void RunTo(float metres);
    void RunUntil(const std::function<bool()>& holds);
    /// A picture of the next frame.
    Picture TakePicture();

private:
    Ref<ChallengeRenderer> m_raceView;
    Ref<RaceWatcher> m_watcher;
};

}  // namespace gridlane
