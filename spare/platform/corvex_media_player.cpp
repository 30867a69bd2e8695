/*
 * Puts the buffer texture on the target's raw image, if there is one, then gives the media player
 * first the target and then the path.
 */
#include "spare/platform/corvex_media_player.h"

#include "engine/ui/image.h"

namespace gridlane {

DESCRIBED(CorvexMediaPlayer)

void CorvexMediaPlayer::Play(const std::string& path, bool loops, bool isMuted) {
    if (!renderTarget || !mediaPlayer) {
        return;
    }
    if (Ref<RawImage> image = renderTarget->Find<RawImage>()) {
        image->SetTexture(bufferImage);
    }
    mediaPlayer->SetRenderTarget(*renderTarget);
    mediaPlayer->Play(path, loops, isMuted);
}

}  // namespace gridlane
