#pragma once

#include <string>

#include "platform/core/corvex_singleton.h"

namespace gridlane {

/// The front of the help desk. Nobody sits there yet.
class CorvexSupport : public CorvexSingleton<CorvexSupport> {
    DESCRIBE(CorvexSupport, CorvexSingleton<CorvexSupport>)
public:
    void Login(const std::string& /*userId*/, const std::string& /*name*/, const std::string& /*email*/) {}
};

}  // namespace gridlane
