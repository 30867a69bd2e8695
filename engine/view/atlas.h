// One texture for all small pictures of the interface, so that most of a screen is drawn in one go.
#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/view/picture.h"
#include "engine/view/texture.h"

struct stbrp_context;
struct stbrp_node;

namespace engine {

/// Holds letters, round corners and small sprites. When it is full it starts anew, and larger if it has filled up
/// quickly. Whoever remembers places in it compares Version and asks for them again.
class Atlas {
public:
    static Atlas& Shared();
    ~Atlas();

    struct Key {
        uint64_t owner;
        uint64_t detail;
        friend bool operator==(const Key&, const Key&) = default;
    };
    /// A picture to be put into the atlas. `corner` leads from the picture's own origin (such as a letter's) to its
    /// lower left corner, in pixels.
    struct Entry {
        Picture picture;
        glm::ivec2 corner{0};
    };
    struct Place {
        glm::vec4 uv{0};  // left, bottom, right, top
        glm::ivec2 size{0};
        glm::ivec2 corner{0};
    };

    /// The place of a picture; `make` returns the Entry if it isn't there yet.
    template <class Make>
    Place Find(const Key& key, Make&& make) {
        auto at = m_places.find(key);
        return at != m_places.end() ? at->second : Add(key, make());
    }
    /// A place in the middle of a white area, for plain surfaces.
    glm::vec2 White();
    uint32_t Version() const { return m_version; }
    /// The texture, with everything that was added so far.
    const std::shared_ptr<Texture>& GetTexture();

    /// The longest side of a picture for the atlas, in pixels; larger ones would soon fill it.
    static constexpr int kLargestSide = 256;

private:
    struct KeyHash {
        size_t operator()(const Key& key) const {
            return key.owner * 0x9E3779B97F4A7C15ull ^ key.detail * 0xD6E8FEB86659FD93ull;
        }
    };

    Atlas();
    Place Add(const Key& key, const Entry& entry);
    int NextSide() const;
    void StartAnew(int side);

    std::unordered_map<Key, Place, KeyHash> m_places;
    std::unique_ptr<stbrp_context> m_packer;
    std::vector<stbrp_node> m_nodes;
    std::vector<Entry> m_unsent;  // pictures that the texture lacks yet, each with its corner in it
    int64_t m_startedInFrame = 0;
    std::shared_ptr<Texture> m_texture;
    uint32_t m_version = 0;
};

}  // namespace engine
