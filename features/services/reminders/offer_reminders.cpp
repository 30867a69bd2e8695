// Reminders of the store's offers and locked boxes.
#include "features/services/reminders/notification_scheduler.h"
#include "features/store/offers/player_offers.h"
#include "platform/languages/localisation.h"

namespace gridlane {

// Collects the dates on which offers end, for the subclasses to search. Boxes and other offers are
// kept apart because the end of a box is good news and that of an offer is a loss.
class OfferNotificationScheduler : public NotificationScheduler {
    DESCRIBE(OfferNotificationScheduler, NotificationScheduler, m_offers)
protected:
    enum class Kind { Boxes, Others };

    /// When the offers that the player can see end, the earliest first. A locked box ends when it opens.
    std::multiset<DateTime> EndsOf(Kind kind) const {
        // A multiset, since two boxes that open at the same moment must count as two.
        std::multiset<DateTime> ends;
        // Having no list of offers is treated like an empty one.
        for (const auto& offer : m_offers->AvailableOffers().value_or(OfferList())) {
            // Comparing the two conditions lets one test serve both kinds: boxes pass for Boxes,
            // and whatever isn't a box passes for Others.
            if ((offer->OfferType == OfferData::Type::LockBox) == (kind == Kind::Boxes)) {
                ends.insert(offer->EndFor(m_offers->GetOfferReceipt(*offer).get()));
            }
        }
        return ends;
    }

    Use<PlayerOffers> m_offers;
};
DESCRIBED(OfferNotificationScheduler)

class AboutToLoseOfferNotificationsScheduler : public OfferNotificationScheduler {
    DESCRIBE(AboutToLoseOfferNotificationsScheduler, OfferNotificationScheduler)

    std::optional<Reminder> Next(DateTime now) const override {
        std::multiset<DateTime> ends = EndsOf(Kind::Others);
        // Skips the offers whose reminder would already be past. With an offset of an hour at
        // 12:00, an end at 12:30 is passed over and one at 15:00 gives a reminder at 14:00.
        auto end = ends.upper_bound(now + Offset());
        return end == ends.end() ? std::nullopt : PlainReminder(*end - Offset(), now);
    }
};
DESCRIBED(AboutToLoseOfferNotificationsScheduler)

/// Comes when the last box opens. If all are open already, it comes after a fixed delay.
class LockedBoxReadyToOpenNotificationScheduler : public OfferNotificationScheduler {
    DESCRIBE(LockedBoxReadyToOpenNotificationScheduler, OfferNotificationScheduler, m_bodyForSeveral)

    std::optional<Reminder> Next(DateTime now) const override {
        std::multiset<DateTime> openings = EndsOf(Kind::Boxes);
        if (openings.empty()) {
            return std::nullopt;
        }
        // Counts the boxes that open after `now`. For openings at 10:00, 14:00 and 16:00, at 12:00
        // two are locked, so the text for several is used and the reminder comes at 16:00.
        auto locked = std::distance(openings.upper_bound(now), openings.end());
        // When none is locked, the text speaks of all the open boxes instead.
        auto counted = locked > 0 ? locked : std::ssize(openings);
        return Reminder{locked > 0 ? *openings.rbegin() : now + Offset(),
                        Localisation::Localise(counted == 1 ? BodyKey() : m_bodyForSeveral)};
    }

    std::string m_bodyForSeveral;
};
DESCRIBED(LockedBoxReadyToOpenNotificationScheduler)

/// Comes only for offers whose priority is high enough.
class OfferStartedNotificationScheduler : public OfferNotificationScheduler {
    DESCRIBE(OfferStartedNotificationScheduler, OfferNotificationScheduler, m_priorityThreshold)

    std::optional<Reminder> Next(DateTime now) const override {
        // Only the next start matters, so equal dates may merge.
        std::set<DateTime> starts;
        for (const auto& offer : m_offers->AllOffers()) {
            if (m_offers->CanOfferBeClaimedFuture(*offer) && !offer->IsKilled &&
                offer->Priority >= m_priorityThreshold) {
                starts.insert(offer->StartDateTime);
            }
        }
        // Offers that have already started are passed over, including one that starts exactly now.
        auto start = starts.upper_bound(now);
        return start == starts.end() ? std::nullopt : PlainReminder(*start, now);
    }

    int m_priorityThreshold = 15000;
};
DESCRIBED(OfferStartedNotificationScheduler)

}  // namespace gridlane
