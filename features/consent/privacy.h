// The switches by which consent decides over the outside services.
#pragma once

#include <string>
#include <vector>

#include "features/consent/data_processors.h"

namespace gridlane {

/// Each records one state for one service, or for all of a list (see PrivacyConsent).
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
