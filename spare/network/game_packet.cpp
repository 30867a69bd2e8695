/*
 * Passes the payload between a packet and a stream through the packet's serializers.
 */
#include "spare/network/game_packet.h"

#include <istream>
#include <iterator>
#include <ostream>

namespace gridlane {

void GamePacket::Serialize(std::ostream& writer) const {
    if (m_payload && m_payloadSerializer) {
        writer << m_payloadSerializer->SerializePayload(m_payload);
    }
}

void GamePacket::Deserialize(std::istream& reader) {
    // Reads up to the end of the stream, even when there is no deserializer and the old payload
    // stays.
    std::string bytes(std::istreambuf_iterator<char>(reader), {});
    if (m_payloadDeserializer) {
        m_payload = m_payloadDeserializer->DeserializePayload(bytes);
    }
}

}  // namespace gridlane
