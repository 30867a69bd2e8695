/*
 * Recognises the emulator by a case-sensitive search in the accelerometer's text.
 */
#include "platform/system_utils.h"

#include "platform/phone.h"

namespace gridlane {

bool SystemUtils::IsRunningOnBluestacks() {
    return Phone::Current().accelerometer.find("BlueStacks") != std::string::npos;
}

}  // namespace gridlane
