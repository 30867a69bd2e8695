// Where the server keeps the seasons of the club war.
#pragma once

#include "server/clubs/war.h"

namespace gridlane {

class ClubMember;
class GameServer;

/// As it stands now: it is caught up when it is asked for, never at the server's start. Good until the request ends.
const War& WarOf(GameServer& server, const CalendarRun& season);
const War& CurrentWar(GameServer& server);

/// For what people do. Only that is written down, with the war as it then stood: all else follows from it again. It is
/// kept or taken back with the request.
void ChangeWar(GameServer& server, const CalendarRun& season, const std::function<void(War&)>& change);

/// Those that are over and owe the member nothing needn't be looked into again.
void ForgetSettledSeasons(GameServer& server, ClubMember& member);

}  // namespace gridlane
