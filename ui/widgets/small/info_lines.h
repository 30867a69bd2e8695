// Single lines of text for lists on screens.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// What a race demands of the cars: "Tyres  Off-road". Its template is RequirementLine.
class UIRequirement : public Component {
    DESCRIBE(UIRequirement, Component, m_title, m_filter)
public:
    /// The title is hidden if it is empty, or only repeats the filter ("Open top").
    void Setup(const std::string& title, const std::string& filter);

private:
    Ref<Label> m_title;
    Ref<Label> m_filter;
};

/// How many cards of a rarity a pack contains: "3x Rare". Its template is RarityLine.
class UIRewardRarity : public UIElement {
    DESCRIBE(UIRewardRarity, UIElement, m_countText, m_typeText, m_typeColor)
public:
    void Setup(int count, const std::string& typeText, const Color& color);

private:
    Ref<Label> m_countText;
    Ref<Label> m_typeText;
    Ref<Image> m_typeColor;
};

}  // namespace gridlane
