#pragma once

#include "contracts/platform/i_localisation_service.h"

namespace gridlane {

/// The texts of the current language as a service, for classes that get their services injected.
class CorvexCoreLocalisationSystem final : public Object, public ILocalisationService {
public:
    std::string Localise(const std::string& key) const override;
    std::string LocaliseFormat(const std::string& key, const std::vector<Param>& arguments) const override;
};

}  // namespace gridlane
