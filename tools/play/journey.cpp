#include "tools/play/journey.h"

#include <fmt/ranges.h>

#include <glm/geometric.hpp>

#include "engine/assets/assets.h"
#include "engine/core/entropy.h"
#include "engine/core/format.h"
#include "engine/program/program.h"
#include "engine/program/random.h"
#include "engine/view/window.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/text/replace.h"
#include "platform/data_folder.h"
#include "platform/languages/language.h"
#include "tools/play/comparison.h"
#include "tools/play/second_game.h"
#include "tools/play/uninvited.h"

namespace gridlane {

namespace {

// All in seconds.
constexpr double kLongestPlayedWait = 60;
constexpr double kLongestAim = 2;  // at something that never stands still
constexpr double kDragTime = 0.3;
constexpr double kFlingTime = 0.1;

glm::vec2 InPixels(glm::vec2 shares) {
    return shares * glm::vec2(Window::ScreenSize());
}

std::string Step(std::string_view verb, const Target& target) {
    return fmt::format("{} {}", verb, Quoted(target.Words()));
}

void Speak(const std::string& language) {
    if (language != "EN") {
        Speak("EN");
        Target::LearnEnglish();
    }
    if (Language::LanguageCodeToString(Language::CurrentLanguage()) != language &&
        !Language::SwitchLanguage(language)) {
        throw std::invalid_argument("The game doesn't speak " + language);
    }
}

}  // namespace

std::string Quoted(std::string_view text) {
    return '"' + ReplaceAll(ReplaceAll(std::string(text), "\\", "\\\\"), "\"", "\\\"") + '"';
}

Journey::Stage::Stage(const Setup& setup) {
    if (!setup.host) {
        Device::Wipe();
    }
    LoadDesignSheets(Assets::Root() / "sheets");
    Window::Get().Resize(setup.window);
    Speak(setup.language);
    Entropy::Repeat(setup.seed);
    Random::Seed(setup.seed);
}

Journey::Stage::~Stage() {
    Entropy::Repeat(std::nullopt);
    Speak("EN");
    Window::Get().Resize(WindowOptions().size);
}

Journey::Journey(Setup setup)
    : m_setup(std::move(setup)),
      m_stage(m_setup),
      m_server(m_setup.host ? nullptr : std::make_unique<JourneyServer>(DataFolder::Path().string() + "-server")),
      m_line(m_server ? std::make_unique<ServerLine>(*m_server) : nullptr),
      m_album(m_setup.pictures),
      m_device(m_line ? *m_line : *m_setup.host),
      m_lookout(m_device, m_album, m_setup.name) {}

Journey::~Journey() = default;

void Journey::Finish() {
    m_lookout.Rest();
    m_lookout.KeepSheet();
}

// ---- Before the game starts

void Journey::SetLanguage(const std::string& language) {
    m_lookout.Note("language " + language);
    Speak(language);
}

void Journey::SetRegion(const std::string& locale) {
    m_lookout.Note("region " + locale);
    m_device.SetRegion(locale);
}

void Journey::SetOpening(Opening opening) {
    m_lookout.Note("opening " + ToText(opening));
    Line().Server().SetOpening(opening);
}

void Journey::BeginAsAnybody() {
    SetOpening(Opening::Lessons);
    Line().SpareNothing();
    m_device.LetOffersCome();
    m_device.LetNewsCome();
}

void Journey::SetFeature(const std::string& name, bool isOn) {
    m_lookout.Note(fmt::format("feature {} {}", isOn ? "on" : "off", name));
    m_device.SetFeature(name, isOn);
}

void Journey::SetDebugging() {
    m_lookout.Note("debugging");
    m_device.SetDebugging();
    Line().Server().SetDebugging();
}

void Journey::SetWindow(glm::ivec2 size) {
    m_lookout.Note(fmt::format("window {}x{}", size.x, size.y));
    Window::Get().Resize(size);
    m_lookout.Rest();
}

// ---- The game's life

void Journey::Start() {
    m_lookout.Note("start");
    if (IsRunning()) {
        m_lookout.Fail("The game runs already.");
    }
    m_attended.clear();
    m_device.StartGame();
    m_lookout.RunFrames(1);
}

void Journey::ReachHome() {
    if (!IsRunning()) {
        Start();
    }
    m_attended.clear();
    Patiently([this] {
        for (const char* way : {"BootSplashScreen/Start", "TopBarScreen/Home"}) {
            if (!m_lookout.Look().IsChanging() && !WayToDecline(Place()) && CanTap(way)) {
                Tap(way);
            }
        }
        m_lookout.RestIfNew();
        return Place() == "HomeScreen" ? "" : "The home screen can't be reached.";
    });
}

void Journey::Quit() {
    m_lookout.Note("quit");
    m_device.QuitGame();
}

void Journey::Restart() {
    if (IsRunning()) {
        Quit();
    }
    ReachHome();
}

void Journey::Kill() {
    m_lookout.Note("kill");
    m_device.KillGame();
}

void Journey::KillBefore(const std::string& path) {
    m_lookout.Note("kill before " + Quoted(path));
    m_device.KillGameAt(path, Device::Moment::BeforeTheServer);
}

void Journey::KillAfter(const std::string& path) {
    m_lookout.Note("kill after " + Quoted(path));
    m_device.KillGameAt(path, Device::Moment::BeforeItsAnswer);
}

void Journey::Minimise() {
    m_lookout.Note("minimise");
    Program::SetPaused(true);
}

void Journey::Restore() {
    m_lookout.Note("restore");
    Program::NoteFocus();
    Program::SetPaused(false);
    m_lookout.Rest();
}

// ---- Waiting for things

/// Until there is no reason why not any more. The last one is the failure.
void Journey::Patiently(const std::function<std::string()>& whyNot) {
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

bool Journey::DeclineUninvited() {
    std::string place = m_lookout.LastSight().Place();
    const char* way = WayToDecline(place);
    if (!way || place == m_attended || m_expectedPopups.contains(place)) {
        return false;
    }
    if (m_lookout.RestIfNew()) {
        return true;  // it may be what a step waits for
    }
    const Thing* button = m_lookout.Look().Find(place + "/" + way, Purpose::Tap).found;
    if (button) {
        Click(button->Middle());
        m_lookout.Rest();
    }
    return button != nullptr;
}

void Journey::ComeToRest() {
    double end = m_device.Now() + m_patience;
    do {
        m_lookout.RestIfNew();
    } while (DeclineUninvited() && m_device.Now() < end);
}

Thing Journey::Await(const Target& target, Purpose purpose) {
    std::optional<Thing> found;
    Patiently([&]() -> std::string {
        const Sight& sight = m_lookout.Look();
        Sight::Search search = sight.Find(target, purpose);
        if (search.found && !sight.IsChanging()) {
            found = *search.found;
            m_attended = sight.RootOf(*found).object->Name();
            return "";
        }
        for (const Thing* thing : search.inLists) {
            if (sight.IsChanging() || m_finger.ScrollTowards(sight, *thing)) {
                break;
            }
        }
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
    Await(target, purpose);
    m_lookout.RestIfNew();
    glm::vec2 place = Await(target, purpose).Middle();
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

/// The finger stands still first, so that nothing flies on.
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
    constexpr glm::vec2 kWays[] = {{0, 0.4f}, {0, -0.4f}, {-0.3f, 0}, {0.3f, 0}};
    m_lookout.Note(fmt::format("{} {}", Step("fling", from), ToText(direction)));
    m_finger.Press(Aim(from, Purpose::Drag));
    m_finger.MoveTo(m_finger.Place() + InPixels(kWays[static_cast<int>(direction)]), kFlingTime);
    m_finger.Lift();
    m_lookout.Rest();
}

void Journey::Press(const Target& target) {
    m_lookout.Note(Step("press", target));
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
    std::vector<Thing> lists = m_lookout.Look().Things();
    std::erase_if(lists, [](const Thing& thing) { return !thing.object->Find<ScrollView>(); });
    for (const Thing& list : lists) {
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
        return search.found || !search.inLists.empty();
    });
    Await(target, Purpose::See);
}

SceneObject& Journey::ScrollUntil(const std::string& what, const std::function<Ref<SceneObject>()>& find) {
    m_lookout.Note("# scroll to " + what);
    auto search = [&] {
        Ref<SceneObject> object = find();
        return object ? m_lookout.Look().Find(*object, Purpose::See) : Sight::Search();
    };
    // A list that moves hands its entries on to other items, so it is asked anew each time.
    Patiently([&] {
        m_lookout.RunFrames(1);
        Sight::Search now = search();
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
    m_finger.Strike(Key::A, Key::LeftControl);
    m_finger.Write(text);
    m_finger.Strike(Key::Enter);
    m_lookout.Rest();
}

void Journey::PressKey(Key key) {
    m_lookout.Note(key == Key::Escape ? "back" : "key " + ToText(key));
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
        m_lookout.RunFrames(1, end - m_device.Now() - kPlayedAtTheEnd);
    }
    while (m_device.Now() + Lookout::kGlance <= end) {
        m_lookout.Glance();
    }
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
    ComeToRest();
    Patiently([&] { return Shows(target) ? Quoted(target.Words()) + " is still to be seen." : ""; });
}

std::string Journey::Read(const Target& target) {
    m_lookout.Note(Step("# read", target));
    auto read = [&] {
        const SceneObject& object = Find(target);
        return m_lookout.LastSight().TextOn(*m_lookout.LastSight().Of(object));
    };
    std::string text = read();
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
    return std::stoi(ReplaceAll(text.substr(first > 0 && text[first - 1] == '-' ? first - 1 : first), ",", ""));
}

std::vector<std::string> Journey::ReadAll(const Target& target) {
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

SceneObject& Journey::Find(const Target& target) {
    return *Await(target, Purpose::See).object;
}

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

// ---- Pictures

void Journey::TakePicture(const std::string& name) {
    m_lookout.Note("picture " + Quoted(name));
    ComeToRest();
    m_album.Take(name);
}

void Journey::TakePictureInAllShapes(const std::string& name) {
    m_lookout.Note("picture shapes " + Quoted(name));
    ComeToRest();
    glm::ivec2 before = Window::ScreenSize();
    for (glm::ivec2 shape : {glm::ivec2(16, 9), {4, 3}, {21, 9}}) {
        Window::Get().Resize({before.y * shape.x / shape.y, before.y});
        m_lookout.Rest();
        m_album.Take(fmt::format("{}_{}x{}", name, shape.x, shape.y));
    }
    Window::Get().Resize(before);
    m_lookout.Rest();
}

void Journey::TakeStrip(const std::string& name, int count, Duration time) {
    m_lookout.Note(fmt::format("strip {} {} {}s", Quoted(name), count, time.count()));
    Album::Sheet strip;
    double start = m_device.Now();
    for (int i = 0; i < count; ++i) {
        double due = start + time.count() * i / std::max(count - 1, 1);
        m_lookout.RunFrames(RoundToInt((due - m_device.Now()) / Device::kFrame));
        if (m_album.IsWanted()) {
            strip.Add(fmt::format("{:.2f} s", m_device.Now() - start));
        }
    }
    m_album.Keep(name, strip);
}

// ---- The server

ServerLine& Journey::Line() {
    if (!m_line) {
        throw std::logic_error("The server belongs to the first game");
    }
    return *m_line;
}

GameServer& Journey::Server() {
    return Line().Server().Get();
}

void Journey::Disturb(const std::string& rules) {
    m_lookout.ExpectFailedRequests();
    Json json = Json::parse(rules);
    m_lookout.Note("disturb " + json.dump());
    Server().GetScript().Add(json.is_array() ? json : Json::array({json}));
}

void Journey::CutSockets() {
    m_lookout.Note("cut sockets");
    Line().Server().CutSockets();
}

void Journey::KillServer() {
    m_lookout.Note("kill server");
    m_lookout.ExpectFailedRequests();
    Line().Server().Kill();
}

void Journey::StartServer() {
    m_lookout.Note("start server");
    Line().Server().Start();
}

void Journey::AgreeWithServer() {
    m_lookout.Note("agree");
    Patiently([this] {
        std::vector<std::string> differences = Comparison::Differences(PlayerOnServer());
        return differences.empty() ? "" : fmt::format("Game and server differ:\n  {}", fmt::join(differences, "\n  "));
    });
}

SecondGame& Journey::Second() {
    if (!m_second) {
        m_second = std::make_unique<SecondGame>(Line().Server(), m_setup, m_lookout,
                                                [this](double seconds) { Pass(seconds); });
    }
    return *m_second;
}

}  // namespace gridlane
