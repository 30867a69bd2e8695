/*
 * Fills a picture and a name from a pack, clearing both first so that a null pack doesn't leave
 * the previous one's name in place.
 */
#include "features/prizes/ui_pack_prize.h"

#include "cards/packs/card_pack_data.h"
#include "features/store/opening/ui_foil_pack.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIPackPrize)

void UIPackPrize::Setup(const std::shared_ptr<CardPackData>& pack) {
    Clear();
    if (pack) {
        ShowPackArt(*m_picture, *pack);
        m_name->SetText(pack->Name());
    }
}

void UIPackPrize::Clear() {
    m_picture->UnRegister();
    m_name->SetText("");
}

}  // namespace gridlane
