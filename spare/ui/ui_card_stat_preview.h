// A car's picture and main figures, for places that are too small for a whole card.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/ui/label.h"

namespace gridlane {

class IScreenManager;
class UIImageMaterialSetter;
class UILoadedImage;

class UICardStatPreview : public Component {
    DESCRIBE(UICardStatPreview, Component, m_carImage, m_handRatingLabel, m_carTierBorder, m_driveLabel,
             m_topSpeedLabel, m_zeroTo60Label, m_gripLabel, m_shortTyreTypeLabel, m_useThumbnails, m_screenManager)
public:
    void Setup(const CardData& car);
    void Clear();

private:
    OptionalRef<UILoadedImage> m_carImage;
    OptionalRef<UIImageMaterialSetter> m_carTierBorder;
    OptionalRef<Label> m_handRatingLabel, m_driveLabel, m_topSpeedLabel, m_zeroTo60Label, m_gripLabel,
        m_shortTyreTypeLabel;
    bool m_useThumbnails = true;
    Use<IScreenManager> m_screenManager;
};

}  // namespace gridlane
