// The codes of events, each declared together with what it carries, so that the compiler checks both ends.
#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/core/param.h"

namespace gridlane {

/// In the list of what an event carries: it may also come alone.
struct Nothing {};
/// The event carries whatever its receivers understand, and they find out for themselves.
struct Anything {};

namespace detail {

/// What a routed value counts as: an object by its class, a text as std::string.
template <class T>
struct CarriedType {
    using Type = T;
};
template <class T>
    requires(!std::is_polymorphic_v<T> && std::convertible_to<T, std::string_view>)
struct CarriedType<T> {
    using Type = std::string;
};
template <class T>
struct CarriedType<T*> : std::conditional_t<std::same_as<std::remove_const_t<T>, char>, std::type_identity<std::string>,
                                            std::type_identity<std::remove_const_t<T>>> {
    using Type = typename CarriedType::type;
};
template <class T>
struct CarriedType<std::shared_ptr<T>> : CarriedType<T*> {};
template <class T>
struct CarriedType<Ref<T>> : CarriedType<T*> {};
template <class T>
struct CarriedType<Use<T>> : CarriedType<T*> {};

template <class T, class Base>
inline constexpr bool kIsA = std::same_as<T, Base> || (std::is_class_v<T> && std::convertible_to<T*, Base*>);

/// May an event that is declared with `Declared` be routed with a T?
template <class T>
struct Carries {
    template <class... Declared>
    static constexpr bool kWith =
        sizeof...(Declared) == 0 ? std::same_as<T, Nothing>
                                 : ((kIsA<T, Declared> || std::same_as<Declared, Anything>) || ...);
};

/// May a handler's argument take it? A pointer is null for whatever else the event carries, or another class.
template <class A, class... Declared>
inline constexpr bool kTakes = sizeof...(Declared) > 0 && (kIsA<Declared, std::remove_cvref_t<A>> && ...);
template <class T, class... Declared>
inline constexpr bool kTakes<T*, Declared...> = ((kIsA<Declared, T> || Carries<T>::template kWith<Declared>) || ...);
template <class T, class... Declared>
inline constexpr bool kTakes<const std::shared_ptr<T>&, Declared...> = kTakes<T&, Declared...>;
template <class... Declared>
inline constexpr bool kTakes<const Param&, Declared...> = true;
template <class... Declared>
inline constexpr bool kTakes<EnumValue, Declared...> = true;
template <class... Declared>
inline constexpr bool kTakes<const std::string&, Declared...> = true;  // the name of an event without a code

template <class... A>
struct IsTakenBy {
    template <class... Declared>
    static constexpr bool kWith = (kTakes<A, Declared...> && ...);
};

void ThisEventCarriesSomethingElse();  // only named in the compiler's message

}  // namespace detail

/// A code of which the compiler has asked a question. One that is only known when the program runs comes as an
/// EnumValue, and nobody is asked.
template <class Question>
class CheckedCode {
public:
    template <engine::NamedEnum E>
    consteval CheckedCode(E code) : m_typeOf(&TypeOf<E>), m_number(static_cast<int32_t>(code)) {
        if constexpr (requires { IsTrue(Question(), code); }) {
            if (!IsTrue(Question(), code)) {
                detail::ThisEventCarriesSomethingElse();
            }
        }
    }
    CheckedCode(EnumValue code) : m_type(code.type), m_number(code.value) {}

    operator EnumValue() const { return {m_type ? m_type : &m_typeOf(), m_number}; }

private:
    const EnumType* m_type = nullptr;
    const EnumType& (*m_typeOf)() = nullptr;
    int32_t m_number;
};

/// What a value must be routed by, and what a handler may subscribe to.
template <class T>
using CodeFor = CheckedCode<detail::Carries<typename detail::CarriedType<std::decay_t<T>>::Type>>;
template <class... A>
using CodesFor = std::vector<CheckedCode<detail::IsTakenBy<A...>>>;

}  // namespace gridlane

/// EVENT_CODES(DoorCode, (Opened, 3, Door) (Locked, 4) (Knock, 5, Visitor, Nothing)) declares a NAMED_ENUM, and with
/// each code what it carries: nothing, one thing, or one of several.
#define EVENT_CODES(Type, codes)                                                    \
    GRIDLANE_EVENT_ENUM(Type, int, GRIDLANE_EVENT_END(GRIDLANE_EVENT_CODE_A codes)) \
    template <class Question>                                                       \
    consteval bool IsTrue(Question, Type code) {                                    \
        using Code = Type;                                                          \
        switch (code) { GRIDLANE_EVENT_END(GRIDLANE_EVENT_CASE_A codes) }           \
        return false;                                                               \
    }

// Each row writes its part and the name of the macro for the next row.
#define GRIDLANE_EVENT_ENUM(Type, Underlying, ...) NAMED_ENUM(Type, Underlying, __VA_ARGS__)
#define GRIDLANE_EVENT_CODE_A(name, number, ...) name = number, GRIDLANE_EVENT_CODE_B
#define GRIDLANE_EVENT_CODE_B(name, number, ...) name = number, GRIDLANE_EVENT_CODE_A
#define GRIDLANE_EVENT_CODE_A_END
#define GRIDLANE_EVENT_CODE_B_END
#define GRIDLANE_EVENT_CASE_A(name, number, ...)      \
    case Code::name:                                  \
        return Question::template kWith<__VA_ARGS__>; \
        GRIDLANE_EVENT_CASE_B
#define GRIDLANE_EVENT_CASE_B(name, number, ...)      \
    case Code::name:                                  \
        return Question::template kWith<__VA_ARGS__>; \
        GRIDLANE_EVENT_CASE_A
#define GRIDLANE_EVENT_CASE_A_END
#define GRIDLANE_EVENT_CASE_B_END
#define GRIDLANE_EVENT_END(...) GRIDLANE_EVENT_END_(__VA_ARGS__)
#define GRIDLANE_EVENT_END_(...) __VA_ARGS__##_END
