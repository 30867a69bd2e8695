// Brings the player's answers in the consent dialog to the services that they are about.
#pragma once

#include <memory>

#include "features/consent/consent_platform.h"
#include "features/consent/data_processors.h"

namespace gridlane {

struct ConsentConfiguration {
    bool ForceCMPDialog = false;  // also when the platform needs no answer
    bool DisableAndroidBackButton = false;
    std::vector<DataProcessor> DataProcessors{};
};

/// From the first successful start on, each further one shows the dialog.
class ConsentManagementPlatform : public Object {
public:
    using Completed = std::function<void(bool changed, bool displayed)>;

    explicit ConsentManagementPlatform(std::shared_ptr<IConsentPlatform> platform) : m_platform(std::move(platform)) {}

    /// While the dialog is open its end is reported to the last who started.
    void StartConsentFlow(const ConsentConfiguration& config, Completed onComplete, std::function<void()> onFailed);
    void ResetCMPData() { m_platform->Reset(); }

private:
    void DisplayDialog();
    void ApplyConsents(const std::vector<ServiceConsent>& consents, bool changed, bool displayed);

    std::shared_ptr<IConsentPlatform> m_platform;
    std::vector<DataProcessor> m_dataProcessors;
    Completed m_onComplete;
    std::function<void()> m_onFailed;
    bool m_consentDialogActive = false;
    bool m_hasBeenInitialized = false;
    bool m_disableAndroidBackButton = false;
};

}  // namespace gridlane
