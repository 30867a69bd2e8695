// Requests for what players do with their cards. No request names a price: the server knows them all.
#pragma once

#include <vector>

#include "contracts/network/request.h"
#include "network/records/card_records.h"
#include "network/records/debug_responses.h"
#include "network/records/ftue_records.h"

namespace gridlane {

// ---- Keeping and selling, one card or a batch. A batch is all or nothing, and is answered in the order sent.

struct KeepCardRequest {
    GUID cardRecordId{};
    POST_REQUEST(KeepCardRequest, "api/game/keepcard", KeepCardResponseDto, cardRecordId)
};

struct KeepAndLockCardRequest {
    GUID cardRecordId{};
    POST_REQUEST(KeepAndLockCardRequest, "api/game/keepandlockcard", KeepAndLockedResponseDto, cardRecordId)
};

struct SellCardRequest {
    GUID cardRecordId{};
    POST_REQUEST(SellCardRequest, "api/game/sellcard", SellCardResponseDto, cardRecordId)
};

struct KeepCardsRequest {
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(KeepCardsRequest, "api/game/keepcards", SellCardsResponseDto, cardRecordIds)
};

struct KeepAndLockCardsRequest {
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(KeepAndLockCardsRequest, "api/game/keepandlockcards", SellCardsResponseDto, cardRecordIds)
};

struct SellCardsRequest {
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(SellCardsRequest, "api/game/sellcards", SellCardsResponseDto, cardRecordIds)
};

/// Only tells the server that held cards have expired; it removes them by its own clock.
struct ExpireCardsRequest {
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(ExpireCardsRequest, "api/playerdeck/expirecards", RootNetworkResponseDto, cardRecordIds)
};

// ---- The garage

struct LockCardRequest {
    GUID cardRecordId{};
    POST_REQUEST(LockCardRequest, "api/game/lockcard", LockCardResponseDto, cardRecordId)
};

struct UnlockCardRequest {
    GUID cardRecordId{};
    POST_REQUEST(UnlockCardRequest, "api/game/unlockcard", UnlockCardResponseDto, cardRecordId)
};

struct PurchaseGarageSlotsRequest {
    int numSlots = 0;
    POST_REQUEST(PurchaseGarageSlotsRequest, "api/user/purchasegarageslots", PurchaseGarageSlotsResponseDto, numSlots)
};

// ---- The care of a card. A part is named as PartName says.

struct UpgradeCardRequest {
    GUID cardRecordId{};
    std::string part{};
    POST_REQUEST(UpgradeCardRequest, "api/game/upgradecard", UpgradeCardResposeDto, cardRecordId, part)
};

struct FuseCardRequest {
    GUID cardRecordId{};
    std::string part{};
    std::vector<GUID> feederCardRecordIds{};
    POST_REQUEST(FuseCardRequest, "api/game/fusecard_v3", FuseCardResponseDto, cardRecordId, part, feederCardRecordIds)
};

struct SkipFuseRequest {
    GUID cardRecordId{};
    POST_REQUEST(SkipFuseRequest, "api/game/skipfuse_v2", SkipFuseResponseDto, cardRecordId)
};

struct ServiceCardRequest {
    GUID cardRecordId{};
    POST_REQUEST(ServiceCardRequest, "api/game/servicecard_v2", ServiceCardResponseDto, cardRecordId)
};

/// These two claim gifts of the lessons.
struct ClaimFreeUpgradeRequest {
    GUID cardRecordId{};
    POST_REQUEST(ClaimFreeUpgradeRequest, "api/game/ftue/claimfreeupgrade_v2", FtueClaimFreeCardUpgradeResponseDto,
                 cardRecordId)
};

struct ClaimFreeServiceRequest {
    GUID cardRecordId{};
    POST_REQUEST(ClaimFreeServiceRequest, "api/game/ftue/claimfreeservice", FtueClaimFreeServiceResponseDto,
                 cardRecordId)
};

// ---- Cards whose cars have changed their tier

struct CorrectCardsRequest {
    POST_REQUEST(CorrectCardsRequest, "api/playerdeck/correctcards", CardCorrectionsDto)
};

struct CorrectionSummaryRequest {
    GET_REQUEST(CorrectionSummaryRequest, "api/playerdeck/correctionsummary", CardCorrectionsSummaryResponseDto)
};

// ---- For developers

struct DebugUpgradeAllCardsRequest {
    POST_REQUEST(DebugUpgradeAllCardsRequest, "debug/api/playerdeck/upgradeallcards", DebugUpgradeAllCarsResponseDto)
};

}  // namespace gridlane
