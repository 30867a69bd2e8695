// Shows the tier of a card while a pack is being opened.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IScreenManager;

/// Its template is "CardTierKey". It is hidden at first.
class UICardTierKey : public UIElement {
    DESCRIBE(UICardTierKey, UIElement, m_canvasGroup, m_cardTierImage, m_cardTierLabel, m_screenManager)
public:
    static constexpr float kFadeDuration = 0.25f;  // game seconds

    void Setup(const CardRecord& cardRecord);
    /// Each fade starts from the beginning, even if the one before was interrupted.
    void Show() { FadeTo(1); }
    void Hide() { FadeTo(0); }
    void HideImmediate();

private:
    void FadeTo(float alpha);
    Routine Fade(float to);

    OptionalRef<CanvasGroup> m_canvasGroup;
    OptionalRef<Image> m_cardTierImage;
    OptionalRef<Label> m_cardTierLabel;
    Use<IScreenManager> m_screenManager;
    Started m_fade;
};

}  // namespace gridlane
