// Saves which choices of a filter category are on.
#pragma once

#include <optional>

#include "features/garage/filters/ui_card_filter_category.h"

namespace gridlane {

struct CardFilteringCategoryDataSaver {
    /// Saves the states as text, such as "[true,false,true]".
    static void SaveCategoryData(const std::string& key, const UICardFilterCategory::Components& components);
    /// Always empty: each visit to the garage begins without filters.
    static std::optional<std::vector<bool>> LoadCategoryData(const std::string& /*key*/) { return std::nullopt; }
    static void ResetCategoryState(const std::string& key);
};

}  // namespace gridlane
