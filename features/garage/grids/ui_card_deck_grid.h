// The garage's grid: every card that the player keeps, two high, between the buttons for slots and for new cars.
#pragma once

#include <optional>

#include "features/garage/grids/card_pairs.h"
#include "ui/cards/grids/ui_card_grid_base.h"

namespace gridlane {

class IPlayerDeckService;
class ITutorialManager;

/// Its items are the GridRows of CardPairs, its entries UICardDeckGridEntry. It reads the deck when it is refreshed,
/// and from then on follows the cards that come and go one by one.
class UICardDeckGrid : public UICardGridBase {
    DESCRIBE(UICardDeckGrid, UICardGridBase, m_tutorialManager, m_playerDeck)

public:
    GridItems GridDataSource() const override { return m_pairs.Pairs(); }
    /// In place of the garage's cards, from the next refresh on.
    void SetOverrideCardRecordList(std::optional<CardRecordList> cards) { m_overrideMasterCardList = std::move(cards); }
    /// See UICardGridEntry::SetCompact.
    void SetCompact(bool isCompact);

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void BuildMasterCardList() override;
    void BuildGridData() override;
    Param ChooseFocusObject() const override;
    void ActivateGridEntry(UIGridEntry& entry, int index) override;
    void OnGridPopulated() override;

private:
    void OnCardsUsedForFusing(const Param& cards);
    void OnHeldCardKept(EnumValue event, const Param& card);
    void OnKeptCardSold(EnumValue event, const Param& card);
    void OnNumFreeSlotsChanged() { ShowCards(false); }

    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeck;

    CardPairs m_pairs;
    std::optional<CardRecordList> m_overrideMasterCardList;
    bool m_isCompact = false;
};

}  // namespace gridlane
