// The tile of a match. It shows the track, the opponent, the requirements for the hand, and the prizes that are left.
#pragma once

#include "contracts/match/match_fwd.h"
#include "contracts/match/prize_type.h"
#include "contracts/match/race_types.h"
#include "engine/animation/animator.h"
#include "engine/core/members.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_controllers.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

class IPlayerDeckService;
class ITutorialManager;
class UIMatch;

class IUIMatchController : public IUIElementController<UIMatch> {
public:
    virtual void OnClicked(UIMatch& uiMatch) = 0;
};

/// Shows what its controller tells it. The layout of a boss's match also has a name and a count of wins.
class UIMatch : public UIElement {
    DESCRIBE(UIMatch, UIElement, m_button, m_matchImage, m_bossNameLabel, m_opponentCarImage, m_opponentCarLabel,
             m_starsIndicator, m_prizeIndicators, m_prizeCountLabel, m_indexLabel, m_quoteLabel, m_surfaceLabel,
             m_weatherIcon, m_weatherOverlay, m_eligibilityIcon, m_eligibilityLabel, m_eligibilityLabelBG,
             m_isEligibleSprite, m_notEligibleSprite, m_lockedStarsRequiredLabel, m_lockedStarsAchievedLabel,
             m_lockedButton, m_lockedPanelObject, m_highlightPanelObject, m_tutorialManager, m_playerDeckService,
             OnClicked, OnLockedButtonClicked)
public:
    /// The icon of one kind of prize. It is faint and ticked off when none of that kind is left, and hidden if the
    /// match never had any.
    struct PrizeIndicator {
        static constexpr float kPrizeAvailableAlpha = 1;
        static constexpr float kPrizeNotAvailableAlpha = 0.15f;

        PrizeType m_prizeType = PrizeType::NULL_;
        Ref<Graphic> m_image{};
        Ref<SceneObject> m_tick{};
        MEMBERS(PrizeIndicator, m_prizeType, m_image, m_tick)
    };

    void Setup(IUIMatchController& controller);
    void Clear();
    void OnClicked();
    void OnLockedButtonClicked();

    /// Used only for a tile without a controller.
    const gridlane::MatchData* MatchData() const { return m_matchData; }
    void SetMatchData(const gridlane::MatchData* match) { m_matchData = match; }

    /// An empty path removes the picture.
    void SetMatchImage(const std::string& path, const std::string& fallback = "");
    void SetOpponentCarImage(const std::string& path) { m_opponentCarImage->Setup(path, ScreenImageFlags::Card); }
    void SetOpponentCarLabelText(const std::string& text) { UIUtils::SetText(m_opponentCarLabel, text); }
    void SetBossNameLabelText(const std::string& text) { UIUtils::SetText(m_bossNameLabel, text); }
    void SetQuoteLabelText(const std::string& text) { UIUtils::SetText(m_quoteLabel, text); }
    void SetSurfaceLabelText(const std::string& text) { UIUtils::SetText(m_surfaceLabel, text); }
    void SetIndexLabelText(int number) { UIUtils::SetText(m_indexLabel, number); }
    void SetIndexLabelActive(bool isActive) { UIUtils::SetGameObjectActive(m_indexLabel, isActive); }
    void SetHighlightPanelActive(bool isActive) { UIUtils::SetGameObjectActive(m_highlightPanelObject, isActive); }
    void SetLockedStarsText(int achieved, int required);
    /// Takes 0 to 3 stars.
    void SetStarsIndicator(int stars);
    void SetWeather(WeatherType weather);

    void SetPrizeIndicators(const MatchPrizeRecord& board);
    void SetPrizeCountLabel(int claimed, int total);
    /// Shows the first requirement, and whether the player's garage can meet it. Null means that all cars may race.
    void SetEligibility(const MatchEligibilityGroup* requirements);
    bool MatchEligibilityMet() const { return m_matchEligibilityMet; }

    /// A tile that can't be tapped is darkened, and shows a padlock.
    void SetButtonInteractable(bool isInteractable);
    void ResetButtonState();
    /// This button covers a locked tile, and explains why it is locked.
    void SetSecondaryButtonActive(bool isActive) { UIUtils::SetGameObjectActive(m_lockedButton, isActive); }
    void SetSecondaryButtonCallback(std::function<void()> action) { m_lockedButtonClick = std::move(action); }

protected:
    void AwakeCallback() override;

private:
    Ref<Button> m_button;
    Ref<UILoadedImage> m_matchImage;
    OptionalRef<Label> m_bossNameLabel;
    Ref<UILoadedImage> m_opponentCarImage;
    Ref<Label> m_opponentCarLabel;
    Ref<Animator> m_starsIndicator;
    std::vector<PrizeIndicator> m_prizeIndicators;
    Ref<Label> m_prizeCountLabel;
    Ref<Label> m_indexLabel;
    Ref<Label> m_quoteLabel;
    Ref<Label> m_surfaceLabel;
    Ref<Image> m_weatherIcon;
    Ref<Image> m_weatherOverlay;
    Ref<Image> m_eligibilityIcon;
    Ref<Label> m_eligibilityLabel;
    Ref<SceneObject> m_eligibilityLabelBG;
    std::shared_ptr<Sprite> m_isEligibleSprite;
    std::shared_ptr<Sprite> m_notEligibleSprite;
    OptionalRef<Label> m_lockedStarsRequiredLabel;
    OptionalRef<Label> m_lockedStarsAchievedLabel;
    Ref<Button> m_lockedButton;
    Ref<SceneObject> m_lockedPanelObject;
    Ref<SceneObject> m_highlightPanelObject;
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeckService;

    Ref<IUIMatchController> m_controller;
    const gridlane::MatchData* m_matchData = nullptr;
    bool m_matchEligibilityMet = true;
    std::function<void()> m_lockedButtonClick;
};

}  // namespace gridlane
