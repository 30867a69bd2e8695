// Shows a held card beside one of the garage, or of all cars.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CardRecord;
class IPlayerDeckService;
class UICard;

/// Opened with a CardRecordList of two cards, the left one first.
class UICardComparePopup : public PopupBase {
    DESCRIBE(UICardComparePopup, PopupBase, m_leftCardFront, m_rightCardFront, m_rightLabel, m_playerDeck,
             OnContinueComparingClicked)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnContinueComparingClicked();
    void OnHeldCardExpired(const std::shared_ptr<gridlane::CardRecord>& expired);

    Ref<UICard> m_leftCardFront, m_rightCardFront;
    Ref<Label> m_rightLabel;
    Use<IPlayerDeckService> m_playerDeck;
};

}  // namespace gridlane
