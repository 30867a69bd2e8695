// What each outside service may do with the player's data, and who hears when that changes.
#pragma once

#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "engine/scene/component.h"

namespace gridlane {

/// The states are shared by the whole program and kept until it ends. A component hears of changes while it is enabled;
/// what was recorded before it has to ask for.
class PrivacyConsent : public Component {
    DESCRIBE(PrivacyConsent, Component)
public:
    NAMED_ENUM_IN_CLASS(ConsentTypes, int, GDPR, COPPA, CCPA, FullPrivacy, NoTracking)

    struct DPSState {
        std::string Name;  // of the service
        ConsentTypes Consent;
        bool Allow;  // for COPPA, FullPrivacy and NoTracking: that the restriction is on
    };

    Signal<std::string, ConsentTypes, bool> OnUpdated;

    static void SetConsentStateFor(const std::string& name, ConsentTypes consent, bool allow);
    /// In the order in which they were first recorded.
    static std::vector<DPSState> GetConsentsForDps(const std::string& name);
    /// Whether anything is recorded for it, or for one of them, whatever it says.
    static bool HasConsentPersmisionForDPS(const std::string& name);
    static bool HasConsentPersmisionForDPSs(const std::vector<std::string>& names);

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace gridlane
