// Reminders of the player's cars.
#include "cards/card_record.h"
#include "cards/new_car_time.h"
#include "contracts/player/i_player_deck_service.h"
#include "features/services/reminders/notification_scheduler.h"
#include "platform/languages/localisation.h"

namespace gridlane {

/// A text about several cars names the maker of one, and counts the others.
class CardNotificationScheduler : public NotificationScheduler {
    DESCRIBE(CardNotificationScheduler, NotificationScheduler, m_bodyForSeveral, m_playerDeck)
protected:
    // The count includes the card that is named. With 3 cards the text for several gets the maker
    // and 2; with 1 card the text of BodyKey gets the maker and 0.
    std::string Body(const CardRecord& card, int64_t count) const {
        return Localisation::LocaliseFormat(count == 1 ? BodyKey() : m_bodyForSeveral,
                                            card.CardData().ManufacturerDisplayName(), count - 1);
    }
    // Filters its own copy of the list, so the deck keeps all its cards.
    CardRecordList KeptCards(std::function<bool(const CardRecord&)> isMeant) const {
        CardRecordList cards = m_playerDeck->KeptCards();
        std::erase_if(cards, [&](const auto& card) { return !isMeant(*card); });
        return cards;
    }

    std::string m_bodyForSeveral;
    Use<IPlayerDeckService> m_playerDeck;
};
DESCRIBED(CardNotificationScheduler)

/// Comes before the first held card is sold. Cards that will be sold soon after that one are counted with it.
class AboutToLoseHeldCardNotificationScheduler : public CardNotificationScheduler {
    DESCRIBE(AboutToLoseHeldCardNotificationScheduler, CardNotificationScheduler, m_aboutToLoseHeldCardThresholdMins)

    std::optional<Reminder> Next(DateTime now) const override {
        const CardRecordList& held = m_playerDeck->HeldCards();
        auto first = std::ranges::min_element(held, {}, &CardRecord::DateTime);
        // The test for the end must come first, because an empty list has no card to read. There
        // is also no reminder if its moment has come or passed: with an offset of 60 minutes, a
        // card that expires at 12:30 gets none at 12:00. Later cards are not tried instead.
        if (first == held.end() || (*first)->DateTime() <= now + Offset() ||
            (*first)->DateTime() == kUntilThePlayerDecides) {
            return std::nullopt;
        }
        DateTime expiry = (*first)->DateTime();
        DateTime soonAfter = expiry + TimeSpan::FromMinutes(m_aboutToLoseHeldCardThresholdMins);
        // With a threshold of 30 minutes and a first expiry at 12:00, a card at 12:20 is counted
        // and one at 12:30 is not. The first card is compared by itself, so that it counts even
        // with a threshold of 0.
        auto count = std::ranges::count_if(
            held, [&](const auto& card) { return card == *first || card->DateTime() < soonAfter; });
        return Reminder{expiry - Offset(), Body(**first, count)};
    }

    int m_aboutToLoseHeldCardThresholdMins = 30;
};
DESCRIBED(AboutToLoseHeldCardNotificationScheduler)

/// Comes when the last fusion has ended.
class FusingHasCompletedNotificationScheduler : public CardNotificationScheduler {
    DESCRIBE(FusingHasCompletedNotificationScheduler, CardNotificationScheduler)

    std::optional<Reminder> Next(DateTime now) const override {
        CardRecordList fusing = KeptCards([now](const CardRecord& card) {
            // A fusion with less than a second left is treated as done, so it is neither announced
            // nor counted.
            return card.FuseRequested() && card.FuseCompletesAtDateTime() - now >= TimeSpan::FromSeconds(1);
        });
        if (fusing.empty()) {
            return std::nullopt;
        }
        // The list isn't empty here, so there is an element to read. The text names the card that
        // finishes last, and the others are counted with it.
        const CardRecord& last = **std::ranges::max_element(fusing, {}, &CardRecord::FuseCompletesAtDateTime);
        return Reminder{last.FuseCompletesAtDateTime(), Body(last, std::ssize(fusing))};
    }
};
DESCRIBED(FusingHasCompletedNotificationScheduler)

/// Comes when the first service has ended.
class CardServiceFinishedNotificationScheduler : public CardNotificationScheduler {
    DESCRIBE(CardServiceFinishedNotificationScheduler, CardNotificationScheduler)

    std::optional<Reminder> Next(DateTime) const override {
        // KeptCards takes a std::function, which can call a member function on the card it is
        // given.
        CardRecordList serviced = KeptCards(&CardRecord::RequiresService);
        if (serviced.empty()) {
            return std::nullopt;
        }
        const CardRecord& first = **std::ranges::min_element(serviced, {}, &CardRecord::ServiceCompletesAtDateTime);
        // The count is fixed at 1, so the text is about the first card alone, however many are
        // being serviced.
        return Reminder{first.ServiceCompletesAtDateTime(), Body(first, 1)};
    }
};
DESCRIBED(CardServiceFinishedNotificationScheduler)

}  // namespace gridlane
