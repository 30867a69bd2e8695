/*
 * Finds widgets among the items that ImmediateGui lists, scrolls them into view with the wheel,
 * and then taps or reads them. Pressing, seeing and reading share one path, which waits for the
 * widget and measures it again after each turn of the wheel, whereas the two queries look at the
 * list just once. The debug panel is worked by the same presses, with its sections addressed as
 * widgets of the group "Sections".
 */
#include "tools/play/features/debug_pages.h"

#include "engine/ui/immediate_gui.h"
#include "tools/debug/debug_panel.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

using Item = ImmediateGui::Item;

const ScriptStep s_steps[] = {
    {"debug section", "NAME", "opens it in the debug panel",
     [](Journey& journey, const Arguments& given) { OpenDebugSection(journey, given.Text(0)); }},
    {"page press", "NAME", "a button of a debug page",
     [](Journey& journey, const Arguments& given) { PressOnPage(journey, given.Text(0)); }},
    {"page see", "NAME", "a text of a debug page",
     [](Journey& journey, const Arguments& given) { SeeOnPage(journey, given.Text(0)); }},
};

// Tries the name with all groups first, then drops the outermost group at each turn. With the
// groups "Locations/Italy/" and the text "Unlock" it tries "Locations/Italy/Unlock",
// "Italy/Unlock" and "Unlock". The groups must be empty or end in a slash, or the loop would never
// reach the empty rest that ends it.
bool IsNamed(const Item& item, const std::string& name) {
    std::string text = PlainText(item.text);
    for (std::string_view groups = item.groups;; groups.remove_prefix(groups.find('/') + 1)) {
        if (MatchesPattern(name, std::string(groups) + text)) {
            return true;
        }
        if (groups.empty()) {
            return false;
        }
    }
}

const Item* FindItem(const std::string& name, Purpose purpose) {
    auto found = std::ranges::find_if(ImmediateGui::Items(), [&](const Item& item) {
        // For a tap, items that don't take taps are passed over, so a label with the same text
        // can't hide the button behind it.
        return (item.takesTaps || purpose == Purpose::See) && IsNamed(item, name);
    });
    return found == ImmediateGui::Items().end() ? nullptr : &*found;
}

Item BringIntoView(Journey& journey, const std::string& name, Purpose purpose) {
    constexpr int kMostTurns = 20;
    constexpr float kLinesOfNotch = 6;  // how many lines a notch of the wheel scrolls at most
    for (int turn = 0; turn < kMostTurns; ++turn) {
        journey.WaitUntil(fmt::format("a page {} {}", purpose == Purpose::See ? "shows" : "offers", Quoted(name)),
                          [&] { return FindItem(name, purpose) != nullptr; });
        Item item = *FindItem(name, purpose);
        // An item taller than its view can never be shown whole, so filling the view is enough for
        // it. One unit is allowed for rounding: of an item 20 high, 19 must be visible.
        if (Overlap(item.area, item.view).size.y >= std::min(item.area.size.y, item.view.size.y) - 1) {
            return item;
        }
        float way = item.area.Center().y - item.view.Center().y;
        // The item's own height serves as the height of a line. If it is 20 high and its centre
        // lies 600 below that of the view, the wheel turns by 600 / (6 * 20) = 5 notches. As a
        // notch may scroll less than six lines, the next turn measures again.
        journey.TurnWheel(Target::At(item.view.Center()), way / (kLinesOfNotch * item.area.size.y));
    }
    journey.GetLookout().Fail(Quoted(name) + " can't be scrolled into view.");
}

}  // namespace

void PressOnPage(Journey& journey, const std::string& name) {
    Item item = BringIntoView(journey, name, Purpose::Tap);
    // The centre of the visible part is used, because the centre of a tall item can lie outside
    // the view.
    journey.Tap(Target::At(Overlap(item.area, item.view).Center()));
}

void SeeOnPage(Journey& journey, const std::string& name) {
    BringIntoView(journey, name, Purpose::See);
}

std::string ReadOnPage(Journey& journey, const std::string& name) {
    return PlainText(BringIntoView(journey, name, Purpose::See).text);
}

bool ShowsOnPage(const std::string& name) {
    return FindItem(name, Purpose::See) != nullptr;
}

bool CanPressOnPage(const std::string& name) {
    return FindItem(name, Purpose::Tap) != nullptr;
}

void OpenDebugSection(Journey& journey, const std::string& section) {
    if (!DebugPanel::IsOpen()) {
        PressOnPage(journey, "Open Debug");
    }
    // The loop goes over a copy, so changes that the presses make to the panel's list don't
    // disturb it.
    for (const DebugPanel::DebugSection& listed : std::vector(DebugPanel::Get()->Sections())) {
        // A press toggles a section. It is needed where the present state differs from the wanted
        // one: for the named section if it is closed, and for another if it is open.
        if (listed.bOpened != (listed.sName == section)) {
            PressOnPage(journey, "Sections/" + listed.sName);
        }
    }
    SeeOnPage(journey, "Sections/" + section);
}

void PressInPanel(Journey& journey, const std::string& section, const std::string& name) {
    OpenDebugSection(journey, section);
    PressOnPage(journey, section + "/" + name);
}

}  // namespace gridlane
