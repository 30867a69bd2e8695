/*
 * Creates the milestone manager at the player's first boot sync, has the existing one sync the
 * pass at later ones, and drops it when the player is forgotten.
 */
#include "features/progression/milestones/milestone_context.h"

#include "contracts/game/module_table.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(MilestoneContext)
static const bool s_registered = ModuleTable::Register<MilestoneContext>(&FeatureSetManager::Milestones);

void MilestoneContext::OnBootSynced(const GameSyncResponseDto&) {
    if (m_milestoneManager) {
        m_milestoneManager->BattlePass().ServerSyncBattlePass();  // the answer to a claim may have been lost
        return;
    }
    m_milestoneManager = std::make_shared<MilestoneManager>();
    // Must come before Initialise, which already uses the injected services.
    m_dependencyInjector->Inject(*m_milestoneManager);
    m_milestoneManager->Initialise(*this);
}

void MilestoneContext::ForgetPlayer() {
    m_milestoneManager = nullptr;
    // The manager that counted the prizes is gone, so the dot is cleared here.
    Route(UIEventCode::Milestones_SetBlueDotPrizesAvailable, 0);
}

}  // namespace gridlane
