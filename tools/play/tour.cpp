#include "tools/play/tour.h"

#include <fmt/ranges.h>

#include <regex>

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/entropy.h"
#include "engine/core/file.h"
#include "engine/program/random.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "features/home/popups/rate_us_popup.h"
#include "features/progression/achievements/achievements_context.h"
#include "foundation/events/event_router.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "tools/play/comparison.h"
#include "tools/play/script.h"
#include "tools/play/uninvited.h"
#include "tools/play/ways_on.h"

namespace gridlane {

namespace {

using namespace std::chrono_literals;

constexpr int kMostStepsHome = 80;

/// How many of several alike things are tried, by depth.
constexpr int kAlike[] = {3, 2, 3, 2, 1};
constexpr int kTimesInDepth = 2;  // a place that is reached on many ways is explored only so often

// ---- What is harmless

/// The button beside a goal leads to where it can be worked on, past the screens on the usual way there.
bool IsShortcut(const std::string& text) {
    return text == Localisation::Localise("OBJECTIVES_GO_BUTTON");
}

bool IsHarmless(const std::string& path, const std::string& text) {
    static const std::regex kHarm(
        "buy|purchase|claim|collect|redeem|free|open now|unlock|speed|upgrade(button|all)?$|fuse|repair|service"
        "|sell|keep|lock|favou?rite|autofill|save|restore|reset|action$"            // changes the garage or the hand
        "|attack|join|faction|skip|playad|advert|watch|gobutton"                    // plays
        "|language|sound|music|vibrat|notification|download|support|privacy|terms"  // changes settings, or leads out
        "|accept|delete|logout|signout|facebook|apple|google|link|^agegate"         // is about the account
        "|back|close|cancel|confirm|yes\\b|/no$|/home$|quit|exit|^banner",          // leads away
        std::regex::icase);
    static const std::regex kPrice(R"(\$|€|£|open now|open it|free|claim)", std::regex::icase);
    bool isOfBars = path.starts_with("BottomBar") || path.starts_with("TopBar");  // their dots may say "Free"
    return IsShortcut(text) || (!std::regex_search(path, kHarm) && (isOfBars || !std::regex_search(text, kPrice)));
}

// ---- What is written down

std::string WithoutNumbers(const std::string& text) {
    static const std::regex kNumbers("[0-9][0-9.,:]*");
    return std::regex_replace(text, kNumbers, "N");
}

/// The hours and days of a countdown stay.
std::string WithoutSeconds(const std::string& text) {
    static const std::regex kSeconds(R"(\b\d+ ?s\b|:\d\d\b)", std::regex::icase);
    return std::regex_replace(text, kSeconds, "#");
}

/// By this a thing is found again, although its place in a list may differ. The buttons of the bars and tabs show
/// counters, so their texts don't count, but only its figures tell a car from others of its model.
std::string KeyOf(const Sight& sight, const Thing& thing) {
    std::string path = WithoutNumbers(thing.Path());
    if (path.ends_with("/UpperCard") || path.ends_with("/LowerCard")) {
        return "Card '" + sight.TextOn(thing) + "'";
    }
    for (const char* counting : {"HomeScreen/", "BottomBarScreen/", "TopBarScreen/", "[TabMenu]"}) {
        if (path.find(counting) != std::string::npos) {
            return path;
        }
    }
    std::string text = sight.TextOn(thing);
    if (const Thing* goal = IsShortcut(text) ? sight.Of(*thing.object->Parent()) : nullptr) {
        text = sight.TextOn(*goal);
    }
    text = WithoutNumbers(text).substr(0, 40);
    return text.empty() ? path : fmt::format("{} '{}'", path, text);
}

/// One is drawn by lot, and the other turns, so that its visible part has its middle elsewhere each time.
bool IsNeverTheSame(const Thing& thing) {
    return thing.Path().ends_with("/StoreButton/Icon") || thing.Path().ends_with("/Rays");
}

std::string PictureOf(Graphic& graphic) {
    if (auto* image = graphic.As<Image>()) {
        std::string fill = image->Type() == ImageType::Filled ? fmt::format(" filled {:.2f}", image->FillAmount()) : "";
        return (image->GetSprite() ? image->GetSprite()->name : "-") + fill;
    }
    auto* raw = graphic.As<RawImage>();
    return raw && raw->GetTexture() ? raw->GetTexture()->name : "-";
}

std::string LineOf(const Thing& thing) {
    std::string line = "  " + thing.Path();
    if (Ref<Control> control = thing.object->Find<Control>()) {
        line += control->IsInteractable() ? " [on]" : " [off]";
    }
    if (thing.graphic) {
        std::string text = thing.Text();
        Color color = thing.graphic->GetColor();
        line += text.empty() ? " <" + PictureOf(*thing.graphic) + ">" : " \"" + WithoutSeconds(text) + "\"";
        line += fmt::format(" {:.0f}{:.0f}{:.0f}", color.r * 4, color.g * 4, color.b * 4);
    }
    std::ranges::replace(line, '\n', ' ');
    return line;
}

/// By this, things are in the order in which one reads them, and those of the same place stay as they are.
std::pair<float, float> PlaceInReading(const Thing* thing) {
    return {-std::round(thing->Middle().y), std::round(thing->Middle().x)};
}

/// In the order of reading, because a list may make its rows in any order.
std::vector<std::string> LinesOf(const Sight& sight) {
    std::vector<const Thing*> things;
    for (const Thing& thing : sight.Things()) {
        if ((thing.graphic || thing.object->Find<Control>()) && thing.IsInView() && !IsNeverTheSame(thing)) {
            things.push_back(&thing);
        }
    }
    std::ranges::stable_sort(things, {}, &PlaceInReading);
    std::vector<std::string> lines;
    std::ranges::transform(things, std::back_inserter(lines), [](const Thing* thing) { return LineOf(*thing); });
    return lines;
}

}  // namespace

// ---- The way home

bool Tour::IsHome() {
    return m_journey.IsRunning() && m_journey.Place() == "HomeScreen" && !m_journey.GetLookout().Look().IsChanging() &&
           !m_journey.CanTap("NetworkRequestScreen/Root/Touch");
}

namespace {

/// The achievements open at the goal of the banner that the player has followed last. A restart forgets which that was,
/// and the way home may lead through one.
void FollowTheSameBanner() {
    Ref<AchievementsContext> achievements = Game::Find<AchievementsContext>();
    if (!achievements) {
        return;
    }
    AchievementsManager& manager = achievements->Manager();
    manager.SetFirstAvailableCurrentlyActiveAchievementsTrack();
    if (AchievementsTrack track = manager.CurrentlyActiveTrackData()) {
        manager.SetNavigationData(track->GetGoalGroup(0));
    }
}

}  // namespace

bool Tour::GoHome() {
    for (int tries = 0; tries < kMostStepsHome; ++tries) {
        if (!m_journey.IsRunning()) {
            m_journey.Start();
        }
        if (IsHome()) {
            m_journey.Wait(1s);  // popups may come
            if (IsHome()) {
                FollowTheSameBanner();
                return true;
            }
        }
        TakeStepHome(tries);
        if (m_journey.IsRunning()) {
            m_journey.Wait(500ms);
        }
    }
    return false;
}

/// Tries something else now and then, so that it doesn't go round in circles.
void Tour::TakeStepHome(int tries) {
    const std::string place = m_journey.Place();
    const char* decline = WayToDecline(place);
    std::vector<std::string> buttons{place + "/" + (decline ? decline : "Close"),
                                     place + "/Close",
                                     "SystemDialog/True",
                                     "MessagePopup/OK",
                                     "BootSplashScreen/Start",
                                     "TopBarScreen/Home",
                                     "YesNoPopup/Yes",
                                     "NetworkRequestScreen/Root/Touch",
                                     "TopBarScreen/BackButtonCircle"};
    auto button = std::ranges::find_if(buttons, [this](const std::string& way) { return m_journey.CanTap(way); });
    std::vector<WayOn> ways = WaysOn(m_journey.GetLookout().Look());
    if (button != buttons.end() && tries % 3 != 2) {
        m_journey.Tap(*button);
    } else if (!ways.empty() && tries % 3 != 1) {
        const WayOn& way = ways[static_cast<size_t>(tries) % ways.size()];
        way.dropAt ? m_journey.Drag(Target::At(way.place), Target::At(*way.dropAt))
                   : m_journey.Tap(Target::At(way.place));
    } else if (tries % 5 == 4) {
        m_journey.Tap("@0.5,0.5");
    } else {
        m_journey.Back();
    }
}

// ---- The tour

void Tour::Take(int taps) {
    m_tapsForEachButton = taps;
    if (!GoHome()) {
        Note("## stuck at " + m_journey.Place());
        return;
    }
    m_journey.Wait(2s);
    m_begin = m_journey.GetDevice().Now();
    Explore({});
}

/// Two tours see each place at the same moment, because wars, boards and countdowns never stand still.
void Tour::AwaitMomentOfNextPlace() {
    constexpr double kTimeForAPlace = 20;  // in seconds; enough for the way there
    constexpr double kTimeToNotice = 1.5;  // in seconds; the game looks once a second for what has ended
    Device& device = m_journey.GetDevice();
    double moment = m_begin + ++m_placesSeen * kTimeForAPlace;
    while (moment - kTimeToNotice - device.Now() > 0.01) {
        // In usual frames it would take as long as all the rest.
        device.RunFrame(std::min(moment - kTimeToNotice - device.Now(), kTimeForAPlace));
    }
    m_journey.Wait(Duration(std::max(0.0, moment - device.Now())));
}

void Tour::Explore(const Way& way) {
    // Once in each run, the mentor asks again about a match that the player has gone to and then left.
    if (m_journey.CanTap("NEW_FTUE_NOT_NOW")) {
        m_journey.Tap("NEW_FTUE_NOT_NOW");
    }
    std::string place = m_journey.Place();
    if (m_timesExplored[place]++ == 0 && place != "HomeScreen") {
        TurnListsToTheirBeginning();
    }
    AwaitMomentOfNextPlace();
    std::vector<std::string> lines = LinesOnceAtRest();
    place = m_journey.Place();
    std::string seen = fmt::format("@ {}\n{}", place, fmt::join(lines, "\n"));
    Note(fmt::format("@ home{}{} {}", way.empty() ? "" : " > ", fmt::join(way, " > "), seen));
    bool isDeadEnd = place == "OptionsScreen" || (place == "HomeScreen" && !way.empty());
    bool isNew = m_seen.insert(WithoutNumbers(seen)).second;  // a countdown doesn't make another place of it
    if (way.size() >= std::size(kAlike) || isDeadEnd || !isNew ||
        (way.size() > 1 && m_timesExplored[place] > kTimesInDepth)) {
        return;
    }
    bool isThere = true;
    int buttonsTried = 0;
    std::map<std::string, int> alike;
    for (const std::string& key : Choices(way.empty())) {
        if (alike[key.substr(0, key.find(" '"))]++ >= kAlike[way.size()]) {
            continue;
        }
        if (way.empty()) {  // one place more behind a button must not delay what lies behind the next
            m_tapsLeft = m_tapsForEachButton;
            m_placesSeen = 1 + buttonsTried++ * (m_tapsForEachButton + 1);
            AwaitMomentOfNextPlace();
            isThere = false;
        }
        if (--m_tapsLeft < 0) {
            return;
        }
        Way next = way;
        next.push_back(key);
        try {
            if (!isThere && !Go(way)) {
                Note(fmt::format("## no way back to {}", fmt::join(way, " > ")));
                return;
            }
            isThere = false;
            TapOn(key) ? Explore(next) : Note(fmt::format("## gone: {}", fmt::join(next, " > ")));
        } catch (const std::exception& error) {
            std::string why = error.what();
            Note(fmt::format("## failure at {}: {}", fmt::join(next, " > "), why.substr(0, why.find('\n'))));
        }
    }
}

bool Tour::Go(const Way& way) {
    return GoHome() && std::ranges::all_of(way, [this](const std::string& key) { return TapOn(key); });
}

bool Tour::TapOn(const std::string& key) {
    const Thing* thing = Find(key);
    if (thing) {
        Random::Seed(m_journey.Seed() + m_placesSeen);  // the tap may make the server draw prizes
        m_journey.Tap(Target::At(thing->Middle()));
    }
    return thing != nullptr;
}

/// Of several that are alike, the first in the order of reading.
const Thing* Tour::Find(const std::string& key) {
    const Sight& sight = m_journey.GetLookout().Look();
    std::vector<const Thing*> things = sight.Takers(Purpose::Tap);
    std::erase_if(things, [&](const Thing* thing) { return KeyOf(sight, *thing) != key; });
    auto first = std::ranges::min_element(things, {}, &PlaceInReading);
    return first == things.end() ? nullptr : *first;
}

/// The keys of all that may be tapped, in an order that doesn't depend on that of a list. The bars are the same on all
/// screens, so they are explored only at home. There the page with all modes comes last, because it fetches what those
/// who come to a mode by another way must find as well.
std::vector<std::string> Tour::Choices(bool isHome) {
    std::set<std::string> keys;
    const Sight& sight = m_journey.GetLookout().Look();
    for (const Thing* thing : sight.Takers(Purpose::Tap)) {
        std::string path = thing->Path();
        bool isOfBars = path.starts_with("TopBar") || path.starts_with("BottomBar");
        if ((isHome || !isOfBars) && IsHarmless(path, sight.TextOn(*thing))) {
            keys.insert(KeyOf(sight, *thing));
        }
    }
    std::vector<std::string> choices(keys.begin(), keys.end());
    std::ranges::stable_partition(
        choices, [](const std::string& key) { return !key.ends_with("/SinglePlayerModeSelectButton"); });
    return choices;
}

/// Lists stay where they were, menus remember their tabs and the garage its order, which a restart forgets. That is no
/// fault.
void Tour::TurnListsToTheirBeginning() {
    Route(UIEventCode::CardSort_Selected);
    m_journey.Wait(1s);
    std::set<std::string> menus;
    auto firstTabOfNextMenu = [&]() -> const Thing* {
        for (const Thing* thing : m_journey.GetLookout().Look().Takers(Purpose::Tap)) {
            std::string path = thing->Path();
            size_t menu = path.find("[TabMenu]");
            if (menu != std::string::npos && menus.insert(path.substr(0, path.find('/', menu))).second) {
                return thing;
            }
        }
        return nullptr;
    };
    while (const Thing* tab = firstTabOfNextMenu()) {
        m_journey.Tap(Target::At(tab->Middle()));
    }
    for (const Thing& thing : m_journey.GetLookout().Look().Things()) {
        if (Ref<ScrollView> list = thing.object->Find<ScrollView>()) {
            list->StopMovement();
            list->IsHorizontal() ? list->SetHorizontalPosition(0) : list->SetVerticalPosition(1);
        }
    }
    m_journey.Wait(1s);
}

std::vector<std::string> Tour::LinesOnceAtRest() {
    constexpr int kMostLooks = 8;  // some things never stand still
    std::vector<std::string> lines;
    for (int looks = 0; looks < kMostLooks; ++looks) {
        std::vector<std::string> before = std::exchange(lines, LinesOf(m_journey.GetLookout().Look()));
        if (looks > 1 && before == lines) {
            break;
        }
        m_journey.Wait(400ms);
    }
    return lines;
}

// ---- In scripts

namespace {

/// Both kinds of tour begin at the same time, so that countdowns are equal.
void WriteTour(Journey& journey, const Arguments& given, bool isRestarted) {
    Tour tour(journey);
    bool isHome = tour.GoHome();
    double begin = journey.GetDevice().Now() + 60;
    tour.Note(fmt::format("after {} steps at {:.3f}, {}", journey.GetLookout().Steps().size(), begin,
                          isHome ? "home" : "stuck at " + journey.Place()));
    if (isRestarted) {
        journey.Quit();
        journey.Start();
        tour.GoHome();
    }
    journey.Wait(Duration(std::max(0.0, begin - journey.GetDevice().Now())));
    Entropy::Repeat(journey.Seed() + 1);  // the journey's own seed would give new things the ids of the first ones
    CorvexPlayerPrefs::SetBool(UIRateUsPopup::kShowAgainKey, false);  // only who has won a car since the start is asked
    for (const std::string& difference : Comparison::Differences(journey.PlayerOnServer())) {
        tour.Note("## differs from the server: " + difference);
    }
    tour.Take(given.Count(0));
    File::Write(given.Text(1), tour.Notes());
}

// clang-format off
const ScriptStep s_steps[] = {
    {"look around", "COUNT", "so many harmless taps behind each button of the home screen", [](Journey& journey, const Arguments& given) { Tour(journey).Take(given.Count(0)); }},
    {"tour", "COUNT FILE", "the same, and writes down all that the screens show", [](Journey& journey, const Arguments& given) { WriteTour(journey, given, false); }},
    {"tour restarted", "COUNT FILE", "the same after a restart", [](Journey& journey, const Arguments& given) { WriteTour(journey, given, true); }},
};
// clang-format on

}  // namespace

}  // namespace gridlane
