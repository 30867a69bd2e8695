// These turn the content of a packet or a saved text into bytes and back.
#pragma once

#include <string>

#include "engine/core/member_json.h"
#include "engine/core/param.h"
#include "foundation/guid_json.h"

namespace gridlane {

class IGamePacketPayloadSerializer {
public:
    virtual ~IGamePacketPayloadSerializer() = default;
    virtual std::string SerializePayload(const Param& payload) = 0;
};

class IGamePacketPayloadDeserializer {
public:
    virtual ~IGamePacketPayloadDeserializer() = default;
    virtual Param DeserializePayload(const std::string& bytes) = 0;
};

/// Writes a text as UTF-8.
class StringPayloadSerializer : public IGamePacketPayloadSerializer, public IGamePacketPayloadDeserializer {
public:
    std::string SerializePayload(const Param& payload) override { return payload.ValueOr<std::string>(""); }
    Param DeserializePayload(const std::string& bytes) override { return bytes; }
};

/// Writes any struct that Json can hold as JSON. Reading a text that is no such JSON raises Json::exception.
template <class T>
class JsonPayloadSerializer : public IGamePacketPayloadSerializer, public IGamePacketPayloadDeserializer {
public:
    std::string SerializePayload(const Param& payload) override { return Serialize(*payload.As<T>()); }
    Param DeserializePayload(const std::string& bytes) override { return Param::Of(Deserialize(bytes)); }

    std::string Serialize(const T& payload) { return m_json = Json(payload).dump(); }
    T Deserialize(const std::string& text) const { return Json::parse(text).get<T>(); }
    /// The JSON of the object that was serialized last.
    const std::string& GetSerializedObjectAsJsonString() const { return m_json; }

private:
    std::string m_json;
};

}  // namespace gridlane
