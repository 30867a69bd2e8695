// A lesson that leads the player from screen to screen with a guide.
#pragma once

#include <optional>
#include <variant>

#include "features/onboarding/ftue/ftue_popups.h"
#include "features/onboarding/lessons/ftue_lesson.h"

namespace gridlane {

class UICardDeckGrid;

/// The lesson doesn't count how far the player has come. Whenever the screens are at rest, StepFor says what to do
/// about the one in front, and Update does it. So no stray tap or late animation can confuse it, and input needn't be
/// locked.
class GuidedLesson : public FtueLesson, public IUIGenericPopupController<FtueGuidePopup> {
public:
    void Start(int lessonOrder, bool isRepeat) override;
    void Update() override;
    void End() override;
    void RefreshUI(FtueGuidePopup& popup) override;

protected:
    enum class Act { Wait, PutOff, Complete };
    /// What to do next: show the player something, one of these acts, or something that only this lesson does.
    using Step = std::variant<Act, GuideStep, std::function<void()>>;

    /// `guideName` is the template of its guide.
    explicit GuidedLesson(std::string guideName) : m_guideName(std::move(guideName)) {}

    /// Asked again and again, so it changes nothing but what the screen has in view.
    virtual Step StepFor(ScreenBase& front) = 0;
    /// Whether the player may go back from a screen for which there is no step. A popup can always be left then.
    virtual bool MayGoBack() const { return false; }

    void ShowGuide(GuideStep step);
    void CloseGuide();
    bool IsGuideOpen() const { return static_cast<bool>(m_guide); }

    // ---- Steps that many take
    /// A message for the player to read. Tapping it away adds one to `told`.
    GuideStep Tell(std::string text, GuideTarget about, int& told);
    /// Points the way to the garage from any screen with a button for it. On a screen without one the lesson is put
    /// off, but while a popup is open it waits.
    static Step LeadToGarage(std::string text, const ScreenBase& front);
    static Step WaitOrPutOff(const ScreenBase& front);
    /// Scrolls to a card in the garage and returns its cell. Null while the grid is still moving.
    static Ref<SceneObject> BringIntoView(UICardDeckGrid& grid, const CardRecord& card);

private:
    void Do(const Step& step);

    std::string m_guideName;
    Ref<FtueGuidePopup> m_guide;
    Ref<ScreenBase> m_guidedFront;
    std::optional<GuideStep> m_step;  // what the guide shows
    bool m_hasTakenBackButton = false;
};

}  // namespace gridlane
