// Shows new terms of service. The player has to agree to them to go on.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class UITermsOfServicePopup : public PopupBase {
    DESCRIBE(UITermsOfServicePopup, PopupBase, m_corvexToSLink, m_corvexPrivacyLink, m_buttonTosText,
             m_buttonPrivacyText, OnAgreeClick, OnToSLinkClick, OnPrivacyLinkClick)
public:
    static constexpr const char* kTemplateName = "ToSPopup";
    /// The popup can't be closed in any other way, because its end means that the player has agreed.
    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

protected:
    void UpdateCallback() override;

private:
    void OnAgreeClick() { ClosePopup(); }
    void OnToSLinkClick();
    void OnPrivacyLinkClick();

    std::string m_corvexToSLink;
    std::string m_corvexPrivacyLink;
    Ref<Label> m_buttonTosText;
    Ref<Label> m_buttonPrivacyText;
    double m_askedAt = 0;  // in real time
};

}  // namespace gridlane
