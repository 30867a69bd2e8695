// Makes the formatters of records from their member tables. Only the sources that list records include it: those in
// this folder, and the server's for its own records.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "network/formatters/record_formatter.h"

namespace gridlane {

struct PrizeValueNumberDto;
struct StrictGUID;

// How each kind of value that a record may hold is read and written.

void ReadValue(JsonReader& json, bool& value);
void ReadValue(JsonReader& json, int32_t& value);
void ReadValue(JsonReader& json, int64_t& value);
void ReadValue(JsonReader& json, float& value);
void ReadValue(JsonReader& json, OptionalText& value);
void ReadValue(JsonReader& json, DateTime& value);
void ReadValue(JsonReader& json, GUID& value);
void ReadValue(JsonReader& json, StrictGUID& value);
void ReadValue(JsonReader& json, std::shared_ptr<PrizeValueNumberDto>& value);

void WriteValue(std::string& json, bool value);
void WriteValue(std::string& json, int32_t value);
void WriteValue(std::string& json, int64_t value);
void WriteValue(std::string& json, float value);
void WriteValue(std::string& json, const OptionalText& value);
void WriteValue(std::string& json, const DateTime& value);
void WriteValue(std::string& json, const GUID& value);
void WriteValue(std::string& json, const std::shared_ptr<PrizeValueNumberDto>& value);

template <class T>
void ReadValue(JsonReader& json, std::optional<T>& value) {
    if (json.ReadNull()) {
        value.reset();
    } else {
        ReadValue(json, value.emplace());
    }
}
template <class T>
void WriteValue(std::string& json, const std::optional<T>& value) {
    if (value) {
        WriteValue(json, *value);
    } else {
        json += "null";
    }
}

template <std::derived_from<Record> T>
void ReadValue(JsonReader& json, std::shared_ptr<T>& record) {
    record = std::static_pointer_cast<T>(T::StaticFormatter().Read(json));
}
template <std::derived_from<Record> T>
void WriteValue(std::string& json, const std::shared_ptr<T>& record) {
    WriteRecord(json, record.get());
}

template <std::derived_from<Record> T>
void ReadValue(JsonReader& json, OptionalRecords<T>& records) {
    records = ReadRecords<T>(json);
}

template <class T>
void ReadValue(JsonReader& json, OptionalList<T>& list) {
    if (json.ReadNull()) {
        list = nullptr;
        return;
    }
    std::vector<T>& items = list.emplace();
    json.BeginArray();
    while (json.HasItem()) {
        ReadValue(json, items.emplace_back());
    }
}
template <class T>
void WriteValue(std::string& json, const OptionalList<T>& list) {
    if (!list) {
        json += "null";
        return;
    }
    WriteList(json, *list, [&](const T& item) { WriteValue(json, item); });
}

template <class V>
void ReadMember(JsonReader& json, void* value) {
    ReadValue(json, *static_cast<V*>(value));
}
template <class V>
void WriteMember(std::string& json, const void* value) {
    WriteValue(json, *static_cast<const V*>(value));
}

template <class T>
std::shared_ptr<Record> CreateRecord() {
    return std::make_shared<T>();
}

/// Adds the members that a record itself declares to its formatter.
template <class T>
struct MemberVisitor {
    RecordFormatter& formatter;
    T sample;  // shows where the members lie in memory

    template <class V>
    void operator()(std::string_view key, V T::* member) {
        formatter.Add(key, sample, &(sample.*member), &ReadMember<V>, &WriteMember<V>);
    }
};

template <class T>
RecordFormatter MakeFormatter(std::string_view guardedName = "") {
    RecordFormatter formatter(&CreateRecord<T>, guardedName);
    T::Members(MemberVisitor<T>{formatter, {}});
    if constexpr (!std::same_as<typename T::BaseRecord, Record>) {
        formatter.Inherit(T::BaseRecord::StaticFormatter());
    }
    return formatter;
}

}  // namespace gridlane

/// Defines the formatters of several records: FORMATTERS(FactionDto, FactionConfigDto)
#define FORMATTERS(...) GRIDLANE_EACH(FORMATTER, __VA_ARGS__)
/// Defines the formatter of one record. With a name, as in FORMATTER(EventDto, "Event"), the record is guarded (see
/// RecordFormatter).
#define FORMATTER(Type, ...)                                                       \
    const RecordFormatter& Type::StaticFormatter() {                               \
        static const RecordFormatter formatter = MakeFormatter<Type>(__VA_ARGS__); \
        return formatter;                                                          \
    }                                                                              \
    const RecordFormatter& Type::Formatter() const {                               \
        return StaticFormatter();                                                  \
    }
