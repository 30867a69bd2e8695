// Records what each outside service may do with the player's data, and announces every change.
#pragma once

#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "engine/scene/component.h"

namespace gridlane {

/// The states belong to the whole program, and are kept until it ends. An enabled component is told of changes; earlier
/// states it has to ask for.
class PrivacyConsent : public Component {
    DESCRIBE(PrivacyConsent, Component)
public:
    NAMED_ENUM_IN_CLASS(ConsentTypes, int, GDPR, COPPA, CCPA, FullPrivacy, NoTracking)

    struct DPSState {
        std::string Name;  // the name of the service
        ConsentTypes Consent;
        bool Allow;  // for COPPA, FullPrivacy and NoTracking, true means that the restriction is on
    };

    Signal<std::string, ConsentTypes, bool> OnUpdated;

    static void SetConsentStateFor(const std::string& name, ConsentTypes consent, bool allow);
    /// In the order in which they were first recorded.
    static std::vector<DPSState> GetConsentsForDps(const std::string& name);
    /// Whether any state is recorded for the service, or for one of them. It doesn't matter which.
    static bool HasConsentPersmisionForDPS(const std::string& name);
    static bool HasConsentPersmisionForDPSs(const std::vector<std::string>& names);

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace gridlane
