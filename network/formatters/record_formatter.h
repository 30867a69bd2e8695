// Reads the server's answers into records and writes records as JSON, both from the records' member tables.
#pragma once

#include <stdexcept>
#include <string_view>

#include "network/records/record.h"

namespace gridlane {

/// Raised for a text that can't be read as the record it should be; says what is wrong and where. A broken event,
/// ladder, offer or prize value raises nothing: it is logged and reads as none.
class RecordError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// How one record is read and written. Every record of network/records has one.
class RecordFormatter;
template <class T>
const RecordFormatter& FormatterOf();

std::shared_ptr<Record> ReadRecord(std::string_view json, const RecordFormatter& formatter);
OptionalRecords<Record> ReadRecords(std::string_view json, const RecordFormatter& formatter);
std::string WriteRecord(const Record& record, const RecordFormatter& formatter);

/// The record that a JSON text holds; none when the text is `null`. May be called on any thread.
template <std::derived_from<Record> T>
std::shared_ptr<T> ReadRecord(std::string_view json) {
    return std::static_pointer_cast<T>(ReadRecord(json, FormatterOf<T>()));
}

/// The records of a JSON array.
template <std::derived_from<Record> T>
OptionalRecords<T> ReadRecords(std::string_view json) {
    OptionalRecords<Record> records = ReadRecords(json, FormatterOf<T>());
    OptionalRecords<T> result;
    if (records) {
        auto& items = result.emplace();
        for (const std::shared_ptr<Record>& record : *records) {
            items.push_back(std::static_pointer_cast<T>(record));
        }
    }
    return result;
}

/// Compact JSON that names every member, the missing ones as null.
template <std::derived_from<Record> T>
std::string WriteRecord(const T& record) {
    return WriteRecord(record, FormatterOf<T>());
}

}  // namespace gridlane
