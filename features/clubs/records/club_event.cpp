/*
 * Keeps the state of one battle between two factions and works out whether it is over. Points come
 * from the server's last report or else from the leaderboard, and their difference decides whose
 * holding time drains. CreateWinConditions has to run first; then StartWinConditions picks the
 * drain rates and Update counts down, and both refresh the flag that HasFinished reads.
 */
#include "features/clubs/records/club_event.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "features/clubs/records/club_event_leaderboard_entry_data.h"
#include "foundation/guid_json.h"

namespace gridlane {

const DateTime ClubEvent::DORMANT_EVENT_DATETIME = DateTime::Of(1601, 1, 1);

ClubEvent::ClubEvent(EventData eventData)
    : m_eventGL(std::make_shared<gridlane::EventGL>(std::make_shared<ClubEventLeaderboardEntryDataFactory>(),
                                                    std::move(eventData))) {
    m_eventGL->m_isClubEvent = true;
    m_eventGL->m_eventData.m_image = "clubs/Battle";  // the server doesn't name a picture
}

std::shared_ptr<ClubEvent> ClubEvent::FromJson(const Json& json) {
    if (!json.is_object()) {
        throw FormatError("[ClubEvent]::ctor - Cannot create ClubEvent from null jObject.");
    }
    auto event = std::make_shared<ClubEvent>(EventData::FromJson(json));
    // value() falls back to the default only where the key is absent, so an event without an
    // attacker or a state can still be read.
    event->m_dataVersion = json.value("version", 0);
    event->m_seasonId = json.value("seasonId", GUID());
    event->m_defenderId = json.value("defenderId", GUID());
    event->m_attackerId = json.value("attackerId", GUID());
    event->m_eventState = json.value("state", EventState::UNKNOWN);
    return event;
}

// Reported scores, player counts and holding times are not copied, so they survive the news. The
// EventGL object is updated in place, so pointers handed out by EventGL() stay current.
void ClubEvent::CopyFromServer(const ClubEvent& clubEventFromServer) {
    m_defenderId = clubEventFromServer.m_defenderId;
    m_attackerId = clubEventFromServer.m_attackerId;
    m_dataVersion = clubEventFromServer.m_dataVersion;
    m_seasonId = clubEventFromServer.m_seasonId;
    m_eventState = clubEventFromServer.m_eventState;
    m_eventGL->CopyFromServer(*clubEventFromServer.m_eventGL);
}

bool ClubEvent::HasFinished() const {
    // The dormant check comes first because the end date of a dormant event lies far in the past.
    return !IsDormant() && (m_hasFactionSatisfiedWinCondition || HasFinishedState(m_eventState) ||
                            m_eventGL->EventHasFinished(Game::ServerTime()));
}

bool ClubEvent::HasFinishedState(EventState state) {
    // Whatever is not listed counts as finished, including UNKNOWN and RESCHEDULED.
    return state != EventState::REGISTERING && state != EventState::SCHEDULING && state != EventState::RUNNING;
}

// ---- The two sides

EventLeaderboardEntries ClubEvent::LinesOf(Side side) const {
    return ClubEventLeaderboardFactionFilter(side == kDefender ? m_defenderId : m_attackerId)
        .Filter(m_eventGL->m_leaderboardData.Entries());
}

int ClubEvent::Points(Side side, CountFrom from) const {
    // An accepted report has exactly two figures, so the side can be used as the index.
    if (from == CountFrom::BalanceOfPower && !m_updatedScores.empty()) {
        return m_updatedScores[side];
    }
    int points = 0;
    for (const auto& line : LinesOf(side)) {
        points += line->m_eventScore;
    }
    return points;
}

int ClubEvent::Players(Side side, CountFrom from) const {
    bool isReported = from == CountFrom::BalanceOfPower && !m_updatedPlayerCounts.empty();
    return isReported ? m_updatedPlayerCounts[side] : static_cast<int>(LinesOf(side).size());
}

void ClubEvent::UpdateScores(const std::vector<int>& scores) {
    if (IsBalanceOfPowerUpdateListValid(scores)) {
        m_updatedScores = scores;
        // New scores can change the lead, so the drain rates are chosen again at once.
        StartWinConditions();
    }
}

void ClubEvent::UpdatePlayerCount(const std::vector<int>& playerCounts) {
    if (IsBalanceOfPowerUpdateListValid(playerCounts)) {
        m_updatedPlayerCounts = playerCounts;
    }
}

// ---- Their holding times

void ClubEvent::CreateWinConditions(const ClubEventConfig& config) {
    // The order must match Side: defender, then attacker. No threshold is chosen yet, so nothing
    // drains until StartWinConditions runs, even if scores were reported earlier.
    m_winConditions = {{config.DefenderScoreThresholds, config.WinConditionHoldDurationDefenderMs},
                       {config.AttackerScoreThresholds, config.WinConditionHoldDurationAttackerMs}};
    m_hasFactionSatisfiedWinCondition = false;
}

int ClubEvent::HoldingTimeSecs(Side side) const {
    // Whole seconds, rounded down: 1999 ms gives 1, and 0 can still mean up to 999 ms.
    return m_winConditions.empty() ? -1 : m_winConditions[side].GetCurrentState();
}

void ClubEvent::StartWinConditions() {
    if (!IsDormant() && IsUnderAttack() && !m_winConditions.empty()) {
        // Each side gets the other side's lead. With 300 points for the defender and 500 for the
        // attacker, the defender's condition gets 200 and the attacker's gets -200.
        m_winConditions[kDefender].Start(AttackersLead());
        m_winConditions[kAttacker].Start(-AttackersLead());
        NoteWhetherSatisfied();
    }
}

void ClubEvent::UpdateDurations(const std::vector<int64_t>& timesLeftMS) {
    if (IsBalanceOfPowerUpdateListValid(timesLeftMS) && !m_winConditions.empty()) {
        m_winConditions[kDefender].Refresh(timesLeftMS[kDefender]);
        m_winConditions[kAttacker].Refresh(timesLeftMS[kAttacker]);
    }
}

void ClubEvent::Update(float dt) {
    // HasFinished includes the satisfied flag, so once one side has run out, neither countdown
    // goes on.
    if (IsDormant() || !IsUnderAttack() || HasFinished()) {
        return;
    }
    for (ClubEventScoreThresholdWinCondition& condition : m_winConditions) {
        condition.Update(dt);
    }
    NoteWhetherSatisfied();
}

void ClubEvent::NoteWhetherSatisfied() {
    m_hasFactionSatisfiedWinCondition =
        std::ranges::any_of(m_winConditions, &ClubEventScoreThresholdWinCondition::HasSatisfiedCondition);
}

}  // namespace gridlane
