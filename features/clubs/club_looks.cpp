/*
 * Turns a faction's id into its name, colour and pictures, with default looks for an unknown id,
 * so callers need no check of their own.
 */
#include "features/clubs/club_looks.h"

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "features/clubs/tables/clubs_sector_reference_list.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

const ClubData& club_looks::Of(const GUID& factionId) {
    // Static, because a reference to it is returned and must outlive the call.
    static const ClubData nobody;
    const ClubData* look = DesignTable<ClubDataList>()->FindClubData(factionId);
    return look ? *look : nobody;
}

std::string club_looks::SectorTitle(const GUID& ownerId, int x, int y) {
    return ToUpper(Of(ownerId).ClubName()) + " " + DesignTable<ClubsSectorReferenceList>()->GetSectorName(x, y);
}

void club_looks::ShowPicture(Image& image, const std::string& picture) {
    image.Owner().SetActive(!picture.empty());
    if (!picture.empty()) {
        image.SetSprite(Assets::Get<Sprite>(picture));
    }
}

void club_looks::Tint(Graphic& graphic, const GUID& factionId) {
    // Only the opacity is taken from the old colour: a graphic at 0.5 stays half transparent.
    graphic.SetColor(Of(factionId).m_colour.WithAlpha(graphic.GetColor().a));
}

}  // namespace gridlane
