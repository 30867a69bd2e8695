// The cars that the player wants to have.
#pragma once

#include <memory>
#include <string>

#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

class CarWishlist;

class ICarWishlistService : public IInjectable {
public:
    /// Adds a car to a wishlist; an invalid identifier means the player's first list. Returns whether the car was
    /// added.
    virtual bool AddCar(const GUID& car, const GUID& wishlist, const std::string& source, bool showError) = 0;
    virtual void RemoveCar(const GUID& car, const GUID& wishlist, const std::string& source) = 0;
    /// Whether the car is in any of the player's lists.
    virtual bool IsCarInAWishlist(const GUID& car) const = 0;
    virtual std::shared_ptr<CarWishlist> GetWishlist(const GUID& wishlist) const = 0;
    /// False until the server has sent the lists.
    virtual bool IsInitialised() const = 0;
    virtual int AllWishlistedCardsCount() const = 0;
};

}  // namespace gridlane
