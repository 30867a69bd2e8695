/*
 * Turns the callbacks of a consent platform into routines that can be awaited. A start first gets
 * the platform ready, then either applies the consents it already holds or opens the dialog, and
 * applies what the dialog returns. The callbacks leave their results in members, and the waiting
 * routines poll those members, so each flag has to be set before the wait on it begins.
 */
#include "features/consent/consent_management_platform.h"

#include "engine/core/while_alive.h"
#include "features/consent/privacy.h"
#include "platform/corvex_core.h"

namespace gridlane {

Routine ConsentManagementPlatform::StartConsentFlow(ConsentConfiguration config) {
    ConsentOutcome& outcome = *config.Outcome;
    // A failed start leaves m_readiness empty, so the next call tries the platform again.
    if (!m_readiness) {
        AWAIT(Initialize());
        if (!m_readiness) {
            outcome.hasFailed = true;
            co_return;
        }
        if (!config.ForceCMPDialog && !m_readiness->shouldCollectConsent) {
            Apply(m_readiness->consents, config.DataProcessors);
            co_return;
        }
    }
    AWAIT(DisplayDialog(config.DisableAndroidBackButton));
    Apply(m_dismissal->consents, config.DataProcessors);
    outcome.wasDisplayed = true;
    // Closing the dialog without a choice still applies the consents it returns, but counts as no
    // change.
    outcome.hasChanged = m_dismissal->interaction != ConsentInteraction::NoInteraction;
}

Routine ConsentManagementPlatform::Initialize() {
    // A flag left from an earlier failure would end the wait below at once.
    m_hasFailed = false;
    auto ready = [this](const IConsentPlatform::Readiness& readiness) { m_readiness = readiness; };
    auto failed = [this](const std::string& message) {
        CorvexCore::LogError("CP Consent init error " + message);
        m_hasFailed = true;
    };
    m_platform->Initialize(WhileAlive(this, ready), WhileAlive(this, failed));
    AWAIT(Until([this] { return m_readiness || m_hasFailed; }));
}

Routine ConsentManagementPlatform::DisplayDialog(bool disablesBackButton) {
    m_platform->SetDisablesBackButton(disablesBackButton);
    // The exchange marks the dialog as open and tells whether it was open before. The first caller
    // gets false and opens it; a second one gets true and goes straight to the wait.
    if (!std::exchange(m_consentDialogActive, true)) {
        m_platform->ShowFirstLayer(WhileAlive(this, [this](const IConsentPlatform::Dismissal& dismissal) {
            m_dismissal = dismissal;
            m_consentDialogActive = false;
        }));
    }
    AWAIT(Until([this] { return !m_consentDialogActive; }));
}

void ConsentManagementPlatform::Apply(const std::vector<ServiceConsent>& consents,
                                      const std::vector<DataProcessor>& processors) {
    for (const ServiceConsent& consent : consents) {
        auto processor = std::ranges::find(processors, consent.templateId, &DataProcessor::templateId);
        if (processor != processors.end()) {
            // The platform reports agreement while the switch sets a limit, hence the negation: a
            // status of false turns the limit on.
            Privacy::SetLimitTrackingEnabled(processor->name, !consent.status);
        } else {
            CorvexCore::LogWarning("CP Consent :: Unhandled DPS " + consent.dataProcessor + " -- Template id " +
                                   consent.templateId);
        }
    }
}

}  // namespace gridlane
