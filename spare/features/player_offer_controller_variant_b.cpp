/*
 * Fills an offer's tile with its name alone, in capitals and in the variant's primary colour.
 */
#include "spare/features/player_offer_controller_variant_b.h"

#include "foundation/text/letter_case.h"

namespace gridlane {

void PlayerOfferControllerHomeScreenVariantB::SetupUI(UIOffer& tile) {
    tile.SetOfferNameLabel(m_variantBData->ColourScheme()->PrimaryColour(), ToUpper(m_offerData->Name()));
}

}  // namespace gridlane
