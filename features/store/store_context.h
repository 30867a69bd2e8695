// Opens the store, and shows the opening of packs that the player has won.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "contracts/accounts/i_login_service.h"
#include "contracts/game/i_game_part.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/store/store_deeplink_payload.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/param.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class OfferData;
class PlayerOffers;
class PurchaseFlowHandler;
class ScreenBase;
class StoreManager;

/// Store_RequestStoreScreen opens the store with tabs or, while the feature UpdatedStore is off, the older pack store.
/// For the store with tabs, this class adds and removes offers as they begin and end, remembers which of them the
/// player has seen there, and sets the dot on the button that leads to it.
class StoreContext : public Component, public ICardPackPopups, public IGamePart {
    DESCRIBE(StoreContext, Component, m_screenManager, m_offers, m_loginService)
public:
    PurchaseFlowHandler& PurchaseFlow() const { return *m_purchaseFlowHandler; }
    /// True while a pack is being bought or its popup is open, until the player has seen its last card.
    bool IsPackOnItsWay() const;
    void ShowCardPack(const std::shared_ptr<CardPackData>& pack, const std::string& source, const CardRecordList& cards,
                      std::function<void()> onClosed) override;

    /// None if the id can't be a part of a file's name.
    static std::optional<std::filesystem::path> SyncedOffersFile(const std::string& userId);

    void OnBootSynced(const GameSyncResponseDto& answer) override;
    void ForgetPlayer() override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnStoreScreenRequest(const Param& where);
    Routine OpenStore(StoreDeeplinkPayload where);
    void OnRequestOfferOrUpsellPopup(const Param& what);
    void OnOffersRefreshed();
    void FillShelves();
    void OnOfferTriggered();
    void OnOfferClaimed();
    void OnOfferExpired(OfferData& offer);
    void OnScreenWillTransitionIn(ScreenBase& screen);
    void OnScreenHasTransitionedOut(ScreenBase& screen);
    Routine AwaitFreeContent();
    bool HasFreeContent() const;
    void RefreshStoreButtonNotificationDot();
    void LoadSyncedOffers();
    void SaveSyncedOffers() const;

    Use<IScreenManager> m_screenManager;
    Use<PlayerOffers> m_offers;
    Use<ILoginService> m_loginService;
    Subscriptions m_routerSubscriptions;
    std::shared_ptr<PurchaseFlowHandler> m_purchaseFlowHandler;
    std::shared_ptr<StoreManager> m_storeManager;               // null until the configuration has arrived
    std::vector<GUID> m_syncedOffers;                           // those that were added to the store in this run
    std::optional<std::vector<GUID>> m_previouslySyncedOffers;  // those of the last visit before this run
    Started m_opening;
    bool m_isFreeContentAnnounced = false;  // by the dot
};

}  // namespace gridlane
