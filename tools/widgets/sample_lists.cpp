/*
 * Fills the items of the sample lists: an entry computes its labels from its number, and a tile
 * lets the controller that arrives with a refresh write into it.
 */
#include "tools/widgets/sample_lists.h"

namespace gridlane {

DESCRIBED(NumberedScroll)
DESCRIBED(NumberedScroller)
DESCRIBED(NumberedBookends)
DESCRIBED(NumberedEntry)
DESCRIBED(SampleTile)
DESCRIBED(SampleGrid)
DESCRIBED(SampleGridEntry)

void NumberedEntry::IsOnscreenCallback() {
    int number = m_dataObject.ValueOr(0);
    int place = 0;
    for (const Ref<Label>& label : Owner().FindAllBelow<Label>(Inactive::Include)) {
        // Later labels get two digits: number 5 at place 1 gives (5 + 17) * 7 % 90 + 10 = 74.
        label->SetText(std::to_string(place == 0 ? number : (number + place * 17) * (place + 6) % 90 + 10));
        ++place;
    }
}

void SampleTile::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<SampleTile>>()) {
        controller->RefreshUI(*this);
    }
}

}  // namespace gridlane
