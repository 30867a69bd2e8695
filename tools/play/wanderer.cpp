#include "tools/play/wanderer.h"

#include <fmt/ranges.h>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/text_field.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

namespace {

using namespace std::chrono_literals;

constexpr const char* kBadDays[] = {
    R"({"status": 503})",  R"({"status": 500, "times": 6})", R"({"status": 400})", R"({"never": true})",
    R"({"broken": true})", R"({"expired": true})",           R"({"late": 4})"};

/// What the game rightly logs when the player breaks something off.
constexpr const char* kErrorsOfPlayers[] = {"Cancelled Login", "OnSocialLoginFailed - provider"};

/// Templates that others only start from.
constexpr std::string_view kNoPlaces[] = {"ScreenBase", "PopupBase", "DialogPopup"};

std::set<std::string> AllPlaces() {
    std::set<std::string> places;
    for (const std::string& file : Assets::Names<ObjectTemplate>()) {
        std::string name = file.substr(file.rfind('/') + 1);
        if (!file.starts_with("tools/") && std::ranges::count(kNoPlaces, name) == 0 &&
            Assets::Get<ObjectTemplate>(file)->Has(ScreenBase::StaticClass())) {
            places.insert(name);
        }
    }
    return places;
}

}  // namespace

Wanderer::Wanderer(Journey& journey, int seed) : m_journey(journey), m_chance(seed) {}

void Wanderer::Wander(int steps) {
    for (const char* words : kErrorsOfPlayers) {
        m_journey.ExpectError(words);
    }
    for (int step = 0; step < steps; ++step) {
        std::string before = m_journey.Place();
        TakeStep();
        if (m_journey.Place() == before) {
            continue;
        }
        m_wayHere = std::exchange(m_lastTouched, "");
        if (m_journey.Shows("HomeScreen")) {
            m_journey.AgreeWithServer();
        }
    }
}

void Wanderer::TakeStep() {
    size_t opened = m_journey.GetDevice().OpenedAddresses().size();
    int luck = Roll(100);
    if (!m_journey.IsRunning()) {
        m_journey.Start();
    } else if (std::exchange(m_openedAddresses, opened) != opened) {
        m_journey.Restore();
    } else if (luck < 3) {
        DisturbServer();
    } else if (luck < 4) {
        m_journey.Wait(Roll(2) == 0 ? 1h : 25h);
    } else if (luck < 5) {
        m_journey.Kill();
    } else if (luck < 12) {
        m_journey.Back();
    } else if (!(luck < 24 && Touch(Purpose::Drag)) && !Touch(Purpose::Tap)) {
        m_journey.Wait(2s);
    }
}

void Wanderer::DisturbServer() {
    // One at a time: they would heap up on screens that ask nothing of the server.
    size_t requests = m_journey.GetDevice().Connection().sent.size();
    if (std::exchange(m_requestsWhenDisturbed, requests) != requests) {
        m_journey.Disturb(kBadDays[Roll(std::size(kBadDays))]);
    }
}

const Thing& Wanderer::Choose(const Sight& sight, const std::vector<const Thing*>& things) {
    // The same popup asks many questions: its buttons are other ones for each way that leads to it.
    auto nameOf = [&](const Thing* thing) {
        return thing->Path() + (sight.RootOf(*thing).object->Find<PopupBase>() ? m_wayHere : "");
    };
    // What is new comes first, but the way to it must not be shunned for having been used.
    constexpr int kWeightOfNew = 20;
    std::vector<const Thing*> lots;
    for (const Thing* thing : things) {
        lots.insert(lots.end(), m_tried.contains(nameOf(thing)) ? 1 : kWeightOfNew, thing);
    }
    const Thing* chosen = lots[Roll(lots.size())];
    m_tried.insert(nameOf(chosen));
    m_lastTouched = chosen->Path();
    return *chosen;
}

bool Wanderer::Touch(Purpose purpose) {
    const Sight& sight = m_journey.GetLookout().Look();
    std::vector<const Thing*> things = sight.Takers(purpose);
    if (things.empty()) {
        return false;
    }
    const Thing& thing = Choose(sight, things);
    m_touched.insert(sight.RootOf(thing).object->Name());

    Target target = Target::At(thing.Middle());
    m_journey.GetLookout().Note("# " + thing.Path());
    if (purpose == Purpose::Drag) {
        m_journey.DragBy(target, glm::vec2{Roll(9) - 4, Roll(9) - 4} / 8.f);
    } else if (thing.object->Find<TextField>()) {
        constexpr const char* kTexts[] = {"", "1", "1234", "Dabchick (1961)",
                                          "<b>\"{}\" ÄÖÜ & a long, long, long text"};
        m_journey.Type(target, kTexts[Roll(std::size(kTexts))]);
    } else {
        m_journey.Tap(target);
    }
    return true;
}

std::string Wanderer::Report() const {
    std::set<std::string> reached = m_journey.GetLookout().Places();
    reached.insert(m_touched.begin(), m_touched.end());
    std::vector<std::string> missed;
    std::ranges::set_difference(AllPlaces(), reached, std::back_inserter(missed));
    return fmt::format("Reached: {}\nNot reached: {}\n", fmt::join(reached, " "), fmt::join(missed, " "));
}

}  // namespace gridlane
