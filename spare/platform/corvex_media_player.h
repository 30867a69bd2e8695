// Plays a video on an object of the scene. The game has no player for that.
#pragma once

#include "engine/core/signal.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer.h"
#include "engine/view/texture.h"

namespace gridlane {

class IMediaPlayer {
public:
    Signal<> OnPlaybackComplete;
    Signal<> OnPlaybackStopped;
    Signal<> OnPlaybackPaused;
    Signal<int64_t> TimeChanged;
    Signal<> Error;

    virtual ~IMediaPlayer() = default;
    virtual bool IsPlaying() const = 0;
    virtual int64_t LengthInSeconds() const = 0;
    virtual void SetRenderTarget(SceneObject& target) = 0;
    virtual void Play(const std::string& path, bool loops, bool isMuted) = 0;
    virtual void Resume() = 0;
    virtual void Stop() = 0;
    virtual void Pause() = 0;
    /// From 0 to 1.
    virtual void SetVolume(float volume) = 0;
};

/// Without a player nothing plays and commands do nothing.
class CorvexMediaPlayer : public Component, public IPointerClick {
    DESCRIBE(CorvexMediaPlayer, Component, renderTarget, bufferImage)
public:
    /// Set by the game. Its signals tell how the video plays.
    std::shared_ptr<IMediaPlayer> mediaPlayer;
    OptionalRef<SceneObject> renderTarget;
    std::shared_ptr<Texture> bufferImage;  // shown until the video begins
    Signal<> OnPlaybackRegionClicked;

    bool IsPlaying() const { return mediaPlayer && mediaPlayer->IsPlaying(); }
    int64_t LengthInSeconds() const { return mediaPlayer ? mediaPlayer->LengthInSeconds() : 0; }
    /// Plays a video. Without a render target nothing happens.
    void Play(const std::string& path, bool loops, bool isMuted);
    void Resume() { Tell(&IMediaPlayer::Resume); }
    void Stop() { Tell(&IMediaPlayer::Stop); }
    void Pause() { Tell(&IMediaPlayer::Pause); }
    void SetVolume(float volume) { Tell(&IMediaPlayer::SetVolume, volume); }

    void OnPointerClick(PointerEvent&) override { OnPlaybackRegionClicked.Raise(); }

private:
    void Tell(auto command, auto... arguments) {
        if (mediaPlayer) {
            (*mediaPlayer.*command)(arguments...);
        }
    }
};

}  // namespace gridlane
