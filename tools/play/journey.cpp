/*
 * Carries a scripted game from its setup to its end: prepares the process, starts, kills and
 * restarts the game, takes pictures, and passes orders on to the server. Most steps write a note
 * to the lookout before they act, so a step that throws has already been named. Steps that wait
 * give Patiently a function that returns an empty string once the goal is reached, and otherwise
 * the reason for a failure. A journey hosted by another has no line to the server, so its server
 * steps throw.
 */
#include "tools/play/journey.h"

#include <fmt/ranges.h>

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
#include "tools/play/journey_server.h"
#include "tools/play/recording.h"
#include "tools/play/second_game.h"
#include "tools/play/uninvited.h"

namespace gridlane {

namespace {

void Speak(const std::string& language) {
    Target::ForgetEnglish();
    if (language != "EN") {
        // English has to be the current language when LearnEnglish runs, even if the game spoke a
        // third one before. The inner call skips this branch, so the recursion ends after one
        // level.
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
    // Backslashes are doubled first; the other way round, those added for the quotes would be
    // doubled as well. The text a"b becomes "a\"b".
    return '"' + ReplaceAll(ReplaceAll(std::string(text), "\\", "\\\\"), "\"", "\\\"") + '"';
}

Journey::Stage::Stage(const Setup& setup) {
    if (!setup.host) {
        Device::Wipe();
    }
    LoadDesignSheets(Assets::Root() / "sheets");
    Window::Get().Resize(setup.window);
    Speak(setup.language);
    // Both sources of chance get the seed last, so that nothing drawn during the setup can shift
    // the numbers of the journey.
    Entropy::Repeat(setup.seed);
    Random::Seed(setup.seed);
}

// Runs after the device and the server are gone, because members are destroyed in reverse order of
// their declaration. Speak also drops the English texts that were learned for another language.
Journey::Stage::~Stage() {
    Entropy::Repeat(std::nullopt);
    Speak("EN");
    Window::Get().Resize(WindowOptions().size);
}

// The parameter is moved from at once, so everything after reads m_setup, which has to stay the
// first member. Server and line exist together or not at all; without them the device talks to the
// host, which then must not be null.
Journey::Journey(Setup setup)
    : m_setup(std::move(setup)),
      m_stage(m_setup),
      m_server(m_setup.host ? nullptr : std::make_unique<JourneyServer>(DataFolder::Path().string() + "-server")),
      m_line(m_server ? std::make_unique<ServerLine>(*m_server) : nullptr),
      m_recording(m_setup.sound.empty() ? nullptr : std::make_unique<Recording>(m_setup.sound)),
      m_album(m_setup.pictures),
      m_device(m_line ? *m_line : *m_setup.host),
      m_lookout(m_device, m_album, m_setup.name) {}

// Defined here because the header only declares the types behind several of the unique pointers,
// and deleting them needs the full types.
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
    // Forgets the popup on which the last step found its target. It would otherwise be spared from
    // declining and could block the way home.
    m_attended.clear();
    Patiently([this] {
        // The screen is looked at anew for each way, since the tap before may have changed it. A
        // changing screen, or one that has a way to decline it, isn't tapped here.
        for (const char* way : {"BootSplashScreen/Start", "TopBarScreen/Home", "TapCatcher"}) {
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
    // Needs no call of Start, because ReachHome starts a game that doesn't run.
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
        // The height stays and the width follows: from 1280 by 720 the widths are 1280, 960 and
        // 1680.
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
        // Due times count from the start and not from the last picture, so rounding to whole
        // frames doesn't add up. Five pictures over 2 seconds are due at 0, 0.5, 1, 1.5 and 2. The
        // divisor is at least 1, so that a single picture is due at once.
        double due = start + time.count() * i / std::max(count - 1, 1);
        m_lookout.RunFrames(RoundToInt((due - m_device.Now()) / Device::kFrame));
        // The frames above run even if no pictures are wanted, so the game passes through the same
        // time either way.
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

ServerPlayer& Journey::PlayerOnServer() {
    return Line().Player();
}

void Journey::GiveOne(Gift gift) {
    Line().Give(std::move(gift));
}

void Journey::LetCheatListen() {
    Line().LetCheatListen();
}

void Journey::Disturb(const std::string& rules) {
    m_lookout.ExpectFailedRequests();
    Json json = Json::parse(rules);
    m_lookout.Note("disturb " + json.dump());
    // The script is given a list, so a single rule is wrapped into one.
    Server().GetScript().Add(json.is_array() ? json : Json::array({json}));
}

void Journey::CutSockets() {
    m_lookout.Note("cut sockets");
    Line().Server().CutSockets();
}

void Journey::KillServer() {
    m_lookout.Note("kill server");
    // Has to come before the kill, as requests can fail from that moment on.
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
        // Compared afresh at each try, because a running game learns of changes on the server only
        // with an answer or a sync. If patience runs out, the latest differences are the message.
        std::vector<std::string> differences = Comparison::Differences(PlayerOnServer());
        return differences.empty() ? "" : fmt::format("Game and server differ:\n  {}", fmt::join(differences, "\n  "));
    });
}

SecondGame& Journey::Second() {
    // Created on the first call and kept for later ones. Its waiting goes through Pass of this
    // journey, which keeps both games on one clock. It is destroyed before the lookout and the
    // server that it uses, because it is declared after them.
    if (!m_second) {
        m_second = std::make_unique<SecondGame>(Line().Server(), m_setup, m_lookout,
                                                [this](double seconds) { Pass(seconds); });
    }
    return *m_second;
}

}  // namespace gridlane
