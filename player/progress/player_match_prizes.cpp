/*
 * Keeps the prize boards of campaign, event and ladder matches in three maps and claims single
 * prizes from them. Boards come from the boot sync, from events or from a request, and each is
 * turned into a MatchPrizeRecord that replaces the one under the same key. A claim goes to the
 * server first; only a successful answer marks the entry as claimed, adds a won card to the
 * holding pool and tells the UI.
 */
#include "player/progress/player_match_prizes.h"

#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "cards/card_record_utils.h"
#include "contracts/analytics/plain_analytic.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_prize_board_card.h"
#include "contracts/network/failure_text.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/while_alive.h"
#include "foundation/containers/maps.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/match_list.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/prizes/match_prize_list.h"
#include "match/prizes/match_prize_record.h"
#include "network/records/boot_sync_records.h"
#include "network/records/card_records.h"
#include "network/requests/match_requests.h"

namespace gridlane {

DESCRIBED(PlayerMatchPrizes)

namespace {

const bool s_registered = ModuleTable::Register<PlayerMatchPrizes>();

/// The server's name for the board, and the reason for which it pays.
std::pair<std::string, RequestAnalyticsContext> BoardOf(const IPrizeBoardCard& card) {
    // A campaign board goes by the bare id of its match, while the other two kinds carry a prefix,
    // the same one that ProcessPrizeBoard cuts off on receipt. A card that belongs to neither
    // campaign nor ladder is taken as an event's.
    if (const MatchData* match = card.CampaignMatch()) {
        return {match->Guid().ToString(), RequestAnalyticsContext::Campaign};
    }
    if (card.LadderMatchGuid().IsValid()) {
        return {kLadderMatchPrizePrefix + card.LadderMatchGuid().ToString(), RequestAnalyticsContext::Ladder};
    }
    return {kEventMatchPrizePrefix + card.EventMatchGuid().ToString(), RequestAnalyticsContext::EventPrize};
}

}  // namespace

void PlayerMatchPrizes::OnCreated() {
    using enum GameEventCode;
    m_subscriptions.Listen(this, {Network_RecievedUnlockedCampaignPrizeBoard},
                           &PlayerMatchPrizes::OnReceiveCampaignPrizes);
    m_subscriptions.Listen(this, {Network_ReceivedEventPrizeboard},
                           &PlayerMatchPrizes::OnNetworkReceiveEventPrizeboard);
    m_subscriptions.Listen(this, {Network_ReceivedLadderPrizeboard},
                           &PlayerMatchPrizes::OnNetworkReceiveLadderPrizeboard);
    m_subscriptions.Listen(this, {UIEventCode::PrizeEntry_Claim}, &PlayerMatchPrizes::OnPrizeEntryClaim);
}

void PlayerMatchPrizes::OnBootSynced(const GameSyncResponseDto& answer) {
    // Wrapped as an event parameter, so the boot sync takes the same path as boards that arrive
    // later.
    OnReceiveCampaignPrizes(Param::Of(*answer.prizeBoards));
}

void PlayerMatchPrizes::ForgetPlayer() {
    m_player = {};
}

std::shared_ptr<MatchPrizeRecord> PlayerMatchPrizes::GetMatchPrizeRecord(const EventGL* event) const {
    // The id of the event must equal the key that ProcessPrizeBoard reads from the board, or the
    // lookup finds nothing. The same goes for ladders below.
    return event ? ValueOrNone(m_player.eventMatchPrizes, event->m_eventData.m_eventId) : nullptr;
}

std::shared_ptr<MatchPrizeRecord> PlayerMatchPrizes::GetMatchPrizeRecord(const LadderGL* ladder) const {
    return ladder ? ValueOrNone(m_player.ladderMatchPrizes, ladder->m_ladderData.m_ladderId) : nullptr;
}

std::shared_ptr<MatchPrizeRecord> PlayerMatchPrizes::GetMatchPrizeRecord(const ISinglePlayerMatchData* match) const {
    const auto* row = dynamic_cast<const MatchData*>(match);
    // Only logs. The lookup still runs but finds nothing, because ProcessCampaignPrizeBoard stores
    // campaign matches only.
    if (row && !row->IsCampaignMatch()) {
        DebugUtils::LogError(
            this, "PlayerMatchPrizes:GetMatchPrizeRecord expected to receive a campaign or quick match, not " +
                      ToText(row->m_matchType));
    }
    return row ? GetCampaignMatchPrizeRecord(row->Guid()) : nullptr;
}

std::shared_ptr<MatchPrizeRecord> PlayerMatchPrizes::GetCampaignMatchPrizeRecord(const GUID& match) const {
    return ValueOrNone(m_player.campaignMatchPrizes, match);
}

// ---- Receiving boards from the server

Reply<UnlockedLocationProgressResponseDto> PlayerMatchPrizes::RequestAllCampaignPrizes() {
    auto received = [this](const Reply<UnlockedLocationProgressResponseDto>& reply) {
        // A failed request is passed over here and leaves the boards as they are. A successful one
        // adds or replaces boards but removes none; the caller can inspect the returned reply.
        if (reply) {
            OnReceiveCampaignPrizes(Param::Of(*reply->prizeBoards));
        }
    };
    return m_player.campaignPrizes =
               m_networkRequestHandler->Ask(CampaignPrizeBoardsRequest{}, WhileAlive(this, received));
}

void PlayerMatchPrizes::OnReceiveCampaignPrizes(const Param& parameter) {
    // The same event may carry a whole list or a single board, so the type of the content decides.
    // Anything else ends up as a null board, which is ignored.
    if (const auto* boards = parameter.As<RecordList<PrizeBoardDto>>()) {
        for (const std::shared_ptr<PrizeBoardDto>& board : *boards) {
            ProcessCampaignPrizeBoard(board.get());
        }
    } else {
        ProcessCampaignPrizeBoard(parameter.As<PrizeBoardDto>());
    }
}

void PlayerMatchPrizes::OnNetworkReceiveEventPrizeboard(const PrizeBoardDto& parameter) {
    ProcessPrizeBoard(&parameter, kEventMatchPrizePrefix, m_player.eventMatchPrizes);
}

void PlayerMatchPrizes::OnNetworkReceiveLadderPrizeboard(const PrizeBoardDto& parameter) {
    ProcessPrizeBoard(&parameter, kLadderMatchPrizePrefix, m_player.ladderMatchPrizes);
}

void PlayerMatchPrizes::ProcessCampaignPrizeBoard(const PrizeBoardDto* board) {
    // A board without prizes is dropped, so it can't replace one that was received earlier.
    if (!board || board->prizes->empty()) {
        return;
    }
    // An exception from a bad id or record costs only this board; the loop in
    // OnReceiveCampaignPrizes goes on with the next.
    try {
        const MatchData* match = Game::MatchList()->GetEntryByGuid(GUID(*board->matchId));
        // Boards of unknown matches or of other kinds of match are skipped without a log entry.
        if (match && match->IsCampaignMatch()) {
            m_player.campaignMatchPrizes[match->Guid()] =
                std::make_shared<MatchPrizeRecord>(match->Guid(), match->GetMatchPrizeData(), *board);
        }
    } catch (const std::exception& error) {
        LogBrokenBoard(*board, error);
    }
}

// Serves events and ladders, which differ only in prefix and map. Unlike the campaign's, a board
// without prizes is stored too.
void PlayerMatchPrizes::ProcessPrizeBoard(const PrizeBoardDto* board, std::string_view prefix, Boards& boards) {
    if (!board) {
        return;
    }
    try {
        // The prefix is cut off by its length and not compared: with one of 4 characters, the key
        // is read from the fifth on. If the id is shorter than the prefix, substr throws and the
        // board is logged as broken.
        GUID key(board->matchId->substr(prefix.size()));
        // For these boards the location id names the prize design, not a location.
        const MatchPrizeData* design = Game::MatchPrizeList()->GetEntryByGuid(GUID(*board->locationId));
        boards[key] = std::make_shared<MatchPrizeRecord>(key, design, *board);
    } catch (const std::exception& error) {
        LogBrokenBoard(*board, error);
    }
}

void PlayerMatchPrizes::LogBrokenBoard(const PrizeBoardDto& board, const std::exception& error) const {
    DebugUtils::LogError(this, fmt::format("The prize board {} can't be read: {}", *board.matchId, error.what()));
}

void PlayerMatchPrizes::ReceiveBossCardPrize(const MatchData& match, const CardRecordDto& prize) {
    // The board has to be there before the prize arrives. Without it, no card is created and
    // nothing reaches the holding pool.
    std::shared_ptr<MatchPrizeRecord> board = GetCampaignMatchPrizeRecord(match.Guid());
    std::shared_ptr<CardRecord> card = board ? CardDataUtils::CreateCardRecordFromServer(prize) : nullptr;
    if (!card) {
        return;
    }
    board->m_recentBossCardPrize = card;
    CardRecordUtils::AddCarsToHoldingPool({card});  // the player may leave before it is shown
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<CarRecievedAnalyticHandler>(card->CardData().Name(), card->CardData().Tier(), match.Name(),
                                                       "MatchPrize"));
}

// ---- Turning over a card

void PlayerMatchPrizes::OnPrizeEntryClaim(IPrizeBoardCard& card) {
    NetworkClaimPrizeEntry(card);
}

void PlayerMatchPrizes::NetworkClaimPrizeEntry(const IPrizeBoardCard& card) {
    // The callback captures this small copy instead of the card, whose reference may no longer be
    // valid when the answer comes.
    PrizeEntryClaimedData claim{card.PrizeEntry(),
                                card.CampaignMatch() ? card.CampaignMatch()->Guid() : card.EventMatchGuid()};
    auto ended = [this, claim](const Reply<ClaimPrizeResponseDto>& reply) {
        // Cleared before the result is looked at, or a failed claim would leave the entry marked
        // as in progress.
        claim.entry->m_isBeingClaimed = false;
        if (!reply) {
            DebugUtils::LogError(
                this, "PlayerMatchPrizes:NetworkClaimPrizeEntry - " + FailureText(reply.StatusCode(), reply.Message()),
                "NetworkClaimPrizeEntry");
            return;
        }
        claim.entry->m_isClaimed = true;
        // The answer holds a card only for some prizes. The entry and the pool share the same
        // record, and both are filled before the UI hears of the claim, so listeners see a
        // finished entry.
        if (reply->newCard) {
            claim.entry->m_prizeCardRecord = CardDataUtils::CreateCardRecordFromServer(*reply->newCard);
            CardRecordUtils::AddCarsToHoldingPool({claim.entry->m_prizeCardRecord});
        }
        Route(UIEventCode::PrizeEntry_Claimed, claim);
    };
    auto [board, context] = BoardOf(card);
    // Has to be set before the request below goes out, so that the request falls under the reason
    // found for this board.
    Game::SetRequestContext(context, "", "");
    // Set before asking. If it came after, an answer delivered at once would clear the flag first
    // and the entry would then stay marked.
    claim.entry->m_isBeingClaimed = true;
    // The server finds the prize by the name of the board and the index on it. Only the reply of
    // the latest claim is kept here, while earlier callbacks still work on their own entries.
    m_player.claim =
        m_networkRequestHandler->Ask(ClaimPrizeRequest{board, claim.entry->m_prizeBoardIndex}, WhileAlive(this, ended));
}

}  // namespace gridlane
