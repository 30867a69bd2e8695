// A lesson that leads the player over the screens.
#pragma once

#include <optional>

#include "features/onboarding/ftue/ftue_popups.h"
#include "features/onboarding/lessons/ftue_lesson.h"

namespace gridlane {

class UICardDeckGrid;

/// It keeps no count of where the player ought to be. Whenever the screens are at rest it is asked what to show over
/// the one in front, so no stray tap or late animation can get it out of step, and input needn't be locked.
class GuidedLesson : public FtueLesson, public IUIGenericPopupController<FtueGuidePopup> {
public:
    void Start(int lessonOrder, bool isRepeat) override;
    void Update() override;
    void End() override;
    void RefreshUI(FtueGuidePopup& popup) override;

protected:
    using Step = std::optional<GuideStep>;

    /// `guideName` is the template with its texts.
    explicit GuidedLesson(std::string guideName) : m_guideName(std::move(guideName)) {}

    /// None leaves the player alone. It may complete the lesson, or put it off.
    virtual Step StepFor(ScreenBase& front) = 0;
    /// Popups that the lesson has nothing to say about can always be left.
    virtual bool MayGoBack() const { return false; }

    void ShowGuide(GuideStep step);
    void CloseGuide();
    bool IsGuideOpen() const { return static_cast<bool>(m_guide); }

    // ---- Steps that many take
    /// To be read; a tap counts `told` up.
    static GuideStep Tell(int part, GuideTarget about, int& told);
    /// To the garage from wherever its button is. Where there is none the lesson waits for a popup, and is put off on a
    /// screen.
    Step LeadToGarage(int part, const ScreenBase& front);
    Step WaitOrPutOff(const ScreenBase& front);
    /// The garage's cell of a card. None while the grid glides there.
    static Ref<SceneObject> BringIntoView(UICardDeckGrid& grid, const CardRecord& card);

private:
    std::string m_guideName;
    Ref<FtueGuidePopup> m_guide;
    Ref<ScreenBase> m_guidedFront;
    Step m_step;
    bool m_hasTakenBackButton = false;
};

}  // namespace gridlane
