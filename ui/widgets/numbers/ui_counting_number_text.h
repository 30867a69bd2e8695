// A whole number that counts up or down to its new value, quickly at first.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/label.h"
#include "platform/variables/variable.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// In each frame it moves by an eighth of the remaining difference. The first value is shown without counting.
class UICountingNumberText : public UIElement {
    DESCRIBE(UICountingNumberText, UIElement, m_textComponent, m_limitVariable)
public:
    static constexpr int kNothingShown = -1;

    /// Changes only the text of the label, unless this is the first number.
    void SetText(int number);
    int NumberTarget() const { return m_numberTarget; }
    void SetNumberTarget(int number) { m_numberTarget = number; }
    int NumberCurrent() const { return m_numberCurrent; }
    void SetNumberCurrent(int number) { m_numberCurrent = number; }

protected:
    void UpdateCallback() override;
    /// Called before each step.
    virtual void OnNumberUpdate(int /*target*/, int /*current*/) {}
    static int StepBetween(int target, int current);

private:
    Ref<Label> m_textComponent;
    std::shared_ptr<IntVariable> m_limitVariable;  // if set, the limit is shown too: "12/40"
    int m_numberTarget = kNothingShown;
    int m_numberCurrent = kNothingShown;
};

/// Shows a balance, and plays the sound of coins while it rises.
class UICountingCurrencyText final : public UICountingNumberText {
    DESCRIBE(UICountingCurrencyText, UICountingNumberText, m_currencyVariable, m_currencySFXDeltaTime, m_screenManager)
public:
    void OnRefreshContent(const Param& parameter) override;

protected:
    void AwakeCallback() override;
    void OnNumberUpdate(int target, int current) override;

private:
    void FollowBalance();
    void OnUpdatedCurrencyVariable(CurrencyVariable& variable);

    std::shared_ptr<CurrencyVariable> m_currencyVariable;
    float m_currencySFXDeltaTime = 1.5f;
    Use<IScreenManager> m_screenManager;
    double m_nextCurrencySFX = 0;
};

}  // namespace gridlane
