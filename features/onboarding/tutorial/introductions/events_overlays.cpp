/*
 * Leads from the home screen through the list of events to the page of one event. The home overlay
 * requests the mode selection, the list overlay requests entry to the chosen event, and the page
 * overlay explains it and opens the popup of a prize card. A separate overlay speaks on that
 * popup, and the page's script resumes when the popup's callback reports that it was closed. The
 * home overlay leaves the story open; the list overlay completes it only if its script gets past
 * the request to enter, and the page overlay after the play tap.
 */
#include "features/onboarding/tutorial/introductions/events_overlays.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "engine/assets/assets.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/events/event_manager.h"
#include "features/events/page/ui_event_match_screen.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/events/event_gl.h"
#include "platform/haptics.h"
#include "platform/variables/game_mode_enum.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UIHomeScreenEventTutorialOverlay)
DESCRIBED(UIEventSelectScreenTutorialOverlay)
DESCRIBED(UIEventScreenTutorialOverlay)
DESCRIBED(UIEventPrizePopupTutorialOverlay)

namespace {

std::shared_ptr<EventGL> GetFirstValidEligibleEventGL() {
    const EventManager& manager = *Game::EventManager();
    std::vector<std::shared_ptr<EventGL>> events = manager.Events();
    std::erase_if(events, [&manager](const auto& event) {
        return !manager.IsEligibleForEvent(event->m_eventData.m_eventId) || !event->IsRunning(Game::ServerTime());
    });
    auto end = [](const auto& event) { return event->m_eventData.m_endDateTime; };
    // The test for an empty list is needed because std::ranges::min requires at least one element.
    // Of two events that end at 12:00 and 18:00, the one ending at 12:00 is returned.
    return events.empty() ? nullptr : std::ranges::min(events, {}, end);
}

}  // namespace

Routine UIHomeScreenEventTutorialOverlay::Script() {
    enum { kAfterLessons, kAfterStories, kTapEvents };
    if (!Game::EventManager()->HasUnlockedEvents()) {
        // With no event unlocked the overlay withdraws without completing the story.
        StandBack();
        co_return;
    }
    SendAnalyticsEvent("Flow.Events.Start");
    AWAIT(Tell(Game::Find<IFtueManager>()->IsUsingNewFtue() ? kAfterLessons : kAfterStories));
    OfferTap(kTapEvents, [] {
        Haptics::Play(HapticFeedback::LightImpact);
        Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreen);
    });
}

Routine UIEventSelectScreenTutorialOverlay::Script() {
    enum { kTheList, kThisOne };
    SendAnalyticsEvent("Flow.Events.Carousel");
    AWAIT(Tell(kTheList));
    if (std::shared_ptr<EventGL> event = GetFirstValidEligibleEventGL()) {
        SendAnalyticsEvent("Flow.Event.Open");
        Block();
        Ref<UIRecyclingList> list = ParentScreen()->Owner().FindBelow<UIRecyclingList>(Inactive::Skip);
        int index = 0;
        // Stops at the last entry even without a match: in a list of four that lacks the event,
        // index ends at 3, so the index stays within the list.
        while (index + 1 < list->GridDataSource().Count() &&
               list->GridDataSource()[index].As<EventGL>() != event.get()) {
            ++index;
        }
        list->ScrollToObject(list->GridDataSource()[index]);
        // The tile is looked up only once the list is at rest, because scrolling can change which
        // tiles show which entries.
        AWAIT(Until([list] { return !list->IsScrollingToObject(); }));
        AWAIT(AskForTap(kThisOne, TileOf(*list, index)));
    }
    // Asked again because time has passed during the guidance: the event may have ended, and then
    // the next one to end is entered, or the story just completes.
    if (std::shared_ptr<EventGL> event = GetFirstValidEligibleEventGL()) {
        auto mode = Assets::Get<GameModeEnum>(EventManager::kGameMode);
        mode->CurrentMatchGUID = event->m_eventData.m_eventId;
        Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
        AWAIT(Tell(kThisOne));  // the script goes on only if the event doesn't open
    }
    Complete();
}

Routine UIEventScreenTutorialOverlay::Script() {
    enum { kLeaderboard, kPrizes, kPrizeCars, kRules, kCriteria, kPlay };
    SendAnalyticsEvent("Flow.Events.Prizes");
    for (int message : {kLeaderboard, kPrizes, kPrizeCars}) {
        AWAIT(Tell(message));
    }
    Block();
    // Reset for each run. Left true from an earlier one, it would let the wait below pass while
    // the popup is still open.
    m_isPrizeCardClosed = false;
    m_screenManager->Open<UICardInfoPopup>(
        std::make_shared<CardRecord>(*Game::CardList()->GetEntryByGuid(m_prizeCardGuid)), nullptr,
        WhileAlive(this, [this] { m_isPrizeCardClosed = true; }));
    AWAIT(Until([this] { return m_isPrizeCardClosed; }));
    SendAnalyticsEvent("Flow.Events.Renown");
    std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent();
    // Without a selected event the general rules are told; the null check has to precede the
    // dereference.
    AWAIT(Tell(event && MatchEligibilityUtils::IsFlexibleCriteria(*event) ? kCriteria : kRules));
    AWAIT(AskForTap(kPlay));
    SendAnalyticsEvent("Flow.Events.End");
    Complete();
    Route(UIEventCode::EventsFTUEComplete);
}

Routine UIEventPrizePopupTutorialOverlay::Script() {
    // The message belongs to the prize card opened from the event page. With another screen on
    // top, the popup stays open and the overlay only withdraws.
    if (m_screenManager->TopScreen().As<UIEventMatchScreen>()) {
        AWAIT(Tell(0));
        Parent<PopupBase>().ClosePopup();
    }
    StandBack();
}

}  // namespace gridlane
