/*
 * Turns the authored names of an enumeration and its member into a value, and a value back into
 * names. The result is kept beside the type it was read for, so the text is parsed again only when
 * the type differs.
 */
#include "spare/foundation/serializable_enum.h"

#include <ranges>

#include "engine/core/trimmed.h"
#include "foundation/text/parse.h"

namespace gridlane {

namespace {

/// The value that a text means: a name, several names of a flags enumeration with commas between, or a number.
int32_t ValueOf(const EnumType& type, const std::string& text) {
    // Splitting an empty text yields no parts, so without this check it would pass as the value 0.
    if (text.empty()) {
        throw FormatError("No member of " + type.Name() + " is named");
    }
    int32_t value = 0;
    for (auto part : std::views::split(text, ',')) {
        std::string name(Trimmed({part.begin(), part.end()}));
        if (std::optional<int64_t> member = type.ValueOf(name)) {
            // Parts are combined bit by bit: members with the values 1 and 4 give 5.
            value |= static_cast<int32_t>(*member);
        } else if (std::optional<int32_t> number = Parse<int32_t>(name)) {
            value |= *number;
        } else {
            throw FormatError("'" + name + "' is no member of " + type.Name());
        }
    }
    return value;
}

}  // namespace

EnumValue SerializableEnum::Enum() const {
    const EnumType* type = Type();
    if (!type) {
        throw FormatError("The enumeration of '" + m_enumStringName + "' is not known");
    }
    if (m_enum.type != type) {
        m_enum = {type, ValueOf(*type, m_enumStringName)};
    }
    return m_enum;
}

void SerializableEnum::SetEnum(EnumValue code) {
    m_enumType = *code.type;
    m_enum = code;
    std::string_view name = code.type->NameOf(code.value);
    // A value without a name is kept as a decimal number, which ValueOf can read back.
    m_enumStringName = name.empty() ? std::to_string(code.value) : name;
}

}  // namespace gridlane
