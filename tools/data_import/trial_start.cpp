/*
 * Plays 28 days of a new player against a server in this process, to find out whether it can
 * answer the game with the loaded design tables. TryStart registers a player, then asks the same
 * questions every day and moves its own clock on. A failure leaves as a DataImportException that
 * names the request's path.
 */
#include "tools/data_import/trial_start.h"

#include "engine/program/clock.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_table.h"
#include "network/requests/boot_sync_request.h"
#include "network/requests/club_requests.h"
#include "network/requests/event_requests.h"
#include "network/requests/inventory_requests.h"
#include "network/requests/ladder_requests.h"
#include "network/requests/progression_requests.h"
#include "network/requests/store_requests.h"
#include "platform/feature_sets/feature_set_collection.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

/// Long enough for each event and each ladder to have its turn.
constexpr int kDays = 28;

/// The player is null before the registration, which makes one.
void Ask(const std::string& address, GameServer& server, std::shared_ptr<ServerPlayer>& player) {
    WebRequest request;
    request.SetTarget(address);
    Call call{.server = server, .request = request, .player = player};
    try {
        Endpoint::Find(request.path)->Answer(call);
    } catch (const std::exception& error) {
        throw DataImportException(fmt::format("With these sheets nobody could play, because the server fails at {}: {}",
                                              request.path, error.what()));
    }
    // Hands back the player that the registration put into the call, so that later requests come
    // from that player.
    player = call.player;
}

// The comma fold asks in the order of the arguments, and the first failure skips the rest.
template <Request... R>
void AskAll(GameServer& server, std::shared_ptr<ServerPlayer>& player, const R&... questions) {
    (Ask(RequestMessage::Of(questions).address, server, player), ...);
}

}  // namespace

void TryStart() {
    FeatureSetManager::SetCollection(Ref(DesignTable<FeatureSetCollection>()).Share(), nullptr);
    DateTime now = Clock::UtcNow();
    // The server reads `now` by reference, so adding a day below moves its time on without
    // waiting.
    GameServer server({.now = [&now] { return now; }, .opening = Opening::Lessons});
    std::shared_ptr<ServerPlayer> player;
    Ask("api/game/register", server, player);
    for (int day = 0; day < kDays; ++day) {
        AskAll(server, player, BootSyncRequest{"null"}, EventsSyncRequest{"null"}, InventoryRequest{},
               ActiveOffersRequest{"null"}, LadderSyncAllRequest{}, FactionSyncRequest{}, ItemLeaderboardsRequest{},
               MilestoneSyncRequest{"null"});
        now = now + TimeSpan::FromDays(1);
    }
}

}  // namespace gridlane
