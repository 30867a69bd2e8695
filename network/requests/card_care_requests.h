// Upgrades that tokens pay for, retunes, and the tuning of a stock car into a tuner car. Levels are Tune::Levels.
#pragma once

#include "contracts/network/request.h"
#include "network/records/card_records.h"
#include "network/records/debug_responses.h"

namespace gridlane {

// Has the same fields and answer type as FuseCardWithTokenRequest. Only the type and its path tell
// an upgrade from a fuse, so the compiler won't catch a mix-up where the answer is handled.
struct UpgradeCardWithTokenRequest {
    GUID cardRecordId{};
    std::string part{};
    GUID tokenId{};
    POST_REQUEST(UpgradeCardWithTokenRequest, "api/game/upgradecardwithtoken", FuseOrUpgradeTokenUseResponseDto,
                 cardRecordId, part, tokenId)
};

struct FuseCardWithTokenRequest {
    GUID cardRecordId{};
    std::string part{};
    // Card and token are both GUIDs, so swapping them still compiles.
    GUID tokenId{};
    POST_REQUEST(FuseCardWithTokenRequest, "api/game/fusecardwithtoken", FuseOrUpgradeTokenUseResponseDto, cardRecordId,
                 part, tokenId)
};

struct TurboUpgradeCardRequest {
    GUID cardRecordId{};
    // Holds levels like upgradeType in the retune request, but under another name; the two names
    // can't be exchanged.
    std::vector<int> upgradeLevels{};
    POST_REQUEST(TurboUpgradeCardRequest, "api/game/turboupgradecard", TurboUpgradeResponseDto, cardRecordId,
                 upgradeLevels)
};

struct RetuneCardRequest {
    GUID cardRecordId{};
    std::vector<int> upgradeType{};  // the levels
    POST_REQUEST(RetuneCardRequest, "api/game/retunecard", RetuneCardResponseDto, cardRecordId, upgradeType)
};

// Deals with one component of one card, while CompleteTuneRequest names just the card. Both answer
// with TunedCardResponseDto.
struct CompleteTunerComponentRequest {
    GUID cardRecordId{};
    GUID blueprintId{};
    std::string componentType{};  // the name of a DualLicenceComponentType
    POST_REQUEST(CompleteTunerComponentRequest, "api/game/completetunercomponent", TunedCardResponseDto, cardRecordId,
                 blueprintId, componentType)
};

struct CompleteTuneRequest {
    GUID cardRecordId{};
    POST_REQUEST(CompleteTuneRequest, "api/game/completetune", TunedCardResponseDto, cardRecordId)
};

// Carries the same fields as RetuneCardRequest, but has its own answer type, so its result needs
// separate handling.
struct DebugForceCardUpgradeRequest {
    GUID cardRecordId{};
    std::vector<int> upgradeType{};  // the levels
    POST_REQUEST(DebugForceCardUpgradeRequest, "debug/api/playerdeck/forcecardupgrade",
                 DebugForceCardUpgradeResponseDto, cardRecordId, upgradeType)
};

}  // namespace gridlane
