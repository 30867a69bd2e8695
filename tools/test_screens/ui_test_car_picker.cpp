/*
 * Turns a car chosen from a sorted list, and the upgrades set on three sliders, into a card
 * record. Setup sorts the cars and connects the signals; from then on a choice or a slider
 * movement leads to MakeCard, which builds the record, shows it and raises changed. A position in
 * the list of choices is an index into m_sortedCards, so the two must keep the same order.
 */
#include "tools/test_screens/ui_test_car_picker.h"

#include "cards/car_type_texts.h"
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/game.h"
#include "engine/core/preferences.h"
#include "foundation/text/compare.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UITestCarPicker)

namespace {

// Labels and sliders are reached by an index into this array, so their order must be the same.
constexpr CardUpgradeType kParts[] = {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis};

/// The slider has no stop for the fuse that lies between two stages.
int UpgradeSteps(const Slider& slider) {
    // Each comparison adds one step when it holds: stop 3 stays 3, stop 4 becomes 5 and stop 7
    // becomes 9.
    auto level = static_cast<int>(slider.Value());
    return level + (level >= 4) + (level >= 7);
}

}  // namespace

std::string UITestCarPicker::GetStringFromCardData(const CardData& car) {
    const CardTyreData* tyres = Game::CardTyreList()->GetCardTyreData(car.TyreType());
    std::string year = std::to_string(car.Year());
    // Keeps the last two digits of the year: 1998 has four, so the text starts at index 2 and
    // gives 98. The maximum keeps the unsigned subtraction from wrapping round for a year of one
    // digit.
    return fmt::format("{} '{} ({}-{}) - {} {}WD", car.Name(), year.substr(std::max<size_t>(year.size(), 2) - 2),
                       CardTierData::TierToRarityAbbreviationString(car.Tier()), car.HandRating(),
                       tyres ? tyres->ShortDisplayName() : "", DriveTypeToString(car.DriveTractionType()));
}

void UITestCarPicker::Setup() {
    m_sortedCards = Game::CardList()->AllCards();
    // A stable sort leaves cars with equal names in the order of the card list.
    std::ranges::stable_sort(m_sortedCards, [](const CardData* a, const CardData* b) {
        return CompareAlphabetically(a->Name(), b->Name()) < 0;
    });
    const std::string remembered = Preferences::GetText(m_preferenceKey);
    std::vector<std::string> texts;
    size_t first = 0;
    for (const CardData* car : m_sortedCards) {
        // The size of texts is the position this car is about to get. If no car has the remembered
        // name, the first one is chosen; if several have it, the last of them.
        first = car->FullDisplayName() == remembered ? texts.size() : first;
        texts.push_back(GetStringFromCardData(*car));
    }
    for (const Ref<Slider>& slider : m_upgradeSliders) {
        slider->changed.Add(this, &UITestCarPicker::MakeCard);
    }
    m_choice->chosen.Add(this, &UITestCarPicker::OnCardSelected);
    // Comes last, so that the sorted cards and the listener are in place when a choice is
    // reported.
    m_choice->Setup(std::move(texts), first);
}

void UITestCarPicker::OnCardSelected(int position) {
    m_car = m_sortedCards.at(position);
    Preferences::SetText(m_preferenceKey, m_car->FullDisplayName());
    for (const Ref<Slider>& slider : m_upgradeSliders) {
        // Set silently, so that the reset doesn't build a card for each slider. The call below
        // builds one for the new car.
        slider->SetValueSilently(0);
    }
    MakeCard();
}

void UITestCarPicker::MakeCard() {
    // Upgrades are only added here, so a slider that moves down needs a new record, upgraded again
    // from the plain car.
    m_card = std::make_shared<CardRecord>(*m_car);
    for (size_t part = 0; part < std::size(kParts); ++part) {
        for (int steps = UpgradeSteps(*m_upgradeSliders.at(part)); steps > 0; --steps) {
            m_card->PerformUpgrade(kParts[part]);
        }
    }
    ShowCard();
    changed.Raise();
}

void UITestCarPicker::DoUpgrade(CardUpgradeType part) {
    // Adds to the present record without moving a slider, so the step is lost at the next
    // MakeCard.
    m_card->PerformUpgrade(part);
    ShowCard();
    changed.Raise();
}

void UITestCarPicker::ShowCard() {
    m_uiCard->Setup(m_card);
    for (size_t part = 0; part < std::size(kParts); ++part) {
        m_upgradeLabels.at(part)->SetText(
            Localisation::LocaliseFormat("CARD_UPGRADE_STAGE", m_card->GetUpgradeData(kParts[part]).DisplayString()));
    }
}

}  // namespace gridlane
