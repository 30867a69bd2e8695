// Switches the privacy of outside services on and off, as the player has decided.
#pragma once

#include <string>
#include <vector>

#include "features/consent/data_processors.h"

namespace gridlane {

/// Each function records one privacy state, for one service or for a list of them (see PrivacyConsent).
class Privacy {
public:
    static void SetGDPREnabled(const std::string& name, bool enabled);
    static void SetCoppaEnabled(const std::string& name, bool enabled);
    static void SetCCPAEnabled(const std::string& name, bool enabled);
    static void EnableFullPrivacyForDataProcessor(const std::string& name, bool enabled);
    static void SetLimitTrackingEnabled(const std::string& name, bool enabled);

    static void EnableCoppa(const std::vector<DataProcessor>& processors, bool enabled);
    static void EnableFullPrivacy(const std::vector<DataProcessor>& processors, bool enabled);
    static void EnableLimitTracking(const std::vector<DataProcessor>& processors);
};

}  // namespace gridlane
