// One run of a timed event. It checks and scores hands by the same rules as the game.
#pragma once

#include "cards/query/card_filtering_manager.h"
#include "match/events/event_gl.h"
#include "server/events/event_sheets.h"
#include "server/matches/computer_hands.h"
#include "server/matches/matches.h"

namespace gridlane {

class ServerPlayer;

/// Made for each request; nothing of it is stored.
class ScheduledEvent {
public:
    explicit ScheduledEvent(const CalendarRun& run);
    /// Refuses the request if no event has that id.
    explicit ScheduledEvent(const GUID& id);
    ScheduledEvent(const ScheduledEvent&) = delete;

    /// The events that are on, and the one that follows each of them.
    static std::vector<CalendarRun> Announced(DateTime now);
    /// The event as the game gets it.
    static std::shared_ptr<EventDto> Describe(const CalendarRun& run);
    static const EventDesign& DesignOf(const CalendarRun& run);

    const CalendarRun& Run() const { return m_run; }
    const EventData& Data() const { return m_event.m_eventData; }
    const EventDesign& Design() const { return DesignOf(m_run); }
    std::string PrizeBoardId() const;
    /// The event's name in the player's language.
    const std::string& NameFor(ServerPlayer& player) const;

    size_t NumTrackSets() const { return Data().m_challengeSetIDs.size(); }
    /// The terms of a match on that set of tracks, without the opponent's cards.
    MatchTerms TermsOn(size_t trackSet) const;
    /// The hand of the computer driver in that seat, the same in every bucket. Later seats have stronger hands.
    const CardRecordList& ComputerHand(size_t seat, size_t trackSet);
    /// The points by which the first hand wins, with its bonus; below 0 if it loses.
    int Lead(const CardRecordList& hand, const CardRecordList& opponent, size_t trackSet) const;
    /// The same with the first hand in its best order.
    int BestLead(const CardRecordList& hand, const CardRecordList& opponent, size_t trackSet) const;

private:
    const std::vector<std::shared_ptr<ChallengeData>>& Races(size_t trackSet) const;
    int Lead(const std::shared_ptr<ChallengeData>& race, const std::shared_ptr<CardRecord>& card,
             const std::shared_ptr<CardRecord>& opponent) const;
    const RecordList<StrippedCardRecordDto>& ChosenHand(size_t seat, size_t trackSet);

    CalendarRun m_run;
    EventGL m_event;
    CardFilteringManager m_filtering;
    std::shared_ptr<MatchEligibilityGroup> m_requirements;
    MatchBonus m_bonus;
    std::map<std::pair<size_t, int>, ComputerHands> m_choosers;   // by set of tracks and limit
    std::map<std::pair<size_t, size_t>, CardRecordList> m_hands;  // by seat and set of tracks
};

}  // namespace gridlane
