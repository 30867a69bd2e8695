// How all screens of the clubs show a faction and name a sector.
#pragma once

#include "engine/ui/image.h"
#include "features/clubs/tables/club_data_list.h"

namespace gridlane {

namespace club_looks {

/// White and without pictures for an id that is no faction.
const ClubData& Of(const GUID& factionId);
/// "REDLINE F7"
std::string SectorTitle(const GUID& ownerId, int x, int y);
/// By its name; an empty one hides the image.
void ShowPicture(Image& image, const std::string& picture);
/// The graphic keeps its opacity.
void Tint(Graphic& graphic, const GUID& factionId);

}  // namespace club_looks

}  // namespace gridlane
