// A type as authored data names it.
#pragma once

#include <stdexcept>
#include <string>

#include "engine/core/describe.h"

namespace gridlane {

class TypeUnsetException : public std::logic_error {
public:
    using std::logic_error::logic_error;
};

/// `Info` is ClassInfo for a described class, or EnumType for an enumeration.
template <class Info>
class SerializableType {
public:
    SerializableType() = default;
    SerializableType(const Info& type) : m_typeName(NameOf(type)), m_type(&type) {}
    explicit SerializableType(std::string typeName) : m_typeName(std::move(typeName)) {}

    bool IsSet() const { return !m_typeName.empty(); }
    /// The type of that name; null when there is none. Raises TypeUnsetException when no name is set.
    const Info* Type() const;

    MEMBERS(SerializableType, m_typeName)

private:
    static std::string NameOf(const ClassInfo& type) { return std::string(type.name); }
    static std::string NameOf(const EnumType& type) { return type.Name(); }

    std::string m_typeName;
    mutable const Info* m_type = nullptr;
};

}  // namespace gridlane
