/*
 * Fills the labels of two kinds of list line with texts that the caller has prepared; a count of 3
 * becomes "3x".
 */
#include "ui/widgets/small/info_lines.h"

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(UIRequirement)
DESCRIBED(UIRewardRarity)

void UIRequirement::Setup(const std::string& title, const std::string& filter) {
    m_title->SetText(title);
    // Only the title's object is switched, so the filter stays.
    m_title->Owner().SetActive(!title.empty() && title != filter);
    m_filter->SetText(filter);
}

void UIRewardRarity::Setup(int count, const std::string& typeText, const Color& color) {
    m_countText->SetText(fmt::format("{}x", count));
    m_typeText->SetText(typeText);
    m_typeColor->SetColor(color);
}

}  // namespace gridlane
