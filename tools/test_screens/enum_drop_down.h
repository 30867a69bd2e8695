// The values of an enumeration as the options of a list.
#pragma once

#include "engine/core/enum_type.h"
#include "engine/ui/drop_down.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

/// Adds the names, in upper case, of the values from `first` on, in the order of their declaration.
template <NamedEnum E>
void AddEnumOptions(DropDown& list, E first) {
    for (const EnumType::Entry& entry : TypeOf<E>().Entries()) {
        if (entry.value >= static_cast<int64_t>(first)) {
            list.AddOptions({ToUpper(entry.name)});
        }
    }
}

}  // namespace gridlane
