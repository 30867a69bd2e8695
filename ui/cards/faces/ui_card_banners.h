// The banners over a card's picture: the card is new, in service, or being fused.
#pragma once

#include <optional>

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICard;

/// A banner first shows only the name of the state. The time that is left appears when the countdown is started.
class UICardBanners : public UIElement {
    DESCRIBE(UICardBanners, UIElement, m_holdingRoot, m_holdingLabel, m_holdingLabelFormat, m_serviceRoot,
             m_serviceLabel, m_fusingRoot, m_fusingLabel)
public:
    /// Call it whenever the face shows another card.
    void Follow(const UICard& face);
    void StartCountdown();

protected:
    void UpdateCallback() override;

private:
    void ShowStates();
    void UpdateTimeLabels();

    Ref<SceneObject> m_holdingRoot, m_serviceRoot, m_fusingRoot;
    Ref<Label> m_holdingLabel, m_serviceLabel, m_fusingLabel;
    std::string m_holdingLabelFormat = "CARD_HOLDING_TIME";  // if empty, only the time is shown

    Ref<const UICard> m_face;
    std::optional<double> m_nextTimeLabelUpdate;  // in unscaled time; set while the countdown runs
};

}  // namespace gridlane
