/*
 * Switches the badge's warning image between hidden with no fill and shown with full fill, and
 * remembers the answer for IsEligible.
 */
#include "features/campaign/matches/ui_match_eligibility.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIMatchEligibility)

void UIMatchEligibility::SetIsEligible(bool isEligible) {
    m_isEligible = isEligible;
    UIUtils::SetGameObjectActive(m_notEligibleImage, !isEligible);
    UIUtils::SetImageFillAmount(m_notEligibleImage, isEligible ? 0 : 1);
}

void UIMatchEligibility::SetDisplayText(const std::string& text) {
    UIUtils::SetText(m_displayText, text);
}

}  // namespace gridlane
