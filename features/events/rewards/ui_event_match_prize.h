// A prize in one line: an amount with its icon and colour, or some items. A tap on items or festival passes explains
// their use.
#pragma once

#include "contracts/player/item_reward_details.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "match/prizes/prize_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IInventoryService;
class IScreenManager;
class UIInventoryRequirementElement;

/// The prizes of a tier in the order in which they are shown, the best first.
struct SortedPrizes {
    explicit SortedPrizes(EventPrizes prizes);

    EventPrizes cards;  // cars and packs
    EventPrizes lines;
};

/// Uses the template "EventMatchPrize".
class UIEventMatchPrize : public UIElement {
    DESCRIBE(UIEventMatchPrize, UIElement, m_image, m_textLabel, m_button, m_item, m_inventoryService, m_screenManager,
             OnClicked)
public:
    /// Shows as many prizes as there are lines. Lines that aren't needed are hidden.
    static void SetupAll(const std::vector<Ref<UIEventMatchPrize>>& lines, const EventPrizes& prizes);
    void Setup(const EventPrizeData& prize);

private:
    void OnClicked();

    Ref<Image> m_image;
    Ref<Label> m_textLabel;
    Ref<Button> m_button;
    Ref<UIInventoryRequirementElement> m_item;
    Use<IInventoryService> m_inventoryService;
    Use<IScreenManager> m_screenManager;
    ItemRewardDetails::Item m_givenItem;  // empty if the prize is an amount
};

}  // namespace gridlane
