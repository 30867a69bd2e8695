// A list of cars that the player wishes to have.
#pragma once

#include <string>
#include <unordered_set>
#include <vector>

#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

struct WishlistDto;

class CarWishlist : public Object {
public:
    static constexpr size_t kMaxCarsCount = 300;

    CarWishlist() = default;
    explicit CarWishlist(const WishlistDto& list);

    const GUID& Id() const { return m_id; }
    const std::string& Name() const { return m_name; }

    /// Returns false when the list is full or already has the car.
    bool AddCar(const GUID& car) { return !IsFull() && m_wishlistedCars.insert(car).second; }
    bool RemoveCar(const GUID& car) { return m_wishlistedCars.erase(car) > 0; }
    bool IsCarInWishlist(const GUID& car) const { return m_wishlistedCars.contains(car); }
    bool IsFull() const { return m_wishlistedCars.size() >= kMaxCarsCount; }
    int CarCount() const { return static_cast<int>(m_wishlistedCars.size()); }
    std::vector<GUID> GetCarGuidsCopy() const { return {m_wishlistedCars.begin(), m_wishlistedCars.end()}; }

private:
    GUID m_id;
    std::string m_name;
    std::unordered_set<GUID> m_wishlistedCars;
};

}  // namespace gridlane
