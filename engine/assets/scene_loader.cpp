/*
 * Loads scenes in two steps. Load fetches the template and puts it into a queue shared within this
 * code; BuildWaiting later takes the queue, creates each scene, fills it and reports the result.
 * The split lets the scenes that are replaced go before the new objects come to life.
 */
#include "engine/assets/scene_loader.h"

#include <utility>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/log.h"
#include "engine/scene/frame_hooks.h"

namespace engine {

namespace {

struct Waiting {
    std::string name;
    std::shared_ptr<ObjectTemplate> content;
    std::function<void(const std::shared_ptr<Scene>&)> loaded;
};
// Filled when a template has arrived, emptied by BuildWaiting.
std::vector<Waiting> s_waiting;

/// Fills a scene. All roots are in their places before the first creation hook runs.
void Fill(Scene& scene, const ObjectTemplate& content) {
    SceneObject& holder = content.InstantiateInactive();
    // The roots and their own active flags are noted first, because the next loop switches them
    // off and takes them away from the holder.
    std::vector<std::pair<SceneObject*, bool>> roots;
    for (SceneObject* root : holder.Children()) {
        roots.emplace_back(root, root->IsActiveSelf());
    }
    for (auto [root, active] : roots) {
        // Off before the move: an active root would otherwise come to life in the scene while its
        // siblings are still missing.
        root->SetActive(false);
        root->MoveTo(scene);
    }
    holder.Destroy();
    FrameHooks::DestroyQueued();  // at once: this is the end of the frame
    for (auto [root, active] : roots) {
        root->SetActive(active);
    }
}

/// Builds a scene; null when that fails.
std::shared_ptr<Scene> Build(const Waiting& waiting) {
    std::shared_ptr<Scene> scene = Scene::Create(waiting.name);
    // This comes before Fill, so that hooks that run while it fills already find the scene active.
    if (Scene::Loaded().size() == 1) {
        Scene::SetActive(*scene);
    }
    try {
        Fill(*scene, *waiting.content);
        return scene;
    } catch (...) {
        Log::Exception("The scene " + waiting.name + " can't be built");
        scene->Unload();
        return nullptr;
    }
}

}  // namespace

Signal<std::shared_ptr<Scene>>& SceneLoader::Loaded() {
    static Signal<std::shared_ptr<Scene>> signal;
    return signal;
}

void SceneLoader::Load(const std::string& name, LoadScene how,
                       std::function<void(const std::shared_ptr<Scene>&)> loaded) {
    Assets::Load<ObjectTemplate>("scenes/" + name, [=](const std::shared_ptr<ObjectTemplate>& content) {
        if (!content) {
            Log::Error("There is no scene " + name);
            if (loaded) {
                loaded(nullptr);
            }
            return;
        }
        // The old scenes go only once the template is there, so a wrong name leaves them loaded.
        if (how == LoadScene::Replace) {
            for (const auto& scene : Scene::Loaded()) {
                scene->Unload();
            }
        }
        s_waiting.push_back({name, content, loaded});
    });
}

void SceneLoader::BuildWaiting() {
    // The queue is emptied before the loop: a callback that calls Load adds to the new list, which
    // waits for the next call, and doesn't disturb this one.
    for (const Waiting& waiting : std::exchange(s_waiting, {})) {
        std::shared_ptr<Scene> scene = Build(waiting);
        if (waiting.loaded) {
            try {
                waiting.loaded(scene);
            } catch (...) {
                Log::Exception("What followed the loading of " + waiting.name);
            }
        }
        if (scene) {
            Loaded().Raise(scene);
        }
    }
}

}  // namespace engine
