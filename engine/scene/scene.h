// The loaded scenes: root objects in order, and searches over all of them.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class Scene : public Object {
public:
    /// The scene that new root objects belong to.
    static Scene& Active();
    static void SetActive(Scene& scene);
    static const std::vector<std::shared_ptr<Scene>>& Loaded();
    static std::shared_ptr<Scene> FindLoaded(std::string_view name);

    /// An empty scene beside the present ones.
    static std::shared_ptr<Scene> Create(std::string name);
    /// Destroys all objects of the scene at the end of the frame. After that, a Ref to the scene is empty.
    void Unload() { m_unloading = true; }

    const std::string& Name() const { return m_name; }
    const std::vector<SceneObject*>& Roots() const { return m_roots; }

    /// Searches all loaded scenes: their roots in order, each depth first.
    template <class T>
    static Ref<T> Find(Inactive inactive) {
        for (SceneObject* root : AllRoots()) {
            if (Ref<T> found = root->FindBelow<T>(inactive)) {
                return found;
            }
        }
        return nullptr;
    }
    template <class T>
    static std::vector<Ref<T>> FindAll(Inactive inactive) {
        std::vector<Ref<T>> all;
        for (SceneObject* root : AllRoots()) {
            std::vector<Ref<T>> found = root->FindAllBelow<T>(inactive);
            all.insert(all.end(), found.begin(), found.end());
        }
        return all;
    }
    /// Finds an object by "Name" or by a path "Parent/Child/Name", which may begin at any object.
    static Ref<SceneObject> FindObject(std::string_view nameOrPath, Inactive inactive);
    /// Calls a described operation on all root objects and everything below them.
    static void Broadcast(std::string_view operation, const Param& param, Inactive inactive);
    static std::vector<SceneObject*> AllRoots();

    /// Set once the game has services to give. The injector is called for each new component before its first creation
    /// hook, and right now for all components that exist already, whether or not they got services before.
    static void SetInjector(std::function<void(Component&)> injector);
    /// Injects services into all components from this object down that haven't got any yet, also on inactive objects.
    static void InjectBelow(SceneObject& object);

    /// Destroys all scenes at once, for the program's end and for tests.
    static void Clear();

private:
    friend class SceneObject;
    friend class FrameHooks;
    static void DestroyUnloaded();
    static void DropUnloaded();
    static void Inject(SceneObject& object);
    static Scene& Kept();  // outlives all loads
    explicit Scene(std::string name) : m_name(std::move(name)) {}

    std::string m_name;
    std::vector<SceneObject*> m_roots;  // owned
    bool m_unloading = false;
};

}  // namespace engine
