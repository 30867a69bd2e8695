/*
 * Fills the poster of a faction, which both the select button and the info popup show. The button
 * remembers its faction for the screen, while the popup only displays one and reports the player's
 * answer as routed events.
 */
#include "features/clubs/factions/ui_club_faction_poster.h"

#include "contracts/ui/ui_event_code.h"
#include "features/clubs/club_looks.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIClubFactionPoster)
DESCRIBED(UIClubsFactionSelectButton)
DESCRIBED(UIClubEventFactionSelectInfoPopup)

void UIClubFactionPoster::Setup(const ClubData& faction, bool isAvailable) {
    m_bgImage->Setup(faction.m_factionSelectBackgroundFilename, ScreenImageFlags::Clubs);
    m_characterImage->Setup(faction.m_factionLeaderSpriteFilename, ScreenImageFlags::Clubs);
    for (const Ref<UILoadedImage>& picture : {m_bgImage, m_characterImage}) {
        picture->SetMaterialFloatPropertyAsInstance("_EffectAmount", isAvailable ? 0 : 1);
    }
    club_looks::ShowPicture(*m_iconImage, faction.m_symbol);

    // Each text has the faction's name key plus an ending, so a key "CLUB_A" gives "CLUB_A_MOTTO".
    auto text = [&](const char* ending) { return Localisation::Localise(faction.m_clubNameLocalisationKey + ending); };
    m_name->SetText(faction.ClubName());
    m_motto->SetText(text("_MOTTO"));
    m_motto->SetColor(faction.m_colour);
    // Leader and story are optional labels, since not every poster has room for them.
    UIUtils::SetText(m_leader, text("_LEADER"));
    UIUtils::SetText(m_story, text("_STORY"));
}

// Drops both pictures, so a poster that is enabled again needs another Setup.
void UIClubFactionPoster::OnDisableCallback() {
    m_bgImage->Clear();
    m_characterImage->Clear();
}

void UIClubsFactionSelectButton::Setup(const ClubData& faction, bool isAvailable) {
    // Only the address is kept, so the faction must outlive the button. Faction() may not be
    // called before this.
    m_clubData = &faction;
    m_button->SetInteractable(isAvailable);
    m_notAvailable->SetActive(!isAvailable);
    m_poster->Setup(faction, isAvailable);
}

void UIClubEventFactionSelectInfoPopup::ShowPopup(const ClubData& faction) {
    Owner().SetActive(true);
    m_poster->Setup(faction, true);
}

void UIClubEventFactionSelectInfoPopup::OnJoinFaction() {
    Route(UIEventCode::ClubEventSelect_JoinFaction);
}

void UIClubEventFactionSelectInfoPopup::OnBackButtonPressed() {
    ClosePopup();
    Route(UIEventCode::ClubEventSelect_CancelJoinFaction);
}

bool UIClubEventFactionSelectInfoPopup::CloseBeforeGoingBack() {
    // Takes the same way as the popup's own button, because ClosePopup alone would leave the
    // faction selected on the screen.
    OnBackButtonPressed();
    return true;
}

}  // namespace gridlane
