// A whole tune of a card, as the player and the server name it.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "cards/upgrade_data.h"
#include "contracts/cards/car_types.h"

namespace gridlane {

class CardRecord;

/// The parts that the player can upgrade, in the order of every tune.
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
    /// Stage (from 1) and step of each part, as requests have them. None for what no card can have.
    static std::optional<Tune> FromLevels(const std::vector<int>& levels);
    /// None for another code. With six fuse points the part at 6 has passed its last fuse too.
    static std::optional<Tune> Preset(int code, int fusePoints = kFusePointsOfPreset);

    std::vector<int> Levels() const;
    int UpgradePoints() const;
    int FusePoints() const;
    /// "3.3, 3.3, 2.3"
    std::string ToString() const;

    /// What leads from here to there. None when there is nothing to do, or a part is further already.
    std::optional<TokenCount> TokensToReach(const Tune& target) const;
    /// A retune only moves points from part to part.
    bool CanBeRetunedTo(const Tune& other) const;
    void ApplyTo(CardRecord& card) const;

    friend bool operator==(const Tune&, const Tune&) = default;
};

/// The cars of one collection can't be upgraded with tokens.
bool TakesTokens(const CardRecord& card);

}  // namespace gridlane
