// The requests of the events' manager to the server, and what it does with the answers.
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_input_service.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "features/events/event_manager.h"
#include "features/events/leaderboard/own_leaderboard_entry.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "match/prizes/event_reward_data.h"
#include "match/prizes/tiered_event_prize_data.h"
#include "network/records/inventory_records.h"
#include "network/records/prize_records.h"
#include "network/records/saved_records.h"
#include "network/side_data.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

/// Applies each record. If one can't be read, the others are still applied.
template <class Record>
void ForEachReadable(const OptionalRecords<Record>& records, auto apply) {
    // A null record is passed over without a log entry; only one that throws is reported. The try
    // sits inside the loop, because around it the first bad record would also cost all those after
    // it.
    for (const std::shared_ptr<Record>& record : *records) {
        try {
            if (record) {
                apply(record);
            }
        } catch (const std::exception& error) {
            DebugUtils::LogErrorFromStatic(
                Format("A record of the events' sync can't be read: {0}", std::string(error.what())), "ReadRecords");
        }
    }
}

/// Updates an object that is known already. A new one is added to the list only if all of it could be read.
template <class T>
void RefreshOrAdd(std::vector<std::shared_ptr<T>>& all, const std::shared_ptr<T>& known, auto refresh) {
    // ReadRecords empties the lists first, so during a sync an object is known only if the answer
    // repeats its id. The second record then refreshes the same object instead of adding a twin.
    // Outside a sync the object is updated in place, and whoever holds its pointer sees the new
    // values.
    std::shared_ptr<T> refreshed = known ? known : std::make_shared<T>();
    refresh(*refreshed);
    if (!known) {
        all.push_back(refreshed);
    }
}

// Either line may be missing from the answer, and that side is then left as it is. The refresh is
// announced last, so that listeners read the leaderboard with both lines in place. Resolving a
// match passes on the score changes of the answer, quitting one passes none.
void HandOutLines(EventGL& event, const LeaderboardEntriesDto& lines, std::optional<int> playerDelta,
                  std::optional<int> opponentDelta) {
    event.m_leaderboardData.OnNetworkUpdate();
    if (lines.playerLeaderboardEntry) {
        event.m_leaderboardData.OnNetworkRefreshEntryPlayer(*lines.playerLeaderboardEntry, playerDelta);
    }
    if (lines.opponentLeaderboardEntry) {
        event.m_leaderboardData.OnNetworkRefreshEntryOpponent(*lines.opponentLeaderboardEntry, opponentDelta);
    }
    Route(GameEventCode::Events_LeaderboardRefreshed, event.Id());
}

bool IsKnownPack(const GUID& pack) {
    return Game::CardPackList()->GetCardPackByGuid(pack) != nullptr;
}

/// The first pack among the prizes that the game doesn't know.
std::optional<GUID> UnknownPack(const EventPrizes& prizes) {
    // Prizes of other types are skipped before their id is looked up. An empty result means that
    // each pack is known, which also holds for a list without prizes.
    auto prize = std::ranges::find_if(
        prizes, [](const auto& one) { return one->IsCardPackType() && !IsKnownPack(one->Guid()); });
    return prize == prizes.end() ? std::nullopt : std::optional((*prize)->Guid());
}

}  // namespace

// ---- The sync

Reply<EventSyncV3ResponseDto> EventManager::SyncEvents(bool isQuiet) {
    // Runs after a failure as well as after an answer, so the input that is switched off below
    // comes back either way.
    auto ended = [this, isQuiet](const Reply<EventSyncV3ResponseDto>& reply) {
        if (!isQuiet) {  // only a sync that has switched the input off may switch it on again
            m_inputService->EnableInput(true);
        }
        if (reply) {
            m_freshness.Answered();
            ApplySync(*reply.Answer());
            Route(GameEventCode::Network_ReceivedEventSyncSuccess);  // an open list must show the new events
        } else if (!isQuiet) {
            Route(GameEventCode::Network_ReceivedEventSyncFail);
        }
    };
    if (!isQuiet) {
        m_inputService->EnableInput(false);
    }
    m_freshness.Asked();
    // The kept reply is what NetworkEventsSyncRequested and NetworkEventsSyncReceived look at, so
    // a new sync also replaces the outcome of the one before.
    return m_player.sync = m_genericNetworkRequestHandler->Ask(
               EventsSyncRequest{m_flexibleCardPacksManager->GetHashForEndpoint(EventsSyncRequest::kPacksEndpoint),
                                 m_inventoryService->GetCatalogueChecksum()},
               WhileAlive(this, ended), {.quiet = isQuiet, .priority = RequestPriority::High});
}

void EventManager::AskAgain() {
    if (!m_matchEngine->SelectedEvent()) {
        // Quiet, so that a refresh the player didn't ask for neither blocks the input nor
        // announces a failure.
        SyncEvents(true);
    }
}

// The order matters: IsValid needs the prize tables that ReadRecords fills, and the hands, the
// analytics list and the tick must see only the events that have passed it.
void EventManager::ApplySync(const EventSyncV3ResponseDto& answer) {
    ReadRecords(answer);
    for (const std::shared_ptr<PrizeBoardDto>& board : *answer.prizeBoards) {
        if (board && !board->prizes->empty()) {
            Route(GameEventCode::Network_ReceivedEventPrizeboard, board);
        }
    }
    // The answer may come without packs or items, and then nothing is handed on for them. The
    // endpoint stored with the packs is the one for which SyncEvents asks for the hash.
    if (answer.flexibleCardPacks) {
        auto packs = std::make_shared<FlexiblePackData>();
        packs->Endpoint = EventsSyncRequest::kPacksEndpoint;
        packs->PackHash = answer.flexibleCardPacksChecksum;
        packs->PackDatas = answer.flexibleCardPacks;
        m_flexibleCardPacksManager->AddPacksData(packs);
    }
    if (answer.inventoryItems) {
        Route(GameEventCode::Network_ReceivedInventorySync, answer.inventoryItems);
    }
    // Only the event itself is removed. The player's record for it and its prize table stay in
    // their lists.
    std::erase_if(m_player.events, [this](const auto& event) { return !IsValid(*event); });

    std::vector<GUID> ids;
    std::ranges::transform(m_player.events, std::back_inserter(ids), &EventGL::Id);
    DeleteHands(ids);
    m_player.isReady = true;
    // The exchange yields the old value, so this block runs for the first applied sync and is
    // skipped from then on. The pending prizes are added to the ids only after DeleteHands has had
    // its list. With 3 events and 1 pending prize, 4 ids are sent, even if the pending one is also
    // among the 3.
    if (!std::exchange(m_hasListedEvents, true)) {
        std::ranges::copy(PendingPrizes(), std::back_inserter(ids));
        Route(AnalyticsEventCode::PurgeAnalyticsStats, ids);
    }
    // Events are announced only between two syncs, so this tick over the new list stays silent.
    TickEvents(Announcements::Off);
}

void EventManager::ReadRecords(const EventSyncV3ResponseDto& answer) {
    // Clearing only drops the references of these lists. An object that is still held elsewhere
    // lives on, but later lookups by id no longer find it. Claims and rewards not yet shown aren't
    // touched.
    m_player.events.clear();
    m_player.playerData.clear();
    m_prizes.clear();
    ForEachReadable(answer.events, [this](const auto& record) {
        if (!record->id->empty()) {
            RefreshOrAdd(m_player.events, GetEventGL(GUID(*record->id)), [&](EventGL& event) {
                event.m_eventData.OnNetworkRefresh(*record);
                // An invalid id must fail here, and not later in each frame.
                GUID().Set(event.m_eventData.m_prizeCardEntryRequirement);
            });
        }
    });
    ForEachReadable(answer.eventPlayerData, [this](const auto& record) { TryUpdatePlayerData(record); });
    ForEachReadable(answer.tieredPrizes, [this](const auto& record) {
        if (!record->id->empty()) {
            RefreshOrAdd(m_prizes, GetTieredEventPrizeData(GUID(*record->id)),
                         [&](TieredEventPrizeData& table) { table.OnNetworkRefresh(*record); });
        }
    });
}

// The checks that go through refuse write to the log which pack is to blame. The last one, about
// percentages, turns the event down without a log entry.
bool EventManager::IsValid(const EventGL& event) const {
    const EventData& data = event.m_eventData;
    auto refuse = [&](const std::string& what, const GUID& pack) {
        DebugUtils::LogError(this,
                             Format("Event: {0}, ({1}) contains an invalid {2} ({3}). Removing event", data.m_name,
                                    data.m_eventId.ToString(), what, pack.ToString()),
                             "ValidateEvents");
        return false;
    };
    if (!IsKnownPack(data.m_eventCardPackId)) {
        return refuse("upsell pack", data.m_eventCardPackId);
    }
    // An event whose prize table isn't in the list is kept, and the checks of tiers and
    // percentages don't apply to it.
    std::shared_ptr<TieredEventPrizeData> table = GetTieredEventPrizeData(data.m_tieredPrizeId);
    if (!table) {
        return true;
    }
    // Tiers are counted from 0 here and in the log: with 3 listed tiers, the message names tier 0,
    // 1 or 2.
    for (int tier = 0; tier < table->NumListedTiers(); ++tier) {
        if (std::optional<GUID> pack = UnknownPack(table->m_prizeTiers[tier].m_prizeData)) {
            return refuse(Format("tier prize pack, tier {0}", tier), *pack);
        }
    }
    if (std::optional<GUID> pack = UnknownPack(table->m_defaultPrizes)) {
        return refuse("tier prize pack in default prizes", *pack);
    }
    // Fails in one case only: the table places its tiers by percentage and the feature set doesn't
    // support that.
    return FeatureSetManager::PercentagePrizeTiers() || !table->m_isUsingTierPlacementAsPercentage;
}

// Accepts null and records without an event id, so callers can pass on an optional part of an
// answer unchecked. A record for an event not seen before is added, even if that event isn't in
// the list of events.
void EventManager::TryUpdatePlayerData(const std::shared_ptr<EventPlayerDataDto>& record) {
    if (record && !record->eventId->empty()) {
        RefreshOrAdd(m_player.playerData, GetEventPlayerData(GUID(*record->eventId)),
                     [&](EventPlayerData& player) { player.OnNetworkRefresh(*record); });
    }
}

// ---- The leaderboard and the tickets

void EventManager::OnRequestLeaderboard(const GUID& event) {
    // A wish for an unknown event, or for one the player hasn't entered, is dropped without an
    // answer. Direct callers of RequestLeaderboard aren't held to the second condition.
    if (std::shared_ptr<EventGL> known = GetEventGL(event); known && HasPlayerData(event)) {
        RequestLeaderboard(known, nullptr);
    }
}

void EventManager::RequestLeaderboard(const std::shared_ptr<EventGL>& event, std::function<void()> success,
                                      FailureAction failure) {
    // Holds the event by shared pointer, so the object outlives a sync that replaces the list
    // while the request is on its way. The answer then goes to that object, not to its successor.
    auto answered = [this, event, success](const std::shared_ptr<LeaderboardV2ResponseDto>& answer) {
        if (answer->leaderboard) {
            event->m_leaderboardData.OnNetworkRefresh(*answer->leaderboard);
            Route(GameEventCode::Events_LeaderboardRefreshed, event->Id());
        } else {
            DebugUtils::LogError(this, "Server response does not include 'LeaderboardV2ResponseDto.leaderboard' object",
                                 "NetworkRequestLeaderboard");
        }
        // Called even if the leaderboard was missing, so a waiting caller can go on. It must not
        // conclude from the call that there are new lines.
        if (success) {
            success();
        }
    };
    EventLeaderboardRequest request{event->Id()};
    if (HasPlayerData(event->Id())) {
        request.bucketId = GetPlayerBucketIDForEvent(event->Id());
    }
    m_genericNetworkRequestHandler->Send(request, WhileAlive(this, answered), std::move(failure));
}

void EventManager::OnBuyTickets(const GUID& event) {
    auto answered = [this](const std::shared_ptr<EventResetTicketResponseDto>& answer) {
        // The event may have left the list since the purchase was sent, for example through a
        // claim. Without this check, TryUpdatePlayerData would add a new record for it.
        if (answer->eventPlayerDarta && GetEventGL(GUID(*answer->eventPlayerDarta->eventId))) {
            TryUpdatePlayerData(answer->eventPlayerDarta);
        }
    };
    Game::SetRequestContext(RequestAnalyticsContext::EventTickets, "", "");
    m_genericNetworkRequestHandler->Send(BuyEventTicketsRequest{event}, WhileAlive(this, answered));
}

// ---- A match

void EventManager::RequestStartMatchRegistration(const EventGL& event, const Hand& hand,
                                                 OnAnswer<EventRegistrationResponseDto> success) {
    auto answered = [this, success](const std::shared_ptr<EventRegistrationResponseDto>& answer) {
        // Stored before the callback, because RequestStartMatchmaking takes its bucket id from
        // this record.
        TryUpdatePlayerData(answer->eventPlayerData);
        if (answer->prizeBoard) {
            Route(GameEventCode::Network_ReceivedEventPrizeboard, answer->prizeBoard);
        }
        CorvexSocial::Get()->ReportAchievement("ENTER_EVENT", 100);
        if (success) {
            success(answer);
        }
    };
    // The hand goes out in the order of picking, here and for matchmaking.
    // RequestResolveEventMatch sends it in the order of play.
    m_genericNetworkRequestHandler->Send(
        EventRegistrationRequest{event.Id(), HandUtils::GeneratePickOrderedHandCardGuids(hand)},
        WhileAlive(this, answered));
}

void EventManager::RequestStartMatchmaking(const EventGL& event, const Hand& hand,
                                           OnAnswer<EventMatchmakeResponseDto> success) {
    auto answered = [this, success](const std::shared_ptr<EventMatchmakeResponseDto>& answer) {
        TryUpdatePlayerData(answer->eventPlayerData);
        if (success) {
            success(answer);
        }
    };
    // The bucket id is invalid if the player has no record for the event, so registration has to
    // be answered first.
    m_genericNetworkRequestHandler->Send(EventMatchmakeRequest{event.Id(), GetPlayerBucketIDForEvent(event.Id()),
                                                               HandUtils::GeneratePickOrderedHandCardGuids(hand)},
                                         WhileAlive(this, answered));
}

void EventManager::RequestResolveEventMatch(const std::shared_ptr<EventGL>& event, const Hand& hand,
                                            OnAnswer<ResolveEventMatchResponseDto> success) {
    auto answered = [event, success](const std::shared_ptr<ResolveEventMatchResponseDto>& answer) {
        RouteCards(answer->playerCards);
        if (answer->prizeBoard) {
            Route(GameEventCode::Network_ReceivedEventPrizeboard, answer->prizeBoard);
        }
        if (answer->leaderboardEntries) {
            HandOutLines(*event, *answer->leaderboardEntries, answer->eventScoreDelta, answer->opponentScoreDelta);
        }
        if (success) {
            success(answer);
        }
    };
    // Read when the request is made, before the answer changes the lines. A player who has no line
    // yet is sent with a score of 0.
    std::shared_ptr<EventLeaderboardEntryData> own = OwnLeaderboardEntry(*event);
    m_genericNetworkRequestHandler->Send(
        ResolveEventMatchRequest{event->Id(), HandUtils::GeneratePlayOrderedHandCardGuids(hand),
                                 event->m_challengeSetGuid, event->m_selectedOpponentIndex,
                                 GetPlayerBucketIDForEvent(event->Id()), own ? own->m_eventScore : 0},
        WhileAlive(this, answered));
}

void EventManager::RequestQuitMatch(const std::shared_ptr<EventGL>& event, std::function<void()> success,
                                    FailureAction failure) {
    auto answered = [event, success](const std::shared_ptr<QuitMatchResponseDto>& answer) {
        RouteCards(answer->playerCards);
        // The answer has only the lines of the two drivers. Without the rest they would look like the whole
        // leaderboard.
        if (event && answer->leaderboardEntries && event->m_leaderboardData.IsValid()) {
            HandOutLines(*event, *answer->leaderboardEntries, std::nullopt, std::nullopt);
        }
        if (success) {
            success();
        }
        // Comes after the callback, here and after a failure, so anything the callback reports
        // goes out before the current event is cleared.
        Route(AnalyticsEventCode::EventMatch_ClearCurrentEvent);
    };
    // Handed over even if the caller gave no failure callback, because the current event must be
    // cleared in this case too. It doesn't use the manager and so needs no WhileAlive.
    auto failed = [failure](int statusCode, const std::string& message) {
        if (failure) {
            failure(statusCode, message);
        }
        Route(AnalyticsEventCode::EventMatch_ClearCurrentEvent);
    };
    QuitEventMatchRequest request;
    // The index is sent only if there is an opponent; otherwise the request keeps its default.
    if (event && event->OpponentData()) {
        request.opponentIndex = event->m_selectedOpponentIndex;
    }
    if (event && HasPlayerData(event->Id())) {
        request.bucketId = GetPlayerBucketIDForEvent(event->Id());
    }
    m_genericNetworkRequestHandler->Send(request, WhileAlive(this, answered), failed,
                                         {.quiet = !event, .priority = RequestPriority::High});
}

// ---- The prizes

bool EventManager::NetworkClaimPrizesRequested() const {
    return std::ranges::any_of(m_player.claims, [](const auto& claim) { return claim.second.IsPending(); });
}

Reply<ClaimEventPrizeV2ResponseDto> EventManager::ClaimPrizes(const GUID& event) {
    // The first claim of an event creates an empty reply here. The reference stays valid when
    // claims of other events are added to the map.
    Reply<ClaimEventPrizeV2ResponseDto>& claim = m_player.claims[event];
    // While a claim is pending, its reply is returned again. After a success the player's record
    // is gone, so no second request goes out; after a failure it is still there, and the next call
    // tries again.
    if (!claim.IsPending() && HasPlayerData(event)) {
        ClaimEventPrizeRequest request{event, GetPlayerBucketIDForEvent(event)};
        // The score is taken now and once more in ApplyClaim. If it rises from 300 to 320 in
        // between, the reward is given both numbers.
        auto received = [this, request, trophies = m_playerLevelService->EloScore()](
                            const Reply<ClaimEventPrizeV2ResponseDto>& reply) {
            if (reply) {
                ApplyClaim(request, *reply.Answer(), trophies);
            }
        };
        Game::SetRequestContext(RequestAnalyticsContext::EventReward, "", "");
        claim = m_genericNetworkRequestHandler->Ask(request, WhileAlive(this, received));
    }
    return claim;
}

void EventManager::ApplyClaim(const ClaimEventPrizeRequest& claim, const ClaimEventPrizeV2ResponseDto& answer,
                              int trophiesBefore) {
    // Both lookups return the very pointer in the list, or null, which matches nothing there. This
    // comes before the announcement, so that listeners no longer find the event among the pending
    // prizes.
    std::erase(m_player.playerData, GetEventPlayerData(claim.eventId));
    std::erase(m_player.events, GetEventGL(claim.eventId));
    std::optional<EventsClaimPrizesFinishedData> news;
    // A reward needs a position above 0 and at least one of the four kinds of content. Otherwise
    // there is nothing to show, but the claim still counts as done.
    if (answer.finalPosition > 0 &&
        (answer.user || answer.cardPackCards || answer.individualCards || answer.inventoryPrizes)) {
        auto reward = std::make_shared<EventRewardData>(answer, trophiesBefore, m_playerLevelService->EloScore());
        // A tier of -1 is replaced by the number after the last listed one: with 3 listed tiers it
        // becomes 4. Without a table it stays -1.
        if (auto table = GetTieredEventPrizeData(reward->m_prizeId); table && reward->m_prizeTierAwarded == -1) {
            reward->m_prizeTierAwarded = table->NumListedTiers() + 1;
        }
        // The cards are added at once, because the player may be elsewhere by now and see the reward only later.
        PackPurchase::AddToDeck(reward->m_cardPackCards);
        PackPurchase::AddToDeck(reward->m_individualCards);
        m_player.eventRewards.push_back(reward);
        // The bucket id comes from the request, because the player's record that held it has been
        // erased above.
        news = {claim.eventId, reward, claim.bucketId.ToString()};
    }
    // Outside the condition, so the items are passed on even if no reward was made.
    RouteItems(answer.inventory);
    // Sent last, when the reward can already be popped, and also without one, so that listeners
    // learn that the claim has ended.
    news ? Route(GameEventCode::Events_ClaimPrizesFinished, *news) : Route(GameEventCode::Events_ClaimPrizesFinished);
}

}  // namespace gridlane
