// What the festivals hand to the mode selection and to the analytics.
#pragma once

#include <functional>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "features/festivals/progress/festival_player_data.h"

namespace gridlane {

class FestivalMatchData;

/// The terms that the server sets.
struct FestivalConfig {
    int m_festivalPassesCap = 1000;
    int m_festivalsUnlockMinRQ = 45;

    /// None for a record that is missing or lacks a value.
    static std::optional<FestivalConfig> CreateConfigFromServerData(const FestivalsConfigDto* record) {
        if (!record || !record->festivalPassesCap || !record->festivalsUnlockMinRQ) {
            return std::nullopt;
        }
        return FestivalConfig{*record->festivalPassesCap, *record->festivalsUnlockMinRQ};
    }
};

/// REQUEST_SYNC_MAIN_PLAYER_DATA_SUCCESS
struct FestivalSyncData {
    FestivalConfig config{};
    std::shared_ptr<FestivalMainPlayerData> playerData{};
};

/// A match, and where it is played.
struct FestivalMatchPlace {
    const FestivalData* festivalData = nullptr;
    const FestivalAreaData* areaData = nullptr;
    const FestivalMatchData* matchData = nullptr;
};

/// Match_Start
struct FestivalMatchStartData : FestivalMatchPlace {
    int currentFestivalPasses = 0;
};

/// Match_Result
struct FestivalMatchResultData : FestivalMatchPlace {
    Ref<MatchResolver> matchResolver{};
    FestivalMatchPlayerData matchPlayerData{};
    /// For the collector to call once it has logged the result.
    std::function<void(const MatchResolver&)> OnMatchCompleteAnalyticSent{};
};

/// Festival_ClaimPrize
struct FestivalClaimPrizeData : FestivalMatchPlace {
    const CardData* awardedCard = nullptr;
    std::shared_ptr<CardPackData> awardedCardPack{};
    bool isFirstTimeCompletionPrize = false;
};

/// Reports that the player was told what they lack.
void SendFestivalPopupAnalytic(const std::string& popupType);

}  // namespace gridlane
