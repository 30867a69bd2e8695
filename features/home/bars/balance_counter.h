// A balance in the top bar.
#pragma once

#include "engine/ui/label.h"

namespace gridlane {

/// Counts up or down to its new value, ever slower towards the end.
class BalanceCounter {
public:
    /// Writes the balance. The first one is also where it counts from.
    void Show(const Ref<Label>& label, int balance);
    /// A new balance, to which it counts from now on.
    void CountTo(const Ref<Label>& label, int balance);
    /// Counts one step. Returns how much the player has gained by it.
    int Step(const Ref<Label>& label);

private:
    int m_current = -1;  // -1 until it is known
    int m_target = -1;
};

}  // namespace gridlane
