/*
 * Carries out links to a pack, a tab or a group of offers. The base class runs the two steps, and
 * each kind only says how to open the store and, for packs, what counts as known. The newer store
 * is asked by an event that carries the id, the older one is shown with the command itself as its
 * parameter.
 */
#include "features/marketing/links/deep_link_store_commands.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/store/store_deeplink_payload.h"
#include "features/store/packs/ui_card_pack_grid.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

void RequestStore(const StoreDeeplinkPayload& place) {
    Route(GameEventCode::Store_RequestStoreScreen, place);
}

}  // namespace

Command::ExecuteResult DeepLinkStoreCommand::Execute(DeepLinksManager*) {
    // An unknown target leaves the state at START, so the call falls through both tests and
    // finishes without opening anything. A cancelled command ends the same way.
    if (m_state == State::START && IsKnown()) {
        m_state = State::SWITCH_TO_SCREEN;
        return ExecuteResult::PROCESSING;
    }
    if (m_state == State::SWITCH_TO_SCREEN) {
        OpenStore();
    }
    return ExecuteResult::FINISHED;
}

bool DeepLinkPackQueryCommand::IsKnown() const {
    // A valid id isn't enough for a pack: the list must be there and contain it, or the link is
    // dropped.
    return m_id.IsValid() && Game::CardPackList() && Game::CardPackList()->GetCardPackByGuid(m_id);
}

void DeepLinkPackQueryCommand::OpenStore() {
    if (FeatureSetManager::UpdatedStore()) {
        RequestStore({.PackGUID = m_id});
    } else {
        // Sharing itself requires that the command is owned by a shared_ptr, as it is when the
        // manager queues it. The screen can then still use it after the queue has finished with
        // it.
        Game::Find<IScreenManager>()->Show<UICardPackStoreScreen>(shared_from_this());
    }
}

void DeepLinkPackQueryCommand::RefreshUI(UICardPackGrid& grid) {
    grid.TryFocusOnPack(m_id);
}

void DeepLinkStoreTabQueryCommand::OpenStore() {
    RequestStore({.TabGUID = m_id});
}

void DeepLinkStoreSubcategoryQueryCommand::OpenStore() {
    RequestStore({.GroupingGUID = m_id});
}

}  // namespace gridlane
