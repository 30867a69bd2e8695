/*
 * Applies FORMATTERS to the records of accounts, sessions and the boot sync. GameSyncResponseDto
 * is made of many other records, whose headers come in through boot_sync_members.h.
 */
#include "network/formatters/boot_sync_members.h"
#include "network/formatters/member_formats.h"
#include "network/records/platform_responses.h"
#include "network/records/root_responses.h"
#include "network/records/session_responses.h"

namespace gridlane {

// Names must match the declarations in the record headers exactly, since each is a C++ type.
FORMATTERS(RootNetworkResponseDto, CohortsDto, UserDto, AchievementsGoalProgressDto, AchievementsPlayerDatumDto,
           WebshopPrizeCurrencyDto, RootGridlaneNetworkResponseDto)
FORMATTERS(RegistrationFactoryResponseDto, GameRegisterResponseDto, LoginResponseDto, RefreshResponseDto,
           GameAssociateResponseDto)
FORMATTERS(CorvexResponse, UserAppProfile, BaseResponse, FactoryResponse, RegisterResponse, RefreshResponse,
           LoginResponse)
FORMATTERS(AdsDto, KillswitchDto, ConfigVars, GameSyncResponseDto)

}  // namespace gridlane
