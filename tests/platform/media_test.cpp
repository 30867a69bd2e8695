/*
 * Checks that broadcast commands reach the right providers and that a video plays only once it has
 * both a player and a target. Two small fakes implement the interfaces and remember just what the
 * tests look at. The tests run in a TestFrame because the objects under test live in a scene and
 * part of their work happens when a frame runs.
 */
#include "engine/program/test_frame.h"
#include "spare/platform/corvex_broadcast.h"
#include "spare/platform/corvex_media_player.h"

namespace gridlane {
namespace {

using enum EBroadcastProvider;

// StartRecording sets the flag and OnDestroyed clears it, so isRecording shows whether each of the
// two calls has arrived.
struct Recorder : IBroadcastProvider {
    Recorder(EBroadcastProvider itsId, bool active) : id(itsId), isActive(active) {}
    EBroadcastProvider Id() const override { return id; }
    bool IsActive() const override { return isActive; }
    bool IsRecording() const override { return isRecording; }
    void StartRecording(bool) override { isRecording = true; }
    void OnDestroyed() override { isRecording = false; }

    EBroadcastProvider id;
    bool isActive;
    bool isRecording = false;
};

struct Projector : IMediaPlayer {
    // Playing is derived from the path: Play stores it and Stop empties it.
    bool IsPlaying() const override { return !film.empty(); }
    int64_t LengthInSeconds() const override { return 90; }
    void SetRenderTarget(SceneObject& target) override { screen = &target; }
    void Play(const std::string& path, bool, bool) override { film = path; }
    void Resume() override {}
    void Stop() override { film.clear(); }
    void Pause() override {}
    void SetVolume(float) override {}

    SceneObject* screen = nullptr;
    std::string film;
};

class PlatformMediaTest : public ::testing::Test, protected TestFrame {};

TEST_F(PlatformMediaTest, BroadcastCommandsReachTheActiveProvidersOfTheMask) {
    auto first = std::make_shared<Recorder>(k_eReplayKit, true);
    auto second = std::make_shared<Recorder>(k_eEveryPlay, true);
    Ref<CorvexBroadcast> broadcast = CorvexBroadcast::Get();
    broadcast->Register(first);
    broadcast->Register(second);
    // Has the same id as the second provider but is inactive, so the mask alone can't tell them
    // apart.
    broadcast->Register(std::make_shared<Recorder>(k_eEveryPlay, false));

    broadcast->StartRecording(false, k_eEveryPlay);
    EXPECT_TRUE(second->isRecording);
    EXPECT_TRUE(broadcast->IsRecording(k_eAll));
    EXPECT_FALSE(broadcast->IsRecording(k_eReplayKit));
    CorvexBroadcast::Destroy();
    // The test lets one frame pass after Destroy before it expects OnDestroyed to have reached the
    // provider.
    RunFrames(1);
    EXPECT_FALSE(second->isRecording);
}

TEST_F(PlatformMediaTest, AVideoNeedsAPlayerAndATarget) {
    auto& video = SceneObject::Create("Video").AddComponent<CorvexMediaPlayer>();
    // Without a player both calls must simply do nothing.
    video.Play("intro", false, false);
    video.Stop();
    auto projector = std::make_shared<Projector>();
    video.mediaPlayer = projector;
    // There is a player now but no target, so the film must not start.
    video.Play("intro", false, false);
    EXPECT_FALSE(video.IsPlaying());

    SceneObject& screen = SceneObject::Create("Screen");
    video.renderTarget = &screen;
    video.Play("intro", false, false);
    EXPECT_EQ(projector->screen, &screen);
    EXPECT_TRUE(video.IsPlaying());
    video.Stop();
    EXPECT_FALSE(video.IsPlaying());
}

}  // namespace
}  // namespace gridlane
