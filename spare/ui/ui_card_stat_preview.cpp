/*
 * Writes one car's data into a small preview. Setup requests the picture, gives the border the
 * material for the car's tier and fills the labels, partly with text formatted by CardFigures.
 */
#include "spare/ui/ui_card_stat_preview.h"

#include "cards/car_type_texts.h"
#include "cards/card_data.h"
#include "ui/cards/faces/card_figures.h"
#include "ui/cards/faces/screen_utils.h"
#include "ui/widgets/adjusters/image_setters.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardStatPreview)

void UICardStatPreview::Setup(const CardData& car) {
    // A layout may leave out the picture or the border, so each is checked before use.
    if (m_carImage) {
        m_carImage->Setup(m_useThumbnails ? car.GetCardThumbnailPath() : car.GetCardImagePath(),
                          ScreenImageFlags::Card);
    }
    if (m_carTierBorder) {
        m_carTierBorder->SetSharedMaterial(ScreenUtils::GetUIMaterialForTier(*m_screenManager, car.Tier()));
    }
    UIUtils::SetText(m_handRatingLabel, car.HandRating());
    UIUtils::SetText(m_driveLabel, std::string(DriveTypeToString(car.DriveTractionType())));
    UIUtils::SetText(m_topSpeedLabel, CardFigures::Whole(car.TopSpeed()));
    UIUtils::SetText(m_zeroTo60Label, CardFigures::ZeroToSixty(car.ZeroTo60Time(), car.TopSpeed()));
    UIUtils::SetText(m_gripLabel, CardFigures::Whole(car.Handling()));
    UIUtils::SetText(m_shortTyreTypeLabel, CardFigures::ShortTyres(car.TyreType()));
}

void UICardStatPreview::Clear() {
    // Only the picture is let go; the border and the labels keep the last car's values until the
    // next Setup.
    if (m_carImage) {
        m_carImage->UnRegister();
    }
}

}  // namespace gridlane
