// A thing in the scene: a name, a place below its parent, and components that make it what it is.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

class RectTransform;
class Scene;

enum class Inactive : uint8_t { Skip, Include };  // whether a search finds inactive objects
enum class Keep : uint8_t { Local, World };       // which placement stays the same below a new parent

/// The scene owns its objects. To remember one, keep a Ref, which is empty once the object is gone.
class SceneObject final : public Object {
public:
    /// Makes an object, which is active at once unless its parent is inactive. Below a rectangle it gets a
    /// RectTransform.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    /// The same, but switched off, so that several components can be added before any of them is created.
    static SceneObject& CreateInactive(std::string name, SceneObject* parent = nullptr);

    /// A copy of this object with all below it: the described fields of its components, whose references to one another
    /// lead to the copies. It comes to life like a new object.
    SceneObject& Clone(SceneObject* parent = nullptr) const;

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& Tag() const { return m_tag; }
    void SetTag(std::string tag) { m_tag = std::move(tag); }
    int Layer() const { return m_layer; }  // 0..31
    void SetLayer(int layer) { m_layer = layer; }

    void SetActive(bool active);
    bool IsActiveSelf() const { return m_activeSelf; }
    bool IsActiveInHierarchy() const { return m_activeInHierarchy; }

    Ref<SceneObject> Parent() const { return m_parent; }
    /// Moves the object below another parent, as its last child. Null makes it a root.
    void SetParent(SceneObject* parent, Keep keep);
    /// The children in sibling order. Take a copy when the loop may add, move or remove children.
    const std::vector<SceneObject*>& Children() const { return m_children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // a larger index than the last one means the last
    bool IsBelow(const SceneObject& other) const;
    /// A number that changes whenever any object gets another parent. Code that remembers something about an object's
    /// parents compares it.
    static uint32_t ParentChanges();
    Scene& GetScene() const { return *m_scene; }
    /// For logs: "Canvas/Shop/Title".
    std::string Path() const;

    Transform& GetTransform() const { return *m_transform; }
    /// The object's rectangle, or none for an object in space.
    Ref<RectTransform> GetRect() const;
    /// Turns the placement of an object in space into a rectangle. Call it before anybody watches its Transform.
    RectTransform& MakeRect();

    template <class T>
        requires std::derived_from<T, Component>
    T& AddComponent() {
        static_assert(std::same_as<typename T::Described, T>, "The class needs a DESCRIBE of its own");
        auto component = std::make_unique<T>();
        T& added = *component;
        Attach(std::move(component));
        return added;
    }
    /// Adds a component by its described class, for templates.
    Component& AddComponent(const ClassInfo& type);
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_components; }

    /// These find the first component of a class or interface: on this object; on it and all below it, depth first in
    /// sibling order; on it and its parents. If there is none the Ref is empty, and using it throws.
    template <class T>
    Ref<T> Find() const {
        for (const auto& component : m_components) {
            if (T* found = component->As<T>()) {
                return found;
            }
        }
        return nullptr;
    }
    template <class T>
    Ref<T> FindBelow(Inactive inactive) const {
        T* found = nullptr;
        VisitBelow(inactive, &First<T>, &found);
        return found;
    }
    template <class T>
    Ref<T> FindAbove(Inactive inactive) const {
        for (const SceneObject* object = this; object; object = object->m_parent) {
            if (inactive == Inactive::Include || object->m_activeInHierarchy) {
                if (Ref<T> found = object->Find<T>()) {
                    return found;
                }
            }
        }
        return nullptr;
    }
    template <class T>
    std::vector<Ref<T>> FindAll() const {
        std::vector<Ref<T>> found;
        for (const auto& component : m_components) {
            Every<T>(*component, &found);
        }
        return found;
    }
    template <class T>
    std::vector<Ref<T>> FindAllBelow(Inactive inactive) const {
        std::vector<Ref<T>> found;
        VisitBelow(inactive, &Every<T>, &found);
        return found;
    }

    /// The child of that name, active or not; "A/B" is the child B of the child A.
    Ref<SceneObject> FindChild(std::string_view path) const;
    /// The first object of that name anywhere below this one.
    Ref<SceneObject> FindDescendant(std::string_view name, Inactive inactive) const;

    /// The nearest component that has a described operation of that name, from this object upwards.
    Ref<Component> FindOperationAbove(std::string_view operation) const;
    /// Calls the described operation of that name on every component of this object and below it that has one.
    void Broadcast(std::string_view operation, const Param& param, Inactive inactive);

    /// Destroys the object and everything below it at the end of the frame. Until then it lives on.
    void Destroy();
    /// Keeps this object, with the root that it belongs to, when other scenes replace the loaded ones.
    void KeepAcrossLoads();
    /// Moves the object to another scene, as a root.
    void MoveTo(Scene& scene);

private:
    friend class Component;
    friend class Scene;
    friend class FrameHooks;
    friend class Transform;

    SceneObject(std::string name, SceneObject* parent, bool active);
    ~SceneObject() override;

    using Visitor = bool (*)(Component& component, void* result);  // true ends the search
    bool VisitBelow(Inactive inactive, Visitor visit, void* result) const;
    template <class T>
    static bool First(Component& component, void* result) {
        return (*static_cast<T**>(result) = component.As<T>()) != nullptr;
    }
    template <class T>
    static bool Every(Component& component, void* result) {
        if (T* found = component.As<T>()) {
            static_cast<std::vector<Ref<T>>*>(result)->push_back(found);
        }
        return false;
    }

    void Attach(std::unique_ptr<Component> component);
    std::vector<SceneObject*>& Siblings() const;
    void SetScene(Scene& scene);
    void UpdateActive();
    void CreateComponents();
    void CollectActivityChanges(std::vector<SceneObject*>& changed);
    void EndAllWatches();

    std::string m_name;
    std::string m_tag;
    int m_layer = 0;
    bool m_activeSelf = true;
    bool m_activeInHierarchy = false;
    bool m_destroying = false;
    SceneObject* m_parent = nullptr;
    Scene* m_scene = nullptr;
    Transform* m_transform = nullptr;
    std::vector<SceneObject*> m_children;  // owned
    std::vector<std::unique_ptr<Component>> m_components;
};

}  // namespace engine
