// The player's calendar, which games on this platform can't reach.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

class CorvexCalendar : public CorvexSingleton<CorvexCalendar> {
    DESCRIBE(CorvexCalendar, CorvexSingleton<CorvexCalendar>)
public:
    // clang-format off
    enum class CalendarEventAvailability { k_eventAvailabilityNotSupported = -1, k_eventAvailabilityBusy,
        k_eventAvailabilityFree, k_eventAvailabilityTentative, k_eventAvailabilityUnavailable };
    enum class CalendarEventStatus { k_eventStatusNone, k_eventStatusConfirmed, k_eventStatusTentative,
        k_eventStatusCanceled };
    enum class CalendarParticipantRole { k_participantRoleUnknown, k_participantRoleRequired, k_participantRoleOptional,
        k_participantRoleChair, k_participantRoleNonParticipant };
    enum class CalendarParticipantStatus { k_participantStatusUnknown, k_participantStatusPending,
        k_participantStatusAccepted, k_participantStatusDeclined, k_participantStatusTentative,
        k_participantStatusDelegated, k_participantStatusCompleted, k_participantStatusInProcess };
    enum class CalendarParticipantType { k_participantTypeUnknown, k_participantTypePerson, k_participantTypeRoom,
        k_participantTypeResource, k_participantTypeGroup };
    // clang-format on

    struct CalendarParticipant {
        std::string m_name{};
        // 0 is the Unknown value in these three enums, so a new participant starts as Unknown
        // throughout.
        CalendarParticipantRole m_participantRole{};
        CalendarParticipantStatus m_participantStatus{};
        CalendarParticipantType m_participantType{};
        std::string m_url{};
    };
    struct CalendarEvent {
        std::string m_eventIdentifier{};
        std::string m_title{};
        std::string m_location{};
        // Starts as Busy, not as NotSupported: that one is -1, so Busy is 0, Free 1, Tentative 2
        // and Unavailable 3.
        CalendarEventAvailability m_availability{};
        DateTime m_startDate{};
        DateTime m_endDate{};
        bool m_allDay = false;
        DateTime m_occurrenceDate{};
        bool m_isDetached = false;
        // Held by value, so it is there for each event; until an organizer is filled in, the name
        // is empty and the role Unknown.
        CalendarParticipant m_organizer{};
        // Starts as k_eventStatusNone, the value 0.
        CalendarEventStatus m_status{};
    };

    // A fixed text that needs no instance and doesn't change after CalendarRequestAccess.
    static std::string CalendarPermissionStatus() { return "UNSUPPORTED"; }
    // Does nothing and calls nobody back, so callers mustn't wait for an answer;
    // CalendarPermissionStatus can be read at once.
    static void CalendarRequestAccess() {}
};

}  // namespace gridlane
