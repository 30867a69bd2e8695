/*
 * Reads, writes, shows and walks a value of which only an untyped pointer and its ValueType are at
 * hand. Kind decides how the bytes are read, and size tells the widths of numbers apart. ToText
 * leaves texts, GUIDs, references and assets to ToParam, while both read whole numbers and
 * enumerations through ReadInteger. The pointer must be to a value of exactly the described type,
 * as nothing here can check it.
 */
#include "engine/core/value_type.h"

#include <cstring>

#include "engine/core/describe.h"
#include "engine/core/format.h"
#include "engine/core/signal.h"

namespace engine {

ValueType::ValueType(std::type_index valueType, size_t valueSize) : type(valueType), size(valueSize) {}
ValueType::ValueType(ValueType&& other) noexcept = default;
ValueType::~ValueType() = default;

int64_t ValueType::ReadInteger(const void* value) const {
    // Little-endian, like every machine that this runs on: the sign is in the last byte.
    int64_t number = 0;
    std::memcpy(&number, value, size);
    // For a value of 2 bytes, 48 bits are unused: 0xFFFE moves up by 48 and comes back as -2,
    // since the shift to the right copies the sign.
    int unused = static_cast<int>(8 * (sizeof number - size));
    return number << unused >> unused;
}

void ValueType::WriteInteger(void* value, int64_t number) const {
    // Copies the low bytes only, so a number too large for the type loses its upper bits: 300 in
    // one byte becomes 44.
    std::memcpy(value, &number, size);
}

std::string ValueType::ToText(const void* value) const {
    switch (kind) {
        case Kind::Bool:
            return *static_cast<const bool*>(value) ? "True" : "False";
        case Kind::Integer:
            return std::to_string(ReadInteger(value));
        case Kind::Float:
            return size == sizeof(float) ? engine::ToText(*static_cast<const float*>(value))
                                         : engine::ToText(*static_cast<const double*>(value));
        case Kind::Enum: {
            int64_t number = ReadInteger(value);
            std::string_view name = enumeration->NameOf(number);
            return name.empty() ? std::to_string(number) : std::string(name);
        }
        case Kind::Floats: {
            std::string text;
            for (size_t i = 0; i < size / sizeof(float); ++i) {
                text += (i == 0 ? "(" : ", ") + engine::ToText(static_cast<const float*>(value)[i]);
            }
            return text + ")";
        }
        case Kind::Text:
        case Kind::AnyEnum:
        case Kind::Guid:
        case Kind::Reference:
        case Kind::Asset:
            return ToParam(value).ToString();
        case Kind::Record:
        case Kind::List:
        case Kind::Signal:
        case Kind::Other:
            return TypeName(type);
    }
    return {};
}

Param ValueType::ToParam(const void* value) const {
    switch (kind) {
        case Kind::Bool:
            return *static_cast<const bool*>(value);
        case Kind::Integer:
            // Only numbers of 8 bytes stay 64 bits wide in the Param; shorter ones are carried as
            // 32 bits.
            return size == sizeof(int64_t) ? Param(ReadInteger(value))
                                           : Param(static_cast<int32_t>(ReadInteger(value)));
        case Kind::Float:
            // Doubles lose precision here. ToText doesn't take this path for them, so it shows
            // them in full.
            return size == sizeof(float) ? *static_cast<const float*>(value)
                                         : static_cast<float>(*static_cast<const double*>(value));
        case Kind::Text:
            return *static_cast<const std::string*>(value);
        case Kind::Enum:
            return EnumValue(enumeration, static_cast<int32_t>(ReadInteger(value)));
        case Kind::AnyEnum:
            return *static_cast<const EnumValue*>(value);
        case Kind::Guid:
            return *static_cast<const GUID*>(value);
        case Kind::Reference:
        case Kind::Asset:
            return target(value);
        case Kind::Floats:
        case Kind::Record:
        case Kind::List:
        case Kind::Signal:
        case Kind::Other:
            return {};
    }
    return {};
}

void ValueType::VisitReferences(void* value,
                                const std::function<void(const ValueType& type, void* reference)>& change) const {
    if (kind == Kind::Reference) {
        change(*this, value);
    }
    for (const MemberInfo& member : members) {
        // An offset counts from the start of its own record, so the pointer moves along with the
        // description at each level.
        member.type.VisitReferences(static_cast<std::byte*>(value) + member.offset, change);
    }
    for (size_t i = 0; kind == Kind::List && i < count(value); ++i) {
        element->VisitReferences(at(value, i), change);
    }
    if (kind == Kind::Signal) {
        for (Binding& binding : bindings(value)) {
            // What is handed over is the target inside the binding, so it is described as a
            // Ref<Object> and not as the signal.
            change(Of<Ref<Object>>(), &binding.target);
        }
    }
}

}  // namespace engine
