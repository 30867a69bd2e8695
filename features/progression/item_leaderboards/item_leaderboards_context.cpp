/*
 * Sets up the manager of the item leaderboards, ticks it and passes requests on to it. Initialise
 * comes first, as it creates the manager; until then the getters return an empty id.
 */
#include "features/progression/item_leaderboards/item_leaderboards_context.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "engine/core/while_alive.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(ItemLeaderboardsContext)
static const bool s_registered = ModuleTable::Register<ItemLeaderboardsContext>(&FeatureSetManager::ItemLeaderboards);

void ItemLeaderboardsContext::Initialise() {
    m_mockDataHandler =
        m_useMockDataHandler ? std::make_shared<ItemLeaderboardMockDataHandler>(m_debugConfig) : nullptr;
    // The manager gets the test handler as a plain pointer, and m_mockDataHandler keeps the
    // handler alive for it.
    m_manager = std::make_shared<ItemLeaderboardsManager>(
        m_mockDataHandler ? m_mockDataHandler.get() : m_networkHandler.Get(), *m_dependencyInjector);
    m_manager->InitialSync();
    // Initialise can run again, and without this the Tick of the previous run would go on beside
    // the new one.
    StopAllRoutines();
    StartRoutine(Tick());
    m_subscription =
        EventRouter::Global().Subscribe(this, {GameEventCode::ItemLeaderboards_RequestItemLeaderboardScreen},
                                        &ItemLeaderboardsContext::OnItemLeaderboardScreenRequest);
}

Routine ItemLeaderboardsContext::Tick() {
    while (true) {
        // Checks first and waits afterwards, so a board's start or end is noticed about a second
        // late at most.
        m_manager->TickLeaderboards();
        AWAIT(Seconds(1));
    }
}

void ItemLeaderboardsContext::OnItemLeaderboardScreenRequest() {
    if (!m_manager->IsOnScreen()) {
        // The screen is opened from the callback of the sync, not at once. A request made while it
        // is already showing is ignored.
        m_manager->SyncActiveLeaderboards(
            WhileAlive(this, [this] { m_screenManager->Show<UIItemLeaderboardsScreen>(m_manager); }));
    }
}

std::string ItemLeaderboardsContext::GetActiveEventItemLeaderboardID() const {
    return m_manager ? m_manager->GetActiveLeaderboardID(ItemLeaderboardsDataCollection::kEventsLeaderboardIdentifier)
                     : "";
}

std::string ItemLeaderboardsContext::GetActiveChallengesItemLeaderboardID() const {
    return m_manager
               ? m_manager->GetActiveLeaderboardID(ItemLeaderboardsDataCollection::kChallengesLeaderboardIdentifier)
               : "";
}

void ItemLeaderboardsContext::RegisterForItemLeaderboardChangeCallback(std::function<void()> callbackUponChange) {
    // A callback that comes before Initialise is dropped, not kept for later, so callers have to
    // register once the manager exists.
    if (m_manager) {
        m_manager->SetUponLeaderboardChangeCallback(std::move(callbackUponChange));
    }
}

}  // namespace gridlane
