#include "network/formatters/member_formats.h"
#include "network/records/battle_pass_records.h"
#include "network/records/boot_sync_records.h"
#include "network/records/card_records.h"
#include "network/records/ftue_records.h"
#include "network/records/platform_responses.h"
#include "network/records/progression_records.h"
#include "network/records/rewarded_ad_records.h"
#include "network/records/root_responses.h"
#include "network/records/session_responses.h"
#include "network/records/store_records.h"

namespace gridlane {

FORMATTERS(RootNetworkResponseDto, CohortsDto, UserDto, AchievementsGoalProgressDto, AchievementsPlayerDatumDto,
           WebshopPrizeCurrencyDto, RootGridlaneNetworkResponseDto)
FORMATTERS(RegistrationFactoryResponseDto, GameRegisterResponseDto, LoginResponseDto, RefreshResponseDto,
           GameAssociateResponseDto)
FORMATTERS(CorvexResponse, UserAppProfile, BaseResponse, FactoryResponse, RegisterResponse, RefreshResponse,
           LoginResponse)
FORMATTERS(AdsDto, KillswitchDto, ConfigVars, GameSyncResponseDto)

}  // namespace gridlane
