// Shows a held card beside one of the garage.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

class UICard;

/// Opened with a CardRecordList of two cards, the left one first.
class UICardComparePopup : public PopupBase {
    DESCRIBE(UICardComparePopup, PopupBase, m_leftCardFront, m_rightCardFront, OnContinueComparingClicked)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnContinueComparingClicked();
    void OnHeldCardExpired(const Param& card);

    Ref<UICard> m_leftCardFront, m_rightCardFront;
};

}  // namespace gridlane
