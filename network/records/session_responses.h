// The answers by which a player registers, logs in and stays logged in.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

/// Answer of "reg/factory".
struct RegistrationFactoryResponseDto : RootNetworkResponseDto {
    OptionalText registrationToken;

    RECORD(RegistrationFactoryResponseDto, RootNetworkResponseDto, registrationToken)
};

/// Answer of "api/game/register".
struct GameRegisterResponseDto : RootNetworkResponseDto {
    OptionalText loginToken;

    RECORD(GameRegisterResponseDto, RootNetworkResponseDto, loginToken)
};

/// Answer of "api/game/login_v2".
struct LoginResponseDto : RootGridlaneNetworkResponseDto {
    OptionalText accessToken;
    OptionalText ip;                  // the player's address as the server saw it
    OptionalText regionWillSunsetAt;  // when the service for the player's region ends; empty when it doesn't
    bool wentBackToCopy = false;      // the server's file was damaged: the latest progress may be missing

    RECORD(LoginResponseDto, RootGridlaneNetworkResponseDto, accessToken, ip, regionWillSunsetAt, wentBackToCopy)
};

/// Answer of "api/refresh".
struct RefreshResponseDto : RootGridlaneNetworkResponseDto {
    OptionalText accessToken;

    RECORD(RefreshResponseDto, RootGridlaneNetworkResponseDto, accessToken)
};

/// Answer of "api/game/associate".
struct GameAssociateResponseDto : RootNetworkResponseDto {
    OptionalText accessToken;

    RECORD(GameAssociateResponseDto, RootNetworkResponseDto, accessToken)
};

}  // namespace gridlane
