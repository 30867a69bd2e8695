// The battle pass as the milestones use it: daily goals, only the free prizes, and one claim for everything that the
// player has earned.
#pragma once

#include "engine/core/describe.h"
#include "features/progression/battle_pass/battle_pass_manager.h"
#include "features/progression/milestones/milestone_data.h"
#include "match/prizes/prize_utils.h"
#include "network/records/card_records.h"

namespace gridlane {

class IBannerNotificationService;
class IFlexibleCardPacksManager;
struct MilestoneSyncResponseDto;

/// Prepares the MilestoneData that the screens show, announces progress by banners, and syncs when the day's goals end.
class GridlaneBattlePassManager : public BattlePassManager {
    DESCRIBE(GridlaneBattlePassManager, Object, m_flexibleCardPacksManager, m_bannerNotificationService)
public:
    static constexpr const char* kMilestoneSyncEndPointString = "qelmpassdata";

    using BattlePassManager::BattlePassManager;

    void Initialise();
    void ServerSyncBattlePass() { Sync({.quiet = true}); }
    /// The same for a player who waits for it. If it fails, `answered` isn't called.
    void SyncForPlayer(std::function<void()> answered) { Sync({}, std::move(answered)); }
    /// The callback gets the cards that were won, those from packs last. A claim that can't be sent fails at once.
    void ClaimPrizes(std::function<void(const RecordList<CardRecordDto>&)> successCallback,
                     FailureAction failureCallback);

    /// Prizes that were earned in earlier seasons but not claimed. The next claim gives them before the tiers' prizes.
    const EventPrizes& LeftOverPrizes() const { return m_leftOverPrizes; }

    bool CanGenerateData() const { return IsPassActive() && GetBattlePassPlayerData(); }
    void GenerateMilestoneData();
    /// Updates the existing MilestoneData instead of making a new one.
    void SyncMilestoneData();
    void ResetMilestoneData() { m_milestoneData = nullptr; }
    /// Null while there is no active pass.
    const std::shared_ptr<MilestoneData>& GetMilestoneData() const { return m_milestoneData; }

protected:
    void SyncWhenDue() override;

private:
    void Sync(const RequestOptions& options, std::function<void()> answered = nullptr);
    void OnSynced(const std::shared_ptr<MilestoneSyncResponseDto>& answer);
    DateTime CalculateNextObjectivesOrTrackerResetDateTime() const;
    void BuildPrizeTiers();
    void BuildObjectives();
    void ValidatePrizeClaimStatus();
    void UpdatePlayerProgress();
    /// 0 for a goal that isn't one of today's.
    int ProgressOf(int goalIndex) const;
    void SendProgressBanner(const MilestoneObjectivePanelData& objective, int newProgress);

    Use<IFlexibleCardPacksManager> m_flexibleCardPacksManager;
    Use<IBannerNotificationService> m_bannerNotificationService;

    std::optional<DateTime> m_nextRequiredSyncDateTime;
    std::shared_ptr<MilestoneData> m_milestoneData;
    EventPrizes m_leftOverPrizes;
};

}  // namespace gridlane
