/*
 * Connects the older campaign client to the game. It starts the client on the first frame, gives
 * it the player's id and advertising id after a boot sync, and opens a popup with the first unseen
 * inbox message when the event asks for one.
 */
#include "features/marketing/older_campaigns/cross_promo_manager.h"

#include "contracts/accounts/i_login_service.h"
#include "contracts/game/game.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/marketing/older_campaigns/corvex_campaigns.h"
#include "features/marketing/older_campaigns/ui_cross_promo_popup.h"

namespace gridlane {

DESCRIBED(CrossPromoManager)

namespace {

const bool s_registered = ModuleTable::Register<CrossPromoManager>();

/// There everything is new already, and an advertisement for a pack would only interrupt.
bool IsInDrivingSchool() {
    Ref<IFtueManager> lessons = Game::FtueManager();
    // Without a manager for the lessons the player counts as being outside the school, and may see
    // the popup.
    return lessons && lessons->IsUsingNewFtue() && !lessons->IsMultiplayerUnlocked();
}

}  // namespace

void CrossPromoManager::OnFirstFrame() {
    CorvexCampaigns::Create()->StartGettingCampaigns();
    m_subscription = EventRouter::Global().Subscribe(this, {UIEventCode::CrossPromo_RequestShowIfAvailable},
                                                     &CrossPromoManager::CheckForCampaign);
}

void CrossPromoManager::OnBootSynced(const GameSyncResponseDto& /*answer*/) {
    Ref<CorvexCampaigns> client = CorvexCampaigns::Create();
    if (std::string player = Game::Find<ILoginService>()->UserId(); player != client->UserId()) {
        // Set before the refresh, because Fetch asks for the messages of the id that the client
        // holds.
        client->SetUserId(player);
        client->ForceRefresh();  // a beginner gets other messages
    }
    RequestAdvertisingId(
        WhileAlive(this, [](std::string id) { CorvexCampaigns::Create()->SetUserAdvertisingID(std::move(id)); }));
}

void CrossPromoManager::CheckForCampaign() {
    // Exists comes first, so that Get is only called on a client that is there. The test for
    // unseen messages also makes sure that front() below has an element.
    if (!CorvexCampaigns::Exists() || !CorvexCampaigns::Get()->HasUnseenCampaigns(CampaignIntent::InboxMessage) ||
        IsInDrivingSchool()) {
        return;
    }
    Ref<Campaign> campaign = CorvexCampaigns::Get()->UnseenCampaigns(CampaignIntent::InboxMessage).front();
    campaign->PreLoadCreativeTexture();
    Game::Find<IScreenManager>()->Open<UICrossPromoPopup>(campaign);
}

}  // namespace gridlane
