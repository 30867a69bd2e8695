/*
 * Fills a panel of drop-downs, sliders and labels with the handling values of one car. Setup gives
 * the controls their options and ranges, and Show then selects the car's values in them. Setup has
 * to come first, because Show picks options by position and reads the sliders back for its labels.
 */
#include "tools/test_screens/ui_test_car_attributes.h"

#include "cards/card_data.h"
#include "cards/tables/card_grip_tables.h"
#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "foundation/text/letter_case.h"
#include "tools/test_screens/enum_drop_down.h"

namespace gridlane {

DESCRIBED(UITestCarAttributes)

namespace {

/// The position of a value in the list is its number; Unknown, which is -1, comes last.
template <class E>
void SetupEnumDropdown(DropDown& list) {
    AddEnumOptions(list, E{}, &ToUpper);
    list.AddOptions({ToUpper(ToText(E::Unknown))});
}

template <class E>
void Select(DropDown& list, E value) {
    // With four options, the last of them Unknown, the size gives position 3. A known value is its
    // own position.
    list.SetValue(value == E::Unknown ? static_cast<int>(list.Options().size()) - 1 : static_cast<int>(value));
}

}  // namespace

void UITestCarAttributes::Setup() {
    SetupEnumDropdown<DriveType>(*m_driveType);
    SetupEnumDropdown<GroundClearanceType>(*m_clearanceType);
    // The options keep the order of the table, so a position in the list is also an index into
    // TyreData(), which Show relies on.
    for (const CardTyreData& tyres : Game::CardTyreList()->TyreData()) {
        m_tyreType->AddOptions({ToUpper(tyres.TyreName())});
    }
    m_hillAbility->SetRange(0, 100);
    for (const Ref<Slider>& fingerprint : {m_cornering, m_acceleration, m_braking}) {
        fingerprint->SetRange(0, 2);
    }
}

void UITestCarAttributes::Show(const CardData& car) {
    Select(*m_driveType, car.DriveTractionType());
    Select(*m_clearanceType, car.GroundClearance());
    const CardTyreList& table = *Game::CardTyreList();
    const CardTyreData* tyres = table.GetCardTyreData(car.TyreType());
    // The subtraction turns the pointer into an index, so the third entry of the table gives 2. It
    // needs a pointer into TyreData() itself. Tyres without an entry select the first option.
    m_tyreType->SetValue(tyres ? static_cast<int>(tyres - table.TyreData().data()) : 0);

    m_hillAbility->SetValue(car.HillAbility());
    m_hillAbilityText->SetText(fmt::format("{}{}%", m_hillAbilityCaption, RoundToInt(m_hillAbility->Value())));
    auto showFingerprint = [&car](DrivingState state, Slider& slider, Label& label, const char* caption) {
        slider.SetValue(car.GetPerformanceFingerprintModifier(state, SurfaceType::AsphaltWet));
        // Rounds to two decimals: 1.237 becomes 123.7, then 124, then 1.24.
        label.SetText(caption + ToText(static_cast<float>(RoundToInt(slider.Value() * 100)) / 100));
    };
    showFingerprint(DrivingState::Cornering, *m_cornering, *m_corneringText, "PF Cornering: ");
    showFingerprint(DrivingState::Accelerating, *m_acceleration, *m_accelerationText, "PF Acceleration: ");
    showFingerprint(DrivingState::Braking, *m_braking, *m_brakingText, "PF Braking: ");
}

}  // namespace gridlane
