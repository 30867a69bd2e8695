// Shows the back of a card over one half of the screen. After a race there can be two of them, one for each car.
#pragma once

#include "engine/scene/transform.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CardRecord;
class UICardBack;

NAMED_ENUM(PanelSide, int, Left, Right)

/// The parameter of the popup.
struct CardSplitScreenInfo {
    PanelSide side = PanelSide::Left;
    std::shared_ptr<CardRecord> card{};
};

class UICardSplitScreenInfoPopup : public PopupBase {
    DESCRIBE(UICardSplitScreenInfoPopup, PopupBase, m_cardBack, m_panelRoot)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<UICardBack> m_cardBack;
    Ref<RectTransform> m_panelRoot;
};

}  // namespace gridlane
