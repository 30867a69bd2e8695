// The two tiles in front of the garage's cards.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "foundation/injectable.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class IPlayerDeckService;
class IScreenManager;

/// The template SlotPurchaseButton: how many slots are free, and the way to more.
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

/// The template HeldCardsButton: how many new cars wait, how long until the first is sold, and the way to them.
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
    Ref<Image> m_heldCardsTimeoutLabelBG;  // the label lies on it
    Use<IPlayerDeckService> m_playerDeck;
    Use<IScreenManager> m_screenManager;

    std::optional<int> m_lastNumHeldCards;
};

}  // namespace gridlane
