// One choice of the filter popup: a button such as "Rear-wheel drive", or a range such as the years.
#pragma once

#include <string>
#include <vector>

#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardFilterPostIt;

/// Whether the popup is told (CardFilterQuery_Modified), and counts again.
enum class Notify { No, Yes };

/// While it is on, it adds its argument to its category's filter, and has a chip.
class UICardFilterQueryComponent : public UIElement {
    DESCRIBE(UICardFilterQueryComponent, UIElement, m_postItTextPrefix, m_localisePostItTextPrefix,
             m_postItTextOverride, m_queryArgument)
public:
    bool IsOn() const { return m_isOn; }
    const std::string& QueryArgument() const { return m_queryArgument; }
    void SetQueryString(std::string argument) { m_queryArgument = std::move(argument); }
    /// The key of what its chip says, or the words themselves.
    void SetTextOverride(std::string text) { m_postItTextOverride = std::move(text); }

    virtual void Toggle(bool isOn, Notify notify);
    void ResetUIState() { Toggle(false, Notify::No); }
    /// Goes on if one of its category's arguments, which are in lower case, is its own; that one is taken out.
    virtual void UpdateComponentUIStateFromList(std::vector<std::string>& activeArguments);

protected:
    /// Where it has no text of its own.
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
