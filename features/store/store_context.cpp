// The ways into the store, and from a prize to its opening.
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/param.h"
#include "engine/core/while_alive.h"
#include "engine/program/main_thread.h"
#include "engine/scene/component.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/purchase_flow_handler.h"
#include "foundation/events/event_router.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

namespace {

class StoreContext final : public Component, public ICardPackPopups {
    DESCRIBE(StoreContext, Component, m_screenManager)
public:
    void ShowCardPack(const std::shared_ptr<CardPackData>& pack, const std::string& source, const CardRecordList& cards,
                      std::function<void()> onClosed) override {
        std::string popupName;
        auto controller =
            CardPackPopupPurchaseControllerFactory::Construct(pack, nullptr, source, {}, popupName, cards);
        std::function<void()> ended = WhileAlive(this, [cards, onClosed = std::move(onClosed)] {
            PackPurchase::AddToDeck(cards);
            if (onClosed) {
                onClosed();
            }
        });
        if (controller) {
            PackPurchase::OpenPopupUntilGone(popupName, controller, ended);
        } else {
            MainThread::Answer(ended);
        }
    }

protected:
    void OnCreated() override {
        m_purchaseFlow = std::make_shared<PurchaseFlowHandler>();
        m_subscriptions.push_back(EventRouter::Global().Subscribe(this, {GameEventCode::Store_RequestStoreScreen},
                                                                  &StoreContext::OnRequestStoreScreen));
        m_subscriptions.push_back(EventRouter::Global().Subscribe(
            this, {GameEventCode::Store_RequestOfferOrUpsellPopup}, &StoreContext::OnRequestPackPopup));
    }

private:
    void OnRequestStoreScreen() { m_screenManager->Show<UICardPackStoreScreen>(); }
    void OnRequestPackPopup(const Param& pack) {
        CardPackPopupPurchaseControllerFactory::OpenPreview(pack.Share<CardPackData>());
    }

    Use<IScreenManager> m_screenManager;
    std::shared_ptr<PurchaseFlowHandler> m_purchaseFlow;
    std::vector<RouterSubscription> m_subscriptions;
};

DESCRIBED(StoreContext)

const bool s_registered = ModuleTable::Register<StoreContext>();

}  // namespace

}  // namespace gridlane
