/*
 * Translates privacy switches into consent states, one per service name and consent type, and
 * hands them to PrivacyConsent. The functions for a single service do the write, and those that
 * take a list call them for each processor in it. No state is kept here, so an empty list simply
 * changes nothing.
 */
#include "features/consent/privacy.h"

#include "engine/core/format.h"
#include "features/consent/privacy_consent.h"
#include "platform/corvex_core.h"

namespace gridlane {

using Type = PrivacyConsent::ConsentTypes;

void Privacy::SetGDPREnabled(const std::string& name, bool enabled) {
    PrivacyConsent::SetConsentStateFor(name, Type::GDPR, enabled);
}

void Privacy::SetCoppaEnabled(const std::string& name, bool enabled) {
    CorvexCore::Log(Format("Toggling COPPA for {0}. Enabled: {1}", name, enabled));
    PrivacyConsent::SetConsentStateFor(name, Type::COPPA, enabled);
}

void Privacy::SetCCPAEnabled(const std::string& name, bool enabled) {
    PrivacyConsent::SetConsentStateFor(name, Type::CCPA, enabled);
}

void Privacy::EnableFullPrivacyForDataProcessor(const std::string& name, bool enabled) {
    CorvexCore::Log(Format("Toggling privacy for {0}. Enabled: {1}", name, enabled));
    PrivacyConsent::SetConsentStateFor(name, Type::FullPrivacy, enabled);
}

// True means less tracking, as the state is NoTracking; a caller that holds a consent has to
// negate it.
void Privacy::SetLimitTrackingEnabled(const std::string& name, bool enabled) {
    PrivacyConsent::SetConsentStateFor(name, Type::NoTracking, enabled);
}

void Privacy::EnableCoppa(const std::vector<DataProcessor>& processors, bool enabled) {
    for (const DataProcessor& processor : processors) {
        SetCoppaEnabled(processor.name, enabled);
    }
}

// False is passed on for each service as well, so a call for an unrestricted player also writes a
// state.
void Privacy::EnableFullPrivacy(const std::vector<DataProcessor>& processors, bool enabled) {
    for (const DataProcessor& processor : processors) {
        EnableFullPrivacyForDataProcessor(processor.name, enabled);
    }
}

// Has no switch, unlike the two above: it can only turn the limit on. Lifting it is done for one
// service at a time through SetLimitTrackingEnabled, as happens with the answers from the consent
// dialog.
void Privacy::EnableLimitTracking(const std::vector<DataProcessor>& processors) {
    for (const DataProcessor& processor : processors) {
        SetLimitTrackingEnabled(processor.name, true);
    }
}

}  // namespace gridlane
