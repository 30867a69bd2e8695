/*
 * Sets all upgrade levels of one card with a single server request. The levels come either from a
 * fixed preset or from the six drop-down lists, and both ways meet in UpgradeTo. The card in the
 * answer then goes to the deck service together with an upgrade event. The drop-down menu offers
 * its button only while Tune::FromLevels accepts the proposal.
 */
#include "tools/debug/ui_debug_card_upgrade_panel.h"

#include "cards/card_record.h"
#include "cards/tune.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "foundation/log/debug_utils.h"
#include "network/records/debug_responses.h"
#include "network/requests/card_care_requests.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIDebugCardUpgradePanelController)
DESCRIBED(UIDebugCardUpgradeDropDownMenu)
DESCRIBED(UIDebugCardUpgradePopup)

void UIDebugCardUpgradePopup::OnRefreshContent(const Param& card) {
    PopupBase::OnRefreshContent(card);
    m_card->Setup(ICardView::CardOf(card));
}

// The preset is a row number from 0 to 5; at() throws for anything else. Each row alternates stage
// and step for the three parts, so preset 1 sends stage 2 and step 3 for each of them.
void UIDebugCardUpgradePanelController::OnDebugUpgradeClicked(int preset) {
    static const std::vector<std::vector<int>> UPGRADE_PACKETS = {{1, 3, 1, 3, 1, 3}, {2, 3, 2, 3, 2, 3},
                                                                  {2, 3, 3, 3, 3, 3}, {3, 3, 2, 3, 3, 3},
                                                                  {3, 3, 3, 3, 2, 3}, {1, 0, 1, 0, 1, 0}};
    UpgradeTo(UPGRADE_PACKETS.at(static_cast<size_t>(preset)));
}

void UIDebugCardUpgradePanelController::UpgradeTo(const std::vector<int>& levels) {
    // Without a record there is no Guid to send.
    if (!m_panelCard->CardRecord()) {
        return;
    }
    // The callback captures the deck handle instead of this, so it doesn't touch the panel when
    // the answer arrives later.
    auto answered = [deck = m_playerDeck](const std::shared_ptr<DebugForceCardUpgradeResponseDto>& answer) {
        if (answer->upgradedCard) {
            deck->NetworkUpdateKeptCardWithEvent(*answer->upgradedCard, GameEventCode::PlayerCardUpgrades_CardUpgraded);
        } else {
            DebugUtils::LogErrorFromStatic("Did not receive an upgraded card from server", "NetworkRequestUpgrade");
        }
    };
    m_genericNetworkRequestHandler->Send(DebugForceCardUpgradeRequest{m_panelCard->CardRecord()->Guid(), levels},
                                         answered);
}

void UIDebugCardUpgradeDropDownMenu::OnCreated() {
    for (const Ref<DropDown>& choice : m_dropdowns) {
        choice->changed.Add(this, &UIDebugCardUpgradeDropDownMenu::ShowProposal);
    }
    // No list has changed yet, so the button and its text need one call to match the initial
    // choice.
    ShowProposal();
}

std::vector<int> UIDebugCardUpgradeDropDownMenu::ProposedStats() const {
    std::vector<int> levels;
    for (const Ref<DropDown>& choice : m_dropdowns) {
        // The options count down from 3: option 0 gives level 3, and option 2 gives level 1. The
        // order of m_dropdowns becomes the order of the levels.
        levels.push_back(3 - choice->Value());
    }
    return levels;
}

void UIDebugCardUpgradeDropDownMenu::ShowProposal() {
    std::vector<int> levels = ProposedStats();
    bool isLegal = Tune::FromLevels(levels).has_value();
    m_button->SetInteractable(isLegal);
    m_buttonText->SetText(
        isLegal ? Format("{0},{1} {2},{3} {4},{5}", levels[0], levels[1], levels[2], levels[3], levels[4], levels[5])
                : "ILLEGAL");
    m_buttonText->SetColor(isLegal ? Look::kGood : Look::kBad);
}

}  // namespace gridlane
