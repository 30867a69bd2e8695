// Says which tiles a UIGenericGrid shows.
#pragma once

#include <memory>
#include <vector>

#include "ui/framework/ui_controllers.h"

namespace gridlane {

/// Fills one tile. Its class also derives from Object, because it travels in a Param.
template <class T>
using TileController = std::shared_ptr<IUIElementController<T>>;
template <class T>
using TileControllers = std::vector<TileController<T>>;

/// Says nothing but which grid asks, so that one controller can serve grids of several kinds of tiles.
template <class T>
struct TilesOf {};

template <class T>
class IUIGenericGridController {
public:
    virtual ~IUIGenericGridController() = default;
    /// In the order of the grid. It asks in every frame in which it moves: return a list that you keep.
    virtual const TileControllers<T>& ElementControllers(TilesOf<T>) const = 0;
    /// The one that a refresh brings into view.
    virtual TileController<T> FocusedElement(TilesOf<T>) const { return nullptr; }
};

}  // namespace gridlane
