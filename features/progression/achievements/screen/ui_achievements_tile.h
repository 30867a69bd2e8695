// One goal: what to do, how much of it is done, what it pays, and a button. Also the list of these tiles.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/control.h"
#include "features/prizes/ui_prize_display.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

// A passive view: it holds no goal, and its controller decides what it shows. It may be handed to
// another controller at a later refresh.
class UIAchievementsTile : public UIElement {
    DESCRIBE(UIAchievementsTile, UIElement, m_stateProperties, m_backgroundImage, m_progressBar, m_progressText,
             m_descriptionText, m_prizeContentRoot, m_achievementsPrizeDisplay, m_claimButton, m_buttonText,
             m_canvasGroup, m_rewardGlintObject, OnButtonClick)
public:
    // The numbers serve as indexes into the sorted m_stateProperties. A new state needs an entry
    // in the template's list, and Inactive must stay last, because AwakeCallback derives the
    // number of states from it.
    NAMED_ENUM_IN_CLASS(TileState, int, ActiveWithClaimPrize, Active, InactiveClaimedPrize, Inactive)

    struct TileStateProperties {
        TileState State = TileState::Active;
        float Alpha = 1;
        Color BackgroundColour{}, BarColour{}, ButtonBackgroundColour{}, ButtonTextColour{};
        bool IsButtonInteractable = true;
        bool IsRewardGlintVisible = false;
        MEMBERS(TileStateProperties, State, Alpha, BackgroundColour, BarColour, ButtonBackgroundColour,
                ButtonTextColour, IsButtonInteractable, IsRewardGlintVisible)
    };

    void OnRefreshContent(const Param& parameter) override;
    /// Tiles are reused: by the time that an answer comes, this one may show another goal.
    bool IsFilledBy(const IUIElementController<UIAchievementsTile>& controller) const {
        return m_controller.Get() == &controller;
    }

    void SetState(TileState state);
    // The text shows both numbers as they are given, so the caller has to limit current to max.
    void SetProgress(int current, int max);
    void SetDescription(const std::string& text) { m_descriptionText->SetText(text); }
    /// Shows this many prize displays, which the caller fills.
    std::span<const Ref<UIPrizeDisplay>> CreatePrizeDisplays(size_t count);
    void SetButtonText(const std::string& text) { m_buttonText->SetText(text); }
    // Hides or shows the whole button object, whereas SetState decides whether a visible button
    // can be pressed.
    void SetButtonActive(bool isActive) { m_claimButton->Owner().SetActive(isActive); }
    // Replaces the callback of the previous goal, so a reused tile doesn't act for the old one.
    void SetButtonClickCallback(std::function<void(UIAchievementsTile&)> callback) {
        m_onButtonClickCallback = std::move(callback);
    }
    glm::vec3 PrizeRootPosition() const { return m_prizeContentRoot->GetTransform().Position(); }

protected:
    void AwakeCallback() override;

private:
    void OnButtonClick();

    // In the template's order until AwakeCallback has sorted it, so SetState must not run earlier.
    std::vector<TileStateProperties> m_stateProperties;
    Ref<Image> m_backgroundImage, m_progressBar;
    Ref<Label> m_progressText, m_descriptionText, m_buttonText;
    Ref<SceneObject> m_prizeContentRoot, m_rewardGlintObject;
    std::shared_ptr<ObjectTemplate> m_achievementsPrizeDisplay;
    Ref<Button> m_claimButton;
    Ref<CanvasGroup> m_canvasGroup;

    // Whoever filled the tile last. IsFilledBy compares its address.
    Ref<IUIElementController<UIAchievementsTile>> m_controller;
    std::function<void(UIAchievementsTile&)> m_onButtonClickCallback;
    // Includes the hidden displays, so its size may exceed the number of prizes shown.
    std::vector<Ref<UIPrizeDisplay>> m_spawnedPrizeDisplays;
};

// Adds no behaviour of its own, but gives the generic grid its tile type and a described class.
class UIAchievementsGrid : public UIGenericGrid<UIAchievementsTile> {
    DESCRIBE(UIAchievementsGrid, UIPooledScroller)
};

class UIAchievementsGridEntry : public UIGenericGridEntry<UIAchievementsTile> {
    DESCRIBE(UIAchievementsGridEntry, UIGridEntry, m_tile)
};

}  // namespace gridlane
