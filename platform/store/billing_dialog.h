// The dialog in which the test store asks for the payment.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "platform/store/local_billing.h"

namespace gridlane {

/// It lies over everything else, like a dialog of the device. Escape cancels.
class BillingDialog : public Component {
    DESCRIBE(BillingDialog, Component, m_product, m_buy, m_texts, OnBuy, OnCancel)
public:
    static void Show(const std::string& product, const std::string& price, std::function<void(BillingAnswer)> answered);

protected:
    void OnFrame() override;

private:
    void OnBuy() { Answer(BillingAnswer::Buy); }
    void OnCancel() { Answer(BillingAnswer::Cancel); }
    void Answer(BillingAnswer answer);

    Ref<Label> m_product;
    Ref<Label> m_buy;                 // the button, which also names the price
    std::vector<Ref<Label>> m_texts;  // their text is authored as a key
    std::function<void(BillingAnswer)> m_answered;
};

}  // namespace gridlane
