#include "features/clubs/factions/ui_club_event_faction_select_screen.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/sheets/design_table.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIClubFactionPoster)
DESCRIBED(UIClubEventFactionSelectScreen)

void UIClubFactionPoster::Setup(const ClubData& faction, bool isAvailable) {
    m_bgImage->Setup(faction.m_factionSelectBackgroundFilename, ScreenImageFlags::Clubs);
    m_characterImage->Setup(faction.m_factionLeaderSpriteFilename, ScreenImageFlags::Clubs);
    for (const Ref<UILoadedImage>& picture : {m_bgImage, m_characterImage}) {
        picture->SetMaterialFloatPropertyAsInstance("_EffectAmount", isAvailable ? 0 : 1);
    }
    UIUtils::SetGameObjectActive(m_notAvailable, !isAvailable);
    club_looks::ShowPicture(*m_iconImage, isAvailable ? faction.m_symbol : "");

    auto text = [&](const char* ending) { return Localisation::Localise(faction.m_clubNameLocalisationKey + ending); };
    m_name->SetText(faction.ClubName());
    m_motto->SetText(text("_MOTTO"));
    m_motto->SetColor(faction.m_colour);
    UIUtils::SetText(m_leader, text("_LEADER"));
    UIUtils::SetText(m_story, text("_STORY"));
}

void UIClubFactionPoster::OnDisableCallback() {
    m_bgImage->Clear();
    m_characterImage->Clear();
}

void UIClubEventFactionSelectScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    // As from the map: the screen of a goal or a link that led here has ended since.
    m_prevScreen = m_screenManager->GetScreen(std::string(club_screens::kEventList));
    OnBackButtonPressed();
    for (size_t row = 0; const Ref<Button>& button : m_buttons) {
        const ClubData& faction = DesignTable<ClubDataList>()->Clubs().at(row++);
        bool isListed = std::ranges::count(m_clubsManager->AllJoinableClubEventFactions(), faction.m_id,
                                           &ClubEventFaction::m_guid) > 0;
        button->SetInteractable(isListed);
        button->Owner().Find<UIClubFactionPoster>()->Setup(faction, isListed);
    }
    m_controller = parameter.Share<IUIClubEventFactionSelectScreenController>();
}

void UIClubEventFactionSelectScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    Route(AnalyticsEventCode::Onboarding_ChooseStart);
}

void UIClubEventFactionSelectScreen::RearrangeButtonPositions() {
    float offset = m_buttons.front()->Owner().GetRect()->Size().x / 2 + m_buttonPadding;
    for (int placed = 0; const Ref<Button>& button : m_buttons) {
        if (button->IsInteractable() && placed < 2) {
            RectTransform& rect = *button->Owner().GetRect();
            float toMiddle = (rect.Pivot().x - 0.5f) * rect.Size().x;
            rect.SetLocalPosition({(placed++ == 0 ? -offset : offset) + toMiddle, rect.LocalPosition().y, 0});
        }
    }
}

void UIClubEventFactionSelectScreen::OnShowFactionInfoPopup(int faction) {
    const ClubData& look = DesignTable<ClubDataList>()->Clubs().at(faction);
    m_selectedFaction = look.m_id;
    m_factionSelectionInfoPopup->SetActive(true);
    m_infoPoster->Setup(look, true);
}

void UIClubEventFactionSelectScreen::OnJoinFaction() {
    if (m_controller && m_selectedFaction.IsValid()) {
        m_controller->OnFactionChosen(m_selectedFaction);
    }
}

void UIClubEventFactionSelectScreen::OnBackButtonPressed() {
    m_selectedFaction = GUID::Invalid;
    m_factionSelectionInfoPopup->SetActive(false);
}

}  // namespace gridlane
