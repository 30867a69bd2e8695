// The player's offers: which ones the server has sent, which of them the player can see now, and how they are claimed.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/game/freshness.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/guid.h"
#include "engine/core/param.h"
#include "engine/scene/routine.h"
#include "features/store/offers/home_screen_offers_helper.h"
#include "features/store/offers/offer_data.h"
#include "features/store/offers/starter_offers.h"
#include "foundation/events/event_router.h"
#include "player/player_component.h"

namespace gridlane {

struct ActiveOffersResponseDto;
struct ClaimOfferResponseDto;
struct OfferDto;
struct OffersSaveData;

/// Offers and receipts are loaded on Network_RequestOffers, and again when they are out of date (player_offers.cpp).
/// Once a second it checks which offers have begun or ended, and asks the server to start the time of boxes and timed
/// offers (player_offers_availability.cpp). Offer_Claim claims an offer; purchases for real money arrive from the shop
/// (player_offers_claims.cpp).
///
/// A claim's cards are in the deck before the claim is announced, so they aren't lost if no popup shows them.
class PlayerOffers : public PlayerComponent, public IPlayerOfferService, public IGamePart {
    DESCRIBE(PlayerOffers, PlayerComponent, m_minSecondsRemainingToClaimForHomeScreenOfferPopup, m_requests,
             m_flexibleCardPacksManager, m_tutorialManager, m_analyticsService)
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
    bool NetworkReceiptsReceived() const override { return m_player.networkReceiptsReceived; }
    bool CanOffersBeDisplayed() const override { return m_player.canOffersBeDisplayed; }
    bool CanStarterOfferBeDisplayed() const override { return m_player.starterOffers.CanTriggerStarterOffer(); }
    bool HasStarterOfferTriggers() const override { return m_player.starterOffers.HasStarterOfferTriggers(); }
    std::optional<OfferList> AvailableOffers() const override { return m_player.availableOffers; }
    Param FindAvailableOffer(std::string_view description) const override;
    std::shared_ptr<StoreConfig> GetStoreConfig() const override { return m_player.storeConfig; }

    /// In the order in which the server sent them. Offers that it no longer sends stay in the list, for purchases that
    /// are still under way.
    const OfferList& AllOffers() const { return m_player.offers; }
    bool IsRefreshing() const { return m_refreshing.IsRunning(); }
    /// True when nothing is being loaded or triggered, so that the list of available offers is complete for now.
    bool HasSettled() const {
        return m_player.canOffersBeDisplayed && !IsRefreshing() && m_player.offersTriggering.empty();
    }
    /// Null when the server has never sent that offer.
    std::shared_ptr<OfferData> FindOffer(const GUID& offer) const;
    /// For something that the player has bought: the offer may be over by now, or the list may not have arrived.
    std::shared_ptr<OfferData> OfferOf(const OfferDto& record) const;
    bool HasOfferStarted(const OfferData& offer) const;
    /// Whether the player will be able to claim the offer at a later time.
    bool CanOfferBeClaimedFuture(const OfferData& offer) const;
    /// For a box: whether it is unlocked.
    bool HasOfferExpired(const OfferData& offer) const;
    int RemainingOfferClaimableSeconds(const OfferData& offer) const;
    /// When true, offers begin and end by themselves from now on. This must wait until the first lessons are over.
    void SetCanCheckOfferAvailability(bool canCheck);
    /// True when the popup of an offer wouldn't interrupt anything on the home screen.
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
    void OnOfferTrigger(const std::shared_ptr<OfferData>& offer);
    void TriggerOffer(const std::shared_ptr<OfferData>& offer);
    Routine NetworkTriggerOffer(std::shared_ptr<OfferData> offer);
    void CountTriggerFailure(const OfferData& offer, int statusCode);
    Routine WaitForInitialTriggers();
    void ListenForStarterOffer();
    void TryTriggerStarterOffer();

    // ---- Claims
    void OnOfferClaim(const OfferClaimData& claim);
    Routine NetworkClaimOffer(OfferClaimData claim);
    void OnStoreItemPurchaseResult() { m_player.isClaimingOfferInProgress = false; }
    void OnReceivedIAPCards(const std::shared_ptr<ClaimOfferResponseDto>& sold);
    Routine AnnounceSale(std::shared_ptr<ClaimOfferResponseDto> answer, std::optional<CardRecordList> cards);
    void AnnounceClaim(const OfferClaimedData& claim);
    void OnSold(std::string product);
    bool CountSale(const std::string& product);
    void OnFacebookLike();

    int m_minSecondsRemainingToClaimForHomeScreenOfferPopup = 60;
    Use<IGenericNetworkRequestHandler> m_requests;
    Use<IFlexibleCardPacksManager> m_flexibleCardPacksManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IAnalyticsService> m_analyticsService;
    Subscriptions m_subscriptions;
    RouterSubscription m_starterOfferSubscription;

    struct OfPlayer {
        OfferList offers{};
        std::set<GUID> onSale{};  // those of them in the server's last list; the others can only be looked up
        std::map<GUID, std::shared_ptr<ReceiptData>> receipts{};  // also those of offers that the game doesn't know
        std::shared_ptr<StoreConfig> storeConfig{};
        bool networkReceiptsReceived = false;  // since the last request for them

        std::optional<OfferList> availableOffers{};  // none before the first check
        bool canCheckOfferAvailability = false;
        std::set<GUID> offersTriggering{};
        std::map<GUID, int> triggerOfferFailCount{};
        bool canOffersBeDisplayed = false;
        bool isClaimingOfferInProgress = false;  // until the player has seen what the offer contained
        StarterOffers starterOffers{};
        HomeScreenOffersHelper homeScreenOffersHelper{};
    };
    OfPlayer m_player;
    Freshness m_freshness{this, &PlayerOffers::OnRequestRefreshOffers};
    Started m_refreshing;
    double m_nextAvailabiltyCheckTime = 0;
};

}  // namespace gridlane
