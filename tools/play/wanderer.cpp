#include "tools/play/wanderer.h"

#include <fmt/ranges.h>

#include <ranges>
#include <regex>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/text_field.h"
#include "server/game_server.h"
#include "tools/play/script.h"
#include "tools/play/ways_on.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

namespace {

using namespace std::chrono_literals;

// These are counted in steps.
constexpr int kLengthOfMood = 40;  // on average
constexpr int kLongestTrip = 200;
constexpr int kLongestWayHome = 400;  // long, because a lesson may have to be finished first

/// The text of a refusal that the wanderer has caused itself, to distinguish it from real ones.
constexpr const char* kExcuse = "The server has a bad day";
constexpr const char* kBadDays[] = {R"({"status": 503})",  R"({"status": 500, "times": 6})",
                                    R"({"status": 400})",  R"({"never": true})",
                                    R"({"broken": true})", R"({"expired": true})",
                                    R"({"late": 4})",      R"({"status": 429})",
                                    R"({"status": 442})",  R"({"status": 410})"};

/// Errors that the game is right to log if the player cancels something, pays for an offer after its end, or has lost
/// their account while a screen still sends a request.
constexpr const char* kErrorsOfPlayers[] = {"Cancelled Login", "OnSocialLoginFailed - provider",
                                            "but we've got a receipt for it", "User is not currently logged in"};

/// What the server rightly says when the player has been away for days, in the middle of a match or with a request
/// still waiting; of locations that the game has asked for together, when the first request has failed; to what was
/// still asked for an account that is gone; and to the result of a match that the game has left, because it had to
/// begin anew before the server could be reached.
constexpr std::string_view kRightfulRefusals[] = {"*That challenge isn't running",
                                                  "*This event has ended",
                                                  "*This event isn't running",
                                                  "api/user/triggeroffer*isn't open*",
                                                  "*The location before that one is still locked",
                                                  "*The account was deleted",
                                                  "api/game/resolvecampaignmatch*has not been started"};

// clang-format off
constexpr std::string_view kNoPlaces[] = {
    // Templates that are only a base for others.
    "CampaignScreen", "ChallengeCardPickScreenBase", "ClubRewardPage", "ClubScreen", "DialogPopup", "FestivalScreen",
    "FreeUpgradePopup", "FtueGuidePopup", "GridOptionsPopup", "LadderListScreen",
    "LessonChoiceScreen", "LessonSummaryPopup", "OfferPopup", "PanelPopup", "PopupBase", "ScreenBase",
    "TutorialOverlay",
    // Nothing leads to these, or only something that our server never sends or a switch that is never changed.
    "ChallengeCardPickScreen", "FestivalOverviewScreen", "RateUsPopup",
    "UIChallengeCardPickScreenFirstMatchTutorialOverlay"};
// clang-format on

std::set<std::string> AllPlaces() {
    std::set<std::string> places;
    for (const std::string& file : Assets::Names<ObjectTemplate>()) {
        std::string name = file.substr(file.rfind('/') + 1);
        if (!file.starts_with("tools/") && !file.starts_with("spare/") && std::ranges::count(kNoPlaces, name) == 0 &&
            Assets::Get<ObjectTemplate>(file)->Has(ScreenBase::StaticClass())) {
            places.insert(name);
        }
    }
    return places;
}

bool IsRightful(const DirectHttp::Sent& refused) {
    constexpr int kTokenExpired = 401;
    return refused.status == kTokenExpired || std::ranges::any_of(kRightfulRefusals, [&](std::string_view pattern) {
               return MatchesPattern(pattern, refused.path + ' ' + refused.complaint);
           });
}

/// Whether the same request has failed before. Days may have passed until the game could repeat it.
bool IsRepeated(const DirectHttp::Sent& request, std::span<const DirectHttp::Sent> sent) {
    return std::ranges::any_of(sent, [&](const DirectHttp::Sent& one) {
        return one.path == request.path && one.body == request.body && (one.isHeldUp || one.status >= 500);
    });
}

/// The code that a popup asks the player to type as a confirmation; empty if there is none.
std::string CodeOn(const std::string& text) {
    static const std::regex kCode(R"(\b[0-9]{4}\b)");
    std::smatch found;
    return std::regex_search(text, found, kCode) ? found.str() : "";
}

const ScriptStep s_wander("wander", "COUNT", "taps, drags and presses back at random, so many times",
                          [](Journey& journey, const Arguments& given) {
                              Wanderer(journey, journey.Seed()).Wander(given.Count(0));
                          });

bool LeadsOut(const std::string& path) {
    return path.starts_with("TopBarScreen") || path.ends_with("/Close") || path.ends_with("/BackButtonCircle");
}

}  // namespace

Wanderer::Wanderer(Journey& journey, int seed) : m_journey(journey), m_chance(seed) {}

void Wanderer::Wander(int steps) {
    for (const char* words : kErrorsOfPlayers) {
        m_journey.ExpectError(words);
    }
    m_journey.Disturb("[]");  // because the wanderer judges refusals itself, not by what the game logs
    for (int end = m_steps + steps; m_steps < end; ++m_steps) {
        ChangeMood();
        TakeStep();
        CheckRefusals();
        LookAround();
    }
}

void Wanderer::ChangeMood() {
    constexpr Mood kMoods[] = {Mood::Curious, Mood::Curious, Mood::Hasty, Mood::Eager, Mood::Eager};
    if (++m_stepsAway > kLongestTrip + kLongestWayHome) {
        m_journey.GetLookout().Fail("The player is stuck: no way leads home.");
    } else if (m_stepsAway > kLongestTrip) {
        m_mood = Mood::Homesick;
    } else if (m_mood == Mood::Homesick || Roll(kLengthOfMood) == 0) {
        m_mood = kMoods[Roll(std::size(kMoods))];
    }
}

void Wanderer::TakeStep() {
    size_t opened = m_journey.GetDevice().OpenedAddresses().size();
    int luck = Roll(100);
    if (m_isServerDown && luck < 25) {
        m_isServerDown = false;
        m_journey.StartServer();
    } else if (!m_journey.IsRunning()) {
        m_journey.Start();
    } else if (std::exchange(m_openedAddresses, opened) != opened) {
        m_journey.Restore();
    } else if (m_mood == Mood::Homesick && Roll(2) == 0) {
        HeadForHome();
    } else if (luck < 4 && m_mood != Mood::Homesick) {
        MeetMishap();
    } else if (Roll(100) < (m_mood == Mood::Eager || m_mood == Mood::Homesick ? 85 : 10) && GoOn()) {
        return;
    } else if (luck < 9 && m_mood != Mood::Eager) {
        m_journey.Back();
    } else if (!(luck >= 88 && DragSomething()) && !TapSomething()) {
        m_journey.Wait(1s);
    }
}

void Wanderer::HeadForHome() {
    const Sight& sight = m_journey.GetLookout().Look();
    const Thing* button = sight.Find("TopBarScreen/Home", Purpose::Tap).found;
    if (!button && Roll(2) == 0) {  // some stories allow only the button to go back, not the key
        button = sight.Find("TopBarScreen/BackButtonCircle", Purpose::Tap).found;
    }
    button ? m_journey.Tap(Target::At(button->Middle())) : m_journey.Back();
}

// ---- Mishaps

void Wanderer::MeetMishap() {
    constexpr Duration kAbsences[] = {10min, 1h, 25h, 8 * 24h, 30 * 24h};
    constexpr glm::ivec2 kWindows[] = {{1280, 720}, {1024, 768}, {1680, 720}};
    int luck = Roll(20);
    if (luck < 2) {
        m_journey.Wait(5s);  // in reality frames continue all the time, and send what is waiting
        m_journey.Wait(kAbsences[Roll(std::size(kAbsences))]);
    } else if (luck < 4) {
        m_journey.Minimise();
        m_journey.Wait(kAbsences[Roll(std::size(kAbsences))]);
        m_journey.Restore();
    } else if (luck < 5) {
        m_journey.SetWindow(kWindows[Roll(std::size(kWindows))]);
    } else if (luck < 6) {
        m_journey.Kill();
    } else if (luck < 8) {
        m_isKillComing = true;
        m_journey.KillAfter("api/*");
    } else if (luck < 9) {
        m_journey.CutSockets();
    } else if (luck < 10) {
        m_isServerDown = true;
        m_journey.KillServer();
    } else if (!m_isServerDown) {
        DisturbServer();
    }
}

void Wanderer::DisturbServer() {
    // Only one disturbance at a time: two that meet the same request leave the game without any way to know its result.
    constexpr size_t kLongestDisturbance = 10;  // in requests
    size_t requests = m_journey.GetDevice().Connection().sent.size();
    if (requests >= m_requestsWhenDisturbed + kLongestDisturbance) {
        m_requestsWhenDisturbed = requests;
        Json rule = Json::parse(kBadDays[Roll(std::size(kBadDays))]);
        rule["message"] = kExcuse;
        rule["skip"] = Roll(3);
        m_journey.Disturb(rule.dump());
    }
}

// ---- What must hold

void Wanderer::LookAround() {
    const Sight& sight = m_journey.GetLookout().Look();
    for (const Thing& thing : sight.Things()) {
        if (thing.parent < 0 || thing.object->Find<ScreenBase>()) {
            m_reached.insert(thing.object->Name());
        }
    }
    m_isKillComing &= m_journey.IsRunning() || m_journey.GetLookout().Steps().back() == "kill";
    m_stepsAway = sight.Place() == "HomeScreen" ? 0 : m_stepsAway;
    if (std::exchange(m_place, sight.Place()) == sight.Place()) {
        return;
    }
    m_wayHere = std::exchange(m_lastTouched, "");
    // What had no answer is sent again, up to half a minute later, and until then the game can't know its result. What
    // was refused is put right when the player has read of it; the next screen may have sent some requests by then.
    constexpr int kRequestsOfAScreen = 5;
    auto isOpen = [](const DirectHttp::Sent& request) {
        return request.isHeldUp || request.status >= 500 || request.complaint == kExcuse;
    };
    bool isUnsettled = std::ranges::any_of(
        m_journey.GetDevice().Connection().sent | std::views::reverse | std::views::take(kRequestsOfAScreen), isOpen);
    if (m_place == "HomeScreen" && !m_isServerDown && !m_isKillComing && !isUnsettled) {
        m_journey.Server().GetScript() = {};  // a refusal that comes only now would wait for the player, too
        m_journey.AgreeWithServer();
    }
}

void Wanderer::CheckRefusals() {
    const std::vector<DirectHttp::Sent>& sent = m_journey.GetDevice().Connection().sent;
    for (const DirectHttp::Sent& request : std::span(sent).subspan(std::exchange(m_requestsChecked, sent.size()))) {
        // So many requests may be sent before the result of that one is known; a login is a dozen.
        constexpr int kWake = 20;
        if (request.complaint == kExcuse || request.isHeldUp) {
            m_requestsExcused = kWake;
            m_stepsAway = std::min(m_stepsAway, kLongestTrip);  // waiting for the server doesn't count as being stuck
        } else if (m_requestsExcused > 0) {
            --m_requestsExcused;
        } else if (request.status >= 400 && !IsRightful(request) && !IsRepeated(request, sent)) {
            m_journey.GetLookout().Fail(fmt::format("The server has refused {} with {}: {}\n{}", request.path,
                                                    request.status, request.complaint, request.body));
        }
    }
}

// ---- Touches

const Thing& Wanderer::Choose(const Sight& sight, const std::vector<const Thing*>& things) {
    // The same popup is used for many questions, so its buttons count as different ones for each way that leads to it.
    std::vector<std::string> names;
    for (const Thing* thing : things) {
        names.push_back(thing->Path() + (sight.RootOf(*thing).object->Find<PopupBase>() ? m_wayHere : ""));
    }
    // New things are preferred, but the way to them must not be avoided just because it was used before. The many tiles
    // of a list count as only a few.
    constexpr size_t kLotsOfNew = 480;
    constexpr size_t kLotsOfOld = 24;
    std::vector<size_t> lots;
    for (size_t i = 0; i < things.size(); ++i) {
        size_t share = std::max(kLotsOfNew >> std::min(2 * m_tries[names[i]], 8), kLotsOfOld);
        share /= (LeadsOut(things[i]->Path()) ? 4 : 1) * (1 + std::ranges::count(names, names[i]) / 3);
        lots.insert(lots.end(), share + 1, i);
    }
    size_t chosen = lots[Roll(lots.size())];
    ++m_tries[names[chosen]];
    m_lastTouched = things[chosen]->Path();
    m_journey.GetLookout().Note("# " + m_lastTouched);
    return *things[chosen];
}

bool Wanderer::GoOn() {
    const Sight& sight = m_journey.GetLookout().Look();
    std::vector<WayOn> ways = WaysOn(sight);
    if (ways.empty()) {
        return false;
    }
    WayOn way = ways[Roll(ways.size())];
    Ref<SceneObject> hit = Sight::HitAt(way.place);
    const Thing* thing = hit ? sight.Of(*hit) : nullptr;
    m_journey.GetLookout().Note("# " + (thing ? thing->Path() : sight.Place()));
    way.dropAt ? m_journey.Drag(Target::At(way.place), Target::At(*way.dropAt)) : m_journey.Tap(Target::At(way.place));
    return true;
}

bool Wanderer::TapSomething() {
    constexpr const char* kTexts[] = {"", "1", "1234", "Dabchick (1961)", "<b>\"{}\" ÄÖÜ & a long, long, long text"};
    const Sight& sight = m_journey.GetLookout().Look();
    std::vector<const Thing*> things = sight.Takers(Purpose::Tap);
    if (things.empty()) {
        return false;
    }
    const Thing& thing = Choose(sight, things);
    Target target = Target::At(thing.Middle());
    if (thing.object->Name() == "Code") {  // touching it lets a hidden field take the keys
        m_journey.Type(target, CodeOn(sight.TextOn(sight.RootOf(thing))));
        m_journey.Tap("CodeInputPopup/Confirm");
    } else if (thing.object->Find<TextField>()) {
        m_journey.Type(target, kTexts[Roll(std::size(kTexts))]);
    } else if (m_mood == Mood::Hasty && Roll(3) > 0) {
        m_journey.QuickTap(target);
        Roll(3) == 0 ? m_journey.QuickTap(target) : m_journey.Wait(Roll(4) * 0.1s);
    } else {
        m_journey.Tap(target);
    }
    return true;
}

bool Wanderer::DragSomething() {
    const Sight& sight = m_journey.GetLookout().Look();
    std::vector<const Thing*> things = sight.Takers(Purpose::Drag);
    if (things.empty()) {
        return false;
    }
    Target target = Target::At(Choose(sight, things).Middle());
    if (Roll(3) == 0) {
        m_journey.TurnWheel(target, static_cast<float>(Roll(31) - 20));
    } else {
        m_journey.DragBy(target, glm::vec2{Roll(9) - 4, Roll(9) - 4} / 8.f);
    }
    return true;
}

std::string Wanderer::Report() const {
    std::set<std::string> reached = m_journey.GetLookout().Places();
    reached.insert(m_reached.begin(), m_reached.end());
    std::vector<std::string> missed;
    std::ranges::set_difference(AllPlaces(), reached, std::back_inserter(missed));
    return fmt::format("# Steps: {}\n# Reached: {}\n# Not reached: {}\n", m_steps, fmt::join(reached, " "),
                       fmt::join(missed, " "));
}

}  // namespace gridlane
