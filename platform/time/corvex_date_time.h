#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace gridlane {

/// A date in authored data. Saved, compared and shown by its text; a text that can't be read is the smallest date.
class CorvexDateTime {
public:
    static constexpr std::string_view kDateTimeFormat = "dd/MM/yyyy HH:mm:ss";

    DateTime DateTimeS;

    CorvexDateTime() = default;
    /// A date made from a time has no text until it is saved.
    CorvexDateTime(DateTime time) : DateTimeS(time) {}
    operator DateTime() const { return DateTimeS; }

    void OnAfterDeserialize();
    void OnBeforeSerialize();
    /// Reads the cell of a design sheet. A text in another form raises DataImportException.
    void SetDateTime(std::string_view text);

    /// The date's text; "No date" when it has none.
    std::string ToString() const;
    size_t GetHashCode() const { return m_dateTime.empty() ? 0 : std::hash<std::string>()(m_dateTime); }
    friend bool operator==(const CorvexDateTime& a, const CorvexDateTime& b) { return a.m_dateTime == b.m_dateTime; }

private:
    std::string m_dateTime;
};

}  // namespace gridlane
