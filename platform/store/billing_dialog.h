// The dialog in which the test store asks how a purchase is to end.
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
    DESCRIBE(BillingDialog, Component, m_product, m_price, m_texts, OnBuy, OnPayLater, OnFail, OnCancel)
public:
    static void Show(const std::string& product, const std::string& price, std::function<void(BillingAnswer)> answered);

protected:
    void OnFrame() override;

private:
    void OnBuy() { Answer(BillingAnswer::Buy); }
    void OnPayLater() { Answer(BillingAnswer::PayLater); }
    void OnFail() { Answer(BillingAnswer::Fail); }
    void OnCancel() { Answer(BillingAnswer::Cancel); }
    void Answer(BillingAnswer answer);

    Ref<Label> m_product;
    Ref<Label> m_price;
    std::vector<Ref<Label>> m_texts;  // their text is authored as a key
    std::function<void(BillingAnswer)> m_answered;
};

}  // namespace gridlane
