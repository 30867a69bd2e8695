// One story's part on one screen: the mentor explains and points, or a character steps in front and speaks.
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

/// All overlays use the layout "TutorialOverlay". The template of an overlay adds its messages, each with the name of
/// what it points at. The Script of its class says in what order things happen:
///
///     "UIShopOverlay": {"m_messages": [{"m_text": "STORY_SHOP"}, {"m_text": "STORY_BUY", "m_target": "BuyButton"}]}
///
///     Routine UIShopOverlay::Script() {
///         AWAIT(Tell(0));
///         AWAIT(AskForTap(1));
///         Complete();
///     }
///
/// The script starts anew each time the overlay is shown, and stops when its parent screen leaves.
class TutorialOverlayBase : public BlurredScreenBase, public ICardDropOverlay {
    DESCRIBE(TutorialOverlayBase, BlurredScreenBase, m_messages, m_guide, m_fullscreenTouchRect, m_dusk, m_fixer,
             m_boss, m_fixerFilename, m_bossFilename, m_tutorialManager, m_matchEngine, OnClicked)
public:
    struct MessageData {
        std::string m_text{};    // a language key
        std::string m_target{};  // a name for GuideTarget
        MEMBERS(MessageData, m_text, m_target)
    };
    struct Character {
        Ref<UILoadedImage> m_image{};
        Ref<Animator> m_message{};
        Ref<Label> m_name{};
        Ref<Label> m_words{};
        MEMBERS(Character, m_image, m_message, m_name, m_words)
    };

    /// None while the overlay isn't shown.
    TutorialStory ActiveStory() const { return m_parentScreen ? m_lastStory : TutorialStory::None; }
    TutorialStory LastStory() const { return m_lastStory; }
    const Ref<ScreenBase>& ParentScreen() const { return m_parentScreen; }
    void SetShownFor(const Ref<ScreenBase>& parent, TutorialStory story);

    /// The language key of the current message; empty between two messages.
    const std::string& Said() const { return m_said; }
    /// True while something appears or disappears, when the overlay takes all touches.
    bool IsBusy() const { return m_said.empty() && m_fullscreenTouchRect->IsActiveSelf(); }
    /// True while it has nothing to say, and leaves the screen to the player.
    bool IsStandingBack() const { return m_said.empty() && !m_fullscreenTouchRect->IsActiveSelf(); }
    const Ref<UIGuide>& Guide() const { return m_guide; }

    int SortingOrder() const override;
    float CameraPlaneDistance() const override { return kDefaultCameraPlaneDistance / 2; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void PerformCardDrop(const std::shared_ptr<CardRecord>& card) override { m_drag.card = card; }

protected:
    static constexpr double kTimeForStars = 2;  // seconds in which nothing covers the result of a match

    enum class Speaker { Fixer, Boss };
    struct Drag {
        bool hasBegun = false;
        bool hasEnded = false;
        std::shared_ptr<CardRecord> card{};  // set once the drag has ended
        Ref<Object> droppedOn{};
    };

    /// An overlay without a class of its own shows all its messages and then completes the story.
    virtual Routine Script();
    void Restart();
    void Complete() const { Route(UIEventCode::Tutorial_CompleteStory, m_lastStory); }
    void UpdateCallback() override;

    // ---- The mentor. A target that is passed in replaces that of the message.
    /// Waits for a tap anywhere.
    Routine Tell(int message, GuideTarget about = {}, std::string words = "");
    /// Waits for a tap on the target, which the screen doesn't get. If the target doesn't appear within a second, a tap
    /// anywhere will do.
    Routine AskForTap(int message, GuideTarget target = {});
    /// For a tap that opens another screen. If that screen doesn't come, the player can tap again.
    void OfferTap(int message, std::function<void()> onTap, GuideTarget target = {});
    /// Waits until a drag has ended, wherever the card was dropped.
    Routine AskForDrag(int message, GuideTarget card, GuideTarget slot);
    /// Waits for any drag. LastDrag then tells how it went.
    Routine AwaitDrag();
    const Drag& LastDrag() const { return m_drag; }
    void ShowMessage(int message, GuideStep step);
    Routine TakeMessageOut();

    // ---- Fixer and boss. If the template names no picture of a boss, the boss of the selected location appears.
    Routine Enter(Speaker who);
    /// Waits for a tap anywhere.
    Routine Speak(Speaker who, std::string key);
    Routine Exit(Speaker who);
    /// Makes the screen behind the characters visible again.
    void LiftDusk();

    /// Hides everything, and blocks all touches.
    void Block();
    /// Hides everything, and lets the player use the screen.
    void StandBack();
    static void SendAnalyticsEvent(const std::string& eventName);

    template <class Screen>
    Screen& Parent() const {
        return dynamic_cast<Screen&>(*m_parentScreen);
    }
    /// Null while the tile is out of view.
    static Ref<SceneObject> TileOf(const UIRecyclingList& list, int index);
    /// Pauses briefly before and after it scrolls.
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
