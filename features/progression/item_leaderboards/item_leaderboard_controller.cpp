/*
 * Connects one leaderboard to its panel and to the popup about its item. UpdateLeaderboard stores
 * the board, sets up the panel and asks for the rows around the player. The buttons for the player
 * and the top set m_isPlayerFocussed and then ask again through OnRefreshButtonClick. Rows arrive
 * later in a callback, while OnUpdate renews the countdown from the server's time.
 */
#include "features/progression/item_leaderboards/item_leaderboard_controller.h"

#include "contracts/game/i_server_date_time_service.h"
#include "contracts/player/i_inventory_service.h"
#include "engine/core/while_alive.h"
#include "features/progression/item_leaderboards/item_leaderboards_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(ItemLeaderboardController)

using RunState = ItemLeaderboardData::RunState;

ItemLeaderboardController::ItemLeaderboardController(ItemLeaderboardsManager& manager, UIItemLeaderboard& panel)
    : m_dataProvider(&manager), m_itemLeaderboard(&panel) {}

RunState ItemLeaderboardController::State() const {
    return m_leaderboardData ? m_leaderboardData->State() : RunState::Undefined;
}

void ItemLeaderboardController::UpdateLeaderboard(std::shared_ptr<ItemLeaderboardData> board) {
    m_leaderboardData = board;
    m_itemLeaderboard->Setup(*this, board ? board->LocalisedName() : "", State());
    if (board) {
        m_itemLeaderboard->SetItem(m_inventoryService->GetItemDefinition(board->InventoryItemID()).get(),
                                   WhileAlive(this, &ItemLeaderboardController::OnItemClick));
    }
    // A new board starts with the player's rows. Without a board, State gives Undefined and the
    // refresh returns at once.
    OnMeButtonClick();
}

void ItemLeaderboardController::OnMeButtonClick() {
    m_isPlayerFocussed = true;
    OnRefreshButtonClick();
}

void ItemLeaderboardController::OnTopButtonClick() {
    m_isPlayerFocussed = false;
    OnRefreshButtonClick();
}

void ItemLeaderboardController::OnRefreshButtonClick() {
    if (State() != RunState::Running) {
        return;
    }
    // The answer may come after UpdateLeaderboard has set another board, so rows are shown only if
    // the board they were asked for is still the current one. The captured pointer also keeps the
    // old board alive, so a new one can't turn up at the same address and pass for it.
    auto show = [this, asked = m_leaderboardData](const ItemLeaderboardEntries& rows) {
        if (asked == m_leaderboardData) {
            m_itemLeaderboard->Grid().ShowRows(rows, m_isPlayerFocussed);
        }
    };
    if (m_isPlayerFocussed) {
        m_dataProvider->RefreshPlayer(m_leaderboardData->ID(), WhileAlive(this, show));
    } else {
        m_dataProvider->RefreshTop(m_leaderboardData->ID(), WhileAlive(this, show));
    }
}

void ItemLeaderboardController::OnUpdate() {
    std::string text;
    // A running board counts down to its end, a pending one to its start. In any other state the
    // text stays empty, which clears the timer.
    if (bool isRunning = State() == RunState::Running; isRunning || State() == RunState::Pending) {
        DateTime next = isRunning ? m_leaderboardData->FinishDateTime() : m_leaderboardData->StartDateTime();
        text = Localisation::Localise(isRunning ? "LADDER_ENDS_IN" : "LADDER_STARTS_IN") + " ";
        TimeUtils::BuildDynamicLocalisedTimeText(text, next - m_serverDateTimeService->GetServerDateTime());
    }
    m_itemLeaderboard->SetTimerText(std::move(text));
}

void ItemLeaderboardController::OnItemClick() {
    // Passes itself as the popup's controller; RefreshUI then supplies the content.
    m_screenManager->Open<UINeededItemsPopup>(Ref(this).Share());
}

void ItemLeaderboardController::RefreshUI(UINeededItemsPopup& popup) {
    popup.SetupTopLabel(Localisation::Localise("ITEM_LEADERBOARDS_ITEM_POPUP_TITLE"));
    popup.SetupRequirements({{m_leaderboardData ? m_leaderboardData->InventoryItemID() : GUID::Invalid, 0}},
                            UIInventoryRequirementDisplay::TextDisplayMethod::None);
}

}  // namespace gridlane
