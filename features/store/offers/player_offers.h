// The offers that the server makes the player: which there are, which the player can see now, and claiming them.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/store/i_player_offer_service.h"
#include "engine/core/guid.h"
#include "engine/core/param.h"
#include "engine/scene/routine.h"
#include "features/store/offers/home_screen_offers_helper.h"
#include "features/store/offers/offer_data.h"
#include "features/store/offers/starter_offers.h"
#include "foundation/events/router_subscription.h"
#include "player/player_component.h"

namespace gridlane {

struct ActiveOffersResponseDto;
struct ClaimOfferResponseDto;
struct OfferClaimData;
struct OffersSaveData;

/// It fetches offers and receipts on Network_RequestOffers and then every hour (player_offers.cpp). Once a second it
/// looks which offers have begun or ended, and has the server start the clocks of boxes and timed offers
/// (player_offers_availability.cpp). It claims on Offer_Claim, and applies what was bought for real money
/// (player_offers_claims.cpp).
///
/// The cards of a claim are in the deck before anybody hears of it, so none is lost when no popup shows them.
class PlayerOffers : public PlayerComponent, public IPlayerOfferService, public IGamePart {
    DESCRIBE(PlayerOffers, PlayerComponent, m_refreshInterval, m_minSecondsRemainingToClaimForHomeScreenOfferPopup,
             m_requests, m_flexibleCardPacksManager, m_tutorialManager, m_analyticsService)
public:
    static constexpr int kMaximumTriggerAttempts = 3;
    static constexpr double kMinimumCheckAvailableOffersInterval = 1;  // seconds

    bool CanOfferBeClaimed(const OfferData& offer) const override;
    Routine DisplayHomeScreenPopups(Ref<IScreenManager> screenManager) override;
    std::shared_ptr<ReceiptData> GetOfferReceipt(const OfferData& offer) const override {
        return GetOfferReceipt(offer.Guid);
    }
    std::shared_ptr<ReceiptData> GetOfferReceipt(const GUID& offer) const override;
    std::shared_ptr<OfferData> GetAvailableOfferForCardPack(const CardPackData& cardPack) const override;
    bool NetworkReceiptsReceived() const override { return m_networkReceiptsReceived; }
    bool CanOffersBeDisplayed() const override { return m_canOffersBeDisplayed; }
    bool CanStarterOfferBeDisplayed() const override { return m_starterOffers.CanTriggerStarterOffer(); }
    bool HasStarterOfferTriggers() const override { return m_starterOffers.HasStarterOfferTriggers(); }
    std::optional<OfferList> AvailableOffers() const override { return m_availableOffers; }
    Param FindAvailableOffer(std::string_view description) const override;
    std::shared_ptr<StoreConfig> GetStoreConfig() const override { return m_storeConfig; }

    /// In the server's order. One that it no longer sends stays.
    const OfferList& AllOffers() const { return m_offers; }
    bool IsRefreshing() const { return m_refreshing.IsRunning(); }
    /// Whether the list of available offers is as complete as it can be for now.
    bool HasSettled() const { return m_canOffersBeDisplayed && !IsRefreshing() && m_offersTriggering.empty(); }
    /// Null for one that the server has never sent.
    std::shared_ptr<OfferData> FindOffer(const GUID& offer) const;
    bool HasOfferStarted(const OfferData& offer) const;
    /// Whether it will be on sale later.
    bool CanOfferBeClaimedFuture(const OfferData& offer) const;
    /// Of a box: whether it is unlocked.
    bool HasOfferExpired(const OfferData& offer) const;
    int RemainingOfferClaimableSeconds(const OfferData& offer) const;
    /// From now on offers begin and end by themselves. Not before the first lessons are over.
    void SetCanCheckOfferAvailability(bool canCheck);
    /// Whether an offer's popup would get in nobody's way.
    bool IsHomeScreenFree(const IScreenManager& screenManager) const;

    void ForgetPlayer() override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    // ---- The catalogue
    void OnRequestRefreshOffers();
    Routine RefreshOffersAndReceipts();
    void ReceiveNetworkOffers(const ActiveOffersResponseDto& answer, const OffersSaveData* saved);
    void ApplyOffer(const OfferDto& record);
    std::shared_ptr<ReceiptData> ReceiveNetworkOfferReceipt(const OfferReceiptDto& record);
    void OnCorvexStoreSetup();

    // ---- Availability
    void CheckForAvailableOffers(bool doForceCheck);
    bool IsOfferAvailable(const OfferData& offer) const;
    bool IsListed(const std::shared_ptr<OfferData>& offer) const;
    void AddAvailableOffer(const std::shared_ptr<OfferData>& offer);
    void RemoveAvailableOffer(const std::shared_ptr<OfferData>& offer);
    void OnOfferTrigger(const Param& offer);
    void TriggerOffer(const std::shared_ptr<OfferData>& offer);
    Routine NetworkTriggerOffer(std::shared_ptr<OfferData> offer);
    void CountTriggerFailure(const OfferData& offer, int statusCode);
    Routine WaitForInitialTriggers();
    void ListenForStarterOffer();
    void TryTriggerStarterOffer();

    // ---- Claims
    void OnOfferClaim(const OfferClaimData& claim);
    Routine NetworkClaimOffer(std::shared_ptr<OfferData> offer, CurrencyType currency);
    void OnStoreItemPurchaseResult() { m_isClaimingOfferInProgress = false; }
    void OnReceivedIAPCards(const Param& answer);
    Routine AnnounceSale(std::shared_ptr<ClaimOfferResponseDto> answer, std::optional<CardRecordList> cards);
    void AnnounceClaim(const OfferClaimedData& claim);
    void OnStorePurchaseDeferred(const Param& product);
    void OnFacebookLike();

    int m_refreshInterval = 3600;  // seconds
    int m_minSecondsRemainingToClaimForHomeScreenOfferPopup = 60;
    Use<IGenericNetworkRequestHandler> m_requests;
    Use<IFlexibleCardPacksManager> m_flexibleCardPacksManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IAnalyticsService> m_analyticsService;
    std::vector<RouterSubscription> m_subscriptions;
    RouterSubscription m_starterOfferSubscription;

    OfferList m_offers;
    std::map<GUID, std::shared_ptr<ReceiptData>> m_receipts;  // also of offers that aren't known
    std::shared_ptr<StoreConfig> m_storeConfig;
    bool m_networkReceiptsReceived = false;  // since they were last asked for
    Started m_refreshing;
    std::optional<double> m_nextOfferRefreshTime;  // unscaled

    std::optional<OfferList> m_availableOffers;  // none before the first look
    bool m_canCheckOfferAvailability = false;
    double m_nextAvailabiltyCheckTime = 0;
    std::set<GUID> m_offersTriggering;
    std::map<GUID, int> m_triggerOfferFailCount;
    bool m_canOffersBeDisplayed = false;
    bool m_isClaimingOfferInProgress = false;  // until the player has seen what it brought
    StarterOffers m_starterOffers;
    HomeScreenOffersHelper m_homeScreenOffersHelper;
};

}  // namespace gridlane
