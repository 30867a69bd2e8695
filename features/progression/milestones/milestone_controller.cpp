/*
 * Fills the milestone screen from the current MilestoneData and reacts to its buttons. RefreshUI
 * takes the newest data from the manager, sets up the panels and rebuilds the objective entries.
 * UpdateCallback then keeps the remaining times current until the objectives expire, when it shows
 * a message and leaves the screen. Claims go to the manager, which hands the prizes back through
 * OnPrizesReceived. The controller registers with the manager whenever the screen comes in, and
 * deregisters when it has left.
 */
#include "features/progression/milestones/milestone_controller.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/item_reward_details.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "features/progression/milestones/milestone_manager.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "foundation/dependency_injector.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/progress/prize_award_helper.h"

namespace gridlane {

DESCRIBED(MilestoneController)

MilestoneController::MilestoneController(MilestoneManager& manager, std::shared_ptr<MilestoneData> data,
                                         std::shared_ptr<ObjectiveNavigationHelper> navigation)
    : m_milestoneManager(&manager),
      m_milestoneData(std::move(data)),
      m_objectiveNavigationHelper(std::move(navigation)) {}

void MilestoneController::RefreshUI(UIMilestoneScreen& screen) {
    // The player may return to this screen from where an objective has led them, possibly on another day.
    if (const std::shared_ptr<MilestoneData>& current = m_milestoneManager->BattlePass().GetMilestoneData()) {
        m_milestoneData = current;
    }
    PrizeClick onClick = WhileAlive(this, &MilestoneController::OnPanelClick);
    screen.GrandPrizePanel().Setup(m_milestoneData->GetGrandPrizeTierData(), onClick);
    screen.NextRewardPanel().Setup(m_milestoneData->GetNextPrizeTierData(), onClick);
    screen.ProgressDisplay().Setup(*m_milestoneData, onClick);
    bool canClaim = m_milestoneManager->HasClaimablePrizes();
    // True when prizes can be claimed but none of them belongs to the current pass. With two left
    // over and one current prize it is false, and the ordinary text is shown.
    bool areAllLeftOver = canClaim && m_milestoneManager->BattlePass().GetPrizeIndexesLeftToClaim().empty();
    screen.SetClaimButtonIsInteractable(canClaim);
    screen.SetClaimText(Localisation::Localise(areAllLeftOver ? "MILESTONES_CLAIM_LEFT_OVER" : "MILESTONES_CLAIM"));
    BuildObjectivesGridEntryControllers();
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    Route(UIEventCode::BottomBar_Hide);
    // Lets UpdateCallback run again after a refresh, with the dates of the data that was just
    // taken over.
    m_isKickoutInProgress = false;
}

void MilestoneController::BuildObjectivesGridEntryControllers() {
    // A copy, so that sorting changes the order on the screen but not in the shared data.
    MilestoneData::Objectives objectives = m_milestoneData->ObjectivesData();
    // False sorts before true, so open objectives come first, and the stable sort keeps the order
    // within each group. A done, B open, C done, D open becomes B, D, A, C.
    std::ranges::stable_sort(objectives, {}, &MilestoneObjectivePanelData::IsComplete);
    m_objectiveGridEntries.clear();
    for (const std::shared_ptr<MilestoneObjectivePanelData>& objective : objectives) {
        auto entry = std::make_shared<MilestoneObjectiveGridEntryController>(objective, m_objectiveNavigationHelper);
        m_dependencyInjector->Inject(*entry);
        m_objectiveGridEntries.push_back(entry);
    }
}

void MilestoneController::UpdateCallback(UIMilestoneScreen& screen) {
    // The message is already up and the screen is about to close, so neither the times nor a
    // second message are wanted.
    if (m_isKickoutInProgress) {
        return;
    }
    DateTime now = m_serverDateTimeService->GetServerDateTime();
    // The exact moment of the refresh still counts as valid, as it does in the manager's
    // IsUpToDate, and shows zero time left.
    if (now <= m_milestoneData->ObjectiveRefreshDate()) {
        screen.SetTimesLeft(m_milestoneData->ObjectiveRefreshDate() - now, m_milestoneData->FinishDate() - now);
    } else if (m_screenManager->TopScreen().Get() == &screen &&
               Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup)) {
        // Set before the message is shown, so that later updates don't show it again.
        m_isKickoutInProgress = true;
        Route(UIEventCode::Milestones_SetBlueDotPrizesAvailable, 0);
        m_screenManager->ShowMessage(Localisation::Localise("MILESTONES_GOALS_ENDED"),
                                     WhileAlive(this, [this] { m_screenManager->SwitchBack(); }));
    }
}

void MilestoneController::OnWillTransitionIn() {
    // Needed even though the manager registers a new controller itself: leaving for another screen
    // has deregistered this one, and it must be known again when the player returns.
    m_milestoneManager->RegisterMilestoneController(*this);
}

void MilestoneController::OnHasTransitionedOut() {
    if (m_milestoneManager) {  // gone if another player has logged in
        m_milestoneManager->DeregisterMilestoneController(*this);
    }
}

void MilestoneController::OnClaimButtonClicked() {
    // Asks again, because the prizes may have changed since the button was last set.
    if (m_milestoneManager->HasClaimablePrizes()) {
        m_milestoneManager->ClaimPrizes();
    }
}

void MilestoneController::OnPrizesReceived(const EventPrizes& prizes, const CardRecordList& cards) {
    PrizeAwardHelper awards;
    // The helper is created here by hand, so its dependencies must be injected before AwardPrizes
    // is called.
    m_dependencyInjector->Inject(awards);
    awards.AwardPrizes("MilestoneTiers", cards, prizes, nullptr);
}

void MilestoneController::OnPanelClick(const EventPrizeData& prize) {
    // Clicks during a transition are dropped, not kept for later.
    if (m_screenManager->IsScreenOrPopupTransitioning()) {
        return;
    }
    if (prize.Type() == PrizeType::Card) {
        // An unknown card opens nothing.
        if (const CardData* car = Game::CardList()->GetEntryByGuid(prize.Guid())) {
            m_screenManager->Open<UICardInfoPopup>(std::make_shared<CardRecord>(*car));
        }
    } else if (prize.Type() == PrizeType::InventoryItems) {
        // The definition is only looked up to check that the item exists. The popup receives the
        // item's guid with a quantity of 1.
        if (Game::Find<IInventoryService>()->GetItemDefinition(prize.Guid())) {
            m_screenManager->Open<UINeededItemsPopup>(Param::Of(ItemRewardDetails{{{prize.Guid(), 1}}}));
        }
    } else if (auto pack = prize.IsCardPackType() ? Game::CardPackList()->GetCardPackByGuid(prize.Guid()) : nullptr) {
        if (FeatureSetManager::UpdatedStore()) {
            Route(GameEventCode::Store_RequestOfferOrUpsellPopup, pack);
        } else {
            CardPackPopupPurchaseControllerFactory::OpenPreview(pack);
        }
    }
}

}  // namespace gridlane
