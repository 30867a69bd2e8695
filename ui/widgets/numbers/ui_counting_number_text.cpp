/*
 * Counts a label towards a target number, a step in each UpdateCallback, and ties one such counter
 * to a currency balance. Events about the balance only set the target; the base class then does
 * the counting and calls OnNumberUpdate before each step, where the currency version plays its
 * sound. A current number of kNothingShown means that the next SetText sets both current and
 * target, so nothing is counted.
 */
#include "ui/widgets/numbers/ui_counting_number_text.h"

#include "contracts/player/currency_event.h"
#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/local_text.h"
#include "platform/audio/play_sound.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

DESCRIBED(UICountingNumberText)
DESCRIBED(UICountingCurrencyText)

void UICountingNumberText::SetText(int number) {
    if (!m_textComponent) {
        return;
    }
    if (m_numberCurrent == kNothingShown) {
        m_numberCurrent = m_numberTarget = number;
    }
    m_textComponent->SetText(m_limitVariable ? fmt::format("{}/{}", number, m_limitVariable->Value())
                                             : LocalText::Number(number));
}

int UICountingNumberText::StepBetween(int target, int current) {
    // Rounds up, so any difference gives a step of at least 1 and the count reaches its target
    // without passing it. From 0 to 100 the first steps are 13 and 11. The 64-bit subtraction
    // keeps distant numbers from overflowing.
    return static_cast<int>((std::abs(int64_t{target} - current) + 7) / 8);
}

void UICountingNumberText::UpdateCallback() {
    UIElement::UpdateCallback();
    if (m_numberCurrent != m_numberTarget) {
        OnNumberUpdate(m_numberTarget, m_numberCurrent);
        int step = StepBetween(m_numberTarget, m_numberCurrent);
        m_numberCurrent += m_numberTarget > m_numberCurrent ? step : -step;
        SetText(m_numberCurrent);
    }
}

void UICountingCurrencyText::AwakeCallback() {
    UICountingNumberText::AwakeCallback();
    FollowBalance();
}

void UICountingCurrencyText::FollowBalance() {
    // Both AwakeCallback and OnRefreshContent come here, and this check prevents a second
    // subscription.
    if (m_eventSubscriptions.empty()) {
        Listen({CurrencyEvent::UpdatedCurrencyVariable}, &UICountingCurrencyText::OnUpdatedCurrencyVariable);
    }
}

void UICountingCurrencyText::OnRefreshContent(const Param& parameter) {
    UICountingNumberText::OnRefreshContent(parameter);
    if (m_eventSubscriptions.empty()) {  // no events have been received since the screen was hidden
        FollowBalance();
        // Forgets the old number, so that SetText below takes over the balance without counting up
        // from an outdated one.
        SetNumberCurrent(kNothingShown);
    }
    SetText(m_currencyVariable ? m_currencyVariable->Value() : kNothingShown);
}

void UICountingCurrencyText::OnUpdatedCurrencyVariable(CurrencyVariable& variable) {
    // The event can concern another currency, so only the very variable shown here counts.
    if (m_currencyVariable && &variable == m_currencyVariable.get()) {
        SetNumberTarget(m_currencyVariable->Value());
        if (NumberCurrent() == kNothingShown) {
            SetText(NumberTarget());
        }
    }
}

void UICountingCurrencyText::OnNumberUpdate(int target, int current) {
    if (current >= target || Clock::UnscaledTime() <= m_nextCurrencySFX) {
        return;
    }
    // With the default of 1.5, a step of 1 leaves 1.5 seconds between sounds and any larger step 1
    // second.
    float pace = std::max(std::min(static_cast<float>(StepBetween(target, current)), m_currencySFXDeltaTime), 1.f);
    m_nextCurrencySFX = Clock::UnscaledTime() + m_currencySFXDeltaTime / pace;
    Ref<ScreenBase> screen = m_screenManager ? m_screenManager->FocusedScreen() : nullptr;
    // The next time is already set above, so the wait also runs when no sound is played.
    if (screen && screen->Owner().Name() != "BootSplashScreen") {
        PlaySound(SoundClipName::Currency);
    }
}

}  // namespace gridlane
