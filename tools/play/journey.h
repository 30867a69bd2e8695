// The scripted player: it plays the real game against the real server, and does only what a person can.
//
//   TEST_F(JourneyTest, LeadsToTheOptions) {  // tests/support/journey_test.h
//       Give(gifts::Level(150), gifts::Cash(1250));
//       ReachHome();
//       See("1250");
//       Tap("Options");
//       TakePicture("options");
//       Back();
//       See("HomeScreen");
//   }
#pragma once

#include <chrono>

#include "tools/play/finger.h"
#include "tools/play/journey_server.h"

namespace gridlane {

class SecondGame;

using Duration = std::chrono::duration<double>;
/// In which the finger moves.
NAMED_ENUM(Direction, int, Up, Down, Left, Right)

/// A step waits until what it names (target.h) is there, at rest and takes input; it scrolls to it, and declines
/// uninvited popups on the way (uninvited.cpp). Afterwards it waits until the game has answered. Every step may throw a
/// JourneyFailure, also for what the Lookout finds. A feature's own steps are functions that take a Journey.
///
/// There is one in a process at a time. The same seed gives the same journey.
class Journey {
public:
    struct Setup {
        std::string name = "journey";      // of its sheet, and of the picture of a failure
        std::filesystem::path pictures{};  // the folder for them; without one nothing is drawn
        glm::ivec2 window{1280, 720};
        std::string language = "EN";
        int seed = 1;
        /// For a second game, which is a guest of another journey's server and finds its data folder as it left it.
        Site* host = nullptr;
    };
    explicit Journey(Setup setup);
    ~Journey();

    // ---- Before the game starts

    void SetLanguage(const std::string& language);  // "DE"
    void SetRegion(const std::string& locale);      // "en_GB"
    /// Without this a player begins with ten cards and has nothing to learn.
    void SetOpening(Opening opening);
    /// As a person begins: with the lessons, and with every gift of the day, offer and news still to come.
    void BeginAsAnybody();
    void SetFeature(const std::string& name, bool isOn);
    /// As "gridlane --debug": the panel is there (features/debug_pages.h), and the server answers its requests.
    void SetDebugging();
    /// At any time.
    void SetWindow(glm::ivec2 size);
    /// At any time. A running game hears of it as of every change on the server: by its next answer, or the next sync.
    template <class... Gifts>
    void Give(Gifts... gifts) {
        (Line().Give(std::move(gifts)), ...);
    }

    // ---- The game's life

    void Start();
    /// From anywhere that the home button or the first screen leads on from; starts the game if it doesn't run.
    void ReachHome();
    void Quit();
    /// Quits and starts, or only starts a game that has ended, and goes to the home screen.
    void Restart();
    /// It saves nothing more.
    void Kill();
    /// In the step in which the game next asks for that path: before the server hears it, or after the server has
    /// carried it out. The path may end with "*".
    void KillBefore(const std::string& path);
    void KillAfter(const std::string& path);
    void Minimise();
    /// Also for coming back from the browser.
    void Restore();
    bool IsRunning() const { return m_device.IsRunning(); }

    // ---- The hand

    void Tap(const Target& target);
    /// Doesn't wait for what follows: for strips, double taps and what is over quickly.
    void QuickTap(const Target& target);
    /// Where the finger is, or was last.
    Target FingerPlace() const { return Target::At(m_finger.Place()); }
    void Hold(const Target& target, Duration time);
    void Drag(const Target& from, const Target& to);
    /// In shares of the window; right and up are positive.
    void DragBy(const Target& from, glm::vec2 way);
    void Fling(const Target& from, Direction direction);
    /// A drag in parts, for what is to be seen on the way.
    void Press(const Target& target);
    void MoveTo(const Target& target);
    void MoveBy(glm::vec2 way);
    void Release();
    /// Up is positive.
    void TurnWheel(const Target& over, float notches);
    /// Leafs through the lists in view, for those that make their rows only when they are needed.
    void ScrollTo(const Target& target);
    /// The same for what no name tells: until `find` has it, and it is in view.
    SceneObject& ScrollUntil(const std::string& what, const std::function<Ref<SceneObject>()>& find);
    /// In place of what stands in the field; ends with Enter.
    void Type(const Target& field, const std::string& text);
    void PressKey(Key key);
    void Back() { PressKey(Key::Escape); }

    // ---- Time

    /// Up to a minute frame by frame; more passes in one step.
    void Wait(Duration time);
    void WaitUntil(const std::string& what, const std::function<bool()>& holds);
    /// How long a step waits before it fails; at first a minute.
    void SetPatience(Duration time) { m_patience = time.count(); }

    // ---- The eyes

    void See(const Target& target);
    /// Waits until it is gone.
    void SeeNo(const Target& target);
    /// All texts on it, once they stand still; the first number among them.
    std::string Read(const Target& target);
    int Figure(const Target& target);
    /// These tell how it is now, and don't wait. ReadAll goes in the order of reading.
    std::vector<std::string> ReadAll(const Target& target);
    bool Shows(const Target& target);
    bool CanTap(const Target& target);
    std::string Place() { return m_lookout.Look().Place(); }
    /// The object that would be seen, for what no text tells.
    SceneObject& Find(const Target& target);

    /// An uninvited popup is left open from now on. One on which a step has found its target is left open anyway.
    void Expect(const std::string& popup);
    /// From now on errors in the log that contain the words are no failure.
    void ExpectError(const std::string& words);
    /// Nor are blemishes of that object and all below it.
    void Overlook(const Target& target);

    // ---- Pictures

    void TakePicture(const std::string& name);
    /// At 16:9, 4:3 and 21:9, each of which is inspected, also when no pictures are wanted.
    void TakePictureInAllShapes(const std::string& name);
    /// So many small ones, from now on over that time.
    void TakeStrip(const std::string& name, int count, Duration time);

    // ---- The server

    GameServer& Server();
    /// The player as the server knows them. Change them by Give.
    ServerPlayer& PlayerOnServer() { return Line().Player(); }
    /// One rule of server/disturbance.h, or a list of them. Like killing the server, it announces the errors that every
    /// failed request logs.
    void Disturb(const std::string& rules);
    /// From now on every request is first tried in forged forms (cheat.h).
    void LetCheatListen() { Line().LetCheatListen(); }
    /// All open web sockets lose their connection.
    void CutSockets();
    void KillServer();
    void StartServer();
    /// Waits until nothing that can be compared (comparison.h) differs.
    void AgreeWithServer();
    /// Another player on the same server and the same clock, in a process of its own.
    SecondGame& Second();

    /// A last look, and the sheet of all screens.
    void Finish();
    int Seed() const { return m_setup.seed; }
    Device& GetDevice() { return m_device; }
    Lookout& GetLookout() { return m_lookout; }

private:
    /// Sets up what the other members need, and puts it back after them.
    struct Stage {
        explicit Stage(const Setup& setup);
        ~Stage();
    };

    ServerLine& Line();
    /// Where a finger finds it, once it stands still.
    glm::vec2 Aim(const Target& target, Purpose purpose);
    /// Good until the next frame.
    Thing Await(const Target& target, Purpose purpose);
    /// False when there was nothing to do.
    bool DeclineUninvited();
    void ComeToRest();
    void LeafThroughLists(const std::function<bool()>& isThere);
    void Patiently(const std::function<std::string()>& whyNot);
    void Pass(double seconds);
    void Click(glm::vec2 place);
    void Sweep(glm::vec2 to);
    void Drop();

    Setup m_setup;
    Stage m_stage;
    std::unique_ptr<JourneyServer> m_server;  // none for a guest
    std::unique_ptr<ServerLine> m_line;
    Album m_album;  // outlives the device, whose last frames would else be drawn
    Device m_device;
    Lookout m_lookout;
    Finger m_finger{m_lookout};
    std::unique_ptr<SecondGame> m_second;

    double m_patience = 60;
    std::set<std::string> m_expectedPopups;
    std::string m_attended;  // the screen or popup on which the last step found its target
};

/// As a word of a script.
std::string Quoted(std::string_view text);

}  // namespace gridlane
