// The one line of the platform's test application in which panels give their verdict.
#pragma once

#include "engine/ui/label.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

class DebugMessaging : public CorvexSingleton<DebugMessaging> {
    DESCRIBE(DebugMessaging, CorvexSingleton<DebugMessaging>, m_debugText)
public:
    NAMED_ENUM_IN_CLASS(TestResult, int, Pass, RequiresAction, Fail)

    void Log(const std::string& message, TestResult action) const;

private:
    Ref<Label> m_debugText;
};

}  // namespace gridlane
