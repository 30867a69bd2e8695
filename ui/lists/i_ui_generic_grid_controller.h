// Decides which tiles a UIGenericGrid shows.
#pragma once

#include <memory>
#include <vector>

#include "ui/framework/ui_controllers.h"

namespace gridlane {

/// Fills one tile. The class must also derive from Object, because it is passed in a Param.
template <class T>
using TileController = std::shared_ptr<IUIElementController<T>>;
template <class T>
using TileControllers = std::vector<TileController<T>>;

/// A tag that says which grid is asking, so that one controller can serve grids with different kinds of tiles.
template <class T>
struct TilesOf {};

template <class T>
class IUIGenericGridController {
public:
    virtual ~IUIGenericGridController() = default;
    /// In the order of the grid. It is called in every frame in which the grid moves, so return a list that you store.
    virtual const TileControllers<T>& ElementControllers(TilesOf<T>) const = 0;
    /// The tile that a refresh scrolls to.
    virtual TileController<T> FocusedElement(TilesOf<T>) const { return nullptr; }
};

}  // namespace gridlane
