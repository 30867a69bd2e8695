#include "features/store/offers/player_offers.h"

#include "cards/card_data_utils.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/failure_text.h"
#include "contracts/network/reply.h"
#include "engine/core/format.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/records/saved_records.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"

namespace gridlane {

DESCRIBED(PlayerOffers)

namespace {

constexpr const char* kPacksEndpoint = "activeoffers";

const bool s_registered = ModuleTable::Register<PlayerOffers>();

}  // namespace

void PlayerOffers::OnCreated() {
    EventRouter& router = EventRouter::Global();
    m_subscriptions.push_back(
        router.Subscribe(this, {GameEventCode::Network_RequestOffers}, &PlayerOffers::OnRequestRefreshOffers));
    m_subscriptions.push_back(
        router.Subscribe(this, {GameEventCode::Network_RecievedIAPCards}, &PlayerOffers::OnReceivedIAPCards));
}

void PlayerOffers::OnRequestRefreshOffers() {
    StopRoutine(m_refreshing);
    m_refreshing = StartRoutine(KeepRefreshing());
}

Routine PlayerOffers::KeepRefreshing() {
    while (true) {
        Reply offers = m_requests->Ask(
            ActiveOffersRequest{m_flexibleCardPacksManager->GetHashForEndpoint(kPacksEndpoint), m_offersHash},
            {.quiet = true});
        AWAIT(offers);
        if (offers) {
            Receive(*offers.Answer());
        } else {
            DebugUtils::LogError(
                this, "PlayerOffers:NetworkRequestOffers - " + FailureText(offers.StatusCode(), offers.Message()),
                "NetworkRequestOffers");
        }
        AWAIT(RealSeconds(m_refreshInterval));
    }
}

void PlayerOffers::Receive(const ActiveOffersResponseDto& answer) {
    for (const std::shared_ptr<OfferDto>& record : *answer.offers) {
        if (!record) {
            continue;
        }
        if (auto& known = m_offers[GUID(*record->id)]) {
            known->UpdateWithServerState(*record);
        } else {
            known = std::make_shared<OfferData>(*record);
        }
    }
    if (answer.offersChecksum) {
        m_offersHash = *answer.offersChecksum;
    }
    auto packs = std::make_shared<FlexiblePackData>();
    packs->Endpoint = kPacksEndpoint;
    packs->PackHash = answer.flexibleCardPacksChecksum;
    packs->PackDatas = answer.flexibleCardPacks;
    m_flexibleCardPacksManager->AddPacksData(packs);
    Route(GameEventCode::Network_RefreshedOffers);
}

void PlayerOffers::OnReceivedIAPCards(const Param& answer) {
    if (const auto* sold = answer.As<ClaimOfferResponseDto>()) {
        PackPurchase::AddToDeck(CardDataUtils::CardRecordListFromDtoConvertion(*sold->newCards));
    }
}

}  // namespace gridlane
