// Held cards are kept and sold at once, before the server has heard of it.
#include "cards/card_record.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/network/outcome.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/i_network_request_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/i_wait_screen_service.h"
#include "contracts/ui/popup_until_gone.h"
#include "engine/core/while_alive.h"
#include "engine/program/program.h"
#include "engine/scene/scene.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/deck/batched_holding_pool_request_manager.h"
#include "player/deck/player_deck.h"
#include "player/deck/unsent_keeps.h"

namespace gridlane {

void PlayerDeck::OnBootSyncComplete() {
    bool isFirst = !m_sellRequestManager;
    CreateBatchManagers();
    if (isFirst && IsBatching()) {
        KeepWhatWasUnsent();
    }
}

/// This includes cards whose hold has ended since then, because they were kept in time.
void PlayerDeck::KeepWhatWasUnsent() {
    for (const auto& [id, isLocked] : UnsentKeeps::Take()) {
        if (std::shared_ptr<CardRecord> card = GetHeldCard(id); card && m_numKeptSlotsFree > 0) {
            KeepLocally(card, isLocked ? *m_keepAndLockRequestManager : *m_keepRequestManager);
        }
    }
}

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
    m_sellRequestManager = create(Batches::Kind::Sell, {.answered = WhileAlive(this, &PlayerDeck::OnBatchSold)});
    // Each answer contains the server's balance. So sales must be sent first, or their cash would disappear for a
    // moment.
    Batches::Callbacks keeping{.beforeSending = WhileAlive(m_sellRequestManager.get(), &Batches::Send),
                               .answered = WhileAlive(this, &PlayerDeck::OnBatchKept)};
    m_keepRequestManager = create(Batches::Kind::Keep, keeping);
    m_keepAndLockRequestManager = create(Batches::Kind::KeepAndLock, keeping);
    // Otherwise a card that was kept just before the window was closed or minimised would be gone a day later.
    Program::SetLastErrand([deck = Ref(this)] { return deck && deck->HurryBatches(); });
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

bool PlayerDeck::HurryBatches() {
    ForEachBatchManager(&Batches::Send);
    return IsAnyBatchOnItsWay();
}

bool PlayerDeck::IsAnyBatchOnItsWay() const {
    return m_sellRequestManager &&
           (m_sellRequestManager->PendingRequestCount() > 0 || m_keepRequestManager->PendingRequestCount() > 0 ||
            m_keepAndLockRequestManager->PendingRequestCount() > 0);
}

/// The request may need a card that was just kept, or the cash of a sale. So the server must hear of those first.
void PlayerDeck::OnNetworkRequestStarted(const Param& parameter) {
    if (const auto* request = parameter.As<NetworkRequestStartedData>(); request && !request->isQuietRequest) {
        ForEachBatchManager(&Batches::Send);
    }
}

void PlayerDeck::KeepLocally(const std::shared_ptr<CardRecord>& card, Batches& batches) {
    UnsentKeeps::Note({card->Guid(), &batches == m_keepAndLockRequestManager.get()});
    batches.AddItem(card);
    RemoveCard(m_heldCards, card->Guid());
    AddKeptCard(card);
    Route(GameEventCode::PlayerDeck_HeldCardKept, card);
    AnnounceFreeSlots();
}

void PlayerDeck::AnnounceFreeSlots() {
    m_doLocalHoldingPoolAdjustment = true;
    Route(GameEventCode::PlayerDeck_SetNumFreeSlots, m_numKeptSlotsFree);
    m_doLocalHoldingPoolAdjustment = false;
}

void PlayerDeck::SellLocally(const std::shared_ptr<CardRecord>& card) {
    m_analyticsService->StartRequestContext(RequestAnalyticsContext::SellCard, card->Guid().ToString(), "");
    m_sellRequestManager->AddItem(card);
    int cash = m_currencyAdjustmentService->GetBalance(CurrencyType::Cash);
    m_currencyAdjustmentService->ChangeCurrencyLocal(CurrencyType::Cash, cash + card->SaleValue(), card->SaleValue());
    GiveUp(card->Guid());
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

// If a whole deck has come since a batch was sent, its cards are held again when the answer arrives.

void PlayerDeck::OnBatchKept(const RecordList<CardRecordDto>& cards) {
    for (const std::shared_ptr<CardRecordDto>& card : cards) {
        GUID id = card ? GUID(*card->cardRecordId) : GUID();
        UnsentKeeps::Forget(id);
        if (GetKeptCard(id)) {
            ReceiveNetworkUpdatedKeptCard(*card, GameEventCode::None);
        } else if (GetHeldCard(id)) {
            ReceiveNetworkKeptCard(*card);
        }
    }
    AnnounceFreeSlots();
}

void PlayerDeck::OnBatchSold(const RecordList<CardRecordDto>& cards) {
    for (const std::shared_ptr<CardRecordDto>& card : cards) {
        if (card) {
            ReceiveNetworkSoldCard(*card);
        }
    }
}

void PlayerDeck::OnBatchFailed(int statusCode, const std::string& message) {
    if (WasDropped(statusCode)) {
        return;  // the whole deck will come anew
    }
    Route(GameEventCode::Network_RequestFailed, Param::Of(NetworkRequestFailedData{statusCode, message}));
    if (!std::exchange(m_isApologising, true)) {
        OpenPopupUntilGone("ConfirmationPopup", Localisation::Localise("HOLDING_POOL_ERROR"),
                           WhileAlive(this, &PlayerDeck::OnApologised), IfAlreadyOpen::Wait);
    }
}

void PlayerDeck::OnApologised() {
    ForEachBatchManager(&Batches::Send);  // otherwise the new deck would drop these cards, too, which weren't refused
    m_isApologising = false;
    m_networkSyncService->StartBootSync();
    m_screenManager->ShowScreen("BootSplashScreen");
}

void PlayerDeck::OnHeldCardPopupClosed() {
    if (HurryBatches() && !m_waitingForBatches.IsRunning()) {
        m_waitingForBatches = StartRoutine(WaitForBatches());
    }
}

Routine PlayerDeck::WaitForBatches() {
    Ref<INetworkRequestScreen> requestScreen = Scene::Find<INetworkRequestScreen>(Inactive::Include);
    while (IsAnyBatchOnItsWay()) {
        m_waitScreenService->SetWaitScreenEnabled(!requestScreen || !requestScreen->IsRootActive());
        AWAIT(NextFrame);
    }
    m_waitScreenService->SetWaitScreenEnabled(false);
}

}  // namespace gridlane
