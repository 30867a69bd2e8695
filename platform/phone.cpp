/*
 * Loads the phone's answers at the first call; later calls share the same changeable object.
 */
#include "platform/phone.h"

#include "foundation/text/object_file_serialiser.h"

namespace gridlane {

Phone& Phone::Current() {
    static Phone phone = ObjectFileSerialiser<Phone>::LoadOrDefault("data/settings/phone.json");
    return phone;
}

}  // namespace gridlane
