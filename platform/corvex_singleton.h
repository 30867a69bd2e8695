#pragma once

#include "engine/scene/scene.h"

namespace gridlane {

namespace detail {

/// Makes a component of that class on an object of its own, from the service's template if there is one.
Component& MakeService(const ClassInfo& type);
/// Names the service's object after its class and lets it outlive scene loads.
void KeepService(Component& service);

}  // namespace detail

/// The base of the platform's services: class CorvexStore : public CorvexSingleton<CorvexStore>. Each service is a
/// single component, which is found in the scene or made on first use, and lives until Destroy.
template <class T>
class CorvexSingleton : public Component {
public:
    /// The service, which is made if need be. After Destroy it is empty, until Create is called.
    static Ref<T> Get() {
        if (g_instance) {
            return g_instance;
        }
        g_instance = Scene::Find<T>(Inactive::Skip);
        if (!g_instance && std::exchange(g_bLazyCreate, false)) {
            g_instance = dynamic_cast<T*>(&detail::MakeService(T::StaticClass()));
        }
        if (g_instance) {
            g_bLazyCreate = false;
            detail::KeepService(*g_instance);
        }
        return g_instance;
    }
    static Ref<T> Create() {
        if (!g_instance) {
            g_bLazyCreate = true;
        }
        return T::Get();
    }
    static void Destroy() {
        if (g_instance) {
            // It lives until the end of the frame, but Get must not find it again.
            g_instance->Owner().SetActive(false);
            g_instance->Owner().Destroy();
            g_instance = nullptr;
        }
        g_bLazyCreate = false;
    }
    /// Whether the service exists. This never makes one.
    static bool Exists() { return static_cast<bool>(g_instance); }

    static bool LazyCreate() { return g_bLazyCreate; }
    static void SetLazyCreate(bool lazyCreate) { g_bLazyCreate = lazyCreate; }

    /// Makes this component the instance, unless there is one.
    void SetInstance() {
        if (!g_instance) {
            g_instance = static_cast<T*>(this);
            detail::KeepService(*this);
        }
    }

private:
    static inline Ref<T> g_instance;
    static inline bool g_bLazyCreate = true;
};

}  // namespace gridlane
