// The boss of a ladder speaks to the player before the first match, and after the last.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class UILoadedImage;

/// Its parameter must be an IUIGenericPopupController for this popup, and fills it. A tap anywhere closes it.
class UILadderBossPopup : public PopupBase {
    DESCRIBE(UILadderBossPopup, PopupBase, m_bossMessage, m_bossName, m_bossImage)
public:
    static constexpr const char* kTemplateName = "LadderCharacterDialogue";

    void SetCharacterImage(const std::string& imageName);
    void SetBossName(const std::string& name) { m_bossName->SetText(name); }
    void SetBossQuoteText(const std::string& quote) { m_bossMessage->SetText(quote); }

    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Label> m_bossMessage, m_bossName;
    Ref<UILoadedImage> m_bossImage;
};

}  // namespace gridlane
