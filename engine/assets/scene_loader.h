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
    /// The scene stands at the end of a later frame, when the ones that it replaces are gone; what is kept across loads
    /// stays. `loaded` hears it, or none when there is no such scene.
    static void Load(const std::string& name, LoadScene how,
                     std::function<void(const std::shared_ptr<Scene>&)> loaded = {});
    /// After each load, before the new objects' first frame.
    static Signal<std::shared_ptr<Scene>>& Loaded();

    /// For the frame loop, after destruction.
    static void BuildWaiting();
};

}  // namespace engine
