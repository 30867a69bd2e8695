/*
 * Holds what the game knows of the timed events and of the player in them, and runs the mode in
 * which one event is played. The lookups search the lists in m_player and m_prizes by id and give
 * null or a neutral value for an unknown id. OnFrame drives the passage of time once m_player is
 * ready: it announces starts and ends, lets tickets come back and counts the playable events.
 * OnEnter checks the chosen event and hands it to a new EventController, which OnExit disposes.
 */
#include "features/events/event_manager.h"

#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_facebook_social_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_input_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/events/event_controller.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "foundation/dependency_injector.h"
#include "foundation/log/debug_utils.h"
#include "match/prizes/event_reward_data.h"
#include "match/prizes/tiered_event_prize_data.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

DESCRIBED(EventManager)

namespace {

constexpr float kTicketSimulationTickInterval = 1;  // in seconds

const bool s_registered = ModuleTable::Register<EventManager>();

// Searches from the front and returns the first match, or null. idOf is a projection, so it can be
// a getter such as EventGL::Id or a data member such as EventPlayerData::m_eventId.
template <class T>
std::shared_ptr<T> WithId(const std::vector<std::shared_ptr<T>>& all, const GUID& id, auto idOf) {
    auto found = std::ranges::find(all, id, idOf);
    return found == all.end() ? nullptr : *found;
}

/// With those that have come back since the last tick, so that a ticket is there when its countdown ends. Who hasn't
/// entered the event has all of them.
EventTickets TicketsNow(const EventGL* event, const EventPlayerData* player) {
    // Works on a copy, so asking for the count doesn't change the stored tickets. If the event is
    // unknown there is no regeneration time, and the stored count is used as it is.
    EventTickets tickets = player ? player->m_tickets : EventTickets();
    if (event) {
        tickets.Regenerate(Game::ServerTime(), event->m_eventData.m_ticketRegenerationTime);
    }
    return tickets;
}

}  // namespace

void EventManager::OnAwake() {
    Listen({GameEventCode::Events_RequestEventsSync}, &EventManager::OnRequestEventsSync);
    Listen({GameEventCode::Events_RequestLeaderboard}, &EventManager::OnRequestLeaderboard);
    Listen({GameEventCode::Events_ClaimPrizes}, &EventManager::OnClaimPrizes);
    Listen({UIEventCode::Events_BuyTickets}, &EventManager::OnBuyTickets);
}

void EventManager::ForgetPlayer() {
    // Everything that belongs to the player sits in this one member and goes at once. The prize
    // tables in m_prizes aren't part of it and stay.
    m_player = {};
}

// ---- The events

bool EventManager::HasUnlockedEvents() const {
    bool takesLessons = FeatureSetManager::NewFTUE() && m_ftueManager->IsUsingNewFtue();
    // The multiplayer lesson is passed on only if the player takes the new lessons. Otherwise
    // nullopt keeps "no such lesson" apart from "not unlocked yet".
    return Game::PlayerDefaultUserProfile()->DefaultUserProfile().AreEventsOpen(
        m_playerLevelService->Level(),
        takesLessons ? std::optional(m_ftueManager->IsMultiplayerUnlocked()) : std::nullopt);
}

std::shared_ptr<EventGL> EventManager::GetEventGL(const GUID& event) const {
    return WithId(m_player.events, event, &EventGL::Id);
}

bool EventManager::IsEligibleForEvent(const GUID& event) const {
    std::shared_ptr<EventGL> known = GetEventGL(event);
    if (!known) {
        return false;
    }
    const EventData& data = known->m_eventData;
    // m_requirePrizeCard decides the direction: if true, the player must have had the card; if
    // false, they must not have had it. With false and a player who has had it, true != false
    // refuses them. An empty requirement skips the check.
    if (!data.m_prizeCardEntryRequirement.empty() &&
        m_playerDeckService->HasHadPrizeCardWithGuid(GUID(data.m_prizeCardEntryRequirement)) !=
            data.m_requirePrizeCard) {
        return false;
    }
    // Who has entered stays eligible when their level or trophies move out of the range. The card
    // check above applies to them as well.
    return HasPlayerData(event) ||
           (data.AdmitsLevel(m_playerLevelService->Level()) && data.AdmitsTrophies(m_playerLevelService->EloScore()));
}

bool EventManager::IsEventOver(const GUID& event) const {
    std::shared_ptr<EventGL> known = GetEventGL(event);
    // An unknown event counts as over, so callers need no separate check for it.
    return !known || known->EventHasFinished(Game::ServerTime());
}

// ---- The player in the events

std::shared_ptr<EventPlayerData> EventManager::GetEventPlayerData(const GUID& event) const {
    return WithId(m_player.playerData, event, &EventPlayerData::m_eventId);
}

GUID EventManager::GetPlayerBucketIDForEvent(const GUID& event) const {
    std::shared_ptr<EventPlayerData> player = GetEventPlayerData(event);
    return player ? player->m_bucketId : GUID::Invalid;
}

int EventManager::GetNumTickets(const GUID& event) const {
    return TicketsNow(GetEventGL(event).get(), GetEventPlayerData(event).get()).count;
}

TimeSpan EventManager::TimeUntilTickets(const GUID& event, int tickets) const {
    std::shared_ptr<EventGL> known = GetEventGL(event);
    std::shared_ptr<EventPlayerData> player = GetEventPlayerData(event);
    if (!known || !player) {
        return {};
    }
    EventTickets now = TicketsNow(known.get(), player.get());
    // The result is counted from the server's time, the same clock by which TicketsNow gives
    // tickets back. Without the event or the player's data the method has already returned an
    // empty span.
    return now.TimeOfNext(tickets, known->m_eventData.m_ticketRegenerationTime) - Game::ServerTime();
}

TimeSpan EventManager::GetTimeUntilTicketsFull(const GUID& event) const {
    int missing = EventTickets::kTicketsQuantity - GetNumTickets(event);
    // With 3 tickets left of 5, missing is 2 and the time until the second one is returned. If
    // none are missing, a known event gives INVALID_TIME, while an unknown event goes on to
    // TimeUntilTickets and gets an empty span.
    return missing <= 0 && GetEventGL(event) ? TimeUtils::INVALID_TIME : TimeUntilTickets(event, missing);
}

// ---- The events' prizes

std::shared_ptr<TieredEventPrizeData> EventManager::GetTieredEventPrizeData(const GUID& prizeTable) const {
    return WithId(m_prizes, prizeTable, &TieredEventPrizeData::m_id);
}

int EventManager::GetTierNumber(const GUID& prizeTable, int leaderboardPosition) const {
    std::shared_ptr<TieredEventPrizeData> table = GetTieredEventPrizeData(prizeTable);
    // An unknown table gives kNumPrizeTiers instead of failing.
    return table ? table->GetTierNumber(leaderboardPosition) : TieredEventPrizeData::kNumPrizeTiers;
}

std::vector<GUID> EventManager::PendingPrizes() const {
    std::vector<GUID> events;
    for (const std::shared_ptr<EventPlayerData>& player : m_player.playerData) {
        if (player->m_prizesAwarded) {
            events.push_back(player->m_eventId);
        }
    }
    return events;
}

std::shared_ptr<EventRewardData> EventManager::PopEventReward() {
    if (m_player.eventRewards.empty()) {
        return nullptr;
    }
    // Takes the reward from the end of the list and removes it, so each call hands out another one
    // until null says that none are left.
    std::shared_ptr<EventRewardData> reward = m_player.eventRewards.back();
    m_player.eventRewards.pop_back();
    return reward;
}

bool EventManager::RewardDataContainsPrizes(const EventRewardData& reward) const {
    // A reward whose prize table is unknown counts as having no prizes.
    std::shared_ptr<TieredEventPrizeData> table = GetTieredEventPrizeData(reward.m_prizeId);
    return table && table->GetTierEarned(reward.m_leaderboardPosition, std::numeric_limits<int>::max());
}

// ---- What happens with time

void EventManager::OnFrame() {
    if (!m_player.isReady) {
        return;
    }
    TickEvents(Announcements::On);
    // Events are checked on each frame, tickets only about once a second. The sum restarts at 0
    // instead of keeping the rest: with frames of 0.4 seconds it reaches 0.4, 0.8 and 1.2, and
    // ticks at 1.2.
    m_timeSinceLastTicketSimulationTick += Clock::FrameTime();
    if (m_timeSinceLastTicketSimulationTick > kTicketSimulationTickInterval) {
        m_timeSinceLastTicketSimulationTick = 0;
        TickTickets();
    }
}

void EventManager::TickEvents(Announcements announcements) {
    // Read once, so that all events in this pass are judged by the same moment.
    DateTime now = Game::ServerTime();
    // Goes by index from the last event to the first, because a listener may change the list.
    for (size_t index = m_player.events.size();
         index-- > 0 && index < m_player.events.size() && !NetworkEventsSyncRequested();) {
        // The copy of the pointer keeps the event alive after it is erased below. If a listener
        // shortens the list below the next index, the loop ends: going from index 4 to 3 with only
        // 2 events left stops it, and the next frame looks at the rest.
        std::shared_ptr<EventGL> event = m_player.events[index];
        bool hasFinished = !event->m_eventFinishedNotificationSent && event->m_eventData.m_endDateTime <= now;
        bool hasStarted = !event->m_eventStartedNotificationSent && event->EventHasStarted(now);
        // An event the player isn't eligible for keeps its flags unset, so it can still be
        // announced if they become eligible later.
        if (!(hasFinished || hasStarted) || !IsEligibleForEvent(event->Id())) {
            continue;
        }
        // The flags are set before anything is routed, so a listener that causes another pass
        // doesn't get the same news twice. They are set with announcements off too, which lets a
        // change pass silently for good.
        event->m_eventFinishedNotificationSent |= hasFinished;
        event->m_eventStartedNotificationSent |= hasStarted;
        // A finished event is dropped only if the player never entered it. One they raced in
        // stays, because its result and prizes are still looked up by id.
        if (hasFinished && !HasPlayerData(event->Id())) {
            std::erase(m_player.events, event);
        }
        if (hasFinished && announcements == Announcements::On) {
            Route(GameEventCode::Events_EventFinished, event);
        }
        if (hasStarted && announcements == Announcements::On) {
            Route(GameEventCode::Events_EventStarted, event);
        }
    }
}

void EventManager::TickTickets() {
    // Goes through a copy of the list, so that the loop stays valid if the list changes meanwhile.
    // Player data whose event is no longer known is passed over.
    for (const std::shared_ptr<EventPlayerData>& player : std::vector(m_player.playerData)) {
        if (std::shared_ptr<EventGL> event = GetEventGL(player->m_eventId)) {
            player->SimulateTicketTick(event->m_eventData.m_ticketRegenerationTime);
        }
    }
    // Counted after the tickets have ticked, so a ticket that has just come back is included.
    // Events the player hasn't entered count too, as they have all their tickets there.
    m_player.playableEvents =
        static_cast<int>(std::ranges::count_if(m_player.events, [this](const std::shared_ptr<EventGL>& event) {
            return event->IsRunning(Game::ServerTime()) && IsEligibleForEvent(event->Id()) &&
                   GetNumTickets(event->Id()) > 0;
        }));
}

// ---- Entering and leaving

/// If the event can't be played, the player leaves the mode at once.
void EventManager::OnEnter() {
    std::shared_ptr<EventGL> event = GetEventGL(m_gameModeEnum->TakeMatch());
    if (!event || !event->IsRunning(Game::ServerTime())) {
        Exit();
        m_screenManager->Show<UIPickEventMatchScreen>();
        PlaySound(SoundClipName::ButtonGoLocked);
        return;
    }
    const EventData& data = event->m_eventData;
    // The trophies matter only for a first entry. A player who is already in the event may go on
    // after their score has left the range.
    if (!HasPlayerData(data.m_eventId) && !data.AdmitsTrophies(m_playerLevelService->EloScore())) {
        Exit();
        m_screenManager->ShowMessage(Localisation::LocaliseFormat("POPUP_EVENT_MATCH_INSUFFICIENT_TROPHIES",
                                                                  data.m_minEloScore, data.m_maxEloScore));
        return;
    }
    // Stores the new id and compares the old one in the same step. OnExit resets the id, so coming
    // back into the same event after leaving also clears the pictures.
    if (std::exchange(m_currentEventGUID, data.m_eventId) != data.m_eventId) {
        Game::Find<IFacebookSocialService>()->ClearFacebookProfilePicCache();
    }
    m_matchEngine->SetSelectedEvent(event);
    // Made on the first entry and reused later; OnExit empties the pools but keeps the manager.
    if (!m_prizeDisplayPoolManager) {
        m_prizeDisplayPoolManager =
            std::make_shared<PrizeDisplayPoolManager>(SceneObject::CreateInactive("EventPrizeDisplays", &Owner()),
                                                      PrizeDisplayPoolConfig{.smallTemplate = "EventPrizeCard"});
    }
    DisposeController();
    m_eventController =
        std::make_shared<EventController>(*this, event, m_prizeDisplayPoolManager, *m_dependencyInjector);
    // The dependencies have to be injected before Setup and the landing screen can use them.
    // ShowLandingScreen comes last because it may lead straight out of the mode again, if the
    // event has ended in the meantime.
    m_dependencyInjector->Inject(*m_eventController);
    m_eventController->Setup();
    m_eventController->ShowLandingScreen();
}

bool EventManager::CanExitFromTopBarBackButton(const ScreenBase* topScreen) const {
    // Only the event's own page lets the back button leave the mode; on other screens the answer
    // is false, also when there is no top screen.
    return dynamic_cast<const UIEventMatchScreen*>(topScreen) != nullptr;
}

void EventManager::OnExit() {
    GameModeManager::OnExit();
    m_currentEventGUID = GUID::Invalid;
    DisposeController();
    if (m_prizeDisplayPoolManager) {
        m_prizeDisplayPoolManager->ClearAllPools();
    }
}

void EventManager::DisposeController() {
    // The member is emptied before Dispose runs, so a nested call finds nothing to dispose.
    // Screens may still hold the controller, which is why it is disposed explicitly and not just
    // released.
    if (auto controller = std::exchange(m_eventController, nullptr)) {
        controller->Dispose();
    }
}

std::string EventManager::GetEventHandMemoryName() const {
    // The id is valid only between OnEnter and OnExit. Outside that time the call is logged as an
    // error and gives an empty name.
    if (m_currentEventGUID.IsValid()) {
        return m_currentEventGUID.ToString();
    }
    DebugUtils::LogError(this, "Trying to log the event GUID for null event.");
    return "";
}

}  // namespace gridlane
