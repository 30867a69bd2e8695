// The tile of one lesson: what it is about, where it is driven, and what it pays.
#pragma once

#include <functional>

#include "contracts/match/race_types.h"
#include "engine/animation/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

class CardPackData;
class UICardPack;

/// Its controller sets what it shows. The tile of the final prize has only a title and a state.
class UIFtueMatch : public UIElement {
    DESCRIBE(UIFtueMatch, UIElement, m_title, m_subtitle, m_animation, m_matchImage, m_indexLabel, m_quoteLabel,
             m_surfaceLabel, m_weatherIcon, m_weatherOverlay, m_rewardCardPack, OnClicked)
public:
    void Setup(IUIElementController<UIFtueMatch>& controller) { controller.RefreshUI(*this); }
    void Clear();

    void SetTitleText(const std::string& text) { m_title->SetText(text); }
    void SetSubtitleText(const std::string& text) { m_subtitle->SetText(text); }
    void SetAnimationState(std::string_view state) { m_animation->Play(state); }
    void SetIndexLabelText(int number) { UIUtils::SetText(m_indexLabel, number); }
    void SetQuoteLabelText(const std::string& text) { UIUtils::SetText(m_quoteLabel, text); }
    void SetSurfaceLabelText(const std::string& text) { UIUtils::SetText(m_surfaceLabel, text); }
    void SetWeather(WeatherType weather);
    /// An empty path hides the picture, and a null pack the pack.
    void SetMatchImage(const std::string& path, const std::string& fallback);
    void SetCardPack(const std::shared_ptr<CardPackData>& pack);
    void SetClickCallback(std::function<void()> action) { m_ftueMatchClicked = std::move(action); }

private:
    void OnClicked();

    Ref<Label> m_title, m_subtitle;
    Ref<Animator> m_animation;
    OptionalRef<UILoadedImage> m_matchImage;
    OptionalRef<Label> m_indexLabel, m_quoteLabel, m_surfaceLabel;
    OptionalRef<Image> m_weatherIcon, m_weatherOverlay;
    OptionalRef<UICardPack> m_rewardCardPack;
    std::function<void()> m_ftueMatchClicked;
};

}  // namespace gridlane
