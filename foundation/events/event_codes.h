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

/// Can a T be handed over as a Base? An object counts as each of its classes. This is asked for every code of an
/// enumeration, so it must be quick to compile.
template <class T, class Base>
inline constexpr bool kIsA = requires(T* object, void (*take)(Base*)) { take(object); };
template <class T>
inline constexpr bool kIsA<T, Anything> = true;

/// May an event that is declared with `Declared` be routed with a T?
template <class T>
struct Carries {
    template <class... Declared>
    static constexpr bool kWith = sizeof...(Declared) == 0 ? std::is_same_v<T, Nothing> : (kIsA<T, Declared> || ...);
};

/// May a handler take what an event carries as a T? Then it must always be one.
template <class T>
struct IsTakenAs {
    template <class... Declared>
    static constexpr bool kWith = sizeof...(Declared) > 0 && (kIsA<Declared, T> && ...);
};
/// A pointer is null for whatever else the event carries, and for objects of another class.
template <class T>
struct IsTakenAs<T*> {
    template <class... Declared>
    static constexpr bool kWith = ((kIsA<Declared, T> || kIsA<T, Declared>) || ...);
};
/// What has a code has no name.
struct IsTakenByName {
    template <class...>
    static constexpr bool kWith = false;
};

/// What the compiler is asked about a handler with these arguments. Nothing if it doesn't mind what comes.
template <class... A>
struct QuestionOf : std::type_identity<void> {};
template <class A>
struct QuestionOf<A> : std::type_identity<IsTakenAs<std::remove_cvref_t<A>>> {};
template <class T>
struct QuestionOf<const std::shared_ptr<T>&> : QuestionOf<T> {};
template <>
struct QuestionOf<const Param&> : std::type_identity<void> {};
template <class... A>
struct QuestionOf<EnumValue, A...> : QuestionOf<A...> {};
template <class... A>
struct QuestionOf<const std::string&, A...> : std::type_identity<IsTakenByName> {};

void ThisEventCarriesSomethingElse();  // only named in the compiler's message

}  // namespace detail

/// A code of which the compiler has asked a question. One that is only known when the program runs comes as an
/// EnumValue, and nobody is asked.
template <class Question>
class CheckedCode {
public:
    template <engine::NamedEnum E>
    consteval CheckedCode(E code) : m_typeOf(&TypeOf<E>), m_number(static_cast<int32_t>(code)) {
        if constexpr (!std::is_void_v<Question> && requires { IsTrue(Question(), code); }) {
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
class CodesFor : public std::vector<EnumValue> {
public:
    CodesFor(std::initializer_list<CheckedCode<typename detail::QuestionOf<A...>::type>> codes) {
        for (EnumValue code : codes) {
            push_back(code);
        }
    }
    explicit CodesFor(std::vector<EnumValue> codes) : vector(std::move(codes)) {}
};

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
