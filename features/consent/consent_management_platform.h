// Shows the consent dialog, and applies the player's answers to the outside services.
#pragma once

#include <memory>

#include "features/consent/consent_platform.h"
#include "features/consent/data_processors.h"

namespace gridlane {

struct ConsentConfiguration {
    bool ForceCMPDialog = false;  // show the dialog even if the platform needs no answer
    bool DisableAndroidBackButton = false;
    std::vector<DataProcessor> DataProcessors{};
};

/// The first start shows the dialog only if it is needed. Once a start has succeeded, each further one shows it.
class ConsentManagementPlatform : public Object {
public:
    using Completed = std::function<void(bool changed, bool displayed)>;

    explicit ConsentManagementPlatform(std::shared_ptr<IConsentPlatform> platform) : m_platform(std::move(platform)) {}

    /// If it is called while the dialog is open, only the last caller hears of the end.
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
