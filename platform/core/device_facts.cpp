/*
 * Takes the network state from the settings of the current Phone.
 */
#include "platform/core/device_facts.h"

#include "platform/core/phone.h"

namespace gridlane {

bool DeviceFacts::IsInternetAvailable() {
    return Phone::Current().isConnected;
}

}  // namespace gridlane
