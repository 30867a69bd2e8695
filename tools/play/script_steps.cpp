// The steps of a Journey, as scripts call them.
#include "server/game_server.h"
#include "tools/play/script.h"
#include "tools/play/second_game.h"

namespace gridlane {

namespace {

using namespace std::chrono_literals;

using J = Journey&;
using A = const Arguments&;

// Joins two neighbouring words into a vector, X before Y. `first` is the place of X: 0 for "move
// by", but 1 for "drag by", where the target is word 0. So "drag by Card 0.2 -0.1" gives (0.2,
// -0.1), a fifth of the window to the right and a tenth down.
glm::vec2 Way(A a, size_t first) {
    // Both words were already checked as numbers when the line was read, through their kinds X and
    // Y.
    return {a.Number(first), a.Number(first + 1)};
}

// Crosses midnight in three waits: up to 30 seconds before it, then 50 seconds over it, then 40
// more. At 23:50:00 there are 600 seconds left, so it waits 570 + 50 + 40 = 660 and ends at
// 00:01:00.
void WaitForMidnight(Journey& journey) {
    // The server's clock decides when the day changes. It is read only once, and the length of the
    // first wait rests on it.
    DateTime now = journey.Server().Now();
    // Takes the start of the next day less the present time. Exactly at midnight a whole day is
    // left, 86400 seconds, so the step goes on to the following midnight.
    double left = (now.Date() + TimeSpan::FromDays(1) - now).TotalSeconds();
    // With less than 30 seconds left the difference is negative and becomes 0. At 23:59:50 the
    // step therefore waits only the 90 seconds below and ends at 00:01:20, a little later than
    // otherwise.
    journey.Wait(Duration(std::max(left - 30, 0.0)));
    // After a full first wait this begins 30 seconds before midnight and ends 20 seconds after it,
    // so the change of day falls well inside this wait and not on the seam between two.
    journey.Wait(50s);  // frame by frame
    // Brings the 20 seconds after midnight to the full minute.
    journey.Wait(40s);
}

// Plays one step and turns its failure into a printed remark, so the script goes on with its next
// line. The step comes as text and is read a second time here, because the check of the outer line
// drops what it has read.
void Try(Journey& journey, const std::string& step) {
    try {
        if (std::optional<ScriptLine> line = ScriptLine::Read(step)) {
            // Goes through ScriptLine::Play, so gifts can be tried as well as actions, and a step
            // that itself takes a STEP works too.
            line->Play(journey);
        }
    } catch (const std::exception& error) {
        std::string why = error.what();
        // The # makes the remark a comment, should the output be used as a script. Only the first
        // line of the message is kept, since a second one would lack the #. If there is no line
        // break, find returns npos and substr takes the whole message.
        fmt::print("# {}: {}\n", step, why.substr(0, why.find('\n')));
    }
}

// clang-format off
const ScriptStep s_steps[] = {
    {"window", "SIZE", "1280x720", [](J j, A a) { j.SetWindow(a.Size(0)); }},
    {"language", "CODE", "EN, DE; before the start", [](J j, A a) { j.SetLanguage(a.Text(0)); }},
    {"opening", "NAME", "lessons; before the start", [](J j, A a) { j.SetOpening(a.Choice<Opening>(0)); }},
    {"region", "LOCALE", "en_GB; before the start", [](J j, A a) { j.SetRegion(a.Text(0)); }},
    {"feature on", "NAME", "before the start", [](J j, A a) { j.SetFeature(a.Text(0), true); }},
    {"feature off", "NAME", "before the start", [](J j, A a) { j.SetFeature(a.Text(0), false); }},
    {"debugging", "", "as gridlane --debug; before the start", [](J j, A) { j.SetDebugging(); }},
    {"let offers come", "", "up on the home screen; before the start", [](J j, A) { j.GetDevice().LetOffersCome(); }},
    {"let news come", "", "the same", [](J j, A) { j.GetDevice().LetNewsCome(); }},

    {"give level", "COUNT", "on the server, like all gifts", [](A a) { return gifts::Level(a.Count(0)); }},
    {"give cash", "COUNT", "the whole balance", [](A a) { return gifts::Cash(a.Count(0)); }},
    {"give gold", "COUNT", "the whole balance", [](A a) { return gifts::Gold(a.Count(0)); }},
    {"give passes", "COUNT", "the whole balance", [](A a) { return gifts::FestivalPasses(a.Count(0)); }},
    {"give slots", "COUNT", "of the whole garage", [](A a) { return gifts::GarageSlots(a.Count(0)); }},
    {"give registered days", "COUNT", "ago", [](A a) { return gifts::RegisteredDaysAgo(a.Count(0)); }},
    {"give card", "NAME", "of the first car whose name contains it", [](A a) { return gifts::Card(a.Text(0)); }},
    {"give cards", "COUNT", "so many more", [](A a) { return gifts::Cards(a.Count(0)); }},
    {"give empty garage", "", "takes all cards away", [](A) { return gifts::EmptyGarage(); }},

    {"start", "", "starts the game", [](J j, A) { j.Start(); }},
    {"home", "", "goes to the home screen; starts the game if need be", [](J j, A) { j.ReachHome(); }},
    {"quit", "", "closes the window", [](J j, A) { j.Quit(); }},
    {"restart", "", "quits, starts and goes home", [](J j, A) { j.Restart(); }},
    {"kill", "", "the game saves nothing more", [](J j, A) { j.Kill(); }},
    {"kill before", "PATH", "when the game asks for it, before the server hears", [](J j, A a) { j.KillBefore(a.Text(0)); }},
    {"kill after", "PATH", "the same, between the request and its answer", [](J j, A a) { j.KillAfter(a.Text(0)); }},
    {"minimise", "", "the window", [](J j, A) { j.Minimise(); }},
    {"restore", "", "the window; also for coming back from the browser", [](J j, A) { j.Restore(); }},

    {"tap", "TARGET", "and waits for the game's answer", [](J j, A a) { j.Tap(a.Text(0)); }},
    {"quick tap", "TARGET", "and doesn't", [](J j, A a) { j.QuickTap(a.Text(0)); }},
    {"hold", "TARGET TIME", "500ms, 2s", [](J j, A a) { j.Hold(a.Text(0), a.Time(1)); }},
    {"drag", "TARGET TARGET", "the first onto the second", [](J j, A a) { j.Drag(a.Text(0), a.Text(1)); }},
    {"drag by", "TARGET X Y", "in shares of the window, to the right and up", [](J j, A a) { j.DragBy(a.Text(0), Way(a, 1)); }},
    {"fling", "TARGET DIRECTION", "up, down, left, right", [](J j, A a) { j.Fling(a.Text(0), a.Choice<Direction>(1)); }},
    {"press", "TARGET", "and keeps the finger down", [](J j, A a) { j.Press(a.Text(0)); }},
    {"move to", "TARGET", "the finger", [](J j, A a) { j.MoveTo(a.Text(0)); }},
    {"move by", "X Y", "the finger", [](J j, A a) { j.MoveBy(Way(a, 0)); }},
    {"release", "", "the finger", [](J j, A) { j.Release(); }},
    {"wheel", "TARGET Y", "so many notches up", [](J j, A a) { j.TurnWheel(a.Text(0), a.Number(1)); }},
    {"scroll to", "TARGET", "leafs through the lists", [](J j, A a) { j.ScrollTo(a.Text(0)); }},
    {"type", "TARGET TEXT", "into a field, and presses Enter", [](J j, A a) { j.Type(a.Text(0), a.Text(1)); }},
    {"key", "KEY", "Enter, Space, A", [](J j, A a) { j.PressKey(a.Choice<Key>(0)); }},
    {"back", "", "the back key", [](J j, A) { j.Back(); }},

    {"wait", "TIME", "500ms, 2s, 5m, 2h, 1d", [](J j, A a) { j.Wait(a.Time(0)); }},
    {"midnight", "", "waits until a minute after it, by the server's clock", [](J j, A) { WaitForMidnight(j); }},
    {"patience", "TIME", "how long a step waits before it fails", [](J j, A a) { j.SetPatience(a.Time(0)); }},
    {"see", "TARGET", "waits until it is there", [](J j, A a) { j.See(a.Text(0)); }},
    {"see no", "TARGET", "waits until it is gone", [](J j, A a) { j.SeeNo(a.Text(0)); }},
    {"read", "TARGET", "prints its texts", [](J j, A a) { fmt::print("{}\n", j.Read(a.Text(0))); }},
    {"expect", "POPUP", "doesn't decline it when it comes uninvited", [](J j, A a) { j.Expect(a.Text(0)); }},
    {"expect error", "TEXT", "lines of the log that contain it are no failure", [](J j, A a) { j.ExpectError(a.Text(0)); }},
    {"overlook", "TARGET", "its blemishes are no failure", [](J j, A a) { j.Overlook(a.Text(0)); }},

    {"picture", "NAME", "of the window", [](J j, A a) { j.TakePicture(a.Text(0)); }},
    {"picture shapes", "NAME", "at 16:9, 4:3 and 21:9", [](J j, A a) { j.TakePictureInAllShapes(a.Text(0)); }},
    {"strip", "NAME COUNT TIME", "so many small pictures over that time", [](J j, A a) { j.TakeStrip(a.Text(0), a.Count(1), a.Time(2)); }},

    {"disturb", "JSON", R"({"path": "api/game/*", "status": 503})", [](J j, A a) { j.Disturb(a.Text(0)); }},
    {"let cheat listen", "", "every request is first tried in forged forms", [](J j, A) { j.LetCheatListen(); }},
    {"cut sockets", "", "all web sockets lose their connection", [](J j, A) { j.CutSockets(); }},
    {"kill server", "", "it saves nothing more", [](J j, A) { j.KillServer(); }},
    {"start server", "", "again", [](J j, A) { j.StartServer(); }},
    {"agree", "", "balances, cards and all else are the server's", [](J j, A) { j.AgreeWithServer(); }},
    {"try", "STEP", "and goes on even if it fails", [](J j, A a) { Try(j, a.Text(0)); }},
    {"second", "STEP", "by a second player on the same server", [](J j, A a) { j.Second().Play(a.Text(0)); }},
};
// clang-format on

}  // namespace

}  // namespace gridlane
