// One card of a prize board.
#pragma once

#include "contracts/match/i_prize_board_card.h"
#include "contracts/match/i_single_player_match_data.h"
#include "engine/animation/animator.h"
#include "engine/ui/control.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICard;
class UICardAward;
struct PrizeEntryClaimedData;

/// A tap asks the server for the prize, and the card turns when the answer has come.
class UIPrizeBoardCard : public UIElement, public IPrizeBoardCard {
    DESCRIBE(UIPrizeBoardCard, UIElement, m_carFace, m_amountFace, m_eventTrigger, m_animator, OnClicked)
public:
    using Board = std::shared_ptr<MatchPrizeRecord>;
    using Entry = std::shared_ptr<PrizeEntryRecord>;

    void Setup(const ISinglePlayerMatchData& match, const Board& board, const Entry& entry);
    void Setup(const EventGL& event, const Board& board, const Entry& entry);
    void Setup(const LadderGL& ladder, const Board& board, const Entry& entry);
    Entry PrizeEntry() const override { return m_prizeEntryRecord; }
    const MatchData* CampaignMatch() const override { return m_matchData; }
    GUID EventMatchGuid() const override { return m_eventMatchGuid; }
    GUID LadderMatchGuid() const override { return m_ladderMatchGuid; }

    /// Shows the card as one whose prize was claimed some time ago.
    void ShowFront();
    void ShowBack();
    /// A card that has been turned doesn't react to taps, whatever is set here.
    void SetActiveInput(bool isActive);
    bool CanClaimPrize() const;
    void OnClicked();

    void OnWillTransitionIn() override;

private:
    void Keep(const Board& board, const Entry& entry);
    void FillFront();
    void OnPrizeEntryClaimed(const PrizeEntryClaimedData& data);

    Ref<UICard> m_carFace;
    Ref<UICardAward> m_amountFace;
    Ref<Button> m_eventTrigger;
    Ref<Animator> m_animator;

    const MatchData* m_matchData = nullptr;
    GUID m_eventMatchGuid = GUID::Invalid;
    GUID m_ladderMatchGuid = GUID::Invalid;
    Board m_matchPrizeRecord;
    Entry m_prizeEntryRecord;
};

}  // namespace gridlane
