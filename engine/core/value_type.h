// What is known at run time of a described field's type, so that templates can fill it and reports can show it.
#pragma once

#include <functional>
#include <glm/fwd.hpp>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"
#include "engine/core/param.h"

namespace engine {

class ClassInfo;
class ValueType;
struct Binding;
template <class... A>
class Signal;

/// One member of a plain record.
struct MemberInfo {
    std::string_view name;
    const ValueType& type;
    size_t offset;
};

class ValueType {
public:
    enum class Kind : uint8_t {
        Other,  // nothing can be done with it
        Bool,
        Integer,  // of `size` bytes
        Float,    // of `size` bytes
        Text,
        Enum,     // of `size` bytes
        AnyEnum,  // an EnumValue
        Guid,
        Floats,  // a vector, point or rotation: `size` bytes of floats
        Record,
        List,
        Reference,  // a Ref to an object of the scene
        Asset,      // a shared_ptr to something loaded by name
        Signal      // with the calls that are bound to it
    };

    ValueType(std::type_index valueType, size_t valueSize);
    ValueType(ValueType&& other) noexcept;
    ~ValueType();

    Kind kind = Kind::Other;
    std::type_index type;  // of the value itself
    size_t size;
    bool isOptional = false;  // an OptionalRef: no fallback is built for it
    const EnumType* enumeration = nullptr;
    std::vector<MemberInfo> members;     // of a record
    const ValueType* element = nullptr;  // of a list

    size_t (*count)(const void* list) = nullptr;
    void (*resize)(void* list, size_t count) = nullptr;
    void* (*at)(void* list, size_t index) = nullptr;

    /// For references and assets: makes the value refer to an object. Returns false, and changes nothing, when the
    /// object is of another type.
    bool (*assign)(void* value, Object* object) = nullptr;
    Object* (*target)(const void* value) = nullptr;
    std::type_index targetType = typeid(void);
    const ClassInfo* (*targetClass)() = nullptr;  // null for interfaces

    std::vector<Binding>& (*bindings)(void* signal) = nullptr;

    /// Copies a value; null for types that can't be copied. Of a signal only the authored bindings are copied.
    void (*copy)(void* to, const void* from) = nullptr;
    /// Calls `change` for every reference in the value: its own, or those in its members, elements and bindings.
    void VisitReferences(void* value, const std::function<void(const ValueType& type, void* reference)>& change) const;

    /// Each type has one description, made when it is first asked for.
    template <class T>
    static const ValueType& Of();

    /// Both work for whole numbers and enumerations of any size.
    int64_t ReadInteger(const void* value) const;
    void WriteInteger(void* value, int64_t number) const;

    /// The value for logs and reports: numbers in their shortest form, True and False, names of enumeration values, the
    /// class of an object.
    std::string ToText(const void* value) const;
    /// The value as a Param; empty for types that a Param can't carry.
    Param ToParam(const void* value) const;
};

}  // namespace engine

#include "engine/core/value_type_detail.h"
