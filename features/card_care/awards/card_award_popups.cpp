// Lets lower floors show prizes in the award popup.
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/game/same_player.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/i_vfx_provider.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/events/event_router.h"
#include "ui/framework/screen_vfx.h"

namespace gridlane {
namespace {

class CardAwardPopups final : public Object, public ICardAwardPopups {
public:
    void ShowCardAward(const std::vector<std::shared_ptr<EventPrizeData>>& prizes, const CardRecordList& cards,
                       std::function<void()> onClosed) override {
        auto controller = std::make_shared<CardAwardPopupController>(*Game::Find<ICarWishlistService>(), prizes, cards);
        // If the home button closes the popup before all prizes were shown, the player still gets the cards.
        auto goOn = ForThisPlayer([cards, onClosed] {
            PackPurchase::AddToDeck(cards);
            if (onClosed) {
                onClosed();
            }
        });
        // The top bar counts up when the prizes have flown there. If none does, or somebody else plays by then, it must
        // still go on.
        Route(UIEventCode::TopBar_LockAnimations, true);
        OpenPopupUntilGone(TemplateNameOf<UICardAwardPopup>(), controller, [goOn]() mutable {
            Game::Find<IVFXProvider>()->GetScreenVFX()->UnlockTopBarOnArrival();
            goOn();
        });
    }
};

const bool s_registered = ModuleTable::Register<CardAwardPopups>();

}  // namespace
}  // namespace gridlane
