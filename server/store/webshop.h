// Delivers what players have bought outside the game. A settings file stands in for the web shop:
//
//   {"deliveries": [{"id": "order 1", "packId": "4d733363-e10f-5526-b590-57724b371a59", "player": ""}]}
//
// If "player" is empty, every player gets the pack.
#pragma once

#include <filesystem>

namespace gridlane {

struct Call;

struct Webshop {
    static inline std::filesystem::path DeliveriesFile = "data/settings/webshop.json";

    /// Gives the player each delivery once. The boot sync must call it first, because its deck and balances must
    /// already include the deliveries. It then lists them until the game has acknowledged them.
    static void Deliver(Call& call);
};

}  // namespace gridlane
