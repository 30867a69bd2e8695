// What players have bought outside the game. A settings file stands in for the web shop:
//
//   {"deliveries": [{"id": "order 1", "packId": "4d733363-e10f-5526-b590-57724b371a59", "player": ""}]}
//
// Without a player's id every player gets it.
#pragma once

#include <filesystem>

namespace gridlane {

struct Call;

struct Webshop {
    static inline std::filesystem::path DeliveriesFile = "data/settings/webshop.json";

    /// Gives each delivery once. The boot sync does so first, for its deck and its balances are to hold them already;
    /// and it lists them until the game has acknowledged them.
    static void Deliver(Call& call);
};

}  // namespace gridlane
