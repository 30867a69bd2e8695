// The cards that the player has won but not yet kept or sold. The one that expires first comes first.
#pragma once

#include <vector>

#include "ui/cards/grids/ui_card_grid_base.h"

namespace gridlane {

class IPlayerDeckService;
class ITutorialManager;

/// The first item of the grid. It stands for the buttons that sell more cars and more slots.
class PurchaseButtonsPanel : public Object, public IGridPlaceholder {};

/// Uses the template HeldCardGrid, and its entries are UIHeldCardGridEntry. They only route the player's decision. The
/// deck carries it out, and the grid follows the deck's events.
class UIHeldCardGrid : public UICardGridBase {
    DESCRIBE(UIHeldCardGrid, UICardGridBase, m_tutorialSecondMatchCardGuid, m_tutorialManager, m_playerDeck)

public:
    GridItems GridDataSource() const override { return m_items; }
    /// Null if no card is held.
    std::shared_ptr<CardRecord> FirstToExpire() const;

    /// The parameter may be the card at which the grid begins.
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void BuildMasterCardList() override;
    void BuildGridData() override;
    Param ChooseFocusObject() const override;
    void SortByDefault(CardRecordList& cards) const override;

private:
    void OnHeldCardRemoved(const std::shared_ptr<CardRecord>& card);

    GUID m_tutorialSecondMatchCardGuid;  // the card that comes first during the tutorial of the second match
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeck;

    std::vector<std::shared_ptr<Object>> m_items;
    std::shared_ptr<CardRecord> m_firstInView;
};

}  // namespace gridlane
