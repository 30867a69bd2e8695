/*
 * Converts an authored date between its text and its time: loading parses the text, saving writes
 * it anew from the time.
 */
#include "platform/time/corvex_date_time.h"

#include "foundation/data_import_exception.h"
#include "platform/time/time_utils.h"

namespace gridlane {

void CorvexDateTime::OnAfterDeserialize() {
    DateTimeS = DateTime::Parse(m_dateTime, kDateTimeFormat).value_or(TimeUtils::INVALID_DATETIME);
}

void CorvexDateTime::OnBeforeSerialize() {
    m_dateTime = DateTimeS.ToText(kDateTimeFormat);
}

void CorvexDateTime::SetDateTime(std::string_view text) {
    // Text and time are set before the check, so after the exception the object holds the rejected
    // text and INVALID_DATETIME.
    m_dateTime = text;
    OnAfterDeserialize();
    if (!DateTime::Parse(text, kDateTimeFormat)) {
        throw DataImportException(
            "Date time format for Start Date is invalid, make sure you use date formatted dd/MM/yyyy HH:mm:ss");
    }
}

std::string CorvexDateTime::ToString() const {
    return m_dateTime.empty() ? "No date" : m_dateTime;
}

}  // namespace gridlane
