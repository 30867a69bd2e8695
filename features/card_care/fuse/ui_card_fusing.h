// The fuse panel. It shows the cards that a fuse could use up, or says why no fuse is possible and where to get more
// cards.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/animation/animator.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardRecord;
class IFusePath;
class IPlayerDeckService;
class UICardFuseGrid;
class UICardFuseSlot;

/// It chooses these cards only when they are first needed, and again each time the panel opens. So a popup in which the
/// player fuses nothing never searches the garage.
class UICardFusing : public UIElement {
    DESCRIBE(UICardFusing, UIElement, m_animator, m_cardFuseSlotPanel, m_cardFuseSlot, m_cardFuseGridPanel,
             m_cardFuseGrid, m_cardEligibilityPanel, m_cardEligibilityLabel, m_playerDeck)
public:
    enum class FuseStatus { None = -1, FuseAllowed, DeckTooSmallToFuse, NotEnoughCardsAvailable };

    void Open();
    void Close();
    bool IsOpen() const { return m_fuseOpen; }

    /// Adds another way to fuse besides the usual one, which takes three cards.
    void AddFusePath(std::shared_ptr<IFusePath> path);
    FuseStatus Status();
    bool IsFuseAllowed() { return Status() == FuseStatus::FuseAllowed; }
    int FuseCardCount();
    bool IsReadyToFuse(const CardRecordList& droppedCards) const;

    UICardFuseSlot& CardFuseSlot() const;
    UICardFuseGrid& CardFuseGrid() const;

    void OnInit(const Param& parameter) override;
    void OnRefreshContent(const Param& parameter) override;

private:
    void SelectFuseableCards();
    FuseStatus DetermineFuseStatus() const;
    std::string WhyNot() const;
    void OnCardAttached();

    Ref<Animator> m_animator;
    Ref<SceneObject> m_cardFuseSlotPanel;
    Ref<UICardFuseSlot> m_cardFuseSlot;
    Ref<SceneObject> m_cardFuseGridPanel;
    Ref<UICardFuseGrid> m_cardFuseGrid;
    Ref<SceneObject> m_cardEligibilityPanel;  // holds the shortcuts to more cards
    Ref<Label> m_cardEligibilityLabel;
    Use<IPlayerDeckService> m_playerDeck;

    std::shared_ptr<CardRecord> m_cardRecord;
    bool m_fuseOpen = false;
    FuseStatus m_fuseStatus = FuseStatus::None;
    CardRecordList m_fuseableCards;
    std::vector<std::shared_ptr<IFusePath>> m_fusePaths;
};

}  // namespace gridlane
