// Scenes as data: data/templates/scenes/<name>.json, whose children become the root objects.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/signal.h"
#include "engine/scene/scene.h"

namespace engine {

enum class LoadScene : uint8_t { Replace, Additive };  // in place of the loaded scenes, or beside them

class SceneLoader {
public:
    /// The scene is there at the end of a later frame, once the scenes that it replaces are gone; objects that are kept
    /// across loads stay. `loaded` gets the scene, or null when it can't be loaded.
    static void Load(const std::string& name, LoadScene how,
                     std::function<void(const std::shared_ptr<Scene>&)> loaded = {});
    /// Raised after each load, before the first frame of the new objects.
    static Signal<std::shared_ptr<Scene>>& Loaded();

    /// Builds the scenes that were asked for. The frame loop calls it after it has destroyed what was to go.
    static void BuildWaiting();
};

}  // namespace engine
