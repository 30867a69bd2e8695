/*
 * Spreads prize entries evenly over the width of a row and hands them out from left to right.
 * SetupForNumEntries shows and queues the entries it needs, and GetNextAvailablePrizeEntry takes
 * them from the front of that queue, so the setup has to come first. The double row has no queue
 * of its own: it splits the number over two such rows and empties the upper one before the lower.
 */
#include "spare/features/ui_event_generic_prize_row.h"

#include "engine/core/format.h"
#include "engine/scene/scene_object.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(UIEventGenericPrizeRow)
DESCRIBED(UIEventGenericPrizeDoubleRow)

namespace {

bool HasRoom(const IEventGenericPrizeRow& row, int count) {
    if (count > row.Capacity()) {
        DebugUtils::LogError(&row,
                             Format("Requested '{0}' when there are only '{1}' available!", count, row.Capacity()),
                             "SetupForNumEntries");
    }
    return count <= row.Capacity();
}

}  // namespace

void UIEventGenericPrizeRow::SetupForNumEntries(int count) {
    // Cleared before the check, so that after a request for too many there is nothing to take, not
    // even entries of an earlier setup.
    m_availablePrizeEntries.clear();
    if (!HasRoom(*this, count)) {
        return;
    }
    // The spacing is added once because n entries have n - 1 gaps. With a width of 320, a spacing
    // of 10 and 3 entries the step is 110: each entry is 100 wide, at 0, 110 and 220, and the last
    // one ends at 320. The maximum avoids a division by zero.
    float step = (Owner().GetRect()->Size().x + m_spacing) / static_cast<float>(std::max(count, 1));
    for (int i = 0; const Ref<SceneObject>& entry : m_genericPrizeEntries) {
        entry->SetActive(i < count);
        if (i < count) {
            RectTransform& rect = *entry->GetRect();
            rect.SetSize({step - m_spacing, rect.Size().y});
            rect.SetAnchoredPosition({step * static_cast<float>(i), 0});
            m_availablePrizeEntries.push_back(entry);
        }
        ++i;
    }
}

Ref<SceneObject> UIEventGenericPrizeRow::GetNextAvailablePrizeEntry() {
    if (m_availablePrizeEntries.empty()) {
        return nullptr;
    }
    Ref<SceneObject> entry = m_availablePrizeEntries.front();
    m_availablePrizeEntries.pop_front();
    return entry;
}

void UIEventGenericPrizeDoubleRow::SetupForNumEntries(int count) {
    if (HasRoom(*this, count)) {
        // Of 5 prizes 2 go above and 3 below. For a single one the division would give 0 above,
        // hence the special case.
        int above = count == 1 ? 1 : count / 2;
        m_topPrizeRow->SetupForNumEntries(above);
        m_bottomPrizeRow->SetupForNumEntries(count - above);
    }
}

Ref<SceneObject> UIEventGenericPrizeDoubleRow::GetNextAvailablePrizeEntry() {
    return (m_topPrizeRow->NumAvailableEntries() > 0 ? m_topPrizeRow : m_bottomPrizeRow)->GetNextAvailablePrizeEntry();
}

}  // namespace gridlane
