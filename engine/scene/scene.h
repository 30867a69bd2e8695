// The loaded scenes: root objects in order, and searches over all of them.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class Scene : public Object {
public:
    /// Where new root objects go.
    static Scene& Active();
    static void SetActive(Scene& scene);
    static const std::vector<std::shared_ptr<Scene>>& Loaded();
    static std::shared_ptr<Scene> FindLoaded(std::string_view name);

    /// An empty scene beside the present ones.
    static std::shared_ptr<Scene> Create(std::string name);
    /// Destroys all its objects at the end of the frame; then a Ref to the scene reads as none.
    void Unload() { m_unloading = true; }

    const std::string& Name() const { return m_name; }
    const std::vector<SceneObject*>& Roots() const { return m_roots; }

    /// Over all loaded scenes: roots in order, each depth first.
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
    /// "Name", or "Parent/Child/Name", which may begin at any object.
    static Ref<SceneObject> FindObject(std::string_view nameOrPath, Inactive inactive);
    /// To all root objects and everything below them.
    static void Broadcast(std::string_view operation, const Param& param, Inactive inactive);
    static std::vector<SceneObject*> AllRoots();

    /// From when the game has services to give: called for each component before its first creation hook, and now for
    /// all that exist already, whether or not they got services before.
    static void SetInjector(std::function<void(Component&)> injector);
    /// Injects what has not been injected yet, inactive objects too.
    static void InjectBelow(SceneObject& object);

    /// Ends everything at once. For the program's end and for tests.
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
