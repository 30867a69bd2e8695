#include "network/formatters/record_formatter.h"

namespace gridlane {

void RecordFormatter::Add(std::string_view key, const Record& sample, const void* value, ReadFunction read,
                          WriteFunction write) {
    auto offset = static_cast<const char*>(value) - reinterpret_cast<const char*>(&sample);
    m_members.push_back({key, static_cast<size_t>(offset), read, write});
}

void RecordFormatter::Inherit(const RecordFormatter& base) {
    m_members.insert(m_members.end(), base.m_members.begin(), base.m_members.end());
}

std::shared_ptr<Record> RecordFormatter::Read(JsonReader& json) const {
    if (json.ReadNull()) {
        return nullptr;
    }
    if (!m_guardedName.empty()) {
        return ReadGuarded(json);
    }
    std::shared_ptr<Record> record = m_create();
    ReadMembers(json, *record);
    return record;
}

std::shared_ptr<Record> RecordFormatter::ReadGuarded(JsonReader& json) const {
    JsonReader start = json;
    std::shared_ptr<Record> record = m_create();
    try {
        ReadMembers(json, *record);
        return record;
    } catch (const RecordError&) {
        const auto& id = *static_cast<const OptionalText*>(m_members[Find("id", 0)].In(*record));
        json = start;
        json.Skip();  // raises its own error when this is no JSON at all
        Log::Exception(fmt::format("{} failed to deserialize for id: {} with exception", m_guardedName, *id));
        return nullptr;
    }
}

void RecordFormatter::ReadMembers(JsonReader& json, Record& record) const {
    json.BeginObject();
    size_t expected = 0;
    while (json.ReadKey()) {
        size_t index = Find(json.Key(), expected);
        if (index == m_members.size()) {
            json.Skip();
            continue;
        }
        m_members[index].read(json, m_members[index].In(record));
        expected = index + 1;
    }
    if (!record.IsComplete()) {
        json.Fail("a complete record");
    }
}

size_t RecordFormatter::Find(std::string_view key, size_t expected) const {
    for (size_t i = expected; i < m_members.size(); ++i) {
        if (m_members[i].key == key) {
            return i;
        }
    }
    for (size_t i = 0; i < expected; ++i) {
        if (m_members[i].key == key) {
            return i;
        }
    }
    return m_members.size();
}

void RecordFormatter::Write(std::string& json, const Record& record) const {
    char separator = '{';
    for (const Member& member : m_members) {
        json += separator;
        json += '"';
        json += member.key;
        json += "\":";
        member.write(json, member.In(record));
        separator = ',';
    }
    json += '}';
}

std::string WriteRecord(const Record& record) {
    std::string json;
    record.Formatter().Write(json, record);
    return json;
}

void WriteRecord(std::string& json, const Record* record) {
    if (record) {
        record->Formatter().Write(json, *record);
    } else {
        json += "null";
    }
}

}  // namespace gridlane
