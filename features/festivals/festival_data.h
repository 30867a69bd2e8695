// The data that the festivals give to the mode selection and to the analytics.
#pragma once

#include <functional>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "features/festivals/progress/festival_player_data.h"

namespace gridlane {

class FestivalMatchData;

/// The conditions that the server sets.
struct FestivalConfig {
    int m_festivalPassesCap = 1000;
    int m_festivalsUnlockMinRQ = 45;

    /// Empty if the record is missing or lacks a value.
    static std::optional<FestivalConfig> CreateConfigFromServerData(const FestivalsConfigDto* record) {
        if (!record || !record->festivalPassesCap || !record->festivalsUnlockMinRQ) {
            return std::nullopt;
        }
        return FestivalConfig{*record->festivalPassesCap, *record->festivalsUnlockMinRQ};
    }
};

/// The parameter of REQUEST_SYNC_MAIN_PLAYER_DATA_SUCCESS.
struct FestivalSyncData {
    FestivalConfig config{};
    std::shared_ptr<FestivalMainPlayerData> playerData{};
};

/// A match, with the festival and the area that it belongs to.
struct FestivalMatchPlace {
    const FestivalData* festivalData = nullptr;
    const FestivalAreaData* areaData = nullptr;
    const FestivalMatchData* matchData = nullptr;
};

/// The parameter of Match_Start.
struct FestivalMatchStartData : FestivalMatchPlace {
    int currentFestivalPasses = 0;
};

/// The parameter of Match_Result.
struct FestivalMatchResultData : FestivalMatchPlace {
    Ref<MatchResolver> matchResolver{};
    FestivalMatchPlayerData matchPlayerData{};
    /// Called by the analytics when they have logged the result.
    std::function<void(const MatchResolver&)> OnMatchCompleteAnalyticSent{};
};

/// The parameter of Festival_ClaimPrize.
struct FestivalClaimPrizeData : FestivalMatchPlace {
    const CardData* awardedCard = nullptr;
    std::shared_ptr<CardPackData> awardedCardPack{};
    bool isFirstTimeCompletionPrize = false;
};

/// Reports that a popup has told the player what they lack.
void SendFestivalPopupAnalytic(const std::string& popupType);

}  // namespace gridlane
