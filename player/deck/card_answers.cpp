/*
 * Checks that an event or an answer really carries a card, and logs the class and method concerned
 * when it doesn't. Callers only have to test the result and stop.
 */
#include "player/deck/card_answers.h"

#include "cards/i_card_view.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

namespace {

void LogFault(const Component& component, std::string_view method, std::string_view fault) {
    DebugUtils::LogError(&component, fmt::format("{}:{} {}", component.Class().name, method, fault), method);
}

}  // namespace

std::shared_ptr<CardRecord> CardOfEvent(const Component& listener, const Param& parameter, std::string_view handler) {
    std::shared_ptr<CardRecord> card = ICardView::CardOf(parameter);
    if (!card) {
        // Tells two faults apart: a view that has no card, and a parameter that is neither a view
        // nor a card.
        LogFault(
            listener, handler,
            parameter.As<ICardView>() ? "received a null CardRecord!" : "expected to receive a UICard or CardRecord!");
    }
    return card;
}

bool HasCard(const Component& asker, const std::shared_ptr<CardRecordDto>& card, std::string_view request,
             std::string_view key) {
    if (!card) {
        LogFault(asker, request, fmt::format("- did not receive the response key: {}", key));
    }
    return card != nullptr;
}

}  // namespace gridlane
