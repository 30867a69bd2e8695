// The reminder of the gold that videos have earned.
#include "contracts/game/game.h"
#include "features/services/reminders/notification_scheduler.h"
#include "player/player.h"
#include "player/player_ads.h"

namespace gridlane {

class AdBonusAvailableNotificationScheduler : public NotificationScheduler {
    DESCRIBE(AdBonusAvailableNotificationScheduler, NotificationScheduler)

    std::optional<Reminder> Next(DateTime now) const override {
        Ref<PlayerAds> ads = Game::Player()->Owner().Find<PlayerAds>();
        // There is no reminder without PlayerAds or while a pip is unfilled. Otherwise it comes
        // when BonusAvailable says, unless that is past or less than a second away.
        return ads && ads->AreAllPipsFilled() ? PlainReminder(ads->BonusAvailable(), now) : std::nullopt;
    }
};
DESCRIBED(AdBonusAvailableNotificationScheduler)

}  // namespace gridlane
