// The pictures that screens and popups show by name: cars, backgrounds, packs.
#pragma once

#include <map>

#include "contracts/match/prize_type.h"
#include "contracts/ui/screen_words.h"
#include "engine/scene/component.h"
#include "engine/view/sprite.h"
#include "platform/assets/i_async_resource_loader.h"

namespace gridlane {

/// Callbacks for code that shows a picture.
struct ImageActions {
    /// The callbacks end when the owner is destroyed, and can be removed through the owner. Without an owner they are
    /// always called.
    std::optional<Ref<const Object>> owner{};
    std::function<void(const std::shared_ptr<Texture>&)> imageLoaded{};
    std::function<void()> imageReleased{};
    std::function<void()> imageLoadFailed{};
    std::function<bool()> canImageBeReleased{};  // if not set, the picture can always be released
};

/// Each picture is loaded only once, however many elements need it. It stays loaded until it is cleared and no element
/// objects to that.
class ScreenImages : public Component {
    DESCRIBE(ScreenImages, Component, m_cashCardImage, m_goldCardImage, m_slotsCardImage, m_rQCardImage, m_xPCardImage,
             m_asyncLoadDelegate)
public:
    /// Queued waits for its turn among everything that the game loads. Immediate loads at once and stops the frame
    /// meanwhile. Async doesn't wait for the queue.
    NAMED_ENUM_IN_CLASS(ImageLoadType, int, Queued, Immediate, Async)

    /// If the picture is already loaded, the callback is called at once. With `cacheUntilRelease` the picture is
    /// pinned: it is cleared only by calls that include pinned pictures. The first request decides about that.
    void ResourcesLoad(const std::string& path, ScreenImageFlags imageFlags, ImageActions actions,
                       ImageLoadType loadType = ImageLoadType::Queued, bool cacheUntilRelease = false);
    /// Removes all callbacks that the owner has registered for the picture.
    void UnregisterImageActions(const std::string& path, const Object& owner);
    /// Does nothing if the picture isn't loaded.
    void SetImageCachedUntilRelease(const std::string& path, bool cacheUntilRelease);

    void ClearImage(const std::string& path, bool unloadUnusedAssets);
    /// Clears the pictures that have all these flags. With None it clears all pictures.
    void ClearCachedImagesForFlags(ScreenImageFlags imageFlags, bool includeCacheUntilReleaseImages,
                                   bool unloadUnusedAssets);
    void ClearAllCachedImages(bool includeCacheUntilReleaseImages, bool unloadUnusedAssets) {
        ClearCachedImagesForFlags(ScreenImageFlags::None, includeCacheUntilReleaseImages, unloadUnusedAssets);
    }

    /// Null for prizes that have a picture of their own.
    std::shared_ptr<Sprite> GetPrizeCardSprite(PrizeType prizeType) const;

    void RenderDebugPanel();

protected:
    void OnDestroyed() override;

private:
    /// A picture that is loaded or being loaded.
    struct Entry {
        std::shared_ptr<Texture> image;
        ScreenImageFlags imageFlags = ScreenImageFlags::None;  // the flags of all requests together
        bool cacheUntilRelease = false;
        std::vector<ImageActions> users;  // once the picture is loaded, each owner has only one entry

        void Keep(ImageActions user);
        void Forget(const Object& owner);
        bool CanBeReleased() const;
    };
    using Entries = std::map<std::string, Entry>;

    void StartLoad(const std::string& path, ImageLoadType loadType, bool cacheUntilRelease);
    void OnLoaded(const std::string& path, const std::shared_ptr<Texture>& image, bool cacheUntilRelease);
    void Release(const std::string& path);

    std::shared_ptr<Sprite> m_cashCardImage;
    std::shared_ptr<Sprite> m_goldCardImage;
    std::shared_ptr<Sprite> m_slotsCardImage;
    std::shared_ptr<Sprite> m_rQCardImage;
    std::shared_ptr<Sprite> m_xPCardImage;
    Use<IAsyncResourceLoader> m_asyncLoadDelegate;
    Entries m_pendingEntries;
    Entries m_cachedEntries;
};

}  // namespace gridlane
