// How describe.h turns a member table into a ClassInfo. Nobody else needs this.
#pragma once

#include <bit>

#include "engine/core/describe.h"

namespace engine {
class Component;
}

namespace engine::detail {

/// Whether a class overrides a hook; Component's own does nothing.
template <class C>
constexpr bool Overrides(void (C::*)()) {
    return !std::same_as<C, Component>;
}

template <class T>
inline constexpr bool kIsUse = false;
template <class T>
inline constexpr bool kIsUse<Use<T>> = true;

/// What FieldInfo::type says of a field.
template <class T>
struct TypeOfField {
    using Type = T;
};
template <class T>
struct TypeOfField<Use<T>> {
    using Type = T;
};

bool Register(const ClassInfo& (*description)());

template <class C>
C& As(Object& object) {
    if constexpr (requires { static_cast<C&>(object); }) {
        return static_cast<C&>(object);
    } else {
        return dynamic_cast<C&>(object);  // Object is a virtual base
    }
}

template <class C, class T>
void* Address(Object& object, const FieldInfo::Member& member) {
    return &(As<C>(object).*std::bit_cast<T C::*>(member));
}

template <class Service>
bool Take(void* field, Object* service) {
    return static_cast<Use<Service>*>(field)->Take(service);
}

/// For the log: something else came than the operation or handler takes.
std::invalid_argument Unexpected(const std::type_info& expected, const Param& got);

/// Turns what an event or template carries into an argument of an operation or a handler. A pointer is null for
/// anything else; all others are an error then.
template <class A>
decltype(auto) Argument(const Param& param) {
    using Value = std::remove_cvref_t<A>;
    if constexpr (std::same_as<Value, Param>) {
        return (param);
    } else if constexpr (std::is_pointer_v<Value>) {
        return param.As<std::remove_cv_t<std::remove_pointer_t<Value>>>();
    } else if constexpr (requires(Value shared) { param.Share<typename Value::element_type>() == shared; }) {
        Value shared = param.Share<typename Value::element_type>();
        if (!shared) {
            throw Unexpected(typeid(typename Value::element_type), param);
        }
        return shared;
    } else {
        auto value = param.As<Value>();
        if (!value) {
            throw Unexpected(typeid(Value), param);
        }
        if constexpr (std::is_reference_v<A> && std::is_pointer_v<decltype(value)>) {
            return static_cast<A>(*value);
        } else {
            return Value(*value);
        }
    }
}

struct Describer {
    ClassInfo& info;

    template <class C, class T>
        requires(!std::is_function_v<T>)
    void operator()(std::string_view name, T C::* member) {
        const ValueType& (*valueType)() = nullptr;
        bool (*take)(void*, Object*) = nullptr;
        if constexpr (kIsUse<T>) {
            take = &Take<typename T::Service>;
        } else {
            valueType = &ValueType::Of<T>;
        }
        info.Add({name, typeid(typename TypeOfField<T>::Type), kIsUse<T>, std::bit_cast<FieldInfo::Member>(member),
                  &Address<C, T>, valueType, take});
    }
    template <class R, class C>
    void operator()(std::string_view name, R (C::*operation)()) {
        info.Add(name, [operation](Object& object, const Param&) { (As<C>(object).*operation)(); });
    }
    template <class R, class C, class A>
    void operator()(std::string_view name, R (C::*operation)(A)) {
        info.Add(name,
                 [operation](Object& object, const Param& param) { (As<C>(object).*operation)(Argument<A>(param)); });
    }
};

template <class C>
ClassInfo Describe(std::string_view name) {
    ClassInfo info(name);
    info.base = &C::DescribedBase::StaticClass();
    if constexpr (std::is_default_constructible_v<C>) {
        info.create = []() -> std::unique_ptr<Object> { return std::make_unique<C>(); };
    }
    info.hooks = C::template OwnFrameHooks<C>();
    C::Members(Describer{info});
    return info;
}

}  // namespace engine::detail
