// The row of one part in a retune. Its buttons take a point from the part, or add one.
#pragma once

#include "engine/ui/control.h"
#include "features/card_care/upgrade/ui_part_row.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CardRecord;

class UICardRetuneElement;

class IUICardRetuneElementController : public IUIElementController<UICardRetuneElement> {
public:
    virtual void OnRefundPointButtonClicked(UICardRetuneElement& element) = 0;
    virtual void OnSpendPointButtonClicked(UICardRetuneElement& element) = 0;
};

/// Whenever a point has been moved or the retune was reset, its controller fills it again.
class UICardRetuneElement : public UIPartRow {
    DESCRIBE(UICardRetuneElement, UIPartRow, m_refundPointButton, m_spendPointButton, OnRefundPointButtonClicked,
             OnSpendPointButtonClicked)
public:
    struct Moves {
        bool canRefund = false;
        bool canSpend = false;
    };

    void Show(const CardRecord& workingCard, Moves moves);

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void OnSelectionChanged() override { Refresh(); }

private:
    void Refresh();
    void OnRefundPointButtonClicked() { m_controller->OnRefundPointButtonClicked(*this); }
    void OnSpendPointButtonClicked() { m_controller->OnSpendPointButtonClicked(*this); }

    Ref<Button> m_refundPointButton, m_spendPointButton;

    std::shared_ptr<IUICardRetuneElementController> m_controller;
};

}  // namespace gridlane
