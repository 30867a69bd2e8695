// A drop-down that lists an enumeration.
#pragma once

#include "engine/core/enum_type.h"
#include "engine/ui/drop_down.h"

namespace gridlane {

// Options keep the order of Entries(), on which ChosenEnumOption relies.
template <NamedEnum E>
void AddEnumOptions(DropDown& dropDown) {
    for (const EnumType::Entry& entry : TypeOf<E>().Entries()) {
        dropDown.AddOptions({entry.name});
    }
}

// The drop-down's value is a position among the entries, not the enumerator's number, so options
// added before these would shift it.
template <NamedEnum E>
E ChosenEnumOption(const DropDown& dropDown) {
    return static_cast<E>(TypeOf<E>().Entries().at(dropDown.Value()).value);
}

}  // namespace gridlane
