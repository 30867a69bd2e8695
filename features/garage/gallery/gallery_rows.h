// Used by both lists of the gallery.
#pragma once

#include <memory>
#include <vector>

#include "ui/lists/grid_items.h"

namespace gridlane {

/// Divides the things into rows of that length, in their order. The last row is filled up with empty places.
template <class T>
std::vector<std::shared_ptr<GridRow>> CutIntoRows(const std::vector<const T*>& things, size_t rowLength) {
    std::vector<std::shared_ptr<GridRow>> rows;
    for (size_t i = 0; i < things.size(); ++i) {
        if (i % rowLength == 0) {
            rows.push_back(std::make_shared<GridRow>(std::vector<Param>(rowLength)));
        }
        rows.back()->cells[i % rowLength] = things[i];
    }
    return rows;
}

}  // namespace gridlane
