// The functions of a recycling list that a quick scroll bar needs.
#pragma once

#include <vector>

#include "engine/scene/transform.h"
#include "ui/lists/grid_items.h"

namespace gridlane {

class UIGridEntry;

class IGridScroller {
public:
    virtual ~IGridScroller() = default;

    /// Call it whenever the data has changed.
    virtual void DetectGridChanges(bool resetParentScrollRect) = 0;
    /// The upper left corner of an item, in the list's own coordinates.
    virtual glm::vec2 GetGridEntryPosition(int entryIndex) const = 0;
    virtual GridItems GridDataSource() const = 0;
    /// The entries that currently show an item, in the order of the data.
    virtual const std::vector<Ref<UIGridEntry>>& GridEntriesUsed() const = 0;
    virtual RectTransform& ScrollerRectTransform() const = 0;
};

}  // namespace gridlane
