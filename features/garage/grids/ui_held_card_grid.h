// The cards that the player has won and not yet kept or sold, the one that expires first in front.
#pragma once

#include <vector>

#include "ui/cards/grids/ui_card_grid_base.h"

namespace gridlane {

class IPlayerDeckService;
class ITutorialManager;

/// The first item: it stands for the buttons that lead to more cars and more slots.
class PurchaseButtonsPanel : public Object, public IGridPlaceholder {};

/// Its template is HeldCardGrid, its entries are UIHeldCardGridEntry. They only route what the player decides; the deck
/// does it, and the grid follows the deck's events.
class UIHeldCardGrid : public UICardGridBase {
    DESCRIBE(UIHeldCardGrid, UICardGridBase, m_tutorialSecondMatchCardGuid, m_tutorialManager, m_playerDeck)

public:
    GridItems GridDataSource() const override { return m_items; }
    /// Null when none is held.
    std::shared_ptr<CardRecord> FirstToExpire() const;

    void OnWillTransitionIn() override;

protected:
    void BuildMasterCardList() override;
    void BuildGridData() override;
    Param ChooseFocusObject() const override;
    void SortByDefault(CardRecordList& cards) const override;

private:
    void OnHeldCardRemoved(EnumValue event, const Param& card);

    GUID m_tutorialSecondMatchCardGuid;  // the car that leads while the story of the second match explains the grid
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeck;

    std::vector<std::shared_ptr<Object>> m_items;
};

}  // namespace gridlane
