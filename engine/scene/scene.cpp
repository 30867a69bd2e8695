/*
 * Keeps the list of loaded scenes and works on their objects together with those of the Kept
 * scene, which stands outside that list. Unloading takes two steps around the destruction at the
 * end of the frame: DestroyUnloaded calls Destroy on the roots of unloading scenes, and
 * DropUnloaded later removes those scenes that have become empty. Searches, broadcasts and a
 * change of injector go through AllRoots, so they reach the loaded scenes first and Kept last.
 */
#include "engine/scene/scene.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/scene/frame_hooks.h"

namespace engine {

namespace {

std::vector<std::shared_ptr<Scene>> s_loaded;
std::shared_ptr<Scene> s_active;
std::function<void(Component&)> s_injector;

}  // namespace

Scene& Scene::Kept() {
    static const auto kept = std::shared_ptr<Scene>(new Scene("Kept"));
    return *kept;
}

Scene& Scene::Active() {
    if (!s_active) {
        s_active = Create("Main");
    }
    return *s_active;
}

void Scene::SetActive(Scene& scene) {
    s_active = Ref<Scene>(scene).Share();
}

const std::vector<std::shared_ptr<Scene>>& Scene::Loaded() {
    return s_loaded;
}

std::shared_ptr<Scene> Scene::FindLoaded(std::string_view name) {
    auto at = std::ranges::find(s_loaded, name, [](const auto& scene) { return std::string_view(scene->m_name); });
    return at == s_loaded.end() ? nullptr : *at;
}

std::shared_ptr<Scene> Scene::Create(std::string name) {
    s_loaded.emplace_back(new Scene(std::move(name)));
    return s_loaded.back();
}

void Scene::DestroyUnloaded() {
    for (const auto& scene : s_loaded) {
        // The conditional yields a copy in either case, so the loop is not disturbed if destroying
        // changes m_roots; a scene that is not unloading gives an empty list.
        for (SceneObject* root : scene->m_unloading ? scene->m_roots : std::vector<SceneObject*>()) {
            root->Destroy();
        }
    }
}

void Scene::DropUnloaded() {
    std::erase_if(s_loaded, [](const std::shared_ptr<Scene>& scene) {
        bool gone = scene->m_unloading && scene->m_roots.empty();
        if (gone && s_active == scene) {
            // The next call of Active() then creates a new scene "Main".
            s_active = nullptr;
        }
        return gone;
    });
}

std::vector<SceneObject*> Scene::AllRoots() {
    std::vector<SceneObject*> roots;
    for (const auto& scene : s_loaded) {
        roots.insert(roots.end(), scene->m_roots.begin(), scene->m_roots.end());
    }
    roots.insert(roots.end(), Kept().m_roots.begin(), Kept().m_roots.end());
    return roots;
}

/// Finds, depth first, the first object from which the whole path leads somewhere.
static Ref<SceneObject> FindFrom(SceneObject& object, std::string_view path, Inactive inactive) {
    if (inactive == Inactive::Skip && !object.IsActiveInHierarchy()) {
        return nullptr;
    }
    // For "Shop/Door" the object must be named "Shop" and FindChild looks for "Door" from there; a
    // name without a slash is compared whole. If the rest is not found, the search goes on among
    // the children.
    size_t slash = path.find('/');
    if (object.Name() == path.substr(0, slash)) {
        Ref<SceneObject> end = slash == std::string_view::npos ? Ref(object) : object.FindChild(path.substr(slash + 1));
        if (end && (inactive == Inactive::Include || end->IsActiveInHierarchy())) {
            return end;
        }
    }
    for (SceneObject* child : object.Children()) {
        if (Ref<SceneObject> found = FindFrom(*child, path, inactive)) {
            return found;
        }
    }
    return nullptr;
}

Ref<SceneObject> Scene::FindObject(std::string_view nameOrPath, Inactive inactive) {
    for (SceneObject* root : AllRoots()) {
        if (Ref<SceneObject> found = FindFrom(*root, nameOrPath, inactive)) {
            return found;
        }
    }
    return nullptr;
}

void Scene::Broadcast(std::string_view operation, const Param& param, Inactive inactive) {
    for (SceneObject* root : AllRoots()) {
        root->Broadcast(operation, param, inactive);
    }
}

void Scene::SetInjector(std::function<void(Component&)> injector) {
    s_injector = std::move(injector);
    for (SceneObject* root : AllRoots()) {
        for (const Ref<Component>& component : root->FindAllBelow<Component>(Inactive::Include)) {
            // Cleared so that components served by the earlier injector get the new one as well.
            // With an empty injector the flags stay cleared until one is set.
            component->m_injected = false;
        }
        InjectBelow(*root);
    }
}

void Scene::Inject(SceneObject& object) {
    if (!s_injector) {
        return;
    }
    for (size_t i = 0; i < object.m_components.size(); ++i) {
        Component& component = *object.m_components[i];
        if (!component.m_injected) {
            // Set before the call, so a component whose injection throws is logged once and not
            // tried again until SetInjector clears the flag.
            component.m_injected = true;
            try {
                s_injector(component);
            } catch (...) {
                Log::Exception(fmt::format("{} of {}", component.Class().name, object.Path()));
            }
        }
    }
}

void Scene::InjectBelow(SceneObject& object) {
    Inject(object);
    for (size_t i = 0; i < object.m_children.size(); ++i) {
        InjectBelow(*object.m_children[i]);
    }
}

void Scene::Clear() {
    for (const auto& scene : s_loaded) {
        scene->Unload();
    }
    for (SceneObject* root : Kept().m_roots) {
        root->Destroy();
    }
    FrameHooks::DestroyQueued();
    // Goes last, so that the injector is still set while the OnDestroyed hooks run.
    s_injector = nullptr;
}

}  // namespace engine
