/*
 * Loads the phone's settings at the first call and shares that one object afterwards. An empty
 * result or an exception gives default values.
 */
#include "platform/core/phone.h"

#include "foundation/text/object_file_serialiser.h"

namespace gridlane {

Phone& Phone::Current() {
    static Phone phone = [] {
        try {
            return ObjectFileSerialiser<Phone>::LoadData("data/settings/phone.json").value_or(Phone());
        } catch (const std::exception&) {
            Log::Exception("data/settings/phone.json");
            return Phone();
        }
    }();
    return phone;
}

}  // namespace gridlane
