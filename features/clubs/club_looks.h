// How all screens of the clubs show a faction, and what they call a sector.
#pragma once

#include "engine/ui/image.h"
#include "features/clubs/tables/club_data_list.h"

namespace gridlane {

namespace club_looks {

/// The faction's looks. An unknown id gives white, and no pictures.
const ClubData& Of(const GUID& factionId);
/// The owner and the place, such as "REDLINE F7".
std::string SectorTitle(const GUID& ownerId, int x, int y);
/// Shows the picture of that name. An empty name hides the image.
void ShowPicture(Image& image, const std::string& picture);
/// Colours the graphic, which keeps its opacity.
void Tint(Graphic& graphic, const GUID& factionId);

}  // namespace club_looks

}  // namespace gridlane
