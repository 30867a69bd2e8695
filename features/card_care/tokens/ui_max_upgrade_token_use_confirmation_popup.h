// Asks whether to spend this many tokens to bring a card to a preset tune.
#pragma once

#include <functional>

#include "cards/tune.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class UITokenCount;

/// The parameter of the popup.
struct MaxUpgradeQuestion {
    std::string text{};
    int tier = 1;
    TokenCount tokens{};
    std::function<void()> onConfirmed{};
};

class UIMaxUpgradeTokenUseConfirmationPopup : public PopupBase {
    DESCRIBE(UIMaxUpgradeTokenUseConfirmationPopup, PopupBase, m_mainMessageText, m_fuseTokens, m_upgradeTokens,
             OnConfirmButtonClicked)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnConfirmButtonClicked();

    Ref<Label> m_mainMessageText;
    Ref<UITokenCount> m_fuseTokens, m_upgradeTokens;

    std::function<void()> m_confirmButtonCallback;
};

}  // namespace gridlane
