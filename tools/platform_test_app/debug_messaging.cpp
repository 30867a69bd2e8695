/*
 * Shows a verdict in the shared label as rich text: only the verdict's name is coloured, the
 * message follows it directly, and each call replaces the text before.
 */
#include "tools/platform_test_app/debug_messaging.h"

#include "engine/view/look.h"

namespace gridlane {

DESCRIBED(DebugMessaging)

void DebugMessaging::Log(const std::string& message, TestResult action) const {
    const Color colour = action == TestResult::Pass   ? Look::kGood
                         : action == TestResult::Fail ? Look::kBad
                                                      : Look::kCareful;
    m_debugText->SetText(
        fmt::format("Result: <color={}>{}</color>{}", ToHex(colour.ToBytes()), ToText(action), message));
}

}  // namespace gridlane
