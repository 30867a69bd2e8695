// Reminders of the challenges, for a player whose level has unlocked them.
#include "contracts/game/game.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "features/services/reminders/notification_scheduler.h"
#include "match/ladders/ladder_gl.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

// Shares the unlock check and the search over ladders. The starting and finishing reminders differ
// only in the date they pass to Before, while the one for tickets uses AreUnlocked and its own
// condition.
class LadderNotificationScheduler : public NotificationScheduler {
    DESCRIBE(LadderNotificationScheduler, NotificationScheduler, m_ladderModeManager, m_playerLevelService)
protected:
    bool AreUnlocked() const {
        // The manager is tested first, so after a true result callers may use m_ladderModeManager
        // without another check. A level equal to the required one is enough.
        return m_ladderModeManager &&
               m_playerLevelService->Level() >= Game::PlayerDefaultUserProfile()->DefaultUserProfile().LadderUnlockRQ();
    }
    /// The earliest reminder for any ladder that the player may enter. Each is due shortly before `moment`, such as the
    /// ladder's end.
    std::optional<Reminder> Before(DateTime LadderData::* moment, DateTime now) const {
        std::optional<Reminder> first;
        if (AreUnlocked()) {
            for (const auto& ladder : m_ladderModeManager->Ladders()) {
                if (m_ladderModeManager->IsEligibleForLadder(ladder->Id())) {
                    // `moment` is a pointer to a member, so the same loop reads either the start
                    // or the end of each ladder. With an offset of 3600 seconds, an end at 20:00
                    // gives 19:00, which KeepEarlier takes only if it is still ahead and sooner
                    // than the best so far.
                    KeepEarlier(first, ladder->m_ladderData.*moment - Offset(), ladder->m_ladderData.m_name, now);
                }
            }
        }
        return first;
    }

    Use<ILadderModeManager> m_ladderModeManager;

private:
    Use<IPlayerLevelService> m_playerLevelService;
};
DESCRIBED(LadderNotificationScheduler)

class LadderStartingSoonNotificationsScheduler : public LadderNotificationScheduler {
    DESCRIBE(LadderStartingSoonNotificationsScheduler, LadderNotificationScheduler)
    std::optional<Reminder> Next(DateTime now) const override { return Before(&LadderData::m_startDateTime, now); }
};
DESCRIBED(LadderStartingSoonNotificationsScheduler)

class LadderFinishingSoonNotificationsScheduler : public LadderNotificationScheduler {
    DESCRIBE(LadderFinishingSoonNotificationsScheduler, LadderNotificationScheduler)
    std::optional<Reminder> Next(DateTime now) const override { return Before(&LadderData::m_endDateTime, now); }
};
DESCRIBED(LadderFinishingSoonNotificationsScheduler)

class LadderTicketsFullNotificationsScheduler : public LadderNotificationScheduler {
    DESCRIBE(LadderTicketsFullNotificationsScheduler, LadderNotificationScheduler)
    std::optional<Reminder> Next(DateTime now) const override {
        auto hasUsedAttempts = [](const auto& ladder) {
            // A ladder counts only if it has been played and has fewer attempts left than its
            // maximum: 3 of 5 counts, 5 of 5 doesn't.
            return ladder->m_playerData.HasPlayedBefore() &&
                   ladder->m_playerData.m_numAttempts < ladder->m_ladderData.m_maxAttempts;
        };
        // AreUnlocked must stay on the left, as it guards the use of the manager on the right.
        bool isAwaited = AreUnlocked() && std::ranges::any_of(m_ladderModeManager->Ladders(), hasUsedAttempts);
        // The refresh date is asked of the manager and not of a ladder, so one ladder with used
        // attempts is enough and the search can stop there.
        return isAwaited ? PlainReminder(m_ladderModeManager->NextAttemptsRefreshDateTime(), now) : std::nullopt;
    }
};
DESCRIBED(LadderTicketsFullNotificationsScheduler)

}  // namespace gridlane
