// What the scripted player does on the screen: wait, look, tap, drag and read.
#include <glm/geometric.hpp>
#include <regex>

#include "engine/core/format.h"
#include "engine/view/window.h"
#include "tools/play/journey.h"
#include "tools/play/uninvited.h"

namespace gridlane {

namespace {

// These are in seconds.
constexpr double kLongestPlayedWait = 60;
constexpr double kLongestAim = 2;  // for a target that never stands still
constexpr double kDragTime = 0.3;
constexpr double kFlingTime = 0.1;

// A share of 1 is the whole width or height: on a screen of 1000 by 2000 pixels, {0, 0.4} becomes
// {0, 800}.
glm::vec2 InPixels(glm::vec2 shares) {
    return shares * glm::vec2(Window::ScreenSize());
}

std::string Step(std::string_view verb, const Target& target) {
    return fmt::format("{} {}", verb, Quoted(target.Words()));
}

}  // namespace

// ---- Waiting for things

/// Waits until `whyNot` returns no reason any more. If that takes too long, the last reason is the failure.
void Journey::Patiently(const std::function<std::string()>& whyNot) {
    // The reason is asked for before the time is checked, so a condition that already holds costs
    // no time. Fail() throws, which also ends the loop at once when the game doesn't run.
    double end = m_device.Now() + m_patience;
    for (std::string reason = whyNot(); !reason.empty(); reason = whyNot()) {
        if (m_device.Now() >= end || !IsRunning()) {
            m_lookout.Fail(reason);
        }
        if (!DeclineUninvited()) {
            m_lookout.Glance();
        }
    }
}

// Returns true if it did something, so that the caller looks at the screen again. It leaves alone
// the place where the last awaited target was found, and the popups named by Expect().
bool Journey::DeclineUninvited() {
    std::string place = m_lookout.LastSight().Place();
    const char* way = WayToDecline(place);
    if (!way || place == m_attended || m_expectedPopups.contains(place)) {
        return false;
    }
    if (m_lookout.RestIfNew()) {
        return true;  // don't decline it yet, since a step may be waiting for it
    }
    if (const Thing* button = m_lookout.Look().Find(place + "/" + way, Purpose::Tap).found) {
        Click(button->Middle());
    } else {
        m_finger.Strike(Key::Escape);  // a box that can be opened has no such button any more
    }
    m_lookout.Rest();
    return true;
}

void Journey::ComeToRest() {
    double end = m_device.Now() + m_patience;
    // Behind a declined popup the next one may appear, hence the loop. Running out of patience
    // isn't a failure here.
    do {
        m_lookout.RestIfNew();
    } while (DeclineUninvited() && m_device.Now() < end);
}

// Returns a copy, because the next Look() replaces the sight that the found thing belongs to.
Thing Journey::Await(const Target& target, Purpose purpose) {
    std::optional<Thing> found;
    Patiently([&]() -> std::string {
        const Sight& sight = m_lookout.Look();
        Sight::Search search = sight.Find(target, purpose);
        if (search.found && !sight.IsChanging()) {
            found = *search.found;
            // From here on DeclineUninvited() spares this screen, since the script is evidently
            // dealing with it.
            m_attended = sight.RootOf(*found).object->Name();
            return "";
        }
        // The target exists but is out of view in a list. One scroll per round is enough, as
        // Patiently() then lets time pass and asks again. While screens change, nothing is
        // scrolled.
        for (const Thing* thing : search.inLists) {
            if (sight.IsChanging() || m_finger.ScrollTowards(sight, *thing)) {
                break;
            }
        }
        // Indexed by Purpose, so the order must stay that of See, Tap and Drag.
        constexpr const char* kVerbs[] = {"seen", "tapped", "dragged"};
        return fmt::format("{} can't be {}: {}.", Quoted(target.Words()), kVerbs[static_cast<int>(purpose)],
                           search.found ? "screens keep coming and going" : search.whyNot);
    });
    return *found;
}

glm::vec2 Journey::Aim(const Target& target, Purpose purpose) {
    if (target.Place()) {
        return InPixels(*target.Place());
    }
    // The first wait may scroll the target into view or meet a new screen. After the rest it may
    // be elsewhere, so its place is taken from a second wait.
    Await(target, purpose);
    m_lookout.RestIfNew();
    glm::vec2 place = Await(target, purpose).Middle();
    // Compares places two frames apart until they differ by less than half a pixel: a move from
    // 100 to 104 goes on, one from 104 to 104.2 ends it. After two seconds the latest place has to
    // do.
    for (double end = m_device.Now() + kLongestAim; m_device.Now() < end;) {
        m_lookout.RunFrames(2);
        glm::vec2 before = std::exchange(place, Await(target, purpose).Middle());
        if (glm::distance(before, place) < 0.5f) {
            break;
        }
    }
    return place;
}

// ---- The hand

void Journey::Click(glm::vec2 place) {
    m_finger.Press(place);
    m_finger.Lift();
}

void Journey::Sweep(glm::vec2 to) {
    m_finger.MoveTo(to, kDragTime);
}

/// Lifts the finger after holding it still, so that nothing keeps moving.
void Journey::Drop() {
    m_finger.MoveTo(m_finger.Place(), 2 * kDragTime);
    m_finger.Lift();
    m_lookout.Rest();
}

void Journey::Tap(const Target& target) {
    m_lookout.Note(Step("tap", target));
    Click(Aim(target, Purpose::Tap));
    m_lookout.Rest();
}

void Journey::QuickTap(const Target& target) {
    m_lookout.Note(Step("quick tap", target));
    // There is no rest afterwards, so the next step can act while the game is still reacting.
    Click(Aim(target, Purpose::Tap));
}

void Journey::Hold(const Target& target, Duration time) {
    m_lookout.Note(fmt::format("{} {}s", Step("hold", target), time.count()));
    m_finger.Press(Aim(target, Purpose::Tap));
    Pass(time.count());
    m_finger.Lift();
    m_lookout.Rest();
}

void Journey::Drag(const Target& from, const Target& to) {
    m_lookout.Note(Step(Step("drag", from), to));
    // Brings the destination into view while the finger is still free to scroll. It is aimed at
    // again after the press, because its place may have changed by then.
    Aim(to, Purpose::See);
    m_finger.Press(Aim(from, Purpose::Drag));
    Sweep(Aim(to, Purpose::See));
    Drop();
}

void Journey::DragBy(const Target& from, glm::vec2 way) {
    m_lookout.Note(fmt::format("{} {} {}", Step("drag by", from), way.x, way.y));
    m_finger.Press(Aim(from, Purpose::Drag));
    Sweep(m_finger.Place() + InPixels(way));
    Drop();
}

void Journey::Fling(const Target& from, Direction direction) {
    // Indexed by Direction, in shares of the screen. The finger is lifted right after the quick
    // move, without the pause of Drop(), which would take the momentum away.
    constexpr glm::vec2 kWays[] = {{0, 0.4f}, {0, -0.4f}, {-0.3f, 0}, {0.3f, 0}};
    m_lookout.Note(fmt::format("{} {}", Step("fling", from), ToText(direction)));
    m_finger.Press(Aim(from, Purpose::Drag));
    m_finger.MoveTo(m_finger.Place() + InPixels(kWays[static_cast<int>(direction)]), kFlingTime);
    m_finger.Lift();
    m_lookout.Rest();
}

void Journey::Press(const Target& target) {
    m_lookout.Note(Step("press", target));
    // CanTap() doesn't wait, so the target has to be in sight before it is asked. The finger stays
    // down until Release().
    Aim(target, Purpose::See);
    m_finger.Press(Aim(target, CanTap(target) ? Purpose::Tap : Purpose::Drag));
}

void Journey::MoveTo(const Target& target) {
    m_lookout.Note(Step("move to", target));
    Sweep(Aim(target, Purpose::See));
}

void Journey::MoveBy(glm::vec2 way) {
    m_lookout.Note(fmt::format("move by {} {}", way.x, way.y));
    Sweep(m_finger.Place() + InPixels(way));
}

void Journey::Release() {
    m_lookout.Note("release");
    Drop();
}

void Journey::TurnWheel(const Target& over, float notches) {
    m_lookout.Note(fmt::format("{} {}", Step("wheel", over), notches));
    m_finger.TurnWheel(Aim(over, Purpose::See), {0, notches});
    m_lookout.Rest();
}

void Journey::LeafThroughLists(const std::function<bool()>& isThere) {
    ComeToRest();
    // A copy, because each Look() during the scrolling replaces the sight.
    std::vector<Thing> lists = m_lookout.Look().Things();
    std::erase_if(lists, [](const Thing& thing) { return !thing.object->Find<ScrollView>(); });
    for (const Thing& list : lists) {
        // Four fifths of the list, so that successive pages overlap and no entry is skipped: an
        // area of 500 by 1000 gives {-400, 800}. Each list is leafed one way until it scrolls no
        // further, then back the other way.
        glm::vec2 page = list.area.size * glm::vec2(-0.8f, 0.8f);
        for (glm::vec2 way : {page, -page}) {
            while (!isThere() && list.object && m_finger.Scroll(list, way)) {
                m_lookout.RunFrames(1);
            }
        }
    }
}

void Journey::ScrollTo(const Target& target) {
    m_lookout.Note(Step("scroll to", target));
    LeafThroughLists([&] {
        Sight::Search search = m_lookout.Look().Find(target, Purpose::See);
        // It is enough that the target exists somewhere in a list, since Await() scrolls the
        // remaining way.
        return search.found || !search.inLists.empty();
    });
    Await(target, Purpose::See);
}

SceneObject& Journey::ScrollUntil(const std::string& what, const std::function<Ref<SceneObject>()>& find) {
    m_lookout.Note("# scroll to " + what);
    auto search = [&] {
        Ref<SceneObject> object = find();
        // Without an object the search stays empty, which below means neither found nor in a list.
        return object ? m_lookout.Look().Find(*object, Purpose::See) : Sight::Search();
    };
    // A list reuses its entries for other items while it moves, so the target is searched again each time.
    Patiently([&] {
        m_lookout.RunFrames(1);
        Sight::Search now = search();
        // An object that exists out of view is approached directly. One that doesn't exist yet
        // needs leafing, until the list has made an entry for it.
        if (!now.inLists.empty()) {
            m_finger.ScrollTowards(m_lookout.LastSight(), *now.inLists.front());
        } else if (!now.found) {
            LeafThroughLists([&] { return find() != nullptr; });
        }
        return now.found ? "" : fmt::format("{} can't be seen: {}.", what, now.whyNot);
    });
    return *find();
}

void Journey::Type(const Target& field, const std::string& text) {
    m_lookout.Note(Step("type", field) + " " + Quoted(text));
    Click(Aim(field, Purpose::Tap));
    // Selects the old text, so that the new one replaces it.
    m_finger.Strike(Key::A, Key::LeftControl);
    m_finger.Write(text);
    m_finger.Strike(Key::Enter);
    m_lookout.Rest();
}

void Journey::PressKey(Key key) {
    m_lookout.Note(key == Key::Escape ? "back" : "key " + ToText(key));
    // Otherwise an uninvited popup could take the key in place of the intended screen.
    ComeToRest();
    m_finger.Strike(key);
    m_lookout.Rest();
}

// ---- Time

void Journey::Pass(double seconds) {
    double end = m_device.Now() + seconds;
    if (seconds > kLongestPlayedWait) {
        constexpr double kPlayedAtTheEnd = 2;
        m_lookout.Rest();
        // Skips most of a long wait in a single frame and plays the last two seconds normally. If
        // 300 seconds are asked for and the rest took 1, that frame lasts 297.
        m_lookout.RunFrames(1, end - m_device.Now() - kPlayedAtTheEnd);
    }
    while (m_device.Now() + Lookout::kGlance <= end) {
        m_lookout.Glance();
    }
    // Fills up what is shorter than a glance. If the glances ran past the end, the count isn't
    // positive and no frame runs.
    m_lookout.RunFrames(RoundToInt((end - m_device.Now()) / Device::kFrame));
}

void Journey::Wait(Duration time) {
    m_lookout.Note(fmt::format("wait {}s", time.count()));
    Pass(time.count());
}

void Journey::WaitUntil(const std::string& what, const std::function<bool()>& holds) {
    m_lookout.Note("# wait until " + what);
    Patiently([&] { return holds() ? "" : fmt::format("Waited in vain until {}.", what); });
}

// ---- The eyes

void Journey::See(const Target& target) {
    m_lookout.Note(Step("see", target));
    Await(target, Purpose::See);
}

void Journey::SeeNo(const Target& target) {
    m_lookout.Note(Step("see no", target));
    // A target that is still on its way in would otherwise count as absent.
    ComeToRest();
    Patiently([&] { return Shows(target) ? Quoted(target.Words()) + " is still to be seen." : ""; });
}

std::string Journey::Read(const Target& target) {
    m_lookout.Note(Step("# read", target));
    auto read = [&] {
        const SceneObject& object = Find(target);
        // Find() ends with the look that found the object, so the last sight is sure to contain
        // it.
        return m_lookout.LastSight().TextOn(*m_lookout.LastSight().Of(object));
    };
    std::string text = read();
    // Reads until two texts a glance apart agree, so that a number that is counting up is read at
    // its end. After four seconds the latest text is taken.
    for (double end = m_device.Now() + 2 * kLongestAim; m_device.Now() < end;) {
        m_lookout.Glance();
        if (std::string before = std::exchange(text, read()); before == text) {
            break;
        }
    }
    return text;
}

int Journey::Figure(const Target& target) {
    std::string text = Read(target);
    size_t first = text.find_first_of("0123456789");
    if (first == std::string::npos) {
        m_lookout.Fail(fmt::format("{} shows no figure: \"{}\"", Quoted(target.Words()), text));
    }
    // Removes a dot or comma only before three digits: "1,234 coins" gives 1234, while "2.5" keeps
    // its dot and gives 2, since stoi stops there. A minus directly before the first digit counts.
    static const std::regex kBetweenThousands("[.,](?=[0-9]{3})");
    std::string figure = text.substr(first > 0 && text[first - 1] == '-' ? first - 1 : first);
    return std::stoi(std::regex_replace(figure, kBetweenThousands, ""));
}

std::vector<std::string> Journey::ReadAll(const Target& target) {
    // Takes one look without waiting, so the result is empty if nothing matches right now.
    const Sight& sight = m_lookout.Look();
    std::vector<std::string> texts;
    for (const Thing* thing : sight.FindAll(target, Purpose::See)) {
        texts.push_back(sight.TextOn(*thing));
    }
    return texts;
}

bool Journey::Shows(const Target& target) {
    return m_lookout.Look().Find(target, Purpose::See).found != nullptr;
}

bool Journey::CanTap(const Target& target) {
    return m_lookout.Look().Find(target, Purpose::Tap).found != nullptr;
}

// Waits like See() and fails if the target doesn't come, whereas Shows() and CanTap() answer at
// once.
SceneObject& Journey::Find(const Target& target) {
    return *Await(target, Purpose::See).object;
}

// Doesn't wait for the popup, but keeps DeclineUninvited() from closing it from now on.
void Journey::Expect(const std::string& popup) {
    m_lookout.Note("expect " + Quoted(popup));
    m_expectedPopups.insert(popup);
}

void Journey::ExpectError(const std::string& words) {
    m_lookout.Note("expect error " + Quoted(words));
    m_lookout.ExpectError(words);
}

void Journey::Overlook(const Target& target) {
    m_lookout.Note(Step("overlook", target));
    m_lookout.Overlook(target);
}

}  // namespace gridlane
