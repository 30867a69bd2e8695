/*
 * Keeps the shown balance apart from its target, and lets repeated calls of Step close the gap.
 */
#include "features/home/bars/balance_counter.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

void BalanceCounter::Show(const Ref<Label>& label, int balance) {
    if (m_current == -1) {
        m_current = m_target = balance;
    }
    UIUtils::SetText(label, balance);
}

void BalanceCounter::CountTo(const Ref<Label>& label, int balance) {
    if (m_current == -1) {
        Show(label, balance);
    }
    m_target = balance;
}

int BalanceCounter::Step(const Ref<Label>& label) {
    int gap = m_target - m_current;
    if (gap == 0) {
        return 0;
    }
    // An eighth of the gap, rounded up: 20 gives 3, and 1 gives 1. So it always arrives, and never
    // overshoots.
    int step = (std::abs(gap) + 7) / 8;
    m_current += gap > 0 ? step : -step;
    UIUtils::SetText(label, m_current);
    return gap > 0 ? step : 0;
}

}  // namespace gridlane
