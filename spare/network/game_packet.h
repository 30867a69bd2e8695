// Packets whose number says what they are for.
#pragma once

#include <iosfwd>
#include <vector>

#include "spare/network/payload_serializers.h"

namespace gridlane {

class GamePacket {
public:
    // The two serializers are independent, and either may be null: a packet without a deserializer
    // keeps its payload when it is read.
    explicit GamePacket(uint8_t opCode, std::shared_ptr<IGamePacketPayloadSerializer> serializer = nullptr,
                        std::shared_ptr<IGamePacketPayloadDeserializer> deserializer = nullptr)
        : m_opCode(opCode),
          m_payloadSerializer(std::move(serializer)),
          m_payloadDeserializer(std::move(deserializer)) {}

    uint8_t OpCode() const { return m_opCode; }
    void SetPayload(Param payload) { m_payload = std::move(payload); }
    const Param& GetPayload() const { return m_payload; }

    /// Writes or reads only the payload. Without a serializer nothing is written.
    void Serialize(std::ostream& writer) const;
    void Deserialize(std::istream& reader);

private:
    uint8_t m_opCode;
    // Starts empty; SetPayload or Deserialize fills it, and until then Serialize writes nothing.
    Param m_payload;
    std::shared_ptr<IGamePacketPayloadSerializer> m_payloadSerializer;
    std::shared_ptr<IGamePacketPayloadDeserializer> m_payloadDeserializer;
};

/// The numbers are the characters "0" to "6".
NAMED_ENUM(InternalOpCodes, uint8_t, OPEN_TRANSPORT = 48, CLOSE_TRANSPORT, PING, PONG, MESSAGE, UPGRADE, NOOP)

struct HandshakeData {
    std::string sid{};
    std::vector<std::string> upgrades{};
    int pingTimeout = 0;
    int pingInterval = 0;

    MEMBERS(HandshakeData, sid, upgrades, pingTimeout, pingInterval)
};

class OpenPacket : public GamePacket {
public:
    // Makes the serializer first, because the private constructor has to pass the same object on
    // twice.
    OpenPacket() : OpenPacket(std::make_shared<JsonPayloadSerializer<HandshakeData>>()) {}

private:
    // One object serves both directions, as JsonPayloadSerializer implements both interfaces; the
    // packet's two pointers share it.
    explicit OpenPacket(const std::shared_ptr<JsonPayloadSerializer<HandshakeData>>& serializer)
        : GamePacket(static_cast<uint8_t>(InternalOpCodes::OPEN_TRANSPORT), serializer, serializer) {}
};

class PingPacket : public GamePacket {
public:
    // Counting on from 48, PING is 50, the character "2". No serializers are given, so even a
    // payload set by hand isn't written.
    PingPacket() : GamePacket(static_cast<uint8_t>(InternalOpCodes::PING)) {}
};

class PongPacket : public GamePacket {
public:
    // PONG is 51, the character "3".
    PongPacket() : GamePacket(static_cast<uint8_t>(InternalOpCodes::PONG)) {}
};

}  // namespace gridlane
