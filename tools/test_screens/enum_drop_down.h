// Drop-downs that list an enumeration.
#pragma once

#include "engine/core/enum_type.h"
#include "engine/ui/drop_down.h"

namespace gridlane {

/// Adds the names of the values from `first` on, in the order of their declaration. They can be spelt by a function
/// such as ToUpper.
template <NamedEnum E>
void AddEnumOptions(DropDown& list, E first = E{}, std::string (*spell)(std::string_view) = nullptr) {
    for (const EnumType::Entry& entry : TypeOf<E>().Entries()) {
        if (entry.value >= static_cast<int64_t>(first)) {
            list.AddOptions({spell ? spell(entry.name) : entry.name});
        }
    }
}

/// The value that is chosen in a list of all of them.
template <NamedEnum E>
E ChosenEnumOption(const DropDown& list) {
    return static_cast<E>(TypeOf<E>().Entries().at(list.Value()).value);
}

}  // namespace gridlane
