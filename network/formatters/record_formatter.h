// Reads the server's answers into records and writes records as JSON, both from the records' member tables.
#pragma once

#include "network/formatters/json_reader.h"
#include "network/records/record.h"

namespace gridlane {

/// Reads and writes one kind of record.
class RecordFormatter {
public:
    using CreateFunction = std::shared_ptr<Record> (*)();
    using ReadFunction = void (*)(JsonReader& json, void* value);
    using WriteFunction = void (*)(std::string& json, const void* value);

    /// With a guarded name, a broken record is logged under that name and becomes null, so that it doesn't spoil the
    /// long list in which it comes.
    RecordFormatter(CreateFunction create, std::string_view guardedName)
        : m_create(create), m_guardedName(guardedName) {}

    /// Adds a member. `value` is its address within `sample`.
    void Add(std::string_view key, const Record& sample, const void* value, ReadFunction read, WriteFunction write);
    void Inherit(const RecordFormatter& base);

    /// Reads a record; null for a JSON null. Members that are absent keep the values from the record's constructor, and
    /// unknown ones are skipped. If a member comes several times, the last one counts.
    std::shared_ptr<Record> Read(JsonReader& json) const;
    void Write(std::string& json, const Record& record) const;

private:
    struct Member {
        std::string_view key;
        size_t offset;  // from the start of the Record
        ReadFunction read;
        WriteFunction write;

        void* In(Record& record) const { return reinterpret_cast<char*>(&record) + offset; }
        const void* In(const Record& record) const { return reinterpret_cast<const char*>(&record) + offset; }
    };

    void ReadMembers(JsonReader& json, Record& record) const;
    std::shared_ptr<Record> ReadGuarded(JsonReader& json) const;
    /// The index of the member with that key, or the number of members when there is none. `expected` is where it most
    /// likely is.
    size_t Find(std::string_view key, size_t expected) const;

    CreateFunction m_create;
    std::vector<Member> m_members;
    std::string_view m_guardedName;
};

/// Reads a record from a JSON text; null when the text is `null`. Raises RecordError for anything else. May be called
/// on any thread.
template <std::derived_from<Record> T>
std::shared_ptr<T> ReadRecord(std::string_view text) {
    JsonReader json(text);
    auto record = std::static_pointer_cast<T>(T::StaticFormatter().Read(json));
    json.End();
    return record;
}

template <std::derived_from<Record> T>
OptionalRecords<T> ReadRecords(JsonReader& json) {
    OptionalRecords<T> records;
    if (!json.ReadNull()) {
        RecordList<T>& items = records.emplace();
        json.BeginArray();
        while (json.HasItem()) {
            items.push_back(std::static_pointer_cast<T>(T::StaticFormatter().Read(json)));
        }
    }
    return records;
}

/// Reads the records of a JSON array.
template <std::derived_from<Record> T>
OptionalRecords<T> ReadRecords(std::string_view text) {
    JsonReader json(text);
    OptionalRecords<T> records = ReadRecords<T>(json);
    json.End();
    return records;
}

/// Writes a record as compact JSON. It names every member; those that are missing are null.
std::string WriteRecord(const Record& record);
void WriteRecord(std::string& json, const Record* record);

/// Writes a list as "[a,b]"; `write` writes each item.
template <class T>
void WriteList(std::string& json, const std::vector<T>& items, auto write) {
    json += '[';
    for (const T& item : items) {
        if (&item != items.data()) {
            json += ',';
        }
        write(item);
    }
    json += ']';
}

/// Writes records as a JSON array.
template <std::derived_from<Record> T>
std::string WriteRecords(const RecordList<T>& records) {
    std::string json;
    WriteList(json, records, [&](const std::shared_ptr<T>& record) { WriteRecord(json, record.get()); });
    return json;
}

}  // namespace gridlane
