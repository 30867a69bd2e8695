// Records the events by which the game learns of changes to the player's figures.
#pragma once

#include <string>
#include <vector>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_payload.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/currency_event.h"
#include "foundation/events/event_router.h"

namespace gridlane {

// Hears events from its construction on, so create it before the steps whose events are to be
// checked.
class HeardPlayerEvents : public Object {
public:
    /// The events since the last call, in their order: "LevelSet 105", "Cash 5500 by 500", "Given 500 Cash".
    std::vector<std::string> Take() { return std::exchange(m_lines, {}); }

private:
    void OnEvent(EnumValue code, const Param& parameter) {
        std::string name = ToText(code);
        // Keeps what follows the first underscore behind the dot:
        // "GameEventCode.PlayerLevel_LevelSet" becomes "LevelSet". A name without an underscore
        // stays whole, as npos + 1 is 0.
        name = name.substr(name.find('_', name.find('.') + 1) + 1);
        // A change of balance is listed under its currency instead of the event's name.
        if (const auto* change = parameter.As<CurrencyChangeEventData>()) {
            m_lines.push_back(
                fmt::format("{} {} by {}", change->TypeAsString(), change->newBalance, change->balanceChange));
        } else if (const auto* payload = parameter.As<AnalyticsPayload>()) {
            // Both members are dereferenced unchecked, so each analytics event subscribed to below
            // has to carry them.
            m_lines.push_back(fmt::format("{} {} {}", name, *payload->Find("Amount"), *payload->Find("CurrencyType")));
        } else {
            m_lines.push_back(parameter ? name + " " + parameter.ToString() : name);
        }
    }

    std::vector<std::string> m_lines;
    // Declared after m_lines, so the list exists before the first event can arrive and is
    // destroyed only after the subscription.
    RouterSubscription m_subscription = EventRouter::Global().Subscribe(
        this,
        {GameEventCode::PlayerLevel_LevelChanged, GameEventCode::PlayerLevel_LevelSet,
         GameEventCode::PlayerLevel_XPChanged, GameEventCode::PlayerLevel_EloScoreChanged,
         GameEventCode::PlayerDeck_SetNumFreeSlots, GameEventCode::Network_ReceivedCohorts,
         CurrencyEvent::BalanceChanged, AnalyticsEventCode::Currency_Given, AnalyticsEventCode::Currency_Spent},
        &HeardPlayerEvents::OnEvent);
};

}  // namespace gridlane
