// Lessons unlock matches of the campaign, and matches unlock lessons. This tells the player when that happens, explains
// what is still locked, and offers to lead there.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/events/router_subscription.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CampaignList;
class FtueLesson;
class FtueManager;
class IScreenManager;
class ISinglePlayerMatchHistoryService;
class LocationData;
class UIYesNoPopup;

/// An offer waits for a quiet moment: the player looks at a list of matches, without a popup and without a running
/// lesson.
class FtueUnlockNotificationController : public Object, public IUIGenericPopupController<UIYesNoPopup> {
    DESCRIBE(FtueUnlockNotificationController, Object, m_screenManager, m_matchHistoryService, m_campaignList)
public:
    explicit FtueUnlockNotificationController(FtueManager& manager);

    void RefreshUI(UIYesNoPopup& popup) override;

private:
    /// A question to the player. "Yes" leads to that location of the campaign or, when there is none, into the driving
    /// school.
    struct Offer {
        std::string text{};
        const LocationData* location = nullptr;
        std::shared_ptr<FtueLesson> lesson{};  // its match opens at once
    };

    void OnLessonCompleted(const Param& lesson);
    void OnCampaignMatchWon(const Param& match);
    void OnTryOpenLockedLesson(std::string lessonId);
    void OnTryOpenLockedCampaignMatch(std::string reason);

    bool CanSwitchGameMode() const;
    void TryShowWaitingOffer();
    void Show(Offer offer);
    static void Accept(const Offer& offer, FtueManager& manager);
    /// The location of a campaign match, counted from 0. If the player hasn't reached that location yet, the one before
    /// it.
    const LocationData* GetTargetUnlockLocation(int matchIndex) const;

    Ref<FtueManager> m_ftueManager;
    Use<IScreenManager> m_screenManager;
    Use<ISinglePlayerMatchHistoryService> m_matchHistoryService;
    Use<CampaignList> m_campaignList;
    std::vector<RouterSubscription> m_eventSubscriptions;
    std::optional<Offer> m_waitingOffer;
    Offer m_shownOffer;
};

}  // namespace gridlane
