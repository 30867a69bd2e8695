// One choice of the filter popup: a button such as "Rear-wheel drive", or a range such as the years.
#pragma once

#include <string>
#include <vector>

#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardFilterPostIt;

/// Whether to route CardFilterQuery_Modified, so that the popup counts the cards again.
enum class Notify { No, Yes };

/// While the choice is on, its argument is part of the category's filter, and the popup shows a chip for it.
class UICardFilterQueryComponent : public UIElement {
    DESCRIBE(UICardFilterQueryComponent, UIElement, m_postItTextPrefix, m_localisePostItTextPrefix,
             m_postItTextOverride, m_queryArgument)
public:
    bool IsOn() const { return m_isOn; }
    const std::string& QueryArgument() const { return m_queryArgument; }
    void SetQueryString(std::string argument) { m_queryArgument = std::move(argument); }
    /// The text of the chip, or its key.
    void SetTextOverride(std::string text) { m_postItTextOverride = std::move(text); }

    virtual void Toggle(bool isOn, Notify notify);
    void ResetUIState() { Toggle(false, Notify::No); }
    /// Switches the choice on if its argument is in the list, and removes it from there. The list is in lower case.
    virtual void UpdateComponentUIStateFromList(std::vector<std::string>& activeArguments);

protected:
    /// The text of the chip if there is no other.
    virtual std::string DefaultPostItText() const { return m_queryArgument; }

private:
    void OnPostItCreated(UICardFilterPostIt& postIt);
    void OnPostItClosed() { Toggle(false, Notify::Yes); }
    void UpdatePostItText() const;

    std::string m_postItTextPrefix;
    bool m_localisePostItTextPrefix = false;
    std::string m_postItTextOverride;
    std::string m_queryArgument;
    bool m_isOn = false;
    Ref<UICardFilterPostIt> m_postIt;
};

}  // namespace gridlane
