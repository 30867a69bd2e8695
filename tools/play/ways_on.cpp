/*
 * Turns a sight of the screen into the taps and drags worth trying next. A guide comes first: if
 * its target is in sight, WaysOn returns that one touch and nothing else. Otherwise it gathers
 * drags of cards onto open slots, then taps on buttons from a fixed list of names. The list may
 * come back empty, and its places are pixels, so they hold only for the sight they were taken
 * from.
 */
#include "tools/play/ways_on.h"

#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/match_flow/picking/ui_challenge_card_slot.h"
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"
#include "features/onboarding/ftue/ftue_popups.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "tools/play/features/stories.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

namespace {

using Things = std::vector<const Thing*>;

// clang-format off
constexpr std::string_view kButtonsThatLeadOn[] = {
    "Agree", "AutoFill", "Campaign", "Challenges", "Claim", "Continue", "Events", "Face", "GoButton", "Join", "Place",
    "Play", "PlayButton", "PlayThisRound", "SinglePlayerModeSelectButton", "SkipElement", "Start", "TapCatcher", "Tile", "Yes"};
// clang-format on

const GuideStep* StepOfGuide() {
    if (!Game::Exists() || !Game::TutorialManager()) {  // the game is still starting
        return nullptr;
    }
    // A leading overlay goes before a popup, which is asked only when no overlay leads.
    if (Ref<TutorialOverlayBase> overlay = LeadingOverlay()) {
        return &overlay->Guide()->Step();
    }
    const auto* popup = Game::Find<IScreenManager>()->TopPopup().As<FtueGuidePopup>();
    return popup ? &popup->Guide().Step() : nullptr;
}

// Empty without a guide, and also when its target can't be found or has no button in this sight;
// WaysOn then falls back on the ordinary ways.
std::optional<WayOn> WayOfGuide(const Sight& sight) {
    auto placeOf = [&](const GuideTarget& target) -> std::optional<glm::vec2> {
        Ref<SceneObject> object = target ? target.Find() : nullptr;
        const Thing* thing = object ? sight.Of(ButtonIn(sight, *object)) : nullptr;
        return thing ? std::optional(thing->Middle()) : std::nullopt;
    };
    const GuideStep* step = StepOfGuide();
    std::optional<glm::vec2> place = step ? placeOf(step->target) : std::nullopt;
    if (!place) {
        return std::nullopt;
    }
    // The drop place wins over the object to drop on. If neither gives a place, dropAt stays empty
    // and the way is a tap.
    return WayOn{*place, placeOf(step->dropPlace ? step->dropPlace : step->dropOn)};
}

/// The things in full view that have such a component.
template <class Part>
Things Showing(const Sight& sight, bool (*holds)(const Part&) = [](const Part&) { return true; }) {
    // These pointers lead into the sight, so they mustn't outlive it.
    Things things;
    for (const Thing& thing : sight.Things()) {
        if (Ref<Part> part = thing.object->Find<Part>();
            part && holds(*part) && sight.WhyNot(thing, Purpose::See).empty()) {
            things.push_back(&thing);
        }
    }
    return things;
}

// Gives each card one slot, going round when slots run out: three cards and two slots give slots
// 0, 1, 0. Without slots the loop must not start, because the remainder would divide by zero.
void AddDrags(std::vector<WayOn>& ways, const Things& cards, const Things& slots) {
    for (size_t i = 0; i < cards.size() && !slots.empty(); ++i) {
        ways.push_back({cards[i]->Middle(), slots[i % slots.size()]->Middle()});
    }
}

}  // namespace

std::vector<WayOn> WaysOn(const Sight& sight) {
    if (std::optional<WayOn> guided = WayOfGuide(sight)) {
        return {*guided};
    }
    using Race = UIQuickChallengeCardPickSlot;
    std::vector<WayOn> ways;
    Things hand = Showing<UIHandCard>(sight, [](const UIHandCard& slot) { return slot.CanDrag(); });
    // Passing one race at a time pairs every card with every open race: two cards and three races
    // make six drags.
    for (const Thing* race : Showing<Race>(sight, [](const Race& any) { return !any.HasAttachedCardRecord(); })) {
        AddDrags(ways, hand, {race});
    }
    AddDrags(ways, hand, Showing<UIChallengeCardSlot>(sight));
    AddDrags(ways, Showing<UICardGridEntry>(sight), Showing<UIHandCard>(sight, [](const UIHandCard& slot) {
                 return !slot.HasAttachedCard() && !slot.IsDisabled();
             }));
    for (const Thing* thing : sight.Takers(Purpose::Tap)) {
        if (std::ranges::count(kButtonsThatLeadOn, thing->object->Name()) > 0) {
            ways.push_back({thing->Middle()});
        }
    }
    return ways;
}

}  // namespace gridlane
