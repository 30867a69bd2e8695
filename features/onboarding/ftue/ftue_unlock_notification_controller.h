// Lessons unlock matches of the campaign, and matches unlock lessons. This tells the player when that happens, explains
// what is still locked, and offers to lead there.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/events/event_router.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CampaignList;
class FtueLesson;
class FtueManager;
class IScreenManager;
class ISinglePlayerMatchHistoryService;
class LocationData;
class UIYesNoPopup;

/// What there is to offer follows from the player's progress, so a restart loses nothing. An offer comes at a quiet
/// moment, on a list of matches without a popup, and once in each run until it is taken up or declined.
class FtueUnlockNotificationController : public Object, public IUIGenericPopupController<UIYesNoPopup> {
    DESCRIBE(FtueUnlockNotificationController, Object, m_screenManager, m_matchHistoryService, m_campaignList)
public:
    explicit FtueUnlockNotificationController(FtueManager& manager);

    void RefreshUI(UIYesNoPopup& popup) override;

private:
    /// A question to the player. "Yes" leads to that location of the campaign or, without one, to the driving school.
    struct Offer {
        std::string text{};
        const LocationData* location = nullptr;
        std::shared_ptr<FtueLesson> lesson{};  // its match opens at once
        std::string news{};                    // names what has opened; empty in the answer to a tap
    };

    /// What the lessons and the campaign have opened for each other last. None if the player doesn't want to go there.
    std::optional<Offer> News() const;
    std::optional<Offer> LastOpened() const;
    bool IsToBeWon(int match) const;
    void OnTryOpenLockedLesson(std::string lessonId);
    void OnTryOpenLockedCampaignMatch(std::string reason);
    /// None unless a match of the campaign is all that the lesson still waits for. Without this question, a player who
    /// has put the campaign off would face a school in which every lesson is locked.
    std::optional<Offer> WayToMissingMatch(const FtueLesson& lesson) const;

    bool IsOnListOfMatches() const;
    void TryShowNews();
    void ShowNews();
    void Show(Offer offer);
    static void Accept(const Offer& offer, FtueManager& manager);
    /// The location of a campaign match, counted from 0; the one before it if the player hasn't come so far.
    const LocationData* GetTargetUnlockLocation(int matchIndex) const;

    Ref<FtueManager> m_ftueManager;
    Use<IScreenManager> m_screenManager;
    Use<ISinglePlayerMatchHistoryService> m_matchHistoryService;
    Use<CampaignList> m_campaignList;
    Subscriptions m_eventSubscriptions;
    Offer m_shownOffer;
    std::string m_lastNews;  // of this run
};

}  // namespace gridlane
