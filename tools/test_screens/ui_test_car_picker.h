// One side of a test match: any car of the table, with any upgrades.
#pragma once

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "tools/test_screens/ui_searchable_choice.h"

namespace gridlane {

class UICard;

/// Its card belongs to nobody, and is created again from the plain car whenever the car or a slider changes. The chosen
/// car is remembered for the next start.
class UITestCarPicker : public Component {
    DESCRIBE(UITestCarPicker, Component, m_preferenceKey, m_choice, m_uiCard, m_upgradeLabels, m_upgradeSliders,
             OnUpgradeEngine, OnUpgradeWeight, OnUpgradeChassis)
public:
    /// The text that is listed and searched: name, year, rarity and rating, tyres, drive.
    static std::string GetStringFromCardData(const CardData& car);

    Signal<> changed;

    void Setup();
    void ChooseAtRandom() { m_choice->ChooseAtRandom(); }
    /// Call it when the screen appears, because a card's face forgets its card while its screen is hidden.
    void ShowCard();
    /// Null before Setup.
    const std::shared_ptr<CardRecord>& Card() const { return m_card; }

private:
    void OnCardSelected(int position);
    void MakeCard();
    // Upgrades the part by one step or fuse more than the sliders say.
    void OnUpgradeEngine() { DoUpgrade(CardUpgradeType::Engine); }
    void OnUpgradeWeight() { DoUpgrade(CardUpgradeType::Weight); }
    void OnUpgradeChassis() { DoUpgrade(CardUpgradeType::Chassis); }
    void DoUpgrade(CardUpgradeType part);

    std::string m_preferenceKey;  // holds the car's full display name
    Ref<UISearchableChoice> m_choice;
    Ref<UICard> m_uiCard;
    // One each for engine, weight and chassis.
    std::vector<Ref<Label>> m_upgradeLabels;
    std::vector<Ref<Slider>> m_upgradeSliders;

    std::vector<const CardData*> m_sortedCards;
    const CardData* m_car = nullptr;
    std::shared_ptr<CardRecord> m_card;
};

}  // namespace gridlane
