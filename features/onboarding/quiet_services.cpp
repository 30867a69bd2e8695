// What the game does until lessons exist: every story is told, nothing is locked.
#include "contracts/game/module_table.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/i_back_button_service.h"
#include "engine/scene/routine.h"

namespace gridlane {
namespace {

class QuietTutorialManager final : public Object, public ITutorialManager {
public:
    bool IsStoryNone(TutorialStory) const override { return false; }
    bool IsStoryStarted(TutorialStory) const override { return false; }
    bool IsStoryCompleted(TutorialStory) const override { return true; }
    void ClearAllCachedStories() override {}
    Routine CompleteStory(TutorialStory) override { co_return; }
    bool HasReceivedDataFromServer() const override { return true; }
    Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const override { return nullptr; }
    Ref<PopupBase> ActiveParentPopup() const override { return nullptr; }
    bool IsAndroidBackButtonAvailable() const override { return true; }
};

class QuietFtueManager final : public Object, public IFtueManager {
public:
    void OnLessonStartConditionFullfilled(const std::shared_ptr<FtueLesson>&) override {}
    void OnLessonCompleted(const std::shared_ptr<FtueLesson>&) override {}
    void SetFtueData(const std::shared_ptr<FtueData>&) override {}
    std::shared_ptr<FtueLesson> GetNavigationData(const std::string&) const override { return nullptr; }
    bool IsLessonComplete(const std::string&) const override { return true; }
    bool IsTutorialFlagLessonComplete(const std::string&) const override { return true; }
    bool IsCampaignMatchLocked(int, std::string&) const override { return false; }
    bool IsCampaignLocationLocked(const LocationData&) const override { return false; }
    bool IsLessonLocked(const std::string&, std::string&) const override { return false; }
    std::shared_ptr<FtueMatchData> GetMatchData(const FtueLessonData&) const override { return nullptr; }
    std::shared_ptr<FtueMatchData> GetCurrentCampaignMatchData() const override { return nullptr; }
    float GetCampaignProgress() const override { return 1; }
    bool IsMultiplayerUnlocked() const override { return true; }
    bool IsUsingNewFtue() const override { return false; }
    bool HasFtuePath() const override { return false; }
    bool IsLessonInProgress() const override { return false; }
};

class QuietBackButton final : public Object, public IBackButtonService {
public:
    void SetActive(bool active) override { m_active = active; }
    bool IsActive() const override { return m_active; }

private:
    bool m_active = true;
};

const bool s_registered = ModuleTable::StandIn<QuietTutorialManager>() && ModuleTable::StandIn<QuietFtueManager>() &&
                          ModuleTable::StandIn<QuietBackButton>();

}  // namespace
}  // namespace gridlane
