// Fills the tile of one location on the map.
#pragma once

#include "features/campaign/locations/ui_location.h"

namespace gridlane {

class IFtueManager;
class IPlayerPrizeService;
class ISinglePlayerMatchHistoryService;

/// A location that has just been unlocked is still drawn locked, and opens when the map has come in. The cars that it
/// shows are chosen as soon as its prize boards are known. After that they don't change; those that the player has won
/// get a tick.
class CampaignPickLocationController : public Object, public IUILocationController {
public:
    static constexpr size_t kNumberOfCampaignPrizeCarDisplays = 5;  // the boss's car, and the best of the prize boards

    CampaignPickLocationController(const gridlane::LocationData& location, ISinglePlayerMatchHistoryService& history,
                                   IPlayerPrizeService& prizes, IFtueManager& lessons);

    const gridlane::LocationData& LocationData() const { return m_locationData; }

    void RefreshUI(UILocation& tile) override;
    void OnHasTransitionedIn(UILocation& tile) override;
    void OnClicked(UILocation& tile) override;
    bool IsUnlocked() override;

private:
    bool IsFtueLocked() const;
    bool IsJustUnlocked() const;
    void ShowAsOpen(UILocation& tile) const;
    void ShowOwnStars(UILocation& tile) const;

    void TryGeneratePrizePreviewData();
    void ValidatePrizePreviewData();
    std::shared_ptr<MatchPrizeRecord> BoardOf(int matchIndex) const;
    bool IsBossBeaten() const;

    const gridlane::LocationData& m_locationData;
    Ref<ISinglePlayerMatchHistoryService> m_singlePlayerMatchHistoryService;
    Ref<IPlayerPrizeService> m_playerPrizeService;
    Ref<IFtueManager> m_ftueManager;
    std::vector<CampaignPrizeCarData> m_prizeCarsList;
};

}  // namespace gridlane
