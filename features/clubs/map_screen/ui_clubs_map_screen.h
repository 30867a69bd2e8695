// The war map of the season: who owns which sector, where the battles are, and where the player can attack.
#pragma once

#include "features/clubs/map_screen/hex_map_generator.h"
#include "features/clubs/records/club_event_detail.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ITutorialManager;

/// It always shows the map of the clubs' manager and ignores its parameter, because that map may have been replaced
/// since. The side panels and the bottom bar take care of themselves.
class UIClubsMapScreen : public ScreenBase {
    DESCRIBE(UIClubsMapScreen, ScreenBase, m_generator, m_hqIconTemplate, m_onboardingInputBlocker, m_clubsManager,
             m_tutorialManager)
public:
    /// Empty if no tile has that event.
    Ref<UIClubsMapTile> GetTile(const GUID& eventId) const;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;

protected:
    void AwakeCallback() override;
    void UpdateCallback() override;

private:
    void RefreshUI();
    void UpdateAllTilesAndVSIcons();
    void CalculateSectorCountForAllHqIcons();
    void OnCurrentlyViewing(GUID eventId);

    Ref<HexMapGenerator> m_generator;
    std::shared_ptr<ObjectTemplate> m_hqIconTemplate;
    Ref<SceneObject> m_onboardingInputBlocker;
    Use<ClubsManager> m_clubsManager;
    Use<ITutorialManager> m_tutorialManager;

    std::vector<Ref<UIClubsMapTile>> m_tiles;
    std::vector<Ref<UIClubsWarMapHQIcon>> m_hqIcons;
};

}  // namespace gridlane
