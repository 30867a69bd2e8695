// Describes in the player's words what a pack contains.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "engine/view/color.h"

namespace gridlane {

struct PackContents {
    static constexpr size_t kNumberOfRarityRewardsToBeDisplayed = 3;

    /// The pack has at least `count` cards of that tier or a better one.
    struct Guarantee {
        int count;
        std::string name;
        Color colour;
    };

    /// The guarantees for the highest tiers, the best first.
    static std::vector<Guarantee> BestGuarantees(const std::array<int, kNumTiers>& cardsPerTier);
    /// What the cars in a slot have in common, such as "Germany, Coupé". Empty when any car is possible.
    static std::string Tags(const CardPackData& pack, int slot);
    /// The same for all slots, without repetitions.
    static std::string Tags(const CardPackData& pack);
};

}  // namespace gridlane
