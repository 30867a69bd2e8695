// What a hand must hold, and whether the player's garage has it: a header for each requirement, and a row for each of
// its terms.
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

/// "You need 3", and how many of them the player has.
class UIRequirementPanelEventHeader : public UIElement {
    DESCRIBE(UIRequirementPanelEventHeader, UIElement, m_title, m_count, m_tickBox, m_cross, m_background,
             m_bonusHeaderBgColor)
public:
    void Set(int needed, int owned);
    /// Of cars that win more points; none of them is needed.
    void SetBonus(int owned);

private:
    Ref<Label> m_title, m_count;
    Ref<SceneObject> m_tickBox, m_cross;
    Ref<Image> m_background;
    Color m_bonusHeaderBgColor = Look::kCareful;
};

/// "Drive: rear-wheel". A group of cars has only its name.
class UIFlexibleCriteriaEventFilter : public Component {
    DESCRIBE(UIFlexibleCriteriaEventFilter, Component, m_title, m_value)
public:
    void Setup(const std::string& filterTitle, const std::string& filterValue, bool isSatisfied);

private:
    Ref<Label> m_title, m_value;
};

/// The template "CriteriaDisplay", as high as its lines.
class UIFlexibleCriteriaEventDisplay : public UIElement {
    DESCRIBE(UIFlexibleCriteriaEventDisplay, UIElement, m_headerTemplate, m_filterTemplate, m_cardFilteringManager,
             m_playerDeckService)
public:
    enum class Purpose { MustHave, Bonus };

    /// Without criteria it stays empty.
    void Setup(const FlexibleCriteriaData* criteria, Purpose purpose = Purpose::MustHave);
    void Setup(const CardGroupData* group, int carsNeeded);
    /// For lists, whose tiles mustn't search the garage: after CreateLocalisedCriteria, with a count for each query.
    void SetupWithPrecalculatedData(const FlexibleCriteriaData* criteria, const std::vector<int>& satisfiedCardCounts);
    /// Below what it shows already.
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
