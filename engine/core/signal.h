// What a widget raises when something happens to it: a click, a changed value.
#pragma once

#include <bit>
#include <functional>
#include <string>
#include <tuple>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/param.h"

namespace engine {

/// An authored call: "when clicked, call Open of the shop screen with 3".
struct Binding {
    Ref<Object> target{};
    std::string operation{};
    Param argument{};  // empty: the operation gets what the signal itself carries
};

/// The part of signals that doesn't depend on what they carry.
class SignalBase {
public:
    SignalBase() = default;
    SignalBase(const SignalBase&) = delete;
    SignalBase& operator=(const SignalBase&) = delete;

    /// Remove ends the calls to one listener, RemoveAll those to all that were added by code; authored bindings stay.
    void Remove(const Object* owner);
    void RemoveAll();
    bool IsHeard() const;

    std::vector<Binding> bindings;

protected:
    using Operation = std::array<char, 16>;  // a pointer to a member function, by which Remove finds the listener
    using Call = std::function<void(const void* arguments)>;

    void Add(const Object* owner, const Operation& operation, Call call);
    void Remove(const Object* owner, const Operation& operation);
    /// An error in one listener doesn't keep the others from being called. A listener that is removed meanwhile isn't
    /// called any more, one that is added meanwhile not yet.
    void Raise(const void* arguments, const Param& param);

private:
    struct Listener {
        Ref<const Object> owner;
        Operation operation;
        std::shared_ptr<const Call> call;
    };
    std::vector<Listener> m_listeners;
};

/// Signal<float> changed; changed.Add(this, &VolumePanel::OnVolume); changed.Raise(0.5f);
/// A listener ends with its owner.
template <class... A>
class Signal : public SignalBase {
public:
    template <class Owner, class Class>
        requires std::derived_from<Owner, Class>
    void Add(Owner* owner, void (Class::*method)(A...)) {
        Class* target = owner;
        SignalBase::Add(owner, Id(method), [target, method](const void* arguments) {
            std::apply([&](const A&... values) { (target->*method)(values...); }, Unpack(arguments));
        });
    }
    /// Adds a listener that doesn't need what the signal carries.
    template <class Owner, class Class>
        requires(std::derived_from<Owner, Class> && sizeof...(A) > 0)
    void Add(Owner* owner, void (Class::*method)()) {
        Class* target = owner;
        SignalBase::Add(owner, Id(method), [target, method](const void*) { (target->*method)(); });
    }
    void Add(const Object* owner, std::function<void(A...)> function) {
        SignalBase::Add(owner, {}, [function = std::move(function)](const void* arguments) {
            std::apply(function, Unpack(arguments));
        });
    }
    using SignalBase::Remove;
    template <class Owner, class Class, class... Taken>
    void Remove(Owner* owner, void (Class::*method)(Taken...)) {
        SignalBase::Remove(owner, Id(method));
    }

    void Raise(const A&... values) {
        std::tuple<const A&...> arguments(values...);
        SignalBase::Raise(&arguments, ToParam(values...));
    }

private:
    static const std::tuple<const A&...>& Unpack(const void* arguments) {
        return *static_cast<const std::tuple<const A&...>*>(arguments);
    }
    template <class Class, class... Taken>
    static Operation Id(void (Class::*method)(Taken...)) {
        return std::bit_cast<Operation>(method);
    }
    static Param ToParam() { return {}; }
    template <class T>
    static Param ToParam(const T& value, const auto&...) {
        if constexpr (std::is_constructible_v<Param, const T&>) {
            return Param(value);
        } else {
            return Param::Of(value);
        }
    }
};

}  // namespace engine
