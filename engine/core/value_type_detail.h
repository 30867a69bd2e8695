// How ValueType::Of looks at a type. Nobody else needs this.
#pragma once

#include "engine/core/value_type.h"

namespace engine::detail {

template <class T, template <class...> class Template>
inline constexpr bool kIsA = false;
// Matches templates whose parameters are all types: std::vector<int> is a std::vector, while
// std::array, which takes a number, can't be asked about.
template <template <class...> class Template, class... A>
inline constexpr bool kIsA<Template<A...>, Template> = true;

// Lets PlainRecord ask whether Members would accept a visitor that takes a name and a member; it
// is never meant to do anything with them.
struct AnyVisitor {
    void operator()(auto&&, auto&&) const {}
};
template <class T>
concept PlainRecord = std::is_class_v<T> && !std::derived_from<T, Object> && requires { T::Members(AnyVisitor()); };

// A static length() sets vectors of fixed size apart from std::vector<float>, which has the same
// value_type but no such function.
template <class T>
concept FloatVector = std::is_class_v<T> && std::same_as<typename T::value_type, float> && requires { T::length(); };

/// Lists of everything but bool, whose vector has no addressable elements.
template <class T>
concept AddressableList = kIsA<T, std::vector> && !std::same_as<typename T::value_type, bool>;

template <class T>
void DescribeTarget(ValueType& info) {
    // typeid and dynamic_cast need the complete type, so a mere forward declaration must stop the
    // build here.
    static_assert(sizeof(T) > 0, "Include the header of what the described fields refer to");
    info.targetType = typeid(T);
    if constexpr (requires { typename T::Described; }) {
        info.targetClass = [] { return &T::StaticClass(); };
    }
}

template <class R, class T>
void DescribeReference(ValueType& info) {
    info.kind = ValueType::Kind::Reference;
    DescribeTarget<T>(info);
    info.assign = [](void* value, Object* object) {
        // The cast gives null both for no object and for one of another type, so the object itself
        // is asked, too. No object clears the reference and succeeds; another type leaves it as it
        // was and returns false.
        T* target = dynamic_cast<T*>(object);
        if (target || !object) {
            *static_cast<R*>(value) = target;
        }
        return target || !object;
    };
    // The cast from T to Object also works when T is an interface that doesn't derive from Object.
    info.target = [](const void* value) { return dynamic_cast<Object*>(static_cast<const R*>(value)->Get()); };
}

template <class T>
void DescribeAsset(ValueType& info) {
    info.kind = ValueType::Kind::Asset;
    DescribeTarget<T>(info);
    info.assign = [](void* value, Object* object) {
        std::shared_ptr<T> target = Ref<T>(dynamic_cast<T*>(object)).Share();
        if (target || !object) {
            *static_cast<std::shared_ptr<T>*>(value) = target;
        }
        return target || !object;
    };
    info.target = [](const void* value) -> Object* { return static_cast<const std::shared_ptr<T>*>(value)->get(); };
}

template <class L>
void DescribeList(ValueType& info) {
    info.kind = ValueType::Kind::List;
    info.element = &ValueType::Of<typename L::value_type>();
    info.count = [](const void* list) { return static_cast<const L*>(list)->size(); };
    info.resize = [](void* list, size_t count) { static_cast<L*>(list)->resize(count); };
    // The address holds until the list is resized, and the index must be below the count.
    info.at = [](void* list, size_t index) -> void* { return &(*static_cast<L*>(list))[index]; };
}

template <class T>
void DescribeRecord(ValueType& info) {
    info.kind = ValueType::Kind::Record;
    // Offsets are measured on a real object, so a record needs a default constructor. For an int
    // followed by a float they are 0 and 4.
    static const T sample{};
    T::Members([&]<class M>(std::string_view name, M T::* member) {
        if constexpr (!std::is_function_v<M>) {
            auto offset = reinterpret_cast<const char*>(&(sample.*member)) - reinterpret_cast<const char*>(&sample);
            info.members.push_back({name, ValueType::Of<M>(), static_cast<size_t>(offset)});
        }
    });
}

template <class T>
ValueType DescribeValue() {
    using Kind = ValueType::Kind;
    ValueType info(typeid(T), sizeof(T));
    // The order of the cases matters: bool is an integral type as well, so it must come before
    // Integer. What matches no case keeps Kind::Other.
    if constexpr (std::same_as<T, bool>) {
        info.kind = Kind::Bool;
    } else if constexpr (std::is_integral_v<T>) {
        info.kind = Kind::Integer;
    } else if constexpr (std::is_floating_point_v<T>) {
        info.kind = Kind::Float;
    } else if constexpr (std::same_as<T, std::string>) {
        info.kind = Kind::Text;
    } else if constexpr (NamedEnum<T>) {
        info.kind = Kind::Enum;
        info.enumeration = &TypeOf<T>();
    } else if constexpr (std::same_as<T, EnumValue>) {
        info.kind = Kind::AnyEnum;
    } else if constexpr (std::same_as<T, GUID>) {
        info.kind = Kind::Guid;
    } else if constexpr (FloatVector<T>) {
        info.kind = Kind::Floats;
    } else if constexpr (kIsA<T, Ref>) {
        DescribeReference<T, typename T::Target>(info);
    } else if constexpr (kIsA<T, OptionalRef>) {
        DescribeReference<T, typename T::Target>(info);
        info.isOptional = true;
    } else if constexpr (kIsA<T, std::shared_ptr>) {
        if constexpr (std::derived_from<typename T::element_type, Object>) {
            DescribeAsset<std::remove_const_t<typename T::element_type>>(info);
        }
    } else if constexpr (AddressableList<T>) {
        DescribeList<T>(info);
    } else if constexpr (kIsA<T, Signal>) {
        info.kind = Kind::Signal;
        info.bindings = [](void* signal) -> std::vector<Binding>& { return static_cast<T*>(signal)->bindings; };
        info.copy = [](void* to, const void* from) {
            static_cast<T*>(to)->bindings = static_cast<const T*>(from)->bindings;
        };
    } else if constexpr (PlainRecord<T>) {
        DescribeRecord<T>(info);
    }
    // Runs after the cases, so it would replace the copying of bindings set above if a Signal
    // could be copy assigned.
    if constexpr (std::is_copy_assignable_v<T>) {
        info.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    }
    return info;
}

}  // namespace engine::detail

template <class T>
const engine::ValueType& engine::ValueType::Of() {
    // Made once and kept until the program ends, so that members and elements can point to it.
    // Their descriptions are made during this initialization, which must not come back to the same
    // T: a described record can't have a list of itself as a member.
    static const ValueType info = detail::DescribeValue<T>();
    return info;
}
