/*
 * Finds a type by its name when first asked and keeps the pointer; a failed lookup is repeated on
 * the next call.
 */
#include "spare/foundation/serializable_type.h"

namespace gridlane {

template <class Info>
const Info* SerializableType<Info>::Type() const {
    if (!IsSet()) {
        throw TypeUnsetException("Cannot get the type of a SerializableType if the type is unset.");
    }
    if (!m_type) {
        m_type = Info::Find(m_typeName);
    }
    return m_type;
}

// Type() is defined here and not in the header, so each Info in use needs such a line.
template class SerializableType<ClassInfo>;
template class SerializableType<EnumType>;

}  // namespace gridlane
