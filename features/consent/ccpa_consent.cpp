/*
 * Keeps one decision for the whole program and passes each new one through a shared signal to the
 * enabled components, which raise their own.
 */
#include "features/consent/ccpa_consent.h"

namespace gridlane {

DESCRIBED(CCPAConsent)

static Signal<CCPAConsent::CCPADecision> s_decided;

void CCPAConsent::OnEnabled() {
    s_decided.Add(this, [this](CCPADecision decision) { CCPAConsentUpdated.Raise(decision); });
}

void CCPAConsent::OnDisabled() {
    s_decided.Remove(this);
}

void CCPAConsent::Decide(CCPADecision decision) {
    // Stored before the signal, so that listeners who call UserCCPADecision() get the new value.
    m_ccpaDecision = decision;
    s_decided.Raise(decision);
}

}  // namespace gridlane
