// Hands services to the objects that need them.
#pragma once

#include <memory>
#include <stdexcept>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/injectable.h"

namespace gridlane {

class InjectorException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class IDependencyInjector : public IInjectable {
public:
    /// Fills the injected fields (`Use<IStore> store`) that the object's description lists, its own before inherited
    /// ones. If nobody has bound the type of a field, it raises InjectorException, and the remaining fields stay as
    /// they were.
    virtual void Inject(Object& object) = 0;

    /// The service that is bound under exactly this type, which may be null. Raises InjectorException when nobody has
    /// bound the type.
    template <class T>
    Use<T> GetInstance() const {
        Use<T> service;
        Fill(&service, typeid(T), &engine::detail::Take<T>);
        return service;
    }

protected:
    using Take = bool (*)(void* field, Object* service);
    /// Fills one field, which is a Use of that type.
    virtual void Fill(void* field, std::type_index type, Take take) const = 0;
};

/// An injector that looks first among its own services, then among its parent's. It is itself bound, so that it can be
/// injected.
class LightDependencyInjector : public Object, public IDependencyInjector {
public:
    explicit LightDependencyInjector(LightDependencyInjector* parent = nullptr);

    /// Binds a service under exactly T, in place of the one before: Bind<IStore>(store). A plain object is kept alive,
    /// one that belongs to the scene is only watched.
    template <class T>
    void Bind(const std::type_identity_t<Use<T>>& service) {
        Set(typeid(T), {std::make_shared<Use<T>>(service), &Assign<T>, dynamic_cast<Object*>(service.Get())});
    }

    /// Offers services under their own classes and all their interfaces. They are used where nothing is bound; if
    /// several fit, the first one is. From here on a service that nobody has bound or offered is injected as null,
    /// which is no error. Offered services are only watched, not kept alive.
    void Offer(std::vector<Ref<Object>> services);

    void Inject(Object& object) override;

    /// Injects everything that is bound here, in the order of binding.
    void PostBindings();

protected:
    void Fill(void* field, std::type_index type, Take take) const override;

private:
    struct Binding {
        std::shared_ptr<const void> service;               // a Use<T> of the type that it is bound under
        void (*assign)(void* field, const void* service);  // copies the service to a field of type Use<T>
        Ref<Object> object;
    };
    /// Hashes a type by the address of its name, which is unique in the program. Hashing the text would take most of an
    /// injection's time.
    struct HashOfType {
        size_t operator()(std::type_index type) const { return std::hash<const void*>()(type.name()); }
    };

    template <class T>
    static void Assign(void* field, const void* service) {
        *static_cast<Use<T>*>(field) = *static_cast<const Use<T>*>(service);
    }
    void Set(std::type_index type, Binding binding);
    void FillFromOffer(void* field, std::type_index type, Take take) const;

    Ref<LightDependencyInjector> m_parentInjector;
    std::unordered_map<std::type_index, Binding, HashOfType> m_objects;
    std::vector<std::type_index> m_order;
    std::vector<Ref<Object>> m_offered;
    mutable std::unordered_map<std::type_index, Ref<Object>, HashOfType> m_taken;  // which offered one serves a type
};

}  // namespace gridlane
