/*
 * Serves pictures by social id from a cache and otherwise asks Facebook for them. Callbacks wait
 * per id until a picture arrives, which then enters the cache and answers the whole group.
 */
#include "features/accounts/social/profile_picture_cache.h"

#include "contracts/game/module_table.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"

namespace gridlane {

static const bool s_registered = ModuleTable::Register<ProfilePictureCache>();

void ProfilePictureCache::FetchFacebookProfilePicture(const std::string& socialId, Completed completedAction,
                                                      bool tryToDownload) {
    if (!completedAction) {
        return;
    }
    if (auto cached = m_cache.find(socialId); cached != m_cache.end()) {
        completedAction(cached->second);
    } else if (tryToDownload && !socialId.empty()) {
        GetFacebookPicture(socialId, std::move(completedAction));
    } else {
        // Null tells the caller that no picture is loaded and none was requested.
        completedAction(nullptr);
    }
}

void ProfilePictureCache::ClearFacebookProfilePicCache() {
    m_cache.clear();
    m_pendingRequests.clear();
}

void ProfilePictureCache::GetFacebookPicture(const std::string& socialId, Completed completedAction) {
    // Each call sends its own request; the first picture to arrive answers all callbacks waiting
    // for the id, and later ones find nobody waiting and are dropped.
    m_pendingRequests[socialId].push_back(std::move(completedAction));
    CorvexSocial::Get()->Facebook().FetchFacebookProfilePic(
        socialId, WhileAlive(this, [this, socialId](const std::shared_ptr<Texture>& picture) {
            ProcessReceivedTexture(socialId, picture);
        }));
}

void ProfilePictureCache::ProcessReceivedTexture(const std::string& socialId, const std::shared_ptr<Texture>& picture) {
    if (!picture || !m_pendingRequests.contains(socialId)) {
        return;
    }
    // Stored before the callbacks run, so one that asks again is served from the cache.
    m_cache[socialId] = picture;
    auto waiting = m_pendingRequests.extract(socialId);  // first: a callback may ask again, or clear the cache
    for (const Completed& completed : waiting.mapped()) {
        completed(picture);
    }
}

}  // namespace gridlane
