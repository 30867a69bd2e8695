// A complete tune of a card, in the form that the player and the server use.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "cards/upgrade_data.h"
#include "contracts/cards/car_types.h"

namespace gridlane {

class CardRecord;

/// The parts that the player can upgrade. Every tune lists them in this order.
inline constexpr std::array kTunableParts = {CardUpgradeType::Engine, CardUpgradeType::Weight,
                                             CardUpgradeType::Chassis};
/// The three ways to use all of a card's upgrade points: one digit for the level of each part.
inline constexpr std::array kPresetTunes = {996, 969, 699};

struct TokenCount {
    int upgradeTokens = 0;
    int fuseTokens = 0;

    friend bool operator==(const TokenCount&, const TokenCount&) = default;
};

/// How far engine, weight and chassis are upgraded. Each step is an upgrade point, each stage reached a fuse point.
struct Tune {
    static constexpr int kFusePointsOfPreset = 5;

    std::array<UpgradeData, 3> parts{};

    static Tune Of(const CardRecord& card);
    /// Reads the stage (from 1) and the step of each part, as requests hold them. Empty for levels that no card can
    /// have.
    static std::optional<Tune> FromLevels(const std::vector<int>& levels);
    /// Empty for a code that isn't a preset. With six fuse points the part at 6 has also passed its last fuse.
    static std::optional<Tune> Preset(int code, int fusePoints = kFusePointsOfPreset);

    std::vector<int> Levels() const;
    int UpgradePoints() const;
    int FusePoints() const;
    /// "3.3, 3.3, 2.3"
    std::string ToString() const;

    /// The tokens that upgrade a card from this tune to the target. Empty when both are the same, or a part is already
    /// beyond the target.
    std::optional<TokenCount> TokensToReach(const Tune& target) const;
    /// A retune only moves points between the parts, so both tunes must have the same number of them. It must move
    /// some, because a card has only one.
    bool CanBeRetunedTo(const Tune& other) const;
    void ApplyTo(CardRecord& card) const;

    friend bool operator==(const Tune&, const Tune&) = default;
};

/// Cars of one collection can't be upgraded with tokens, all others can.
bool TakesTokens(const CardRecord& card);

}  // namespace gridlane
