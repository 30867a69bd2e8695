// Where the server keeps the seasons of the club war.
#pragma once

#include "server/clubs/war.h"

namespace gridlane {

class ClubMember;
class GameServer;

/// The war as it stands now. It is brought up to date when somebody asks for it, not when the server starts. The
/// reference is valid until the request ends.
const War& WarOf(GameServer& server, const CalendarRun& season);
const War& CurrentWar(GameServer& server);

/// Everything that people do to the war goes through here. Only then is the war saved, since all else can be computed
/// again. The change is kept or taken back with the request.
void ChangeWar(GameServer& server, const CalendarRun& season, const std::function<void(War&)>& change);

/// Forgets the member's seasons that are over and have nothing left for them to claim.
void ForgetSettledSeasons(GameServer& server, ClubMember& member);

}  // namespace gridlane
