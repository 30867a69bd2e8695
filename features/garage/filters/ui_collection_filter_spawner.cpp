/*
 * On initialisation, asks the subclass for its list of choices and makes one button for each, in
 * that order. The subclasses differ in where the choices come from, how they are sorted and, for
 * tags, in what happens without a picture. Each button is registered with the category before it
 * is filled, and its picture follows later through a callback.
 */
#include "features/garage/filters/ui_collection_filter_spawner.h"

#include "cards/car_type_texts.h"
#include "cards/card_list.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_tags_list.h"
#include "contracts/game/game.h"
#include "contracts/game/i_server_date_time_service.h"
#include "engine/core/while_alive.h"
#include "features/garage/filters/ui_card_filter_query_button.h"
#include "foundation/text/compare.h"
#include "platform/assets/resource_manager.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UICollectionFilterSpawner)
DESCRIBED(UICarTagsCollectionFilterSpawner)
DESCRIBED(UICountryCollectionFilterSpawner)
DESCRIBED(UIManufacturerCollectionFilterSpawner)

void UICollectionFilterSpawner::OnInit(const Param& parameter) {
    UIElement::OnInit(parameter);
    for (const Choice& choice : Choices()) {
        UICardFilterQueryButton& button = *m_queryButtonPrefab->Instantiate(&Owner()).Find<UICardFilterQueryButton>();
        m_filterCategory->AddQueryComponent(button);
        SetupButton(button, choice);
    }
}

void UICollectionFilterSpawner::SetupButton(UICardFilterQueryButton& button, const Choice& choice) {
    button.Owner().SetName(choice.name);
    button.SetQueryString(choice.argument);
    button.SetText(choice.text);
    // Tags leave the number of cars unset, so no quantity is set on their buttons.
    if (choice.cars) {
        button.SetQuantityOfElementsThatMeetCriteria(*choice.cars);
    }
    button.SetIconActive(!choice.picture.empty());
    // There are about seventy pictures, and the popup doesn't wait for them. Their places stay empty until they are
    // loaded.
    auto show = [this, &button](const std::shared_ptr<Texture>& picture) {
        // The colour goes back to white before the missing picture is handled. In the other order,
        // white would replace the warning colour that OnPictureMissing sets.
        button.SetIcon(picture);
        button.SetColour({1, 1, 1});
        if (!picture) {
            OnPictureMissing(button);
        }
    };
    // The button may be destroyed while its picture is still loading. The callback holds a plain
    // reference to it, so WhileAlive has to keep the callback from running after that.
    ResourceManager::LoadResourceAsyncCallback<Texture>(choice.picture, WhileAlive(&button, show));
}

void UICollectionFilterSpawner::OnPictureMissing(UICardFilterQueryButton& button) const {
    button.SetColour({1, 0, 1});
}

std::vector<UICollectionFilterSpawner::Choice> UICarTagsCollectionFilterSpawner::Choices() const {
    std::vector<const CardTagsData*> tags;
    // Read once, so that all tags are judged by the same moment, and taken from the server rather
    // than from the device's clock.
    DateTime now = m_serverDateTimeService->GetServerDateTime();
    for (const CardTagsData& tag : Game::CardTagsList()->CardTagsDatas()) {
        if (tag.CanTagBeShown(now, /*visible=*/true)) {
            tags.push_back(&tag);
        }
    }
    // The sort is stable: tags with an equal order stay as they are in the list. With the orders
    // 2, 1, 2, the second tag comes first, then the first and the third.
    std::ranges::stable_sort(tags, {}, &CardTagsData::Order);

    std::vector<Choice> choices;
    for (const CardTagsData* tag : tags) {
        // The argument is the tag's bit value marked as hexadecimal, so a bit value of "40"
        // becomes "0x40". Without filter images the picture is empty, and SetupButton switches the
        // icon off.
        choices.push_back({.name = tag->Name(),
                           .argument = "0x" + tag->BitValue(),
                           .text = Localisation::Localise(CarTagTextKey(*tag)),
                           .picture = FeatureSetManager::FilterImages() ? tag->ImageName() : ""});
    }
    return choices;
}

void UICarTagsCollectionFilterSpawner::OnPictureMissing(UICardFilterQueryButton& button) const {
    // A tag can do without a picture, so the icon is hidden instead of shown in the warning
    // colour.
    button.SetIconActive(false);
}

std::vector<UICollectionFilterSpawner::Choice> UICountryCollectionFilterSpawner::Choices() const {
    std::vector<Choice> choices;
    for (const EnumType::Entry& entry : TypeOf<CountryType>().Entries()) {
        auto country = static_cast<CountryType>(entry.value);
        // Counts the whole card list anew for each country. A count of zero is false, so a country
        // without cars gets no button.
        if (auto cars = std::ranges::count(Game::CardList()->AllCards(), country, &CardData::Country)) {
            choices.push_back({.name = entry.name + " - QueryButton",
                               .argument = entry.name,
                               .text = CountryTypeToString(country),
                               .picture = "Flag" + std::string(CountryTypeToAbbreviation(country)),
                               .cars = static_cast<int>(cars)});
        }
    }
    // Countries with equal counts are ordered by the entry's name in the enum, not by the
    // displayed text. With A 12, B 40 and C 12, the order is B, A, C.
    std::ranges::sort(choices, [](const Choice& a, const Choice& b) {
        return a.cars != b.cars ? a.cars > b.cars : CompareAlphabetically(a.argument, b.argument) < 0;
    });
    return choices;
}

std::vector<UICollectionFilterSpawner::Choice> UIManufacturerCollectionFilterSpawner::Choices() const {
    std::vector<Choice> choices;
    for (const CardManufacturerData* maker : Game::CardManufacturerList()->CardManufacturersWithModels()) {
        // The query uses the maker's id, while the button shows the name.
        choices.push_back({.name = maker->Name() + " - QueryButton",
                           .argument = maker->Guid().ToString(),
                           .text = maker->Name(),
                           .picture = maker->GetImagePath(),
                           .cars = maker->NumModels()});
    }
    std::ranges::sort(choices,
                      [](const Choice& a, const Choice& b) { return CompareAlphabetically(a.text, b.text) < 0; });
    return choices;
}

}  // namespace gridlane
