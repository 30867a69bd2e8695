/*
 * Keeps an entry for each path in one of two maps. The first request for a path creates a pending
 * entry and starts the load, and later ones join it. When the load ends, the entry leaves the
 * pending map and, if there is a picture, moves to the cached one, where it stays until a clearing
 * call may release it. Callbacks can call back into this class, so the maps are brought up to date
 * before they run.
 */
#include "ui/widgets/screen_images.h"

#include "engine/core/while_alive.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

DESCRIBED(ScreenImages)

namespace {

bool IsAlive(const ImageActions& user) {
    return !user.owner || *user.owner;
}

/// If one callback throws, the others must still be called.
template <class... A>
void Call(const ImageActions& user, const std::function<void(A...)>& action, const std::type_identity_t<A>&... values) {
    // The owner is checked right before each call, because an earlier callback in the same loop
    // may have destroyed it.
    if (!action || !IsAlive(user)) {
        return;
    }
    try {
        action(values...);
    } catch (...) {
        Log::Exception("An action of a screen image");
    }
}

}  // namespace

// Stores what still matters once the picture is loaded. The load callbacks are dropped, since they
// are called only once. The new actions replace those that a living owner had before, even if the
// new ones have no release callback and so aren't stored.
void ScreenImages::Entry::Keep(ImageActions user) {
    if (user.owner && *user.owner) {
        Forget(**user.owner);
    }
    user.imageLoaded = nullptr;
    user.imageLoadFailed = nullptr;
    if (user.imageReleased || user.canImageBeReleased) {
        users.push_back(std::move(user));
    }
}

void ScreenImages::Entry::Forget(const Object& owner) {
    std::erase_if(users, [&](const ImageActions& user) { return user.owner && *user.owner == &owner; });
}

// Users whose owner is gone or who set no condition don't object, and without users the answer is
// true.
bool ScreenImages::Entry::CanBeReleased() const {
    return std::ranges::all_of(users, [](const ImageActions& user) {
        return !IsAlive(user) || !user.canImageBeReleased || user.canImageBeReleased();
    });
}

void ScreenImages::ResourcesLoad(const std::string& path, ScreenImageFlags imageFlags, ImageActions actions,
                                 ImageLoadType loadType, bool cacheUntilRelease) {
    auto cached = m_cachedEntries.find(path);
    if (cached != m_cachedEntries.end()) {
        cached->second.imageFlags = cached->second.imageFlags | imageFlags;
        cached->second.Keep(actions);
        // The copied pointer keeps the picture alive during the callback, even if that releases
        // the entry. The iterator must not be used afterwards.
        Call(actions, actions.imageLoaded, std::shared_ptr(cached->second.image));
        return;
    }
    auto [pending, isNew] = m_pendingEntries.try_emplace(path);
    pending->second.imageFlags = pending->second.imageFlags | imageFlags;
    pending->second.users.push_back(std::move(actions));
    // A request for a path that is still loading only joins it, so its loadType and
    // cacheUntilRelease have no effect.
    if (isNew) {
        StartLoad(path, loadType, cacheUntilRelease);
    }
}

void ScreenImages::StartLoad(const std::string& path, ImageLoadType loadType, bool cacheUntilRelease) {
    auto onLoaded = WhileAlive(this, [this, path, cacheUntilRelease](const std::shared_ptr<Texture>& image) {
        OnLoaded(path, image, cacheUntilRelease);
    });
    switch (loadType) {
        case ImageLoadType::Queued:
            m_asyncLoadDelegate->LoadResource<Texture>(path, false, onLoaded, true);
            break;
        case ImageLoadType::Immediate:
            // Here OnLoaded runs before StartLoad returns, so the pending entry must already
            // contain its user.
            onLoaded(ResourceManager::LoadResource<Texture>(path, cacheUntilRelease));
            break;
        case ImageLoadType::Async:
            ResourceManager::LoadResourceAsyncCallback<Texture>(path, onLoaded);
            break;
    }
}

void ScreenImages::OnLoaded(const std::string& path, const std::shared_ptr<Texture>& image, bool cacheUntilRelease) {
    auto pending = m_pendingEntries.extract(path);
    if (pending.empty()) {
        return;
    }
    std::vector<ImageActions> users = std::exchange(pending.mapped().users, {});
    if (!image) {
        for (const ImageActions& user : users) {
            Call(user, user.imageLoadFailed);
        }
        return;
    }
    Entry& entry = m_cachedEntries[path];
    entry = std::move(pending.mapped());
    entry.image = image;
    entry.cacheUntilRelease = cacheUntilRelease;
    // All users are kept before the first callback runs, since a callback may clear the picture
    // and leave the reference to the entry dangling. The loop below therefore reads only local
    // values.
    for (const ImageActions& user : users) {
        entry.Keep(user);
    }
    for (const ImageActions& user : users) {
        Call(user, user.imageLoaded, image);
    }
}

void ScreenImages::UnregisterImageActions(const std::string& path, const Object& owner) {
    for (Entries* entries : {&m_pendingEntries, &m_cachedEntries}) {
        auto entry = entries->find(path);
        if (entry != entries->end()) {
            entry->second.Forget(owner);
        }
    }
}

void ScreenImages::SetImageCachedUntilRelease(const std::string& path, bool cacheUntilRelease) {
    auto entry = m_cachedEntries.find(path);
    if (entry != m_cachedEntries.end()) {
        entry->second.cacheUntilRelease = cacheUntilRelease;
    }
}

void ScreenImages::Release(const std::string& path) {
    // Taking the entry out first lets a callback request the same path anew, while the extracted
    // node holds the picture until all callbacks have returned. Pins and objections are the
    // caller's concern.
    auto released = m_cachedEntries.extract(path);
    for (const ImageActions& user : released.empty() ? std::vector<ImageActions>() : released.mapped().users) {
        Call(user, user.imageReleased);
    }
}

void ScreenImages::ClearImage(const std::string& path, bool unloadUnusedAssets) {
    auto entry = m_cachedEntries.find(path);
    if (entry == m_cachedEntries.end() || entry->second.cacheUntilRelease || !entry->second.CanBeReleased()) {
        return;
    }
    Release(path);
    if (unloadUnusedAssets) {
        Assets::ReleaseUnused();
    }
}

void ScreenImages::ClearCachedImagesForFlags(ScreenImageFlags imageFlags, bool includeCacheUntilReleaseImages,
                                             bool unloadUnusedAssets) {
    std::vector<std::string> cleared;  // they are collected first, because the callbacks may request pictures
    for (const auto& [path, entry] : m_cachedEntries) {
        // All bits of imageFlags must be present: 3 matches an entry with 7, but not one with 1,
        // and 0 matches every entry.
        bool isMeant = (entry.imageFlags & imageFlags) == imageFlags;
        bool isPinned = entry.cacheUntilRelease && !includeCacheUntilReleaseImages;
        if (isMeant && !isPinned && entry.CanBeReleased()) {
            cleared.push_back(path);
        }
    }
    std::ranges::for_each(cleared, [this](const std::string& path) { Release(path); });
    if (unloadUnusedAssets) {
        Assets::ReleaseUnused();
    }
}

std::shared_ptr<Sprite> ScreenImages::GetPrizeCardSprite(PrizeType prizeType) const {
    switch (prizeType) {
        case PrizeType::XP:
            return m_xPCardImage;
        case PrizeType::Cash:
            return m_cashCardImage;
        case PrizeType::Gold:
            return m_goldCardImage;
        case PrizeType::RaceQuota:
            return m_rQCardImage;
        case PrizeType::GarageSlots:
            return m_slotsCardImage;
        case PrizeType::FestivalPasses:
            return Assets::Get<Sprite>("PrizeFestivalPasses");
        default:
            return nullptr;
    }
}

void ScreenImages::OnDestroyed() {
    // Loads that end later find no pending entry and call nobody. Pinned pictures are released
    // below too, but a user's objection still counts.
    m_pendingEntries.clear();
    ClearAllCachedImages(true, false);
}

}  // namespace gridlane
