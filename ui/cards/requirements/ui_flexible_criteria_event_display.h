// Shows what a hand must contain, and whether the player's garage has it. Each requirement has a header, and a row for
// each of its terms.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "platform/assets/prefab_pool.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class FilterGroupTreeNode;
class FlexibleCriteriaData;
class ICardFilteringManager;
class IPlayerDeckService;

/// Shows how many cards are needed, and how many of them the player has.
class UIRequirementPanelEventHeader : public UIElement {
    DESCRIBE(UIRequirementPanelEventHeader, UIElement, m_title, m_count, m_tickBox, m_cross, m_background,
             m_bonusHeaderBgColor)
public:
    void Set(int needed, int owned);
    /// For cars that bring more points but aren't required.
    void SetBonus(int owned);

private:
    Ref<Label> m_title, m_count;
    Ref<SceneObject> m_tickBox, m_cross;
    Ref<Image> m_background;
    Color m_bonusHeaderBgColor = Look::kCareful;
};

/// One term of a requirement, such as "Drive: rear-wheel". A group of cars has only its name.
class UIFlexibleCriteriaEventFilter : public Component {
    DESCRIBE(UIFlexibleCriteriaEventFilter, Component, m_title, m_value)
public:
    void Setup(const std::string& filterTitle, const std::string& filterValue, bool isSatisfied);

private:
    Ref<Label> m_title, m_value;
};

/// Its template is "CriteriaDisplay". It is as high as its rows.
class UIFlexibleCriteriaEventDisplay : public UIElement {
    DESCRIBE(UIFlexibleCriteriaEventDisplay, UIElement, m_headerTemplate, m_filterTemplate, m_cardFilteringManager,
             m_playerDeckService)
public:
    enum class Purpose { MustHave, Bonus };

    /// Stays empty if there are no criteria.
    void Setup(const FlexibleCriteriaData* criteria, Purpose purpose = Purpose::MustHave);
    void Setup(const CardGroupData* group, int carsNeeded);
    /// For tiles in lists, which must not search the whole garage. Call it after CreateLocalisedCriteria, with the
    /// number of matching cards for each query.
    void SetupWithPrecalculatedData(const FlexibleCriteriaData* criteria, const std::vector<int>& satisfiedCardCounts);
    /// Adds the group below the existing rows.
    void AddGroup(const CardGroupData& group, int carsNeeded);
    void Clear();

    void OnHasTransitionedOut() override;

private:
    template <class Line>
    struct Lines {
        std::optional<PrefabPool<Line>> pool;
        std::vector<Ref<Line>> shown;
    };
    template <class Line>
    Line& Add(Lines<Line>& lines, const std::shared_ptr<ObjectTemplate>& lineTemplate);
    void AddRows(const FilterGroupTreeNode* terms, bool isSatisfied);

    std::shared_ptr<ObjectTemplate> m_headerTemplate, m_filterTemplate;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<IPlayerDeckService> m_playerDeckService;

    Lines<UIRequirementPanelEventHeader> m_headers;
    Lines<UIFlexibleCriteriaEventFilter> m_filters;
};

}  // namespace gridlane
