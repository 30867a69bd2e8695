/*
 * Keeps the on and off states of a filter category in the preferences, under a key that the caller
 * chooses.
 */
#include "spare/features/card_filtering_category_data_saver.h"

#include "engine/core/json.h"
#include "engine/core/preferences.h"

namespace gridlane {

void CardFilteringCategoryDataSaver::SaveCategoryData(const std::string& key,
                                                      const UICardFilterCategory::Components& components) {
    // Begins as an array, so that no components give "[]" and not "null". States are known only by
    // their position.
    Json states = Json::array();
    for (const Ref<UICardFilterQueryComponent>& component : components) {
        states.push_back(component->IsOn());
    }
    Preferences::SetText(key, states.dump());
}

void CardFilteringCategoryDataSaver::ResetCategoryState(const std::string& key) {
    Preferences::SetText(key, "");
}

}  // namespace gridlane
