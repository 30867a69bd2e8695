// The program's life: frames one after another, pauses, and its end.
#pragma once

#include <functional>
#include <optional>

#include "engine/core/signal.h"

namespace engine {

class Program {
public:
    /// Runs frames until somebody calls Quit, or until `frames` of them have run. Then the components of all active
    /// objects get OnQuit, and the scenes are destroyed. Returns the exit status.
    static int Run(std::optional<int> frames = {});
    /// Ends the program after this frame. A signal handler may call it too.
    static void Quit(int exitStatus = 0);
    static bool IsQuitting();
    /// For work that would be lost with the program: once it is to end, frames go on while any `isUnfinished` says so,
    /// but for two seconds at most.
    static void AddLastErrand(std::function<bool()> isUnfinished);

    /// Call it when the window is minimised or comes back. The components of all active objects get OnPause,
    /// and no frame runs in between.
    static void SetPaused(bool paused);
    static bool IsPaused();
    /// Raised many times a second while no frame runs, for the little that must go on.
    static Signal<>& WhilePaused();
    /// Call it when the game opens an address in the browser: the next time that the window gets the focus back counts
    /// as a resume.
    static void ExpectReturn();
    static void NoteFocus();

    /// `poll` brings in what the desktop reports (input, minimising, closing) before each frame. While the program is
    /// paused it may wait for a moment.
    static void SetPoll(std::function<void()> poll);
    /// Frames per second; -1 when nobody has set it, which means 60.
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);
    /// The window tells how many frames per second its display shows, if frames wait for it; 0 if they don't.
    static void SetDisplayRate(double framesPerSecond);
};

}  // namespace engine
