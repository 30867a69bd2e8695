// A player who belongs to no faction meets the three leaders, and joins one of them.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/clubs/tables/club_data_list.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class ClubsManager;
class UIClubEventFactionSelectScreen;

class IUIClubEventFactionSelectScreenController : public IUIScreenController<UIClubEventFactionSelectScreen> {
public:
    virtual void OnFactionChosen(const GUID& factionId) = 0;
};

/// A faction with its leader: one of the tall panels, and the page that tells more.
class UIClubFactionPoster : public UIElement {
    DESCRIBE(UIClubFactionPoster, UIElement, m_bgImage, m_characterImage, m_iconImage, m_name, m_motto, m_leader,
             m_story, m_notAvailable)
public:
    /// One that can't be joined is grey.
    void Setup(const ClubData& faction, bool isAvailable);

protected:
    void OnDisableCallback() override;

private:
    Ref<UILoadedImage> m_bgImage, m_characterImage;
    Ref<Image> m_iconImage;
    Ref<Label> m_name, m_motto;
    OptionalRef<Label> m_leader, m_story;
    OptionalRef<SceneObject> m_notAvailable;
};

class UIClubEventFactionSelectScreen : public ScreenBase {
    DESCRIBE(UIClubEventFactionSelectScreen, ScreenBase, m_buttons, m_factionSelectionInfoPopup, m_infoPoster,
             m_clubsManager, m_buttonPadding, OnShowFactionInfoPopup, OnJoinFaction, OnBackButtonPressed)
public:
    /// By its row in the sheet "ClubFactions".
    void OnShowFactionInfoPopup(int faction);
    void OnJoinFaction();
    void OnBackButtonPressed();
    /// For a war of two: the first two buttons that can be chosen move side by side into the middle.
    void RearrangeButtonPositions();

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

private:
    std::vector<Ref<Button>> m_buttons;  // each with a poster
    float m_buttonPadding = 20;
    Ref<SceneObject> m_factionSelectionInfoPopup;
    Ref<UIClubFactionPoster> m_infoPoster;
    Use<ClubsManager> m_clubsManager;

    std::shared_ptr<IUIClubEventFactionSelectScreenController> m_controller;
    GUID m_selectedFaction;
};

}  // namespace gridlane
