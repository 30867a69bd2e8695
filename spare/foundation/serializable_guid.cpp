/*
 * Parses the GUID's text on first request and keeps the result; an empty text leaves the GUID at
 * its default.
 */
#include "spare/foundation/serializable_guid.h"

namespace gridlane {

const GUID& SerializableGuid::Guid() const {
    if (!m_isInitialized && !m_guidString.empty()) {
        m_guid.Set(m_guidString);
        m_isInitialized = true;
    }
    return m_guid;
}

void SerializableGuid::SetGuid(const GUID& guid) {
    m_guid = guid;
    m_guidString = guid.ToString();
    m_isInitialized = true;
}

}  // namespace gridlane
