// The one value that an event, a screen or a named operation carries.
#pragma once

#include <any>
#include <memory>
#include <string>
#include <variant>

#include "engine/core/enum_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace engine {

template <class T, class... Others>
concept IsAnyOf = (std::same_as<T, Others> || ...);

/// Nothing, a bool, a number, a text, an enum value, a GUID, a small struct or an object. Receivers ask for what they
/// expect with As<T>() and get null when it is something else.
class Param {
public:
    // Not inline, because every file that touches an event would compile them again.
    Param() noexcept;
    Param(const Param& other);
    Param(Param&& other) noexcept;
    Param& operator=(const Param& other);
    Param& operator=(Param&& other) noexcept;
    ~Param();

    Param(std::nullptr_t) : Param() {}
    template <std::same_as<bool> B>
    Param(B value) : m_value(value) {}
    Param(int32_t value) : m_value(value) {}
    Param(int64_t value) : m_value(value) {}
    Param(float value) : m_value(value) {}
    Param(std::string value) : m_value(std::move(value)) {}
    Param(std::string_view value) : m_value(std::string(value)) {}
    Param(const char* value) : m_value(std::string(value)) {}
    Param(const GUID& value) : m_value(value) {}
    Param(EnumValue value) : m_value(value) {}
    template <NamedEnum E>
    Param(E value) : m_value(EnumValue(value)) {}

    /// An object, given by its class or by an interface. A plain object is shared, one that belongs to the scene is
    /// watched.
    template <class T>
        requires std::is_polymorphic_v<T>
    Param(T* object) {
        if constexpr (std::derived_from<T, Object>) {
            SetObject(object);
        } else {
            SetObject(dynamic_cast<const Object*>(object));
        }
    }
    template <class T>
        requires std::is_polymorphic_v<T>
    Param(const std::shared_ptr<T>& object) : Param(object.get()) {}
    template <class T>
    Param(const Ref<T>& object) : Param(object.Get()) {}
    template <class T>
    Param(const Use<T>& object) : Param(object.Get()) {}

    /// A small struct or a list, copied once and then shared.
    template <class T>
        requires(std::is_class_v<T> && !std::is_polymorphic_v<T>)
    static Param Of(T value) {
        Param param;
        param.m_value = std::make_shared<const std::any>(std::move(value));
        return param;
    }

    bool IsNone() const;
    explicit operator bool() const { return !IsNone(); }

    /// The value as a T. For objects and interfaces it is a pointer, by the object's real class; for enumerations an
    /// optional value; for all others a pointer to the value. Null or empty when the parameter holds something else;
    /// numbers are never converted.
    template <class T>
    auto As() const {
        if constexpr (std::is_polymorphic_v<T>) {
            return dynamic_cast<T*>(GetObject());
        } else if constexpr (NamedEnum<T>) {
            const EnumValue* value = std::get_if<EnumValue>(&m_value);
            return value ? value->As<T>() : std::optional<T>();
        } else if constexpr (IsAnyOf<T, bool, int32_t, int64_t, float, std::string, EnumValue, GUID>) {
            return std::get_if<T>(&m_value);
        } else {
            const auto* boxed = std::get_if<std::shared_ptr<const std::any>>(&m_value);
            return boxed ? std::any_cast<T>(boxed->get()) : static_cast<const T*>(nullptr);
        }
    }
    /// Shared ownership of a plain object; null for anything else.
    template <class T>
    std::shared_ptr<T> Share() const {
        return Ref<T>(As<T>()).Share();
    }
    template <class T>
    T ValueOr(T otherwise) const {
        auto value = As<T>();
        return value ? *value : otherwise;
    }

    /// The object that it carries, or null.
    Object* GetObject() const;

    /// For logs: the value, or the class of the object.
    std::string ToString() const;

    /// Objects are equal if they are the same one, structs if they are the same shared copy, all others by value.
    friend bool operator==(const Param& a, const Param& b);

private:
    void SetObject(const Object* object);

    std::variant<std::monostate, bool, int32_t, int64_t, float, std::string, EnumValue, GUID,
                 std::shared_ptr<const std::any>, std::shared_ptr<Object>, Ref<Object>>
        m_value;
};

}  // namespace engine
