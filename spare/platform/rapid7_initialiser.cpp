/*
 * Starts the remote error log when the component is created, unless it is already running.
 */
#include "spare/platform/rapid7_initialiser.h"

#include "foundation/log/debug_utils.h"
#include "platform/phone.h"

namespace gridlane {

DESCRIBED(Rapid7Initialiser)

void Rapid7Initialiser::OnCreated() {
    if (!DebugUtils::IsRapid7Initialised()) {
        DebugUtils::InitRapid7("Android", Phone::Current().bundleVersion, "Prod");
    }
}

}  // namespace gridlane
