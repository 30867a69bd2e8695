// Lets the floors below present prizes.
#include "contracts/cards/card_fwd.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/module_table.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/card_care/awards/ui_card_award_popup.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

namespace {

class CardAwardPopups final : public Object, public ICardAwardPopups {
    DESCRIBE(CardAwardPopups, Object, m_screenManager, m_wishlistService)
public:
    void ShowCardAward(const std::vector<std::shared_ptr<EventPrizeData>>& prizes, const CardRecordList& cards,
                       std::function<void()> onClosed) override {
        m_screenManager->Open<UICardAwardPopup>(
            std::make_shared<CardAwardPopupController>(*m_wishlistService, prizes, cards), nullptr,
            std::move(onClosed));
    }

private:
    Use<IScreenManager> m_screenManager;
    Use<ICarWishlistService> m_wishlistService;
};
DESCRIBED(CardAwardPopups)

const bool s_registered = ModuleTable::Register<CardAwardPopups>();

}  // namespace

}  // namespace gridlane
