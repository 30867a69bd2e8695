/*
 * Turns the event manager's events into sorted tiles, and draws each tile either as an event or as
 * the clubs' entry. The grid builds its data when the content is refreshed and again on each of
 * the game events it listens to. An entry works from its own data object when it comes on screen.
 * Both rely on StageOf, so a tile's place and its animation follow the same rule.
 */
#include "features/events/list/ui_event_match_grid.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/factions/ui_club_event.h"
#include "features/events/event_manager.h"
#include "features/events/list/ui_event_match.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIEventMatchGrid)
DESCRIBED(UIEventMatchGridEntry)

namespace {

/// In the order in which the list shows them.
enum Stage { Running, Upcoming, Finished };
// Indexed by Stage, so the names must stay in the order of the enum.
constexpr const char* kAnimStates[] = {"EventMatchGridEntryActive", "EventMatchGridEntryComingSoon",
                                       "EventMatchGridEntryFinish"};

// The end is tested first and is inclusive: an event that ends at 12:00 is Finished at 12:00,
// whatever EventHasStarted says.
Stage StageOf(const EventGL& event, DateTime now) {
    return now >= event.m_eventData.m_endDateTime ? Finished : event.EventHasStarted(now) ? Running : Upcoming;
}

}  // namespace

void UIEventMatchGrid::OnRefreshContent(const Param& parameter) {
    Build();
    // Looks in the list that Build has just made, so Build must come first. A parameter that isn't
    // in it, such as an event the player isn't eligible for, leaves the focus empty.
    m_eventMatchGridFocusObject = GridDataSource().IndexOf(parameter) >= 0 ? parameter : Param();
    UIPooledScroll::OnRefreshContent(parameter);
}

void UIEventMatchGrid::OnWillTransitionIn() {
    UIPooledScroll::OnWillTransitionIn();
    using enum GameEventCode;
    Listen({Events_EventStarted, Events_EventFinished, Events_ClaimPrizesFinished, PlayerLevel_LevelChanged,
            PlayerLevel_EloScoreChanged, Network_ReceivedEventSyncSuccess, Network_FactionSyncComplete},
           &UIEventMatchGrid::Rebuild);
}

void UIEventMatchGrid::Build() {
    std::vector<std::shared_ptr<EventGL>> events = m_eventManager->Events();
    std::erase_if(events, [this](const auto& event) { return !m_eventManager->IsEligibleForEvent(event->Id()); });
    // The time is taken once for the whole sort, since an event that changed its stage between two
    // comparisons would upset the order. At 12:00, a running event that ends at 13:00 has the key
    // (Running, 13:00) and comes before (Running, 15:00), and both come before (Upcoming, 12:30).
    std::ranges::stable_sort(events, {}, [now = Game::ServerTime()](const std::shared_ptr<EventGL>& event) {
        Stage stage = StageOf(*event, now);
        return std::pair(stage,
                         stage == Upcoming ? event->m_eventData.m_startDateTime : event->m_eventData.m_endDateTime);
    });
    m_eventMatchGridData.assign(events.begin(), events.end());
    // Until the rules are known there is no clubs' tile, and the list may be empty. With the tile,
    // HasEvents is true even without a single event.
    if (m_clubsManager->KnowsRules()) {
        m_eventMatchGridData.insert(m_eventMatchGridData.begin(), m_clubsManager->GameModeEnum());
    }
}

void UIEventMatchGrid::Rebuild() {
    Build();
    // A rebuild comes from a game event, not from opening the list, so it asks for no focus.
    m_eventMatchGridFocusObject = {};
    DetectGridChanges(false);
}

void UIEventMatchGridEntry::IsOnscreenCallback() {
    // Null for the clubs' mode, which is in the same list but is no EventGL.
    std::shared_ptr<EventGL> event = m_dataObject.Share<EventGL>();
    m_eventMatch->Owner().SetActive(event != nullptr);
    m_clubEvent->Owner().SetActive(!event);
    if (!event) {
        m_clubEvent->Setup();
        return;
    }
    Stage stage = StageOf(*event, Game::ServerTime());
    m_eventMatch->Setup(event);
    m_stateController->Play(kAnimStates[stage]);
    UIUtils::SetGameObjectActive(m_unregisteredPanel, stage == Running && !m_eventManager->HasPlayerData(event->Id()));
}

void UIEventMatchGridEntry::IsOffscreenCallback() {
    // Clears both, because a pooled entry may show the other kind of tile next time.
    m_eventMatch->Clear();
    m_clubEvent->Clear();
}

}  // namespace gridlane
