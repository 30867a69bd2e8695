// Starts the milestones when the player's state has arrived.
#pragma once

#include "contracts/game/i_game_part.h"
#include "features/progression/milestones/milestone_manager.h"

namespace gridlane {

class MilestoneContext : public Component, public IGamePart {
    DESCRIBE(MilestoneContext, Component, m_dependencyInjector)
public:
    void OnBootSynced(const GameSyncResponseDto& answer) override;
    void ForgetPlayer() override;
    /// Whether a request to exactly this path can bring the player nearer to an objective now.
    bool IsActiveEndPoint(const std::string& endPoint) const {
        return m_milestoneManager && m_milestoneManager->IsActiveEndPoint(endPoint);
    }
    /// Null before the player's first boot sync.
    const std::shared_ptr<MilestoneManager>& Manager() const { return m_milestoneManager; }

private:
    Use<IDependencyInjector> m_dependencyInjector;
    std::shared_ptr<MilestoneManager> m_milestoneManager;
};

}  // namespace gridlane
