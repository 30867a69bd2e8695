/*
 * Listens on the global router and switches the background panels whenever the shown set of cars
 * changes. The seasonal panel is updated at the same events, from the state of the screen above.
 */
#include "features/garage/garage_backdrop.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(GarageBackdrop)

void GarageBackdrop::OnCreated() {
    m_subscription = EventRouter::Global().Subscribe(
        this,
        {UIEventCode::CardFilterQuery_SwitchToAllCars, UIEventCode::CardFilterQuery_SwitchToMyCars,
         UIEventCode::AllCarsFilteringBackdrop},
        &GarageBackdrop::OnSwitch);
}

void GarageBackdrop::OnSwitch(EnumValue code, const Param& parameter) {
    // The two switch events decide by their code alone. The third carries a bool, and without one
    // it counts as false, which gives the blue background.
    bool showsAllCars = code == UIEventCode::CardFilterQuery_SwitchToAllCars ||
                        (code == UIEventCode::AllCarsFilteringBackdrop && parameter.ValueOr(false));
    m_allCarsBlackBackgroundPanel->SetActive(showsAllCars);
    m_myCarsRegularBlueBackgroundPanel->SetActive(!showsAllCars);
    // This object must sit below a UIPickPlayerDeckScreen, since the result is used directly.
    // Inactive ones are included, so the screen is found even while it is hidden.
    m_seasonalBackgroundPanel->SetActive(
        !Owner().FindAbove<UIPickPlayerDeckScreen>(Inactive::Include)->IsPickingHand());
}

}  // namespace gridlane
