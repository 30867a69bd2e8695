#include "features/consent/consent_management_platform.h"

#include "engine/core/while_alive.h"
#include "features/consent/privacy.h"
#include "platform/corvex_core.h"

namespace gridlane {

void ConsentManagementPlatform::StartConsentFlow(const ConsentConfiguration& config, Completed onComplete,
                                                 std::function<void()> onFailed) {
    m_onComplete = std::move(onComplete);
    m_onFailed = std::move(onFailed);
    m_dataProcessors = config.DataProcessors;
    m_disableAndroidBackButton = config.DisableAndroidBackButton;
    if (m_hasBeenInitialized) {
        DisplayDialog();
        return;
    }
    auto ready = [this, force = config.ForceCMPDialog](const IConsentPlatform::Readiness& readiness) {
        m_hasBeenInitialized = true;
        if (force || readiness.shouldCollectConsent) {
            DisplayDialog();
        } else {
            ApplyConsents(readiness.consents, false, false);
        }
    };
    auto failed = [this](const std::string& message) {
        CorvexCore::LogError("CP Consent init error " + message);
        if (m_onFailed) {
            m_onFailed();
        }
    };
    m_platform->Initialize(WhileAlive(this, ready), WhileAlive(this, failed));
}

void ConsentManagementPlatform::DisplayDialog() {
    m_platform->SetDisablesBackButton(m_disableAndroidBackButton);
    if (std::exchange(m_consentDialogActive, true)) {
        return;
    }
    m_platform->ShowFirstLayer(WhileAlive(this, [this](const IConsentPlatform::Dismissal& dismissal) {
        m_consentDialogActive = false;
        ApplyConsents(dismissal.consents, dismissal.interaction != ConsentInteraction::NoInteraction, true);
    }));
}

void ConsentManagementPlatform::ApplyConsents(const std::vector<ServiceConsent>& consents, bool changed,
                                              bool displayed) {
    for (const ServiceConsent& consent : consents) {
        auto processor = std::ranges::find(m_dataProcessors, consent.templateId, &DataProcessor::templateId);
        if (processor != m_dataProcessors.end()) {
            Privacy::SetLimitTrackingEnabled(processor->name, !consent.status);
        } else {
            CorvexCore::LogWarning("CP Consent :: Unhandled DPS " + consent.dataProcessor + " -- Template id " +
                                   consent.templateId);
        }
    }
    if (m_onComplete) {
        m_onComplete(changed, displayed);
    }
}

}  // namespace gridlane
