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
    /// Has no text until it is saved.
    CorvexDateTime(DateTime time) : DateTimeS(time) {}
    operator DateTime() const { return DateTimeS; }

    void OnAfterDeserialize();
    void OnBeforeSerialize();
    /// From a design sheet: a text in another form raises DataImportException.
    void SetDateTime(std::string_view text);

    /// "No date" without a text.
    std::string ToString() const;
    size_t GetHashCode() const { return m_dateTime.empty() ? 0 : std::hash<std::string>()(m_dateTime); }
    friend bool operator==(const CorvexDateTime& a, const CorvexDateTime& b) { return a.m_dateTime == b.m_dateTime; }

private:
    std::string m_dateTime;
};

}  // namespace gridlane
