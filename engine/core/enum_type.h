// Enumerations that know the names of their values, for logs, templates, design sheets and stored texts.
#pragma once

#include <atomic>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace engine {

/// The names and numbers of one enumeration. There is one object for each, so its address identifies the enumeration.
class EnumType {
public:
    struct Entry {
        std::string name;
        int64_t value;
    };

    /// `list` is the enumeration's own source text: "None = 0, Free, Cash = 5". Values may name earlier ones and
    /// use `|`, `<<` and a leading minus. A trailing underscore (a name that C++ reserves) is dropped.
    EnumType(std::string_view name, std::string_view list);

    const std::string& Name() const { return m_name; }
    /// In the order of declaration.
    const std::vector<Entry>& Entries() const { return m_entries; }
    /// The first name declared for the value; empty when it has none.
    std::string_view NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;
    std::optional<int64_t> ValueOfAnyCase(std::string_view name) const;

    /// The enumeration of that name, "UIEventCode" or "Camera.Clear"; null when there is none.
    static const EnumType* Find(std::string_view name);

private:
    int64_t Evaluate(std::string_view expression) const;

    std::string m_name;
    std::vector<Entry> m_entries;
    std::vector<uint32_t> m_byValue;
    std::vector<uint32_t> m_byName;
};

/// What the program holds of an enumeration until its names are first asked for. Plain data, because every file that
/// sees the enumeration contains it.
struct EnumSource {
    const char* name;
    const char* list;
    const std::type_info* inClass = nullptr;  // the enumeration's own type, when it is declared in a class
    std::atomic<const EnumType*> made{nullptr};
    EnumSource* next = nullptr;  // the next in the list that EnumType::Find searches

    const EnumType& Get() {
        const EnumType* type = made.load(std::memory_order_acquire);
        return type ? *type : Make();
    }
    const EnumType& Make();
    std::string FullName() const;
    bool MakeFindable();
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) {
    { EnumTypeOf(e) } -> std::same_as<const EnumType&>;
};

template <NamedEnum E>
const EnumType& TypeOf() {
    return EnumTypeOf(E{});
}

/// The value's name, or its number when it has none.
template <NamedEnum E>
std::string ToText(E value) {
    std::string_view name = TypeOf<E>().NameOf(static_cast<int64_t>(value));
    return name.empty() ? std::to_string(static_cast<int64_t>(value)) : std::string(name);
}

template <NamedEnum E>
std::optional<E> EnumFromText(std::string_view name) {
    std::optional<int64_t> value = TypeOf<E>().ValueOf(name);
    return value ? std::optional<E>(static_cast<E>(*value)) : std::nullopt;
}

/// A value of any enumeration, with its type. Equal numbers of two enumerations are different values.
struct EnumValue {
    const EnumType* type = nullptr;
    int32_t value = 0;

    EnumValue() = default;
    EnumValue(const EnumType* enumType, int32_t number) : type(enumType), value(number) {}
    template <NamedEnum E>
    EnumValue(E e) : type(&TypeOf<E>()), value(static_cast<int32_t>(e)) {}

    template <NamedEnum E>
    bool Is() const {
        return type == &TypeOf<E>();
    }
    template <NamedEnum E>
    std::optional<E> As() const {
        return Is<E>() ? std::optional<E>(static_cast<E>(value)) : std::nullopt;
    }
    friend bool operator==(const EnumValue&, const EnumValue&) = default;
};

/// "GameEventCode.Login" for logs.
std::string ToText(EnumValue value);

}  // namespace engine

template <>
struct std::hash<engine::EnumValue> {
    size_t operator()(const engine::EnumValue& v) const noexcept {
        return (reinterpret_cast<uintptr_t>(v.type) >> 4) * 0x9E3779B97F4A7C15ull +
               static_cast<uint32_t>(v.value) * 0xD6E8FEB86659FD93ull;
    }
};

/// NAMED_ENUM(Colour, int, Red, Green = 5, Blue) declares `enum class Colour : int` together with its names.
#define NAMED_ENUM(Type, Underlying, ...)                                      \
    enum class Type : Underlying { __VA_ARGS__ };                              \
    inline constinit ::engine::EnumSource kNamesOf##Type{#Type, #__VA_ARGS__}; \
    inline const bool kIsNamed##Type = kNamesOf##Type.MakeFindable();          \
    inline const ::engine::EnumType& EnumTypeOf(Type) {                        \
        return kNamesOf##Type.Get();                                           \
    }

/// The same inside a class. Its name begins with that of the class and a point.
#define NAMED_ENUM_IN_CLASS(Type, Underlying, ...)                                                   \
    enum class Type : Underlying { __VA_ARGS__ };                                                    \
    static inline constinit ::engine::EnumSource kNamesOf##Type{#Type, #__VA_ARGS__, &typeid(Type)}; \
    static inline const bool kIsNamed##Type = kNamesOf##Type.MakeFindable();                         \
    friend const ::engine::EnumType& EnumTypeOf(Type) {                                              \
        return kNamesOf##Type.Get();                                                                 \
    }
