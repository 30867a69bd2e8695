// What any answer of the game server may say of the player besides its own subject.
#pragma once

namespace gridlane {

struct RootGridlaneNetworkResponseDto;

/// Tells the game of the profile, the battle pass and the achievements that have come with an answer.
void RoutePlayerData(const RootGridlaneNetworkResponseDto& answer);

}  // namespace gridlane
