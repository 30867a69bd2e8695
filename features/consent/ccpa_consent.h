// Whether social services may use the player's data for more than they need.
#pragma once

#include "engine/core/signal.h"
#include "engine/scene/component.h"

namespace gridlane {

/// The decision applies to the whole program. An enabled component is told of it each time that the player decides,
/// even if nothing changes.
class CCPAConsent : public Component {
    DESCRIBE(CCPAConsent, Component)
public:
    NAMED_ENUM_IN_CLASS(CCPADecision, int, None, DontLimitDataUse, LimitedDataUse)

    Signal<CCPADecision> CCPAConsentUpdated;

    static void DontLimitDataUse() { Decide(CCPADecision::DontLimitDataUse); }
    static void LimitDataUse() { Decide(CCPADecision::LimitedDataUse); }
    static CCPADecision UserCCPADecision() { return m_ccpaDecision; }
    static bool HasCCPADecision() { return m_ccpaDecision != CCPADecision::None; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    static void Decide(CCPADecision decision);

    static inline CCPADecision m_ccpaDecision = CCPADecision::None;
};

}  // namespace gridlane
