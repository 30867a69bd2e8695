// The reminder of the daily gift.
#include "contracts/game/game.h"
#include "features/progression/daily_gift/daily_reward_manager.h"
#include "features/services/reminders/notification_scheduler.h"

namespace gridlane {

class DailyRewardAvailableNotificationScheduler : public NotificationScheduler {
    DESCRIBE(DailyRewardAvailableNotificationScheduler, NotificationScheduler)

    std::optional<Reminder> Next(DateTime now) const override {
        Ref<DailyRewardManager> gifts = Game::DailyRewardManager();
        // The gift manager gives a wait, not a date, so it is added to `now`. With no manager
        // there is no reminder, and PlainReminder drops a gift that is ready within a second.
        return gifts ? PlainReminder(now + gifts->TimeToNextGift(), now) : std::nullopt;
    }
};
DESCRIBED(DailyRewardAvailableNotificationScheduler)

}  // namespace gridlane
