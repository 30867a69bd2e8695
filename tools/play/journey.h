// The scripted player: it plays the real game against the real server, and does only what a person can.
//
//   TEST_F(JourneyTest, LeadsToTheOptions) {  // tests/support/journey_test.h
//       Give(gifts::Level(150), gifts::Cash(1250));
//       ReachHome();
//       See("1,250");
//       Tap("Options");
//       TakePicture("options");
//       Back();
//       See("HomeScreen");
//   }
#pragma once

#include <chrono>

#include "contracts/onboarding/opening.h"
#include "tools/play/finger.h"
#include "tools/play/gifts.h"

namespace gridlane {

class JourneyServer;
class Recording;
class SecondGame;
class ServerLine;

using Duration = std::chrono::duration<double>;
/// The direction in which the finger moves.
NAMED_ENUM(Direction, int, Up, Down, Left, Right)

/// A step waits until the thing that it names (target.h) is there, at rest and takes input. It scrolls to it, and
/// declines uninvited popups on the way (uninvited.cpp). Afterwards it waits until the game has answered. Every step
/// may throw a JourneyFailure, also for what the Lookout finds. A feature's own steps are functions that take a
/// Journey.
///
/// Only one can exist in a process at a time. The same seed gives the same journey.
class Journey {
public:
    struct Setup {
        std::string name = "journey";      // names its sheet of pictures, and the picture of a failure
        std::filesystem::path pictures{};  // the folder for pictures; if empty, nothing is drawn
        std::filesystem::path sound{};     // the file for what the journey sounds like (recording.h), or none
        glm::ivec2 window{1280, 720};
        std::string language = "EN";
        int seed = 1;
        /// For a second game, which uses another journey's server. Its data folder isn't emptied at the start.
        Site* host = nullptr;
    };
    explicit Journey(Setup setup);
    ~Journey();

    // ---- Before the game starts

    void SetLanguage(const std::string& language);  // "DE"
    void SetRegion(const std::string& locale);      // "en_GB"
    /// Sets how the player begins. Without this they have ten cards and nothing to learn.
    void SetOpening(Opening opening);
    /// Lets the player begin as a real one does: with the lessons, and with every gift of the day, offer and news still
    /// to come.
    void BeginAsAnybody();
    void SetFeature(const std::string& name, bool isOn);
    /// Like "gridlane --debug": the debug panel is there (features/debug_pages.h), and the server answers its requests.
    void SetDebugging();
    /// At any time.
    void SetWindow(glm::ivec2 size);
    /// Gifts can be given at any time. A running game learns of them as of every change on the server: by its next
    /// answer, or at the next sync.
    template <class... Gifts>
    void Give(Gifts... gifts) {
        (GiveOne(std::move(gifts)), ...);
    }

    // ---- The game's life

    void Start();
    /// Goes to the home screen, from any place with a home button or from the first screen. Starts the game if it
    /// doesn't run. A pack that still waits there is opened.
    void ReachHome();
    void Quit();
    /// Quits the game if it runs, starts it again, and goes to the home screen.
    void Restart();
    /// Kills the game, which can't save anything more.
    void Kill();
    /// Kill the game as soon as it sends a request to that path: before the server gets it, or after the server has
    /// carried it out. The path may end with "*".
    void KillBefore(const std::string& path);
    void KillAfter(const std::string& path);
    void Minimise();
    /// Brings the game back after it was minimised, or after it has opened the browser.
    void Restore();
    bool IsRunning() const { return m_device.IsRunning(); }

    // ---- The hand

    void Tap(const Target& target);
    /// Taps without waiting for the result: for strips of pictures, double taps and things that are over quickly.
    void QuickTap(const Target& target);
    /// The place where the finger is, or was last.
    Target FingerPlace() const { return Target::At(m_finger.Place()); }
    void Hold(const Target& target, Duration time);
    void Drag(const Target& from, const Target& to);
    /// `way` is in shares of the window; right and up are positive.
    void DragBy(const Target& from, glm::vec2 way);
    void Fling(const Target& from, Direction direction);
    /// These do a drag in parts, to look at something on the way.
    void Press(const Target& target);
    void MoveTo(const Target& target);
    void MoveBy(glm::vec2 way);
    void Release();
    /// A positive number of notches turns the wheel up.
    void TurnWheel(const Target& over, float notches);
    /// Scrolls through the lists in view, for lists that create their rows only when they are needed.
    void ScrollTo(const Target& target);
    /// The same for a thing that has no name: scrolls until `find` returns it and it is in view.
    SceneObject& ScrollUntil(const std::string& what, const std::function<Ref<SceneObject>()>& find);
    /// Replaces the text in the field, and presses Enter.
    void Type(const Target& field, const std::string& text);
    void PressKey(Key key);
    void Back() { PressKey(Key::Escape); }

    // ---- Time

    /// Lets time pass: up to a minute frame by frame, and longer times in one step.
    void Wait(Duration time);
    void WaitUntil(const std::string& what, const std::function<bool()>& holds);
    /// How long a step waits before it fails. The default is a minute.
    void SetPatience(Duration time) { m_patience = time.count(); }

    // ---- The eyes

    void See(const Target& target);
    /// Waits until the target is gone.
    void SeeNo(const Target& target);
    /// Returns all texts on the target, or the first number among them, once they don't change any more.
    std::string Read(const Target& target);
    int Figure(const Target& target);
    /// These return the present state, and don't wait. ReadAll returns the texts in the order in which one reads them.
    std::vector<std::string> ReadAll(const Target& target);
    bool Shows(const Target& target);
    bool CanTap(const Target& target);
    std::string Place() { return m_lookout.Look().Place(); }
    /// The object that See would find, for what can't be told from texts.
    SceneObject& Find(const Target& target);

    /// From now on the popup of that name isn't declined. Nor is the popup on which the last step has found its
    /// target.
    void Expect(const std::string& popup);
    /// From now on errors in the log that contain these words don't fail the journey.
    void ExpectError(const std::string& words);
    /// The same for blemishes of that object and everything below it.
    void Overlook(const Target& target);

    // ---- Pictures

    void TakePicture(const std::string& name);
    /// Takes pictures at 16:9, 4:3 and 21:9. Each is inspected, even if no pictures are wanted.
    void TakePictureInAllShapes(const std::string& name);
    /// Takes that many small pictures, spread over the time that follows.
    void TakeStrip(const std::string& name, int count, Duration time);

    // ---- The server

    GameServer& Server();
    /// The player as the server knows them. Use Give to change them.
    ServerPlayer& PlayerOnServer();
    /// Takes one rule of server/disturbance.h, or a list of them. The errors that failed requests log are then
    /// expected, as they are when the server is killed.
    void Disturb(const std::string& rules);
    /// From now on every request is first tried in forged forms (cheat.h).
    void LetCheatListen();
    /// Breaks the connections of all open web sockets.
    void CutSockets();
    void KillServer();
    void StartServer();
    /// Waits until game and server agree about everything that is compared (comparison.h).
    void AgreeWithServer();
    /// Another player on the same server and the same clock, in a process of its own.
    SecondGame& Second();

    /// Inspects the screen a last time, and writes the sheet with all screens.
    void Finish();
    int Seed() const { return m_setup.seed; }
    Device& GetDevice() { return m_device; }
    Lookout& GetLookout() { return m_lookout; }

private:
    /// Sets up what the other members need, and restores it after them.
    struct Stage {
        explicit Stage(const Setup& setup);
        ~Stage();
    };

    ServerLine& Line();
    void GiveOne(Gift gift);
    /// The place at which a finger can touch the target, once it stands still.
    glm::vec2 Aim(const Target& target, Purpose purpose);
    /// Waits for the target. The result is valid until the next frame.
    Thing Await(const Target& target, Purpose purpose);
    /// Returns false if there was nothing to decline.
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
    std::unique_ptr<JourneyServer> m_server;  // null for a second game, which uses its host's server
    std::unique_ptr<ServerLine> m_line;
    std::unique_ptr<Recording> m_recording;  // null unless its sound is wanted
    Album m_album;                           // declared first, because it must live longer than the device
    Device m_device;
    Lookout m_lookout;
    Finger m_finger{m_lookout};
    std::unique_ptr<SecondGame> m_second;

    double m_patience = 60;
    std::set<std::string> m_expectedPopups;
    std::string m_attended;  // the screen or popup on which the last step found its target
};

/// Puts the text in quotes, as scripts need it.
std::string Quoted(std::string_view text);

}  // namespace gridlane
