// One run of a timed event, with the rules by which the game itself checks and scores a hand.
#pragma once

#include "cards/query/card_filtering_manager.h"
#include "match/events/event_gl.h"
#include "server/events/event_sheets.h"
#include "server/matches/computer_hands.h"
#include "server/matches/matches.h"

namespace gridlane {

class ServerPlayer;

/// Made anew for each request; nothing of it is stored.
class ScheduledEvent {
public:
    explicit ScheduledEvent(const CalendarRun& run);
    /// Refuses an id that is no event's.
    explicit ScheduledEvent(const GUID& id);
    ScheduledEvent(const ScheduledEvent&) = delete;

    /// Those that are on, and what follows each of them.
    static std::vector<CalendarRun> Announced(DateTime now);
    /// As the game is told of it.
    static std::shared_ptr<EventDto> Describe(const CalendarRun& run);
    static const EventDesign& DesignOf(const CalendarRun& run);

    const CalendarRun& Run() const { return m_run; }
    const EventData& Data() const { return m_event.m_eventData; }
    const EventDesign& Design() const { return DesignOf(m_run); }
    std::string PrizeBoardId() const;
    /// In the player's language.
    const std::string& NameFor(ServerPlayer& player) const;

    size_t NumTrackSets() const { return Data().m_challengeSetIDs.size(); }
    /// Without the opponent's cards.
    MatchTerms TermsOn(size_t trackSet) const;
    /// Of the computer's driver in that seat of any bucket: the later the seat, the stronger.
    const CardRecordList& ComputerHand(size_t seat, size_t trackSet);
    /// What the first hand wins by, with its bonus; below 0 when it loses.
    int Lead(const CardRecordList& hand, const CardRecordList& opponent, size_t trackSet) const;

private:
    const std::vector<std::shared_ptr<ChallengeData>>& Races(size_t trackSet) const;
    const RecordList<StrippedCardRecordDto>& ChosenHand(size_t seat, size_t trackSet);

    CalendarRun m_run;
    EventGL m_event;
    CardFilteringManager m_filtering;
    std::shared_ptr<MatchEligibilityGroup> m_requirements;
    MatchBonus m_bonus;
    std::map<size_t, ComputerHands> m_choosers;                   // by set of tracks
    std::map<std::pair<size_t, size_t>, CardRecordList> m_hands;  // by seat and set of tracks
};

}  // namespace gridlane
