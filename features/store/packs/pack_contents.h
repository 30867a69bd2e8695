// What is in a pack, in the player's words.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "engine/view/color.h"

namespace gridlane {

struct PackContents {
    static constexpr size_t kNumberOfRarityRewardsToBeDisplayed = 3;

    /// So many cards of that tier, or of a better one.
    struct Guarantee {
        int count;
        std::string name;
        Color colour;
    };

    /// Of the highest tiers, the best first.
    static std::vector<Guarantee> BestGuarantees(const std::array<int, kNumTiers>& cardsPerTier);
    /// What the cars of a slot must be like: "Germany, Coupé". Empty when any will do.
    static std::string Tags(const CardPackData& pack, int slot);
    /// Those of all slots, each once.
    static std::string Tags(const CardPackData& pack);
};

}  // namespace gridlane
