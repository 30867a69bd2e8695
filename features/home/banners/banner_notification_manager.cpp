// Banners wait in a queue. They are shown one at a time, on screens where the player has time to read them. As they
// cover the screen's title, it can be read for a while between two of them.
#include <algorithm>
#include <deque>

#include "contracts/game/game.h"
#include "contracts/game/i_game_part.h"
#include "contracts/game/module_table.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/home/banners/ui_banner_notification_screen.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

namespace {

class BannerNotificationManager final : public Component, public IBannerNotificationService, public IGamePart {
    DESCRIBE(BannerNotificationManager, Component, m_screenManager, m_playerOffers, m_ftueManager, m_interruptions)
public:
    void EnqueueBannerNotification(BannerNotificationConfig config) override {
        if (FeatureSetManager::BannerNotifications()) {
            DropOlderNews(config);
            m_pendingBannerQueue.push_back(std::move(config));
        }
    }
    void ForgetPlayer() override {
        m_pendingBannerQueue.clear();
        if (m_screen) {
            m_screen->Banner().ForceTransitionOut();  // otherwise it would be put off, and the next player would see it
        }
    }

protected:
    void OnCreated() override {
        m_subscription = EventRouter::Global().Subscribe(this, {UIEventCode::Screen_Loaded},
                                                         &BannerNotificationManager::OnScreenLoaded);
    }

    void OnFrame() override {
        std::erase_if(m_pendingBannerQueue, &BannerNotificationManager::IsOutdated);
        if (m_screen && IsOutdated(m_currentConfig)) {
            m_screen->Banner().ForceTransitionOut();
        } else if (m_screen && IsBannerOpen() && !MayBannersBeSeen()) {
            PutOffBanner();
        }
        m_titleSeconds = m_screen && m_screen->CanFireBannerNotification() ? m_titleSeconds + Clock::FrameTime() : 0;
        if (m_screen && !m_pendingBannerQueue.empty() && FeatureSetManager::BannerNotifications() &&
            CanDisplayBanners()) {
            m_currentConfig = std::move(m_pendingBannerQueue.front());
            m_pendingBannerQueue.pop_front();
            CatchUp(m_currentConfig);
            m_screen->ConfigureAndFireBannerNotification(m_currentConfig);
        }
    }

private:
    static constexpr float kTitleSeconds = 3;

    static bool IsOutdated(const BannerNotificationConfig& config) { return config.IsOutdated && config.IsOutdated(); }

    static void CatchUp(BannerNotificationConfig& config) {
        if (config.LatestProgress) {
            int latest = std::min(config.LatestProgress(), config.Target);
            config.ProgressFinish = std::max(config.ProgressFinish, latest);
        }
    }

    /// A goal that moves on while its banner waits is told once, with all the progress since the player last heard.
    void DropOlderNews(BannerNotificationConfig& news) {
        auto isSameGoal = [&news](const BannerNotificationConfig& older) {
            return news.Target != -1 && older.Target == news.Target && older.Message == news.Message &&
                   older.LocalisedSourceString == news.LocalisedSourceString;
        };
        auto older = std::ranges::find_if(m_pendingBannerQueue, isSameGoal);
        if (older == m_pendingBannerQueue.end()) {
            return;
        }
        int start = std::min(older->ProgressStart, news.ProgressStart);
        if (older->ProgressFinish > news.ProgressFinish) {
            news = std::move(*older);  // a banner that was put off comes back after newer news
        }
        news.ProgressStart = start;
        m_pendingBannerQueue.erase(older);
    }

    void OnScreenLoaded(ScreenBase& loaded) {
        if (auto* screen = loaded.As<UIBannerNotificationScreen>()) {
            m_screen = screen;
            m_subscription = EventRouter::Global().Subscribe(this, {UIEventCode::Screen_HasTransitionedIn},
                                                             &BannerNotificationManager::OnScreenHasTransitionedIn);
        }
    }

    void OnScreenHasTransitionedIn(ScreenBase& screen) {
        m_topScreenSupportsBannersFlag = screen.SupportsBannerNotifications();
        m_titleSeconds = kTitleSeconds;
    }

    bool IsBannerOpen() const {
        using enum UIBannerNotification::BannerState;
        return m_screen->Banner().State() == TransitionIn || m_screen->Banner().State() == Display;
    }

    /// Not while a popup is open that can't be left, even if another lies on it: a banner's button would lead away from
    /// prizes that the player hasn't seen yet.
    bool MayBannersBeSeen() const {
        auto mustStay = [](const Ref<PopupBase>& popup) { return popup && !popup->MayBeLeft(); };
        return m_topScreenSupportsBannersFlag && m_interruptions->MayInterrupt(Interruption::Banner) &&
               std::ranges::none_of(m_screenManager->PopupsOpen(), mustStay);
    }

    /// Closes the present banner, and queues it again. It isn't reported a second time.
    void PutOffBanner() {
        m_currentConfig.BannerViewedAnalytic = nullptr;
        EnqueueBannerNotification(std::exchange(m_currentConfig, {}));
        m_screen->Banner().ForceTransitionOut();
    }

    /// A match is decided before the player watches it. The screens of a match allow no banners, because these could
    /// give away the result.
    bool CanDisplayBanners() const {
        Ref<ScreenBase> top = m_screenManager->TopScreen();
        bool showsResult =
            top.As<UICardAwardScreen>() || top.As<UIChallengeResultsScreen>() || top.As<UIChallengeExitMatchScreen>();
        return m_playerOffers->CanOffersBeDisplayed() && MayBannersBeSeen() && !showsResult &&
               m_ftueManager->IsTutorialFlagLessonComplete(IFtueManager::LessonIdUnlockingBanners) &&
               m_titleSeconds >= kTitleSeconds && top && top->SupportsBannerNotifications();
    }

    Use<IScreenManager> m_screenManager;
    Use<IPlayerOfferService> m_playerOffers;
    Use<IFtueManager> m_ftueManager;
    Use<IInterruptions> m_interruptions;

    RouterSubscription m_subscription;
    Ref<UIBannerNotificationScreen> m_screen;  // null until it has loaded
    std::deque<BannerNotificationConfig> m_pendingBannerQueue;
    BannerNotificationConfig m_currentConfig;
    bool m_topScreenSupportsBannersFlag = false;
    float m_titleSeconds = kTitleSeconds;  // for how long no banner has covered it
};
DESCRIBED(BannerNotificationManager)

const bool s_registered = ModuleTable::Register<BannerNotificationManager>();

}  // namespace

}  // namespace gridlane
