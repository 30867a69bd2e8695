/*
 * Opens the program's one drawing surface, through SDL on the desktop or through EGL in memory,
 * and brings finished frames to the player. Both ways leave an OpenGL 3.3 core context current and
 * create `m_screen`, the texture that frames are drawn into. Open also adds the drawing stage,
 * which runs cameras, then debug pages, then Show. A null `m_window` marks the window in memory,
 * and what concerns the desktop is skipped then.
 */
#include "engine/view/window.h"

#include <SDL.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <cstdlib>
#include <stdexcept>

#include "engine/core/format.h"
#include "engine/program/frame.h"
#include "engine/program/program.h"
#include "engine/ui/canvas.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/camera.h"
#include "engine/view/desktop_events.h"
#include "engine/view/draw_list.h"
#include "engine/view/graphics.h"
#include "engine/view/window_place.h"

namespace engine {

namespace {

/// The open window. It is never destroyed: textures with static storage are destroyed later, and they need its drawing
/// context.
Window* s_open = nullptr;
std::string s_ownClipboard;
bool s_keepsDisplayAwake = false;

constexpr const char* kNoOpenGl =
    "OpenGL 3.3 is missing, on the graphics card and as software (package libgl1-mesa-dri)";
constexpr int kFrame = 48;  // pixels that the desktop may need for a window's title bar and lower edge

/// For the first window: in the middle, never larger than the desktop, and at least three quarters as large on one with
/// very many pixels. Its proportions stay.
WindowPlace PlaceThatFits(glm::vec2 size) {
    SDL_Rect desktop;
    float scale = 1;
    // Only the first display is asked. If SDL can't tell its size, the wanted size is used
    // unchanged.
    if (SDL_GetDisplayUsableBounds(0, &desktop) == 0) {
        float largest =
            std::min(static_cast<float>(desktop.w) / size.x, static_cast<float>(desktop.h - kFrame) / size.y);
        // For 1920 x 1080 on a desktop of the same size, the largest scale is (1080 - 48) / 1080 =
        // 0.956, and the window shrinks to that. On 3840 x 2160 it is 1.956, three quarters of
        // which are 1.467, so the window grows to 2816 x 1584.
        scale = std::clamp(1.f, 0.75f * largest, largest);
    }
    return {.at = glm::ivec2(SDL_WINDOWPOS_CENTERED), .size = size * scale};
}

void SetIcon(SDL_Window& window, const Picture& icon) {
    glm::ivec2 size = icon.Size();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; y < size.y; ++y) {  // SDL has the highest row first
        // The pitch counts bytes and may be more than the pixels of a row need, so the row is
        // found in bytes before the cast.
        std::copy_n(&icon.Pixels()[(size.y - 1 - y) * size.x], size.x,
                    reinterpret_cast<Color32*>(static_cast<uint8_t*>(surface->pixels) + y * surface->pitch));
    }
    SDL_SetWindowIcon(&window, surface);
    // SDL has made its own copy of the icon by now.
    SDL_FreeSurface(surface);
}

// Without an argument, SDL's error is read at the moment of the call. So call it directly after
// the SDL function that failed, before another one replaces the error.
[[noreturn]] void RefuseWindow(const std::string& reason = SDL_GetError()) {
    throw std::runtime_error(fmt::format("No window can be opened: {}", reason));
}

}  // namespace

Window& Window::Open(const WindowOptions& options) {
    if (s_open) {
        throw std::logic_error("The window is open already");
    }
    // If the constructor throws, `s_open` stays null and no drawing stage is added.
    s_open = new Window(options);
    Frame::Add(FrameStage::Drawing, [] {
        DrawList::BeginFrame();
        if (s_open->m_isWatched) {
            Camera::DrawAll();
        }
        // The pages run even when nobody watches; only their drawing is left out.
        ImmediateGui::RunPages();
        if (s_open->m_isWatched) {
            ImmediateGui::Draw();
        }
        // Show calls Graphics::EndFrame itself, so either way the frame is ended once. When the
        // draw list returns false, nothing is copied to the window.
        DrawList::EndFrame() ? s_open->Show() : Graphics::EndFrame();
    });
    return *s_open;
}

Window& Window::Get() {
    return s_open ? *s_open : Open({.offScreen = true});
}

glm::ivec2 Window::ScreenSize() {
    // Before a window is open this is the default size of WindowOptions, 1920 x 1080.
    return s_open ? s_open->Size() : WindowOptions().size;
}

Window::Window(const WindowOptions& options) {
    // This comes first, because the OpenGL calls below need a current context.
    options.offScreen ? OpenInMemory(options.size) : OpenOnDesktop(options);
    // Triangles are clockwise seen from their front, because x goes right, y up and z away.
    glFrontFace(GL_CW);
    glEnable(GL_TEXTURE_CUBE_MAP_SEAMLESS);
    // Rows of pixels lie directly behind each other in memory. With OpenGL's default of 4, rows
    // whose length in bytes isn't a multiple of 4 would be read and written shifted.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

void Window::OpenOnDesktop(const WindowOptions& options) {
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
        RefuseWindow("there is no display");
    }
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");     // else an unreachable display is replaced by an unseen one
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // else the click that gives the window the focus is lost
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        RefuseWindow();
    }
    // SDL reads these attributes when it creates the window and the context, so they must be set
    // before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    // A place kept from the last run goes before the size in the options.
    WindowPlace place = WindowPlace::Last().value_or(PlaceThatFits(options.size));
    SDL_Window* window =
        SDL_CreateWindow(options.title.c_str(), place.at.x, place.at.y, place.size.x, place.size.y,
                         place.flags | SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) {
        RefuseWindow();
    }
    if (std::optional<Picture> icon = Picture::Load(options.icon)) {
        SetIcon(*window, *icon);
    }
    if (!SDL_GL_CreateContext(window)) {
        throw std::runtime_error(kNoOpenGl);
    }
    m_window = window;
    glm::ivec2 size;
    // On displays with high density the window has more pixels than its size in desktop units
    // says, so the texture takes the size of the drawable area.
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    m_screen = std::make_shared<RenderTexture>(size, TargetKind::ColorsAndDepth);
    // `m_window` must be set by now, or this would return without doing anything.
    SetVerticalSync(1);
    // SDL turns the screen saver off when its video part starts; this gives the choice back to the
    // desktop.
    SDL_EnableScreenSaver();
    Program::SetPoll([window, this] { TakeDesktopEvents(*window, Size()); });
}

void Window::OpenInMemory(glm::ivec2 size) {
    // This platform of Mesa needs no display server, so it also works on machines without a
    // desktop.
    EGLDisplay display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    const EGLint version[] = {
        EGL_CONTEXT_MAJOR_VERSION,           3,       EGL_CONTEXT_MINOR_VERSION, 3, EGL_CONTEXT_OPENGL_PROFILE_MASK,
        EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT, EGL_NONE};
    EGLContext context = EGL_NO_CONTEXT;
    // EGL would otherwise create a context for OpenGL ES.
    if (eglInitialize(display, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_API)) {
        context = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    }
    // The context has no surface of its own, so there is no default frame buffer, and drawing must
    // go into textures such as `m_screen`.
    if (context == EGL_NO_CONTEXT || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) {
        throw std::runtime_error(kNoOpenGl);
    }
    m_screen = std::make_shared<RenderTexture>(size, TargetKind::ColorsAndDepth);
}

void Window::Resize(glm::ivec2 size) {
    m_screen->Resize(size);
}

// With a scale of 2, a window of 1920 x 1080 is drawn at 3840 x 2160 and read. Then everything is
// laid out and drawn again at the old size, so that the screen and the canvases are left as they
// were.
Picture Window::Capture(int scale) {
    // It is noted first, because Size() follows `m_screen` and changes with the first Resize.
    glm::ivec2 size = Size();
    auto drawAt = [this](glm::ivec2 pixels) {
        Resize(pixels);
        Canvas::LayOutNow();
        Camera::DrawAll();
        Graphics::EndFrame();
    };
    drawAt(size * scale);
    Picture picture = Read();
    drawAt(size);
    return picture;
}

void Window::Show() {
    if (m_window) {
        glm::ivec2 size;
        SDL_GL_GetDrawableSize(static_cast<SDL_Window*>(m_window), &size.x, &size.y);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, m_screen->Framebuffer());
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        // The player may have resized the window since the frame was drawn. This frame is then
        // stretched to the new size, and the next one is drawn in it.
        glBlitFramebuffer(0, 0, Size().x, Size().y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
        SDL_GL_SwapWindow(static_cast<SDL_Window*>(m_window));
        // This has to wait until the copy is made, since a change of size loses the content.
        m_screen->Resize(size);
    }
    Graphics::EndFrame();
}

void Window::KeepDisplayAwake(bool awake) {
    s_keepsDisplayAwake = awake;
    if (s_open && s_open->m_window) {
        // SDL's names look at it from the other side: to keep the display awake, the screen saver
        // is disabled.
        awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }
}

bool Window::KeepsDisplayAwake() {
    return s_keepsDisplayAwake;
}

void Window::ShowMessage(const std::string& text) const {
    if (auto* window = static_cast<SDL_Window*>(m_window)) {
        SDL_HideWindow(window);  // it may still be empty, and lie over the game that runs already
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, SDL_GetWindowTitle(window), text.c_str(), nullptr);
    }
}

std::string Window::Clipboard() {
    if (!s_open || !s_open->m_window) {
        return s_ownClipboard;
    }
    // The text belongs to the caller and must be given back with SDL_free.
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

void Window::SetClipboard(const std::string& text) {
    s_ownClipboard = text;
    if (s_open && s_open->m_window) {
        SDL_SetClipboardText(text.c_str());
    }
}

void Window::SetVerticalSync(int sixtieths) {
    if (!m_window) {
        return;
    }
    m_verticalSync = sixtieths;
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(static_cast<SDL_Window*>(m_window)), &mode);
    // SDL gives 0 when it doesn't know the rate, and `mode` is also 0 if the question fails; 60 is
    // assumed then.
    int refreshes = mode.refresh_rate > 0 ? mode.refresh_rate : 60;
    // Converts sixtieths into refreshes of this display. At 120 Hz one sixtieth is 2 refreshes,
    // which gives 60 frames a second; at 144 Hz, 2.4 is rounded to 2, which gives 72. A slow
    // display still gets at least one refresh for each sixtieth.
    int each = sixtieths * std::max(1, RoundToInt(refreshes / 60.0));
    bool waits = SDL_GL_SetSwapInterval(each) == 0 && each > 0;
    // 0 is reported when frames don't wait, by wish or because the driver refused the interval.
    Program::SetDisplayRate(waits ? static_cast<double>(refreshes) / each : 0);
}

}  // namespace engine
