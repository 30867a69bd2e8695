// A GUID as authored data holds it: a text that is read when the value is first asked for.
#pragma once

#include <string>

#include "engine/core/guid.h"
#include "engine/core/members.h"

namespace gridlane {

class SerializableGuid {
public:
    SerializableGuid() = default;
    SerializableGuid(const GUID& guid) { SetGuid(guid); }
    /// Takes the text as it stands in the data. If it is no GUID, FormatError is raised only when the value is asked
    /// for.
    explicit SerializableGuid(std::string guidString) : m_guidString(std::move(guidString)) {}

    const GUID& Guid() const;
    void SetGuid(const GUID& guid);
    bool IsInitialized() const { return m_isInitialized; }

    operator const GUID&() const { return Guid(); }
    std::string ToString() const { return Guid().ToString(); }
    friend bool operator==(const SerializableGuid& a, const SerializableGuid& b) { return a.Guid() == b.Guid(); }

    MEMBERS(SerializableGuid, m_guidString)

private:
    std::string m_guidString;
    mutable GUID m_guid;
    mutable bool m_isInitialized = false;
};

}  // namespace gridlane

template <>
struct std::hash<gridlane::SerializableGuid> {
    size_t operator()(const gridlane::SerializableGuid& guid) const { return std::hash<engine::GUID>()(guid.Guid()); }
};
