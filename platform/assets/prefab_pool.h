// Ready-made instances of an object template, for screens that show and hide many alike.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "platform/assets/prefab_utils.h"

namespace gridlane {

template <class T>
class IObjectPool {
public:
    virtual ~IObjectPool() = default;
    virtual Ref<T> Alloc() = 0;
    virtual void Free(const Ref<T>& object) = 0;
};

/// T is SceneObject or a component. An instance belongs to whoever took it, until it is given back. Free instances are
/// switched off, below the pool's parent. A loop over the pool visits the free ones.
template <class T>
class PrefabPool : public IObjectPool<T> {
public:
    /// How instances are made, destroyed and reset. For a function that is missing, the pool does the usual thing.
    struct Functions {
        std::function<Ref<T>(const ObjectTemplate&)> create{};
        std::function<void(T&)> destroy{};
        std::function<void(T&)> reset{};  // called before an instance waits among the free ones
    };

    PrefabPool(const std::string& prefabPath, int size, bool grow, const Ref<SceneObject>& parent,
               Functions functions = {})
        : PrefabPool(grow, parent, std::move(functions)) {
        Fill(PrefabUtils::LoadPrefab(prefabPath), size, "Unable to load PrefabPool object " + prefabPath);
    }
    PrefabPool(std::shared_ptr<ObjectTemplate> prefab, int size, bool grow, const Ref<SceneObject>& parent,
               Functions functions = {})
        : PrefabPool(grow, parent, std::move(functions)) {
        Fill(std::move(prefab), size, "Unable to load PrefabPool object, null prefabObject supplied!");
    }

    bool Grow;  // whether a new instance is made when none is free

    /// Takes a free instance; empty when there is none. The caller must switch it on.
    Ref<T> Alloc() override {
        m_capacity -= static_cast<int>(std::erase(m_objects, Ref<T>()));  // leave out those that somebody has destroyed
        if (m_objects.empty() && Grow) {
            SetCapacity(m_capacity + 1);
        }
        if (m_objects.empty()) {
            return nullptr;
        }
        Ref<T> object = m_objects.back();
        m_objects.pop_back();
        m_highWater = std::max(m_highWater, AllocCount());
        return object;
    }
    void Free(const Ref<T>& object) override {
        ResetObject(*object);
        m_objects.push_back(object);
    }
    /// Destroys the free instances.
    void Reset() { SetCapacity(AllocCount()); }

    /// The number of all instances, free or in use. Only free ones can be taken away.
    int Capacity() const { return m_capacity; }
    void SetCapacity(int capacity) {
        for (; m_prefab && m_capacity < capacity; ++m_capacity) {
            Free(m_functions.create ? m_functions.create(*m_prefab) : Create());
        }
        for (; m_capacity > capacity && !m_objects.empty(); --m_capacity) {
            if (Ref<T> object = m_objects.back()) {
                m_functions.destroy ? m_functions.destroy(*object) : OwnerOf(*object).Destroy();
            }
            m_objects.pop_back();
        }
    }
    int AllocCount() const { return m_capacity - FreeCount(); }
    int FreeCount() const { return static_cast<int>(m_objects.size()); }
    /// The largest number of instances that were in use at once.
    int HighWater() const { return m_highWater; }

    auto begin() const { return m_objects.begin(); }
    /// The loop ends at the first instance that somebody has destroyed.
    auto end() const { return std::ranges::find_if(m_objects, std::logical_not()); }

protected:
    PrefabPool(bool grow, const Ref<SceneObject>& parent, Functions functions)
        : Grow(grow), m_parent(parent), m_functions(std::move(functions)) {}

    void Fill(std::shared_ptr<ObjectTemplate> prefab, int size, std::string_view complaint) {
        m_prefab = std::move(prefab);
        if (!m_prefab) {
            Log::Error(complaint);
        }
        SetCapacity(size);
    }

    std::shared_ptr<ObjectTemplate> m_prefab;

private:
    static SceneObject& OwnerOf(T& object) {
        if constexpr (std::same_as<T, SceneObject>) {
            return object;
        } else {
            return object.Owner();
        }
    }
    Ref<T> Create() const {
        SceneObject& object = m_prefab->Instantiate(m_parent.Get());
        if constexpr (std::same_as<T, SceneObject>) {
            return object;
        } else {
            return object.template FindBelow<T>(Inactive::Include);
        }
    }
    void ResetObject(T& object) const {
        if (m_functions.reset) {
            m_functions.reset(object);
        } else {
            OwnerOf(object).SetActive(false);
            OwnerOf(object).SetParent(m_parent.Get(), Keep::Local);
        }
    }

    Ref<SceneObject> m_parent;
    Functions m_functions;
    std::vector<Ref<T>> m_objects;  // the free instances; the last one is taken first
    int m_capacity = 0;
    int m_highWater = 0;
};

}  // namespace gridlane
