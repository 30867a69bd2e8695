// Shows how many races a card has left, when the next comes back, and the price of getting all of them now.
#pragma once

#include "contracts/player/currency_amount.h"
#include "engine/scene/transform.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardRecord;
class ITutorialManager;

/// It is updated every second. Only a card that has no race left can be serviced.
class UICardServiceButton : public UIElement {
    DESCRIBE(UICardServiceButton, UIElement, m_totalRacesLabel, m_racesBar, m_nextRaceTimeLabel, m_button,
             m_replenishCostLabel, m_tutorialManager)
public:
    void Setup(std::shared_ptr<CardRecord> cardRecord);
    CurrencyAmount Price() const;

protected:
    void UpdateCallback() override;

private:
    void Show();

    Ref<Label> m_totalRacesLabel;
    Ref<RectTransform> m_racesBar;
    Ref<Label> m_nextRaceTimeLabel;
    Ref<Button> m_button;
    Ref<Label> m_replenishCostLabel;
    Use<ITutorialManager> m_tutorialManager;

    std::shared_ptr<CardRecord> m_cardRecord;
    double m_nextServiceButtonCheck = 0;  // in unscaled time
};

}  // namespace gridlane
