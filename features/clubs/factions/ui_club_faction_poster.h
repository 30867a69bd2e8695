// A faction and its leader as a tall picture, with the button and the page that show it.
#pragma once

#include "contracts/ui/i_back_button_service.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/clubs/tables/club_data_list.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class UIClubFactionPoster : public UIElement {
    DESCRIBE(UIClubFactionPoster, UIElement, m_bgImage, m_characterImage, m_iconImage, m_name, m_motto, m_leader,
             m_story)
public:
    /// A faction that can't be joined is grey.
    void Setup(const ClubData& faction, bool isAvailable);

protected:
    void OnDisableCallback() override;

private:
    Ref<UILoadedImage> m_bgImage, m_characterImage;
    Ref<Image> m_iconImage;
    Ref<Label> m_name, m_motto;
    OptionalRef<Label> m_leader, m_story;
};

class UIClubsFactionSelectButton : public Component {
    DESCRIBE(UIClubsFactionSelectButton, Component, m_button, m_poster, m_notAvailable)
public:
    void Setup(const ClubData& faction, bool isAvailable);
    const ClubData& Faction() const { return *m_clubData; }
    bool IsInteractable() const { return m_button->IsInteractable(); }

private:
    Ref<Button> m_button;
    Ref<UIClubFactionPoster> m_poster;
    Ref<SceneObject> m_notAvailable;
    const ClubData* m_clubData = nullptr;
};

/// Tells more about one faction. Its buttons route ClubEventSelect_JoinFaction and ClubEventSelect_CancelJoinFaction.
class UIClubEventFactionSelectInfoPopup : public Component, public IClosesFirst {
    DESCRIBE(UIClubEventFactionSelectInfoPopup, Component, m_poster, OnJoinFaction, OnBackButtonPressed)
public:
    void ShowPopup(const ClubData& faction);
    void ClosePopup() { Owner().SetActive(false); }
    bool CloseBeforeGoingBack() override;

private:
    void OnJoinFaction();
    void OnBackButtonPressed();

    Ref<UIClubFactionPoster> m_poster;
};

}  // namespace gridlane
