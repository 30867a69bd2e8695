// The two tiles in front of the garage's cards.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "foundation/injectable.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class IPlayerDeckService;
class IScreenManager;

/// Shows how many slots are free, and sells more. Uses the template SlotPurchaseButton.
class UISlotPurchaseButton : public UIGridEntry, public IInjectable {
    DESCRIBE(UISlotPurchaseButton, UIGridEntry, m_numSlotsAvailableLabel, m_numSlotsAvailableTitle, m_playerDeck,
             m_screenManager, OnClicked)

public:
    void OnClicked();

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override { m_lastNumKeptCardSlotsAvailable.reset(); }

protected:
    void UpdateCallback() override { ShowFreeSlots(); }

private:
    void ShowFreeSlots();

    Ref<Label> m_numSlotsAvailableLabel;
    Ref<Label> m_numSlotsAvailableTitle;
    Use<IPlayerDeckService> m_playerDeck;
    Use<IScreenManager> m_screenManager;

    std::optional<int> m_lastNumKeptCardSlotsAvailable;
};

/// Shows how many new cars are waiting, and how long until the first is sold. It leads to them. Uses the template
/// HeldCardsButton.
class UIHeldCardsButton : public UIGridEntry, public IInjectable {
    DESCRIBE(UIHeldCardsButton, UIGridEntry, m_heldCardsCountLabel, m_heldCardsCountTitle, m_heldCardsTimeoutLabel,
             m_heldCardsTimeoutLabelBG, m_playerDeck, m_screenManager, OnClicked)

public:
    void OnClicked();

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override { m_lastNumHeldCards.reset(); }

protected:
    void UpdateCallback() override { ShowHeldCards(); }

private:
    void ShowHeldCards();

    Ref<Label> m_heldCardsCountLabel;
    Ref<Label> m_heldCardsCountTitle;
    Ref<Label> m_heldCardsTimeoutLabel;
    Ref<Image> m_heldCardsTimeoutLabelBG;  // the background of the label
    Use<IPlayerDeckService> m_playerDeck;
    Use<IScreenManager> m_screenManager;

    std::optional<int> m_lastNumHeldCards;
};

}  // namespace gridlane
