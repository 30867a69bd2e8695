// The pictures that screens and popups show by name: cars, backgrounds, packs.
#pragma once

#include <map>

#include "contracts/match/prize_type.h"
#include "contracts/ui/screen_words.h"
#include "engine/scene/component.h"
#include "engine/view/sprite.h"
#include "platform/assets/i_async_resource_loader.h"

namespace gridlane {

/// What somebody who shows a picture is told, and asked.
struct ImageActions {
    /// The actions end with it, and are found by it to be withdrawn. Without one they are called in any case.
    std::optional<Ref<const Object>> owner{};
    std::function<void(const std::shared_ptr<Texture>&)> imageLoaded{};
    std::function<void()> imageReleased{};
    std::function<void()> imageLoadFailed{};
    std::function<bool()> canImageBeReleased{};  // without it: always
};

/// Each picture is loaded once, however many ask for it, and stays until it is cleared and nobody minds.
class ScreenImages : public Component {
    DESCRIBE(ScreenImages, Component, m_cashCardImage, m_goldCardImage, m_slotsCardImage, m_rQCardImage, m_xPCardImage,
             m_asyncLoadDelegate)
public:
    /// In turn with everything else that the game loads; at once, which holds up the frame; past the queue.
    NAMED_ENUM_IN_CLASS(ImageLoadType, int, Queued, Immediate, Async)

    /// A picture that is there is handed over at once. A pinned one (`cacheUntilRelease`) is only cleared by those who
    /// include such; the first request decides.
    void ResourcesLoad(const std::string& path, ScreenImageFlags imageFlags, ImageActions actions,
                       ImageLoadType loadType = ImageLoadType::Queued, bool cacheUntilRelease = false);
    /// Withdraws all actions that an owner has registered for a picture.
    void UnregisterImageActions(const std::string& path, const Object& owner);
    /// Only of a picture that is there.
    void SetImageCachedUntilRelease(const std::string& path, bool cacheUntilRelease);

    void ClearImage(const std::string& path, bool unloadUnusedAssets);
    /// Those that carry all these flags; with None all pictures.
    void ClearCachedImagesForFlags(ScreenImageFlags imageFlags, bool includeCacheUntilReleaseImages,
                                   bool unloadUnusedAssets);
    void ClearAllCachedImages(bool includeCacheUntilReleaseImages, bool unloadUnusedAssets) {
        ClearCachedImagesForFlags(ScreenImageFlags::None, includeCacheUntilReleaseImages, unloadUnusedAssets);
    }

    /// None for prizes that have a picture of their own.
    std::shared_ptr<Sprite> GetPrizeCardSprite(PrizeType prizeType) const;

    void RenderDebugPanel();

protected:
    void OnDestroyed() override;

private:
    /// One picture, loaded or being loaded.
    struct Entry {
        std::shared_ptr<Texture> image;
        ScreenImageFlags imageFlags = ScreenImageFlags::None;  // of all who asked for it
        bool cacheUntilRelease = false;
        std::vector<ImageActions> users;  // once it is loaded, one entry for each owner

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
