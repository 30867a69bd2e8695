// An event code as authored data holds it: by the names of its enumeration and its member, so that renumbering doesn't
// change what was meant.
#pragma once

#include <string>

#include "spare/foundation/serializable_type.h"

namespace gridlane {

/// In a template: "m_eventCode": [["UIEventCode"], "BackButton"].
class SerializableEnum {
public:
    SerializableEnum() = default;
    SerializableEnum(EnumValue code) { SetEnum(code); }
    SerializableEnum(std::string typeName, std::string memberName)
        : m_enumType(std::move(typeName)), m_enumStringName(std::move(memberName)) {}

    bool HasValue() const { return !m_enumStringName.empty(); }
    /// Without an enumeration both raise TypeUnsetException; a name that is no member of it raises FormatError.
    EnumValue Enum() const;
    const EnumType* Type() const { return m_enumType.Type(); }
    void SetEnum(EnumValue code);

    MEMBERS(SerializableEnum, m_enumType, m_enumStringName)

private:
    SerializableType<EnumType> m_enumType;
    std::string m_enumStringName;
    mutable EnumValue m_enum;
};

}  // namespace gridlane
