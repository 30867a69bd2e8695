// Makes the buttons for those categories of the filter popup that depend on the design sheets: tags, countries and
// makers.
#pragma once

#include <optional>

#include "engine/assets/object_template.h"
#include "features/garage/filters/ui_card_filter_category.h"

namespace gridlane {

class IServerDateTimeService;
class UICardFilterQueryButton;

/// A component of the grid that holds the buttons, below the category. It makes them once, when the popup is created.
class UICollectionFilterSpawner : public UIElement {
    DESCRIBE(UICollectionFilterSpawner, UIElement, m_filterCategory, m_queryButtonPrefab)
public:
    void OnInit(const Param& parameter) override;

protected:
    /// The data for one button.
    struct Choice {
        std::string name{};  // the name of the button's object
        std::string argument{};
        std::string text{};
        std::string picture{};  // may be empty
        std::optional<int> cars{};
    };

    /// The choices in the order of their buttons.
    virtual std::vector<Choice> Choices() const = 0;
    /// Shows a square in a glaring colour, so that a missing picture is noticed.
    virtual void OnPictureMissing(UICardFilterQueryButton& button) const;

private:
    void SetupButton(UICardFilterQueryButton& button, const Choice& choice);

    Ref<UICardFilterCategory> m_filterCategory;
    std::shared_ptr<ObjectTemplate> m_queryButtonPrefab;
};

/// A choice for each tag that is visible to players today, in the designers' order.
class UICarTagsCollectionFilterSpawner final : public UICollectionFilterSpawner {
    DESCRIBE(UICarTagsCollectionFilterSpawner, UICollectionFilterSpawner, m_serverDateTimeService)
private:
    std::vector<Choice> Choices() const override;
    void OnPictureMissing(UICardFilterQueryButton& button) const override;

    Use<IServerDateTimeService> m_serverDateTimeService;
};

/// A choice for each country that has cars. Those with the most cars come first.
class UICountryCollectionFilterSpawner final : public UICollectionFilterSpawner {
    DESCRIBE(UICountryCollectionFilterSpawner, UICollectionFilterSpawner)
private:
    std::vector<Choice> Choices() const override;
};

/// A choice for each maker that has cars, sorted by name.
class UIManufacturerCollectionFilterSpawner final : public UICollectionFilterSpawner {
    DESCRIBE(UIManufacturerCollectionFilterSpawner, UICollectionFilterSpawner)
private:
    std::vector<Choice> Choices() const override;
};

}  // namespace gridlane
