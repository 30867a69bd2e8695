// After the daily gift, shows the first message that the player hasn't seen. Players in the driving school are spared.
#pragma once

#include "contracts/game/i_game_part.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class CrossPromoManager : public Component, public IGamePart {
    DESCRIBE(CrossPromoManager, Component)
public:
    void OnBootSynced(const GameSyncResponseDto& answer) override;

protected:
    void OnFirstFrame() override;

private:
    void CheckForCampaign();

    RouterSubscription m_subscription;
};

}  // namespace gridlane
