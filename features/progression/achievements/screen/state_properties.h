// How a widget looks in each of its states. Its template has a list with one entry for each state.
#pragma once

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/core/format.h"

namespace gridlane {

/// Sorts the list, so that a state's number is its index. Throws unless each of the states is listed exactly once.
template <class Properties>
void SortStateProperties(std::vector<Properties>& properties, int numStates, std::string_view widget) {
    std::ranges::sort(properties, {}, &Properties::State);
    int index = 0;
    auto isInPlace = [&](const Properties& each) { return static_cast<int>(each.State) == index++; };
    if (std::ssize(properties) != numStates || !std::ranges::all_of(properties, isInPlace)) {
        throw std::invalid_argument(
            Format("[{1}]::AwakeCallback - State Properties are not valid. "
                   "Please check whether the amount of state properties is equal to {0} or"
                   "The state variable in each of the properties are unique",
                   numStates, widget));
    }
}

}  // namespace gridlane
