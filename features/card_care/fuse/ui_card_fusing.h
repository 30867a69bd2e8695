// The fuse panel: which cards a fuse could use up, or why there can be none and where to get some.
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

/// The candidates are chosen when they are first asked for, and anew each time that the panel opens: a popup in which
/// nothing is fused never walks the garage.
class UICardFusing : public UIElement {
    DESCRIBE(UICardFusing, UIElement, m_animator, m_cardFuseSlotPanel, m_cardFuseSlot, m_cardFuseGridPanel,
             m_cardFuseGrid, m_cardEligibilityPanel, m_cardEligibilityLabel, m_playerDeck)
public:
    enum class FuseStatus { None = -1, FuseAllowed, DeckTooSmallToFuse, NotEnoughCardsAvailable };

    void Open();
    void Close();
    bool IsOpen() const { return m_fuseOpen; }

    /// Besides the usual one of three cards.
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
    Ref<SceneObject> m_cardEligibilityPanel;  // with the shortcuts
    Ref<Label> m_cardEligibilityLabel;
    Use<IPlayerDeckService> m_playerDeck;

    std::shared_ptr<CardRecord> m_cardRecord;
    bool m_fuseOpen = false;
    FuseStatus m_fuseStatus = FuseStatus::None;
    CardRecordList m_fuseableCards;
    std::vector<std::shared_ptr<IFusePath>> m_fusePaths;
};

}  // namespace gridlane
