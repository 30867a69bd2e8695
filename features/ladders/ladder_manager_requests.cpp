/*
 * Sends the mode's requests and feeds the answers into the ladders that the manager holds. Ladder
 * records are applied first, since categories and player data are matched against ladders that are
 * already in the list. The full sync and the sync of one ladder share RefreshLadderData and
 * RefreshPlayerData, while a decided match and refreshed attempts go through RefreshPlayerData
 * alone. A section that is missing in an answer leaves the held data as it was. The prizes of a
 * win wait in m_pending until TakePendingPrizes hands them out.
 */
#include "cards/card_data_utils.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/game.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/ladders/ladder_controller.h"
#include "features/ladders/ladder_manager.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/parse.h"
#include "match/ladders/ladder_utils.h"
#include "network/records/saved_records.h"
#include "network/side_data.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

namespace {

/// Older versions of the game stored prizes that weren't shown yet under these keys.
constexpr const char* kLadderIdKey = "LadderUnclaimedPrizeGUID";
constexpr const char* kLadderPrizeKey = "LadderUnclaimedPrizeIndex";
constexpr const char* kLadderPrizeReplayKey = "LadderUnclaimedPrizeReplayValue";

/// Invalid if the text isn't an id.
GUID IdIn(const OptionalText& text) {
    return Parse<GUID>(*text).value_or(GUID::Invalid);
}

}  // namespace

// ---- All ladders

Reply<LadderSyncAllResponseDto> LadderManager::NetworkRequestLadderSyncAll(const RequestOptions& options) {
    auto received = [this](const Reply<LadderSyncAllResponseDto>& reply) {
        if (reply) {
            m_freshness.Answered();
            ReceiveSyncAll(*reply.Answer());
        }
    };
    m_freshness.Asked();
    // m_sync keeps this reply because NetworkLadderSyncAllRequested() reads its pending state. A
    // second call replaces it, so only the latest sync is tracked.
    return m_sync = m_networkRequestHandler->Ask(LadderSyncAllRequest{m_inventoryService->GetCatalogueChecksum()},
                                                 WhileAlive(this, received), options);
}

void LadderManager::ReceiveSyncAll(const LadderSyncAllResponseDto& answer) {
    if (answer.ladders) {
        // Ladders that the list leaves out are removed only if it has at least two records. A
        // shorter list updates what it names and removes nothing.
        RefreshLadderData(*answer.ladders, answer.ladders->size() > 1 ? Unlisted::Go : Unlisted::Stay);
    }
    if (answer.ladderCategories) {
        RefreshCategories(*answer.ladderCategories);
    }
    // Has to come before the player data, because RefreshPlayerData hands these counts to the
    // ladders it updates.
    CardCounts().Build(*m_playerDeck, m_ladders);
    if (answer.ladderPlayerData) {
        RefreshPlayerData(*answer.ladderPlayerData);
    }
    if (answer.inventoryItems) {
        Route(GameEventCode::Network_ReceivedInventorySync, answer.inventoryItems);
    }
    // The dots depend on the attempts, categories and card counts set above, so they are filled
    // after all of them.
    m_ladderRedDotManager.Populate();
    if (m_ladderController) {
        m_ladderController->RefreshScreenContent();
    }
}

// Null records and records without a valid id are skipped. With Unlisted::Go, a ladder that came
// only in such a record counts as missing and is removed.
void LadderManager::RefreshLadderData(const RecordList<LadderDto>& records, Unlisted unlisted) {
    std::vector<GUID> listed;
    for (const std::shared_ptr<LadderDto>& record : records) {
        if (GUID id = record ? IdIn(record->id) : GUID::Invalid; id.IsValid()) {
            listed.push_back(id);
            RefreshLadder(id, *record);
        }
    }
    std::vector<GUID> held;
    // Ladders() returns a copy, so RemoveLadder can change m_ladders without upsetting this loop.
    // The copy is made after the records were applied, so a ladder that RefreshLadder dropped
    // isn't among the held ones.
    for (const std::shared_ptr<LadderGL>& ladder : Ladders()) {
        if (unlisted == Unlisted::Go && std::ranges::count(listed, ladder->Id()) == 0) {
            RemoveLadder(ladder);
        } else {
            held.push_back(ladder->Id());
        }
    }
    DeleteHands(held);
    // Runs only while the flag is still false. Setting the time again on later syncs could move it
    // past a refresh that RefreshAttemptsWhenDue hasn't handled yet.
    if (!std::exchange(m_isReady, true)) {
        m_nextAttemptsRefreshDateTime = LadderAttempts::NextRefresh(Game::ServerTime());
        Route(AnalyticsEventCode::PurgeAnalyticsStats, held);
    }
    // Chosen after the removals, so that a ladder that has just gone can't be picked.
    ChooseCurrentAndNext();
}

// A known ladder is updated in place, so everyone who holds its pointer sees the new data. A new
// one enters m_ladders before it has any data, which is why the catch must take it out again: it
// would otherwise stay in the list half filled. The exception ends here, so the caller goes on
// with the next record.
void LadderManager::RefreshLadder(const GUID& id, const LadderDto& record) {
    std::shared_ptr<LadderGL> ladder = GetLadder(id);
    if (!ladder) {
        ladder = m_ladders.emplace_back(std::make_shared<LadderGL>());
    }
    try {
        ladder->OnNetworkRefreshLadderData(record, this, InventoryForCounting());
        ladder->m_ladderData.SetIsUsingFlexiblePacks(*Game::CardPackList());
        for (const std::shared_ptr<FlexibleCriteriaData>& zone : ladder->m_ladderData.m_flexibleCriteria) {
            if (zone) {
                zone->CreateLocalisedCriteria(*m_cardFilteringManager);
            }
        }
    } catch (const std::exception& error) {
        std::string message = Format(
            "Error refreshing ladder id={0} error={1}. Ladder will be removed from player view.", id, error.what());
        DebugUtils::LogError(this, message, "RefreshLadderData");
        CorvexAnalytics::LogToCrashlytics(message);
        RemoveLadder(ladder);
    }
}

// Rebuilds the list from nothing and keeps a category only if a held ladder names it, so m_ladders
// must be up to date. Of two records with the same id, the first wins.
void LadderManager::RefreshCategories(const RecordList<LadderCategoryDto>& records) {
    m_categories.clear();
    for (const std::shared_ptr<LadderCategoryDto>& record : records) {
        GUID id = record ? IdIn(record->id) : GUID::Invalid;
        auto namesIt = [&](const auto& ladder) { return ladder->m_ladderData.m_ladderCategoryID == id; };
        if (id.IsValid() && std::ranges::any_of(m_ladders, namesIt) &&
            std::ranges::count(m_categories, id, &LadderCategoryData::m_id) == 0) {
            m_categories.push_back(std::make_shared<LadderCategoryData>(*record));
        }
    }
    // Equal priorities keep the order of the records: priorities 1, 5 and 5 for A, B and C give B,
    // C, A.
    std::ranges::stable_sort(m_categories, std::greater(), &LadderCategoryData::m_priority);
}

void LadderManager::RefreshPlayerData(const RecordList<LadderPlayerDataDto>& records) {
    RefreshAttemptsWhenDue();  // first, or it would return attempts that the records count as used
    for (const std::shared_ptr<LadderPlayerDataDto>& record : records) {
        if (std::shared_ptr<LadderGL> ladder = record ? GetLadder(IdIn(record->ladderId)) : nullptr) {
            ladder->OnNetworkRefreshLadderPlayerData(*record, InventoryForCounting(), CardCounts());
        }
    }
    // Catches up on a refresh that a ladder missed, whether or not the records mention it. If the
    // latest refresh was at 12:00, a ladder stamped 09:00 is handled, and one stamped 12:00 is
    // left alone.
    DateTime lastRefresh = LadderAttempts::PreviousRefresh(Game::ServerTime());
    for (const std::shared_ptr<LadderGL>& ladder : m_ladders) {
        if (ladder->m_playerData.m_lastAttemptsRefresh < lastRefresh) {
            ladder->m_playerData.RegenerateAttemptsDueToMissedRefresh(ladder->m_ladderData.m_maxAttempts, lastRefresh);
        }
    }
}

const IInventoryService* LadderManager::InventoryForCounting() const {
    return FeatureSetManager::ChallengesV3_Replayability() ? &*m_inventoryService : nullptr;
}

// ---- One ladder

void LadderManager::RequestLadderSync(const LadderGL& ladder, std::function<void()> onSynced) {
    // The data is in place before onSynced runs, and listeners of the event hear of it last.
    // onSynced must hold a function, as calling an empty std::function throws.
    auto answered = [this, onSynced](const std::shared_ptr<LadderSyncResponseDto>& answer) {
        ReceiveSync(*answer);
        onSynced();
        Route(GameEventCode::Network_ReceivedLadderSync);
    };
    m_networkRequestHandler->Send(LadderSyncRequest{ladder.Id()}, WhileAlive(this, answered));
}

// The ladder goes first, because player data for an unknown ladder is ignored. Unlisted::Stay
// matters here: one record says nothing about the other ladders, and Go would remove them.
void LadderManager::ReceiveSync(const LadderSyncResponseDto& answer) {
    if (answer.ladder) {
        RefreshLadderData({answer.ladder}, Unlisted::Stay);
    }
    if (answer.ladderPlayerData) {
        RefreshPlayerData({answer.ladderPlayerData});
    }
    if (answer.flexibleCardPacks) {
        auto packs = std::make_shared<FlexiblePackData>();
        packs->PackDatas = answer.flexibleCardPacks;
        m_flexibleCardPacksManagerRuntime->AddRuntimePack(packs);
    }
}

// ---- A match and its prizes

void LadderManager::RequestResolveMatch(const std::shared_ptr<LadderGL>& ladder, std::vector<GUID> cardsByRace,
                                        std::function<void(const LadderResolveMatchResponseDto&)> onResolved) {
    // Taken when the request goes out, so that ReceiveMatch compares the rung this match was
    // about, even if the ladder's own index has moved on by then.
    int rung = ladder->GetRungBeingPlayedIndex();
    // The captured pointer keeps the ladder alive until the answer, even if it leaves the list
    // meanwhile. ReceiveMatch goes first, so that HasPendingPrizes() is already right inside
    // onResolved.
    auto answered = WhileAlive(this, [=, this](const std::shared_ptr<LadderResolveMatchResponseDto>& answer) {
        ReceiveMatch(*ladder, rung, *answer);
        onResolved(*answer);
    });
    // The top bar is locked, so that it doesn't give away the result. It is unlocked when the answer brings no prizes,
    // when they have been shown, when there is no answer, or when the player leaves the mode.
    Route(UIEventCode::TopBar_LockAnimations, true);
    auto failed = WhileAlive(this, [] { Route(UIEventCode::TopBar_LockAnimations, false); });
    if (FeatureSetManager::ChallengesV3_Replayability()) {
        m_networkRequestHandler->Send(ResolveLadderRungRequest{ladder->Id(), cardsByRace, rung}, answered, failed);
    } else {
        m_networkRequestHandler->Send(ResolveLadderMatchRequest{ladder->Id(), cardsByRace}, answered, failed);
    }
}

void LadderManager::ReceiveMatch(const LadderGL& ladder, int rung, const LadderResolveMatchResponseDto& answer) {
    RouteCards(answer.playerCards);
    if (answer.prizeBoard) {
        Route(GameEventCode::Network_ReceivedLadderPrizeboard, answer.prizeBoard);
    }
    if (answer.ladderPlayerData) {
        // This refers to the ladder's live data, so the comparison must come before
        // RefreshPlayerData overwrites it. Afterwards both sides would be equal and no win would
        // be seen.
        const LadderPlayerData& before = ladder.m_playerData;
        LadderPlayerData after;
        after.OnNetworkRefresh(*answer.ladderPlayerData);
        // A win shows as more wins on this rung or as more opponents beaten. Going from 1 win to 2
        // asks for the prizes of the second win. If neither number rises, m_pending stays as it
        // was.
        if (after.GetWinsForRung(rung) > before.GetWinsForRung(rung) ||
            after.m_numOpponentsBeaten > before.m_numOpponentsBeaten) {
            m_pending = {ladder.GetLadderPrizesForRungWin(rung, after.GetWinsForRung(rung)),
                         CardDataUtils::CardRecordListFromDtoConvertion(*answer.prizeCards)};
        }
        RefreshPlayerData({answer.ladderPlayerData});
    }
    // Also true after a win that gives no prizes, since HasPendingPrizes() looks at the prizes and
    // not at the cards.
    if (!HasPendingPrizes()) {
        Route(UIEventCode::TopBar_LockAnimations, false);
    }
}

// Leaves m_pending empty, so a second call returns nothing until the next win. The values under
// the old keys are deleted without being read.
LadderManager::PendingPrizes LadderManager::TakePendingPrizes() {
    for (const char* key : {kLadderIdKey, kLadderPrizeKey, kLadderPrizeReplayKey}) {
        CorvexPlayerPrefs::DeleteKey(key);
    }
    return std::exchange(m_pending, {});
}

// ---- More attempts

void LadderManager::NetworkAttemptsRefresh(const GUID& ladder) {
    // The event goes out only if player data came, and after it was applied, so that listeners
    // find the new attempts.
    auto answered = [this](const std::shared_ptr<ResetLadderTicketsResponseDto>& answer) {
        if (answer->ladderPlayerData) {
            RefreshPlayerData({answer->ladderPlayerData});
            Route(GameEventCode::Ladder_AttemptsRefreshed);
        }
    };
    Game::SetRequestContext(RequestAnalyticsContext::LadderAttempts, "", "");
    m_networkRequestHandler->Send(ResetLadderTicketsRequest{ladder}, WhileAlive(this, answered));
}

}  // namespace gridlane
