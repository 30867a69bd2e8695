/*
 * Downloads the pictures of messages and hands them out as handles that count their users.
 * LoadCampaignTexture queues callbacks under the key of the picture, and OnTexture stores the
 * handle and then runs them. Only after that can GetTextureForObject find the picture; each handle
 * it returns must come back through ReleaseTexture, which drops the picture with its last user.
 */
#include "features/marketing/campaigns/corvex_campaigns_texture_helper.h"

#include <ranges>

#include "engine/core/while_alive.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

namespace {

int32_t KeyOf(const CorvexCampaignDetails& message) {
    return static_cast<int32_t>(std::hash<std::string>()(message.PrimaryImageURL));
}

}  // namespace

void CorvexCampaignsTextureHelper::LoadCampaignTexture(const CampaignMessage& message, Action loaded) {
    int32_t key = KeyOf(*message);
    if (m_loaded.contains(key)) {
        loaded();
        return;
    }
    // Must be determined before the next line, because m_pending[key] creates the entry. The first
    // request for an address starts the download, and a second one during it only joins the queue.
    bool isFirst = !m_pending.contains(key);
    m_pending[key].push_back(std::move(loaded));
    if (isFirst) {
        m_service->RequestPrimaryCampaignTexture(
            message,
            WhileAlive(this, [this, key](const std::shared_ptr<Texture>& texture) { OnTexture(key, texture); }));
    }
}

void CorvexCampaignsTextureHelper::LoadCampaignTextures(const CampaignMessages& messages, Action allLoaded) {
    // The count starts at one more than there are messages, so that an empty list ends too.
    auto countDown = [left = std::make_shared<size_t>(messages.size() + 1), allLoaded = std::move(allLoaded)] {
        // All copies of this callback share one counter. With two messages it starts at 3, and the
        // two pictures and the call after the loop bring it to 0. That last call also keeps
        // allLoaded from running before every message has been asked for.
        if (--*left == 0) {
            allLoaded();
        }
    };
    for (const CampaignMessage& message : messages) {
        LoadCampaignTexture(message, countDown);
    }
    countDown();
}

void CorvexCampaignsTextureHelper::OnTexture(int32_t key, const std::shared_ptr<Texture>& texture) {
    // The queue is taken out of the map before its callbacks run, so they can request pictures
    // without changing the list that is being walked.
    auto waiting = m_pending.extract(key);
    if (!waiting) {
        return;  // Dispose was called meanwhile, so nobody would ever release the picture
    }
    // A failed download leaves no entry in m_loaded, so the next request for that address tries
    // again.
    if (texture) {
        m_loaded[key] = std::make_shared<DynamicImageHandle>(texture, this, key);
    }
    for (const Action& action : std::views::reverse(waiting.mapped())) {
        action();
    }
}

std::shared_ptr<DynamicImageHandle> CorvexCampaignsTextureHelper::GetTextureForObject(const Param& targetObject) {
    const auto* message = targetObject.As<CorvexCampaignDetails>();
    if (!message) {
        DebugUtils::LogError(this, "Parameter must be of type CorvexCampaignDetails!");
        return nullptr;
    }
    auto loaded = m_loaded.find(KeyOf(*message));
    if (loaded == m_loaded.end()) {
        DebugUtils::LogError(
            this, "Tried to get the texture for " + message->ID + " but it has not been loaded or it failed to load.");
        return nullptr;
    }
    loaded->second->IncrementReferenceCount();
    return loaded->second;
}

void CorvexCampaignsTextureHelper::ReleaseTexture(DynamicImageHandle& handle) {
    auto loaded = m_loaded.find(handle.TargetHandleId());
    // A handle from before Dispose can come back when its key has been loaded anew. Comparing the
    // objects keeps it from lowering the count of the new handle.
    if (loaded == m_loaded.end() || loaded->second.get() != &handle) {
        return;
    }
    handle.DecrementReferenceCount();
    if (handle.ReferenceCount() < 1) {
        m_loaded.erase(loaded);
    }
}

void CorvexCampaignsTextureHelper::Dispose() {
    m_loaded.clear();
    m_pending.clear();
}

}  // namespace gridlane
