#pragma once

#include <string>

#include "platform/core/corvex_singleton.h"

namespace gridlane {

/// The front of the outside analytics services. There are none yet, so nobody hears what it is told.
class CorvexAnalytics : public CorvexSingleton<CorvexAnalytics> {
    DESCRIBE(CorvexAnalytics, CorvexSingleton<CorvexAnalytics>)
public:
    static void SetUserID(const std::string& /*userId*/) {}
    static void SetCrashlyticsUserId(const std::string& /*userId*/) {}
    static void StartSession() {}
};

}  // namespace gridlane
