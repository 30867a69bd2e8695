// The garage's grid: all cards that the player keeps, in two rows, with the buttons for more slots and for new cars.
#pragma once

#include <optional>

#include "features/garage/grids/card_pairs.h"
#include "ui/cards/grids/ui_card_grid_base.h"

namespace gridlane {

class IPlayerDeckService;
class ITutorialManager;

/// Its items are the GridRows of CardPairs, and its entries are UICardDeckGridEntry. It reads the deck when it is
/// refreshed. After that it follows the events for single cards that are added or removed.
class UICardDeckGrid : public UICardGridBase {
    DESCRIBE(UICardDeckGrid, UICardGridBase, m_tutorialManager, m_playerDeck)

public:
    GridItems GridDataSource() const override { return m_pairs.Pairs(); }
    /// From the next refresh on, shows these cards in place of the garage's.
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
    void OnCardsUsedForFusing(const CardRecordList& cards);
    void OnHeldCardKept(const std::shared_ptr<CardRecord>& card);
    void OnKeptCardSold(const std::shared_ptr<CardRecord>& card);
    void OnNumFreeSlotsChanged() { ShowCards(false); }

    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeck;

    CardPairs m_pairs;
    std::optional<CardRecordList> m_overrideMasterCardList;
    bool m_isCompact = false;
};

}  // namespace gridlane
