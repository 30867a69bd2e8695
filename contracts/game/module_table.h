// Where each folder of the game registers its managers and services, so that the game's root needs to know none of
// them.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/scene/scene.h"
#include "foundation/dependency_injector.h"

namespace gridlane {

/// Managers, design tables and other long-lived objects. A folder names its own in one source file:
///
///     const bool s_registered = ModuleTable::Register<EventManager>();
///
/// A part is found and injected by its class and by each of its interfaces: there are no bindings to write. A part that
/// nobody has registered is an empty Ref, also where it is injected.
class ModuleTable {
public:
    /// Registers a part. If it is a component that is in the scene already, the first such component is the part;
    /// otherwise it gets an object of its own among the game's objects. Of any other class one object is made and
    /// shared. While `isWanted` returns false, because its feature is off, the part isn't found.
    template <class T>
    static bool Register(bool (*isWanted)() = nullptr) {
        return Add(typeid(T), {&Make<T>, isWanted});
    }

    /// Makes all parts, always in the same order. Components start when their object, or `gameObjects`, is activated.
    void Create(SceneObject& gameObjects);

    /// Finds the part of that class or with that interface.
    template <class T>
    Ref<T> Find() const {
        for (const Live& part : m_parts) {
            if (T* found = IsWanted(part) ? part.object.template As<T>() : nullptr) {
                return found;
            }
        }
        return nullptr;
    }

    /// All parts with that interface, in the order of the table.
    template <class T>
    std::vector<Ref<T>> FindAll() const {
        std::vector<Ref<T>> found;
        for (const Live& part : m_parts) {
            if (T* object = IsWanted(part) ? part.object.template As<T>() : nullptr) {
                found.push_back(object);
            }
        }
        return found;
    }

    /// Makes the injector hand out the parts, as Find does, and the design tables.
    void Bind(LightDependencyInjector& injector) const;
    /// Gives the plain objects among the parts their services. Components get theirs from the scene.
    void Inject(LightDependencyInjector& injector) const;

private:
    struct Kind {
        std::shared_ptr<Object> (*make)(SceneObject& gameObjects, Ref<Object>& made);  // null for a component
        bool (*isWanted)();
    };
    struct Live {
        const Kind* kind;
        Ref<Object> object;
        std::shared_ptr<Object> keep;
    };

    /// All registered classes. They are sorted by name, because the order in which source files register depends on the
    /// linker.
    static std::multimap<std::string, Kind>& Kinds();
    static bool Add(const std::type_info& type, Kind kind);
    static bool IsWanted(const Live& part) { return !part.kind->isWanted || part.kind->isWanted(); }
    static std::string NameOf(const std::type_info& type);

    template <class T>
    static std::shared_ptr<Object> Make(SceneObject& gameObjects, Ref<Object>& made) {
        if constexpr (std::derived_from<T, Component>) {
            made = Scene::Find<T>(Inactive::Include);
            if (!made) {
                made = SceneObject::Create(NameOf(typeid(T)), &gameObjects).AddComponent<T>();
            }
            return nullptr;
        } else {
            auto object = std::make_shared<T>();
            made = object;
            return object;
        }
    }

    std::vector<Live> m_parts;
};

}  // namespace gridlane
