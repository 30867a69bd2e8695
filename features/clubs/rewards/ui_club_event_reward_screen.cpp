/*
 * Fills in the badges and amounts that the reward screens share, and sends off the claim.
 * OnRefreshContent stores the reward's id, and OnClaimRewards later sends it with the event that
 * reports the button. The info button first fetches the reward values from the server and then
 * opens the popup with the same lists that the badges use.
 */
#include "features/clubs/rewards/ui_club_event_reward_screen.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/view/look.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/rewards/ui_club_event_rewards_info_popup.h"
#include "foundation/text/local_text.h"
#include "ui/widgets/prize_icons.h"

namespace gridlane {

DESCRIBED(UIClubEventRewardInfoGridEntry)
DESCRIBED(UIClubEventRewardScreen)

void UIClubEventRewardInfoGridEntry::Show(const ClubRewardCriteria* badge) {
    if (badge) {
        club_looks::ShowPicture(*m_rewardIcon, badge->m_badgeSprite);
        m_rewardName->SetText(badge->RankName());
        m_rewardName->SetColor(badge->m_primaryColour);
        m_rewardDescription->SetText(badge->GetDescription());
    }
}

void UIClubEventRewardScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    const auto* reward = parameter.As<ClubEventReward>();
    if (!reward) {
        return;
    }
    m_rewardId = reward->m_id;
    // The levels must stand in the same order as m_criteriaLists and m_badges, since one index
    // serves all three. A level that its list lacks gives null, and Show then leaves the entry as
    // it was.
    for (size_t i = 0; int level : {reward->m_factionRank, reward->m_participation, reward->m_performance}) {
        m_badges.at(i)->Show(m_clubsManager->CriteriaList(m_criteriaLists.at(i)).GetCriteriaWithLevel(level));
        ++i;
    }
    for (const auto& [label, kind] : {std::pair(m_cash_text, PrizeType::Cash),
                                      {m_gold_text, PrizeType::Gold},
                                      {m_club_points_text, PrizeType::FactionPoints}}) {
        int amount = reward->m_prize.GetPrizeValue(kind);
        bool isMoney = kind != PrizeType::FactionPoints;
        label->SetText((isMoney ? PrizeIcons::GetPrizeSymbol(kind) : "") + LocalText::Number(amount));
        label->SetColor(isMoney ? PrizeIcons::GetPrizeColor(kind) : Look::kLink);
        // The label's parent is the panel of the amount, so a prize of 0 hides the whole panel and
        // not just the number.
        label->Owner().Parent()->SetActive(amount > 0);
    }
}

void UIClubEventRewardScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    // The back key asks for SkipMatch, and this event leads it to the same claim as the button.
    Listen({UIEventCode::Match_SkipClicked}, &UIClubEventRewardScreen::OnClaimRewards);
}

void UIClubEventRewardScreen::OnInfoButtonClicked() {
    StartRoutine(OpenInfoPopup());
}

Routine UIClubEventRewardScreen::OpenInfoPopup() {
    Reply limits = m_clubsManager->NetworkRequestEventRewardValues();
    AWAIT(limits);
    // If the request fails, the popup doesn't open.
    if (limits) {
        m_screenManager->Open<UIClubEventRewardsInfoPopup>(Param::Of(m_criteriaLists));
    }
}

void UIClubEventRewardScreen::OnClaimRewards() {
    // A press during the transition is ignored. The screen is left before the event goes out.
    if (HasTransitionedIn()) {
        m_screenManager->SwitchBack();
        Route(UIEventCode::ClubEventScreen_ClaimRewardButtonClick, m_rewardId);
    }
}

}  // namespace gridlane
