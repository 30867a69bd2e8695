// The program's window on the desktop, or a picture in memory that stands in for it.
#pragma once

#include <filesystem>
#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "engine/view/picture.h"
#include "engine/view/texture.h"

namespace engine {

struct WindowOptions {
    std::string title = "Gridlane";
    std::filesystem::path icon = {};  // a picture for task bars; without one they show a grey stand-in
    glm::ivec2 size{1920, 1080};
    bool offScreen = false;  // draw into memory, unseen
};

/// There is one window for the whole run, which also holds the drawing context. Once it is open, each frame draws what
/// the cameras see into `Screen()` and shows it, and what the player does reaches Input and Program.
class Window {
public:
    /// Must be called before anything is drawn. Throws when a window is open, and when the desktop can't show one. The
    /// window comes back where the last run left it, if Preferences are kept.
    static Window& Open(const WindowOptions& options);
    /// The open window. When there is none it opens one in memory, so that tests and tools can draw at any time.
    static Window& Get();

    /// The size in pixels of the open window, or of the one that will be opened. It opens none.
    static glm::ivec2 ScreenSize();

    /// In pixels.
    glm::ivec2 Size() const { return m_screen->Size(); }
    bool IsOffScreen() const { return m_window == nullptr; }
    const std::shared_ptr<RenderTexture>& Screen() const { return m_screen; }
    void Resize(glm::ivec2 size);

    /// While nobody watches, frames leave out all that cameras, canvases and debug pages draw.
    void SetWatched(bool watched) { m_isWatched = watched; }

    /// Ends the frame: brings the screen before the player's eyes.
    void Show();
    /// How many sixtieths of a second a frame is shown before the next one. 0 means that frames don't wait for the
    /// display; in memory it is always 0.
    int VerticalSync() const { return m_verticalSync; }
    void SetVerticalSync(int sixtieths);

    /// Tells the player why the game ends, in a box of the desktop that takes the window's place. Returns when they
    /// have closed it.
    void ShowMessage(const std::string& text) const;

    /// Keeps the display awake while the player only watches. Otherwise it sleeps as the desktop is set to.
    static void KeepDisplayAwake(bool awake);
    static bool KeepsDisplayAwake();

    /// The text in the desktop's clipboard; without a desktop the program has one of its own.
    static std::string Clipboard();
    static void SetClipboard(const std::string& text);
    /// What the screen shows now, for screenshots and tests.
    Picture Read() const { return m_screen->Read(); }
    /// The same scene, drawn again at so many times the window's size. Call it after the frame's own drawing.
    Picture Capture(int scale);

private:
    explicit Window(const WindowOptions& options);
    void OpenOnDesktop(const WindowOptions& options);
    void OpenInMemory(glm::ivec2 size);

    bool m_isWatched = true;
    int m_verticalSync = 0;
    void* m_window = nullptr;  // SDL_Window; null off-screen
    std::shared_ptr<RenderTexture> m_screen;
};

}  // namespace engine
