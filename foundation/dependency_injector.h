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
    /// ones. One whose type nobody has bound raises InjectorException and leaves the rest as they were.
    virtual void Inject(Object& object) = 0;

    /// What is bound under exactly this type; it may be none. Raises InjectorException when nobody has bound it.
    template <class T>
    Use<T> GetInstance() const {
        Use<T> service;
        Fill(&service, typeid(T), &engine::detail::Take<T>);
        return service;
    }

protected:
    using Take = bool (*)(void* field, Object* service);
    /// `field` is a Use of that type.
    virtual void Fill(void* field, std::type_index type, Take take) const = 0;
};

/// Looks first at what is bound here, then at the parent's. It is itself bound, so that it can be injected.
class LightDependencyInjector : public Object, public IDependencyInjector {
public:
    explicit LightDependencyInjector(LightDependencyInjector* parent = nullptr);

    /// Under exactly T, in place of what was bound before: Bind<IStore>(store). A shared object is kept alive, one of
    /// the scene is watched.
    template <class T>
    void Bind(const std::type_identity_t<Use<T>>& service) {
        Set(typeid(T), {std::make_shared<Use<T>>(service), &Assign<T>, dynamic_cast<Object*>(service.Get())});
    }

    /// These serve under their classes and all their interfaces, wherever nothing is bound; of several the first. From
    /// here on a service that nobody brings is injected as none, and is no error. They are only watched.
    void Offer(std::vector<Ref<Object>> services);

    void Inject(Object& object) override;

    /// Injects everything that is bound here, in the order of binding.
    void PostBindings();

protected:
    void Fill(void* field, std::type_index type, Take take) const override;

private:
    struct Binding {
        std::shared_ptr<const void> service;               // a Use<T> of the type that it is bound under
        void (*assign)(void* field, const void* service);  // to a field of type Use<T>
        Ref<Object> object;
    };
    /// Its name has one address in the program; hashing the text would take most of an injection's time.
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
    mutable std::unordered_map<std::type_index, Ref<Object>, HashOfType> m_taken;  // which of these, by type
};

}  // namespace gridlane
