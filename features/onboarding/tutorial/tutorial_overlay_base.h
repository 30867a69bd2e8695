// One story's part on one screen: the mentor explains and points, or somebody steps in front and speaks.
#pragma once

#include "contracts/ui/ui_event_code.h"
#include "engine/ui/label.h"
#include "features/onboarding/guides/guide_step.h"
#include "ui/cards/dragging/i_ui_card_drop_handler.h"
#include "ui/framework/blurred_screen_base.h"

namespace gridlane {

class CardRecord;
class IMatchEngine;
class ITutorialManager;
class UIGuide;
class UILoadedImage;
class UIRecyclingList;

/// All overlays have the layout "TutorialOverlay". Their own template adds the messages, each with the name of what it
/// is about, and their class tells in its Script what follows what:
///
///     "UIShopOverlay": {"m_messages": [{"m_text": "STORY_SHOP"}, {"m_text": "STORY_BUY", "m_target": "BuyButton"}]}
///
///     Routine UIShopOverlay::Script() {
///         AWAIT(Tell(0));
///         AWAIT(AskForTap(1));
///         Complete();
///     }
///
/// The script begins anew each time the overlay is shown, and stops when its parent leaves.
class TutorialOverlayBase : public BlurredScreenBase, public ICardDropOverlay {
    DESCRIBE(TutorialOverlayBase, BlurredScreenBase, m_messages, m_guide, m_fullscreenTouchRect, m_dusk, m_fixer,
             m_boss, m_fixerFilename, m_bossFilename, m_tutorialManager, m_matchEngine, OnClicked)
public:
    struct MessageData {
        std::string m_text{};    // a key
        std::string m_target{};  // for GuideTarget
        MEMBERS(MessageData, m_text, m_target)
    };
    struct Character {
        Ref<UILoadedImage> m_image{};
        Ref<Animator> m_message{};
        Ref<Label> m_name{};
        Ref<Label> m_words{};
        MEMBERS(Character, m_image, m_message, m_name, m_words)
    };

    /// None while it isn't shown.
    TutorialStory ActiveStory() const { return m_parentScreen ? m_lastStory : TutorialStory::None; }
    TutorialStory LastStory() const { return m_lastStory; }
    const Ref<ScreenBase>& ParentScreen() const { return m_parentScreen; }
    void SetShownFor(const Ref<ScreenBase>& parent, TutorialStory story);

    /// The key of what is being said; empty between two messages.
    const std::string& Said() const { return m_said; }
    /// It takes all touches while something comes or goes.
    bool IsBusy() const { return m_said.empty() && m_fullscreenTouchRect->IsActiveSelf(); }
    const Ref<UIGuide>& Guide() const { return m_guide; }

    int SortingOrder() const override;
    float CameraPlaneDistance() const override { return kDefaultCameraPlaneDistance / 2; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void PerformCardDrop(const std::shared_ptr<CardRecord>& card) override { m_drag.card = card; }

protected:
    static constexpr double kTimeForStars = 2;  // seconds in which the result of a match has the screen to itself

    enum class Speaker { Fixer, Boss };
    struct Drag {
        bool hasBegun = false;
        bool hasEnded = false;
        std::shared_ptr<CardRecord> card{};  // once it has ended
        Ref<Object> droppedOn{};
    };

    /// An overlay without a class of its own tells all its messages and completes the story.
    virtual Routine Script();
    void Restart();
    void Complete() const { Route(UIEventCode::Tutorial_CompleteStory, m_lastStory); }
    void UpdateCallback() override;

    // ---- The mentor. A target that is given takes the place of the message's own.
    /// Ends with a tap anywhere.
    Routine Tell(int message, GuideTarget about = {}, std::string words = "");
    /// Ends with a tap on the target, which doesn't reach the screen; at once if the target isn't there.
    Routine AskForTap(int message, GuideTarget target = {});
    /// For a tap that leads to another screen: should that not come, the player can try again.
    void OfferTap(int message, std::function<void()> onTap, GuideTarget target = {});
    /// Ends with the drag, wherever the card has gone.
    Routine AskForDrag(int message, GuideTarget card, GuideTarget slot);
    /// Any drag; LastDrag tells of it.
    Routine AwaitDrag();
    const Drag& LastDrag() const { return m_drag; }
    void ShowMessage(int message, GuideStep step);
    Routine TakeMessageOut();

    // ---- Fixer and boss. Without a picture in the template, the boss is that of the selected location.
    Routine Enter(Speaker who);
    /// Ends with a tap anywhere.
    Routine Speak(Speaker who, std::string key);
    Routine Exit(Speaker who);
    /// The screen comes back from behind them.
    void LiftDusk();

    /// Nothing is shown, and nothing can be touched.
    void Block();
    /// Nothing is shown, and the screen is the player's.
    void StandBack();
    static void SendAnalyticsEvent(const std::string& eventName);

    template <class Screen>
    Screen& Parent() const {
        return dynamic_cast<Screen&>(*m_parentScreen);
    }
    /// None while it is out of view.
    static Ref<SceneObject> TileOf(const UIRecyclingList& list, int index);
    /// With a pause before and after.
    Routine ScrollToStart(Ref<UIRecyclingList> list);

    std::vector<MessageData> m_messages;
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_matchEngine;

private:
    const Character& CharacterOf(Speaker who) const { return who == Speaker::Fixer ? m_fixer : m_boss; }
    std::string PictureOf(Speaker who) const;
    std::string NameOf(Speaker who) const;
    Routine Play(Ref<Animator> animator, std::string state);
    Routine AwaitTap();
    void OnClicked();
    void OnCardDrag(EnumValue code, const Param& parameter);

    Ref<UIGuide> m_guide;
    Ref<SceneObject> m_fullscreenTouchRect;
    Ref<Animator> m_dusk;
    Character m_fixer, m_boss;
    std::string m_fixerFilename, m_bossFilename;

    Ref<ScreenBase> m_parentScreen;
    TutorialStory m_lastStory = TutorialStory::None;
    Started m_script;
    std::string m_said;
    bool m_isTapped = false;
    Drag m_drag;
};

}  // namespace gridlane
