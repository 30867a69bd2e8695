// Categories of the filter popup whose buttons follow from the design sheets: tags, countries, makers.
#pragma once

#include <optional>

#include "engine/assets/object_template.h"
#include "features/garage/filters/ui_card_filter_category.h"

namespace gridlane {

class IServerDateTimeService;
class UICardFilterQueryButton;

/// Stands on the grid that takes the buttons, below its category. It acts once, when the popup is made.
class UICollectionFilterSpawner : public UIElement {
    DESCRIBE(UICollectionFilterSpawner, UIElement, m_filterCategory, m_queryButtonPrefab)
public:
    void OnInit(const Param& parameter) override;

protected:
    /// What one button stands for.
    struct Choice {
        std::string name{};  // of its object
        std::string argument{};
        std::string text{};
        std::string picture{};  // may be empty
        std::optional<int> cars{};
    };

    /// In the order of their buttons.
    virtual std::vector<Choice> Choices() const = 0;
    /// Shows a glaring square, so that missing artwork is noticed.
    virtual void OnPictureMissing(UICardFilterQueryButton& button) const;

private:
    void SetupButton(UICardFilterQueryButton& button, const Choice& choice);

    Ref<UICardFilterCategory> m_filterCategory;
    std::shared_ptr<ObjectTemplate> m_queryButtonPrefab;
};

/// The tags that players can see today, in the designers' order.
class UICarTagsCollectionFilterSpawner final : public UICollectionFilterSpawner {
    DESCRIBE(UICarTagsCollectionFilterSpawner, UICollectionFilterSpawner, m_serverDateTimeService)
private:
    std::vector<Choice> Choices() const override;
    void OnPictureMissing(UICardFilterQueryButton& button) const override;

    Use<IServerDateTimeService> m_serverDateTimeService;
};

/// The countries that have cars, those with the most first.
class UICountryCollectionFilterSpawner final : public UICollectionFilterSpawner {
    DESCRIBE(UICountryCollectionFilterSpawner, UICollectionFilterSpawner)
private:
    std::vector<Choice> Choices() const override;
};

/// The makers that have cars, by name.
class UIManufacturerCollectionFilterSpawner final : public UICollectionFilterSpawner {
    DESCRIBE(UIManufacturerCollectionFilterSpawner, UICollectionFilterSpawner)
private:
    std::vector<Choice> Choices() const override;
};

}  // namespace gridlane
