// Keeps the latest pictures in memory.
#pragma once

#include <memory>
#include <string>

#include "engine/view/texture.h"
#include "spare/foundation/lru_cache.h"

namespace gridlane {

/// When there are too many, it forgets the one that was put in first.
class TextureCache {
public:
    static constexpr int kNumTextures = 10;

    void CacheTexture(const std::string& key, std::shared_ptr<Texture> texture) {
        if (!key.empty()) {
            m_cache.Add(key, std::move(texture));
        }
    }
    std::shared_ptr<Texture> GetTexture(const std::string& key) const {
        const std::shared_ptr<Texture>* texture = m_cache.TryGetValue(key);
        return texture ? *texture : nullptr;
    }
    void ClearCache() { m_cache.Clear(); }

private:
    LruCache<std::string, std::shared_ptr<Texture>> m_cache{kNumTextures};
};

}  // namespace gridlane
