// The root of all objects of the game, and the checked handles that watch them.
#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <typeinfo>
#include <utility>

namespace engine {

class ClassInfo;

/// Root of scene objects, components, controllers, records and tables. Scene objects and components belong to the
/// scene; every other object that outlives a call is a std::shared_ptr. Objects live on the main thread, and their last
/// holder must let go of them there, too.
class Object : public std::enable_shared_from_this<Object> {
public:
    Object() = default;
    /// A copy is another object: nobody watches it yet.
    Object(const Object& other) : std::enable_shared_from_this<Object>(other) {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object();

    static const ClassInfo& StaticClass();
    virtual const ClassInfo& Class() const;

protected:
    /// Called when the object's described fields have just been filled from a file or copied.
    virtual void OnAuthored() {}

private:
    friend class AuthoredReader;
    friend class Cloner;
    friend class Watch;
    mutable uint32_t m_watchSlot = 0;  // 0: never watched
};

/// Raised when an empty Ref or Use is used.
class EmptyReference : public std::logic_error {
public:
    using std::logic_error::logic_error;
};
[[noreturn]] void ThrowEmptyReference(const std::type_info& target);

/// Remembers an object's slot in the table of generations; the slot moves on when the object dies.
class Watch {
public:
    Watch() = default;
    explicit Watch(const Object* object) {
        if (object) {
            m_slot = object->m_watchSlot != 0 ? object->m_watchSlot : Reserve(*object);
            m_generation = s_generations[m_slot];
        }
    }
    bool IsAlive() const { return s_generations[m_slot] == m_generation; }

    /// Called at the end of an object's life: from here on all its watches are empty.
    static void End(const Object& object);

private:
    static uint32_t Reserve(const Object& object);

    static uint32_t* s_generations;
    uint32_t m_slot = 0;
    uint32_t m_generation = 1;  // slot 0 stays at generation 0, so an empty watch is never alive
};

/// Watches an object without keeping it alive, also through an interface that it implements. Once the object is gone
/// the Ref is empty, and using it throws.
template <class T>
class Ref {
public:
    using Target = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : m_target(target), m_watch(ObjectOf(target)) {}
    Ref(T& target) : Ref(&target) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const std::shared_ptr<U>& target) : Ref(static_cast<T*>(target.get())) {}
    template <class U>
        requires(std::convertible_to<U*, T*> && !std::same_as<U, T>)
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    /// The object, or null when there is none.
    T* Get() const { return m_watch.IsAlive() ? m_target : nullptr; }
    explicit operator bool() const { return m_watch.IsAlive(); }
    T* operator->() const { return &Checked(); }
    T& operator*() const { return Checked(); }

    /// The object as another class or interface, or null.
    template <class U>
    U* As() const {
        return dynamic_cast<U*>(Get());
    }
    /// Shared ownership of a plain object; null when it is gone or belongs to the scene.
    std::shared_ptr<T> Share() const {
        T* target = Get();
        std::shared_ptr<const Object> object = target ? ObjectOf(target)->weak_from_this().lock() : nullptr;
        return object ? std::shared_ptr<T>(std::move(object), target) : nullptr;
    }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    static const Object* ObjectOf(const T* target) {
        if constexpr (std::derived_from<T, Object>) {
            return target;
        } else {
            return target ? &dynamic_cast<const Object&>(*target) : nullptr;
        }
    }
    T& Checked() const {
        if (!m_watch.IsAlive()) [[unlikely]] {
            ThrowEmptyReference(typeid(T));
        }
        return *m_target;
    }

    T* m_target = nullptr;
    Watch m_watch;
};

/// An authored reference that may stay empty: its presence changes what the game does, so no fallback is built for it.
template <class T>
class OptionalRef : public Ref<T> {
public:
    using Ref<T>::Ref;
};

/// A service that injection fills in. It keeps a plain object alive and only watches one that belongs to the scene.
template <class T>
class Use {
public:
    using Service = T;

    Use() = default;
    Use(std::nullptr_t) {}
    Use(T* service) : m_service(service), m_keep(m_service.Share()) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Use(const std::shared_ptr<U>& service) : m_service(service), m_keep(service) {}

    /// Holds that object if it is a T, else nothing; returns whether it does.
    bool Take(Object* object) {
        m_service = dynamic_cast<T*>(object);
        m_keep = m_service ? object->weak_from_this().lock() : nullptr;
        return static_cast<bool>(m_service);
    }

    T* Get() const { return m_service.Get(); }
    explicit operator bool() const { return static_cast<bool>(m_service); }
    T* operator->() const { return m_service.operator->(); }
    T& operator*() const { return *m_service; }
    friend bool operator==(const Use& a, std::nullptr_t) { return !a; }

private:
    Ref<T> m_service;
    std::shared_ptr<const void> m_keep;
};

}  // namespace engine
