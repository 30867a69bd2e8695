// The player's prize boards, one for each campaign match, event and ladder, and how their cards are turned over.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/player/i_player_prize_service.h"
#include "foundation/events/event_router.h"
#include "player/player_component.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IPrizeBoardCard;
struct CardRecordDto;
struct ClaimPrizeResponseDto;
struct PrizeBoardDto;

/// A board that the server sends replaces the one before. PrizeEntry_Claim asks for a prize, and PrizeEntry_Claimed
/// reports that the player has got it. Amounts have then arrived with the profile, and a card is in the deck: the
/// answer may come when the player has left the board. If a claim fails, the entry can be tapped again.
class PlayerMatchPrizes : public PlayerComponent,
                          public IPlayerPrizeService,
                          public IPlayerPrizeNetworkService,
                          public IGamePart {
    DESCRIBE(PlayerMatchPrizes, PlayerComponent, m_prizeEntriesRefreshCashCost, m_networkRequestHandler)
public:
    using Boards = std::unordered_map<GUID, std::shared_ptr<MatchPrizeRecord>>;

    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const EventGL* event) const override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const LadderGL* ladder) const override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const ISinglePlayerMatchData* match) const override;
    std::shared_ptr<MatchPrizeRecord> GetCampaignMatchPrizeRecord(const GUID& match) const override;
    const Boards& LadderMatchPrizes() const override { return m_player.ladderMatchPrizes; }
    const Boards& EventMatchPrizes() const { return m_player.eventMatchPrizes; }
    int PrizeEntriesRefreshCashCost() const { return m_prizeEntriesRefreshCashCost; }

    Reply<UnlockedLocationProgressResponseDto> RequestAllCampaignPrizes() override;
    bool NetworkCampaignPrizesRequested() const { return m_player.campaignPrizes.IsPending(); }
    bool NetworkCampaignPrizesReceived() const { return static_cast<bool>(m_player.campaignPrizes); }
    /// While one claim is unanswered, the boards accept no other.
    bool NetworkClaimPrizeRequested() const { return m_player.claim.IsPending(); }
    bool NetworkClaimPrizeSucceeded() const { return static_cast<bool>(m_player.claim); }

    /// Developers can set this.
    bool DebugEnoughPicksToClearBoard = false;

    /// Puts the card that a beaten boss has left on the board of that match.
    void ReceiveBossCardPrize(const MatchData& match, const CardRecordDto& prize);

    void OnBootSynced(const GameSyncResponseDto& answer) override;
    void ForgetPlayer() override;

protected:
    void OnCreated() override;

private:
    void OnReceiveCampaignPrizes(const Param& parameter);
    void OnNetworkReceiveEventPrizeboard(const PrizeBoardDto& parameter);
    void OnNetworkReceiveLadderPrizeboard(const PrizeBoardDto& parameter);
    void ProcessCampaignPrizeBoard(const PrizeBoardDto* board);
    void ProcessPrizeBoard(const PrizeBoardDto* board, std::string_view prefix, Boards& boards);
    void LogBrokenBoard(const PrizeBoardDto& board, const std::exception& error) const;

    void OnPrizeEntryClaim(IPrizeBoardCard& card);
    void NetworkClaimPrizeEntry(const IPrizeBoardCard& card);

    int m_prizeEntriesRefreshCashCost = 1500;
    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Subscriptions m_subscriptions;

    struct OfPlayer {
        Boards campaignMatchPrizes{};
        Boards eventMatchPrizes{};
        Boards ladderMatchPrizes{};
        Reply<UnlockedLocationProgressResponseDto> campaignPrizes{};
        Reply<ClaimPrizeResponseDto> claim{};
    };
    OfPlayer m_player;
};

}  // namespace gridlane
