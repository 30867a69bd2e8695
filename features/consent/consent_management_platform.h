// Shows the consent dialog, and applies the player's answers to the outside services.
#pragma once

#include <memory>

#include "engine/scene/routine.h"
#include "features/consent/consent_platform.h"
#include "features/consent/data_processors.h"

namespace gridlane {

struct ConsentOutcome {
    bool hasFailed = false;  // the platform couldn't start, so nobody was asked
    bool wasDisplayed = false;
    bool hasChanged = false;
};

struct ConsentConfiguration {
    bool ForceCMPDialog = false;  // show the dialog even if the platform needs no answer
    bool DisableAndroidBackButton = false;
    std::vector<DataProcessor> DataProcessors{};
    ConsentOutcome* Outcome = nullptr;  // filled for whoever awaits the flow
};

/// The first start shows the dialog only if it is needed. Once a start has succeeded, each further one shows it.
class ConsentManagementPlatform : public Object {
public:
    explicit ConsentManagementPlatform(std::shared_ptr<IConsentPlatform> platform) : m_platform(std::move(platform)) {}

    /// Ends with the dialog. Whoever comes while it is open waits for the same one.
    Routine StartConsentFlow(ConsentConfiguration config);
    void ResetCMPData() { m_platform->Reset(); }

private:
    Routine Initialize();
    Routine DisplayDialog(bool disablesBackButton);
    static void Apply(const std::vector<ServiceConsent>& consents, const std::vector<DataProcessor>& processors);

    std::shared_ptr<IConsentPlatform> m_platform;
    std::optional<IConsentPlatform::Readiness> m_readiness;  // empty until the platform has started
    std::optional<IConsentPlatform::Dismissal> m_dismissal;  // of the last dialog
    bool m_hasFailed = false;
    bool m_consentDialogActive = false;
};

}  // namespace gridlane
