/*
 * Shows the state of one battle and redraws it while it is being fought. Show stores the battle
 * and the source of its points, sets up the panels and draws once. After that, UpdateCallback
 * takes a new count each time and redraws when a figure differs from the last one drawn. Each
 * redraw passes the same set of figures to both panels, the dial and the label for the lead, so
 * they agree with each other.
 */
#include "features/clubs/battle/ui_event_information_preview.h"

#include "contracts/ui/i_screen_manager.h"
#include "engine/core/format.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/text/local_text.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIClubsScoreFillBar)
DESCRIBED(ClubPanelObjects)
DESCRIBED(UIEventInformationPreview)

namespace {

constexpr Color kNoAttacker{0.5f, 0.5f, 0.5f};

}  // namespace

void UIClubsScoreFillBar::SetCutoffValue(float filled, std::optional<Color> sparks) {
    // The cutoff is the empty share, while the highlight sits where the filled part ends. At 0.7
    // filled, a bar cut on the right gets a cutoff of 0.3 and its highlight at 0.7; one cut on the
    // left has its highlight at 0.3.
    bool isCutRight = m_maskCutoffSide == MaskCutoffSide::RIGHT;
    isCutRight ? SetRightCutoffValue(1 - filled) : SetLeftCutoffValue(1 - filled);
    glm::vec2 end(isCutRight ? filled : 1 - filled, 0.5f);
    m_highlightBar->GetRectTransform().SetAnchors(end, end);
    // A full bar shows no sparks, even if a colour is given.
    m_highlightBar->Owner().SetActive(sparks && filled < 1);
    m_highlightBar->SetColor(sparks.value_or(Color()));
}

void ClubPanelObjects::Setup(const GUID& factionId, bool isOwn) {
    const ClubData& look = club_looks::Of(factionId);
    club_looks::ShowPicture(*teamSymbol, look.m_symbol);
    teamName->SetText(look.ClubName());
    teamName->SetColor(look.m_colour);
    teamScoreFillBar->SetColor(look.m_colour);
    ownFactionTag->SetActive(isOwn);
}

void ClubPanelObjects::ShowHoldingTime(int seconds, int max, std::optional<Color> sparks) {
    seconds = std::max(seconds, 0);
    teamScoreText->SetText(LocalText::Number(seconds));
    // The limit of at least 1 prevents a division by zero, and the cap keeps the bar at full if
    // more seconds are left than the maximum: 90 of 120 gives 0.75, 150 of 120 gives 1. The text
    // above isn't capped.
    teamScoreFillBar->SetCutoffValue(std::min(static_cast<float>(seconds) / std::max(max, 1), 1.f), sparks);
}

void ClubPanelObjects::ShowPlayers(int players, int places) {
    playerQuantityText->SetText(Format("{0}/{1}", players, places));
}

void UIEventInformationPreview::Show(const std::shared_ptr<ClubEvent>& event, ClubEvent::CountFrom from) {
    m_currentClubEvent = event;
    m_countFrom = from;
    Owner().SetActive(true);
    GUID own = m_clubsManager->PlayerFactionId();
    bool isFought = event->IsUnderAttack();
    m_leftTeamPanelObjects->Setup(event->m_defenderId, event->m_defenderId == own);
    m_rightTeamPanelObjects->Owner().SetActive(isFought);
    m_balanceOfPowerScore->Owner().SetActive(isFought);
    UIUtils::SetGameObjectActive(m_noAttackerHint, !isFought);
    if (isFought) {
        m_rightTeamPanelObjects->Setup(event->m_attackerId, event->m_attackerId == own);
    }
    // Count reads the battle and the source stored above. For a battle that isn't under attack
    // this is the one drawing, since UpdateCallback passes over it.
    UpdateBalanceOfPowerUI(Count());
}

void UIEventInformationPreview::Hide() {
    // Without a battle, UpdateCallback does nothing.
    m_currentClubEvent = nullptr;
    Owner().SetActive(false);
}

void UIEventInformationPreview::UpdateCallback() {
    if (m_currentClubEvent && m_currentClubEvent->IsUnderAttack() && Count() != m_shown) {
        UpdateBalanceOfPowerUI(Count());
    }
}

UIEventInformationPreview::Figures UIEventInformationPreview::Count() const {
    const ClubEvent& event = *m_currentClubEvent;
    // The values are matched to the fields of Figures by position, so both orders must change
    // together. The popup state is one of them so that opening or closing a popup also causes a
    // redraw.
    return {event.GetDefenderPoints(m_countFrom),         event.GetAttackerPoints(m_countFrom),
            event.GetDefenderHoldingTimeSecs(),           event.GetAttackerHoldingTimeSecs(),
            event.GetDefenderPlayerCount(m_countFrom),    event.GetAttackerPlayerCount(m_countFrom),
            !m_screenManager->IsAnyPopupLoadingOrActive()};
}

void UIEventInformationPreview::UpdateBalanceOfPowerUI(const Figures& figures) {
    m_shown = figures;
    const ClubEvent& event = *m_currentClubEvent;
    const ClubEventConfig& config = m_clubsManager->War().Config().value();
    Color defender = club_looks::Of(event.m_defenderId).m_colour;
    Color attacker = event.IsUnderAttack() ? club_looks::Of(event.m_attackerId).m_colour : kNoAttacker;
    // Positive if the attackers lead, negative if the defenders do.
    int lead = figures.attackerPoints - figures.defenderPoints;
    // The side that is behind burns in the leader's colour. With 300 attacker points against 250,
    // the lead is 50 and the defenders' bar gets sparks in the attackers' colour. In a tie neither
    // side burns.
    auto sparks = [&](bool isBehind, Color leader) {
        return isBehind && figures.mayBurn ? std::optional(leader) : std::nullopt;
    };
    m_leftTeamPanelObjects->ShowHoldingTime(figures.defenderSeconds, config.WinConditionHoldDurationDefenderSecs(),
                                            sparks(lead > 0, attacker));
    m_rightTeamPanelObjects->ShowHoldingTime(figures.attackerSeconds, config.WinConditionHoldDurationAttackerSecs(),
                                             sparks(lead < 0, defender));
    m_leftTeamPanelObjects->ShowPlayers(figures.defenders, event.BucketSize());
    m_rightTeamPanelObjects->ShowPlayers(figures.attackers, event.BucketSize());
    m_balanceOfPower->SetupUI(figures.defenderPoints, defender, figures.attackerPoints, attacker);
    // The sign is dropped because the colour tells who leads. A tie reads "+0" in the defenders'
    // colour.
    m_balanceOfPowerScore->SetText(LocalText::Format("+{0}", std::abs(lead)));
    m_balanceOfPowerScore->SetColor(lead > 0 ? attacker : defender);
}

}  // namespace gridlane
