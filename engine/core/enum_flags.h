// Enumerations whose values are bits.
#pragma once

#include <type_traits>

namespace engine {

/// Whether any of the wanted bits is set.
template <class E>
    requires std::is_enum_v<E>
constexpr bool HasAny(E flags, E wanted) {
    return (static_cast<std::underlying_type_t<E>>(flags) & static_cast<std::underlying_type_t<E>>(wanted)) != 0;
}

}  // namespace engine

/// Put it below an enumeration: ENUM_FLAGS(ProfileFlags) lets its values be joined and masked.
#define ENUM_FLAGS(Type)                                                     \
    constexpr Type operator|(Type a, Type b) {                               \
        return static_cast<Type>(static_cast<int>(a) | static_cast<int>(b)); \
    }                                                                        \
    constexpr Type operator&(Type a, Type b) {                               \
        return static_cast<Type>(static_cast<int>(a) & static_cast<int>(b)); \
    }                                                                        \
    constexpr Type operator~(Type a) {                                       \
        return static_cast<Type>(~static_cast<int>(a));                      \
    }
