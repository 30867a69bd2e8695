// Held cards that are kept and sold ahead of the server.
#include "cards/card_record.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/i_network_request_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/i_wait_screen_service.h"
#include "engine/core/while_alive.h"
#include "engine/scene/scene.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/deck/batched_holding_pool_request_manager.h"
#include "player/deck/player_deck.h"

namespace gridlane {

void PlayerDeck::CreateBatchManagers() {
    if (!FeatureSetManager::HoldingPoolBatching() || m_sellRequestManager) {
        return;
    }
    auto create = [this](Batches::Kind kind, Batches::Callbacks callbacks) {
        callbacks.failed = WhileAlive(this, &PlayerDeck::OnBatchFailed);
        auto batches = std::make_shared<Batches>(kind, m_batchedRequestWaitTime, std::move(callbacks));
        m_dependencyInjector->Inject(*batches);
        return batches;
    };
    m_sellRequestManager = create(Batches::Kind::Sell, {});
    // Each answer brings the server's balance: sales go first, or their cash would be gone again for a moment.
    Batches::Callbacks keeping{.beforeSending = WhileAlive(m_sellRequestManager.get(), &Batches::Send),
                               .answered = WhileAlive(this, &PlayerDeck::OnBatchKept)};
    m_keepRequestManager = create(Batches::Kind::Keep, keeping);
    m_keepAndLockRequestManager = create(Batches::Kind::KeepAndLock, keeping);
}

bool PlayerDeck::IsBatching() const {
    return FeatureSetManager::HoldingPoolBatching() && m_sellRequestManager;
}

void PlayerDeck::ForEachBatchManager(void (Batches::*action)()) {
    for (Batches* batches :
         {m_sellRequestManager.get(), m_keepRequestManager.get(), m_keepAndLockRequestManager.get()}) {
        if (batches) {
            (batches->*action)();
        }
    }
}

void PlayerDeck::KeepLocally(const std::shared_ptr<CardRecord>& card, Batches& batches) {
    batches.AddItem(card);
    RemoveCard(m_heldCards, card->Guid());
    AddKeptCard(card);
    Route(GameEventCode::PlayerDeck_HeldCardKept, card);
    m_doLocalHoldingPoolAdjustment = true;
    Route(GameEventCode::PlayerDeck_SetNumFreeSlots, m_numKeptSlotsFree);
    m_doLocalHoldingPoolAdjustment = false;
}

void PlayerDeck::SellLocally(const std::shared_ptr<CardRecord>& card) {
    m_analyticsService->StartRequestContext(RequestAnalyticsContext::SellCard, card->Guid().ToString(), "");
    m_sellRequestManager->AddItem(card);
    int cash = m_currencyAdjustmentService->GetBalance(CurrencyType::Cash);
    m_currencyAdjustmentService->ChangeCurrencyLocal(CurrencyType::Cash, cash + card->SaleValue(), card->SaleValue());
    RemoveCard(m_heldCards, card->Guid());
    Route(GameEventCode::PlayerDeck_HeldCardSold, card);
    m_analyticsService->EndRequestContext();
}

void PlayerDeck::OnSetNumFreeSlots(const Param& parameter) {
    if (!m_doLocalHoldingPoolAdjustment) {
        m_serverNumKeptSlots = parameter.ValueOr(m_serverNumKeptSlots);
    }
    m_numKeptSlotsFree = m_serverNumKeptSlots;
    if (IsBatching()) {
        m_numKeptSlotsFree -=
            m_keepRequestManager->PendingCardsCount() + m_keepAndLockRequestManager->PendingCardsCount();
    }
}

void PlayerDeck::OnBatchKept(const CardRecordList& sent, const RecordList<CardRecordDto>& answered) {
    for (size_t index = 0; index < std::min(sent.size(), answered.size()); ++index) {
        if (answered[index] && IsKeptCard(*sent[index])) {
            ReceiveNetworkUpdatedKeptCard(*answered[index], GameEventCode::None);
        }
    }
}

void PlayerDeck::OnBatchFailed(int statusCode, const std::string& message) {
    Route(GameEventCode::Network_RequestFailed, Param::Of(NetworkRequestFailedData{statusCode, message}));
    if (!std::exchange(m_isApologising, true)) {
        StartRoutine(ApologiseAndSync());
    }
}

Routine PlayerDeck::ApologiseAndSync() {
    // A switch of screens drops the popup with its closing action, and the deck must be put right all the same: so
    // this waits until the action is gone, whether it has run or not.
    auto popup = std::make_shared<bool>();
    m_screenManager->OpenPopup("ConfirmationPopup", Localisation::Localise("HOLDING_POOL_ERROR"), nullptr, [popup] {});
    AWAIT(Until([&popup] { return popup.use_count() == 1; }));
    m_isApologising = false;
    m_networkSyncService->StartBootSync();
    m_screenManager->ShowScreen("BootSplashScreen");
}

void PlayerDeck::OnHeldCardPopupClosed() {
    if (m_sellRequestManager) {
        ForEachBatchManager(&Batches::Send);
        StopRoutine("WaitForBatches");
        StartRoutine(WaitForBatches());
    }
}

Routine PlayerDeck::WaitForBatches() {
    auto isAnyOnItsWay = [this] {
        return m_sellRequestManager->PendingRequestCount() + m_keepRequestManager->PendingRequestCount() +
                   m_keepAndLockRequestManager->PendingRequestCount() >
               0;
    };
    if (!isAnyOnItsWay()) {
        co_return;
    }
    Ref<INetworkRequestScreen> requestScreen = Scene::Find<INetworkRequestScreen>(Inactive::Include);
    while (isAnyOnItsWay()) {
        m_waitScreenService->SetWaitScreenEnabled(!requestScreen || !requestScreen->IsRootActive());
        AWAIT(NextFrame);
    }
    m_waitScreenService->SetWaitScreenEnabled(false);
}

}  // namespace gridlane
