#include "engine/view/window.h"

#include <SDL.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <cstdlib>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/program/frame.h"
#include "engine/program/input.h"
#include "engine/program/program.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"

namespace engine {

namespace {

/// Never destroyed: textures with static storage end after it would, and they need its drawing context.
Window* s_open = nullptr;
std::string s_ownClipboard;

Key KeyOf(SDL_Scancode code) {
    auto among = [code](SDL_Scancode first, SDL_Scancode last, Key firstKey) {
        return code >= first && code <= last ? static_cast<Key>(static_cast<int>(firstKey) + code - first) : Key::None;
    };
    for (Key key : {among(SDL_SCANCODE_A, SDL_SCANCODE_Z, Key::A), among(SDL_SCANCODE_1, SDL_SCANCODE_9, Key::Digit1),
                    among(SDL_SCANCODE_F1, SDL_SCANCODE_F12, Key::F1)}) {
        if (key != Key::None) {
            return key;
        }
    }
    static const std::unordered_map<int, Key> others = {{SDL_SCANCODE_0, Key::Digit0},
                                                        {SDL_SCANCODE_ESCAPE, Key::Escape},
                                                        {SDL_SCANCODE_AC_BACK, Key::Escape},
                                                        {SDL_SCANCODE_RETURN, Key::Enter},
                                                        {SDL_SCANCODE_KP_ENTER, Key::Enter},
                                                        {SDL_SCANCODE_SPACE, Key::Space},
                                                        {SDL_SCANCODE_TAB, Key::Tab},
                                                        {SDL_SCANCODE_BACKSPACE, Key::Backspace},
                                                        {SDL_SCANCODE_DELETE, Key::Delete},
                                                        {SDL_SCANCODE_INSERT, Key::Insert},
                                                        {SDL_SCANCODE_HOME, Key::Home},
                                                        {SDL_SCANCODE_END, Key::End},
                                                        {SDL_SCANCODE_PAGEUP, Key::PageUp},
                                                        {SDL_SCANCODE_PAGEDOWN, Key::PageDown},
                                                        {SDL_SCANCODE_LEFT, Key::Left},
                                                        {SDL_SCANCODE_RIGHT, Key::Right},
                                                        {SDL_SCANCODE_UP, Key::Up},
                                                        {SDL_SCANCODE_DOWN, Key::Down},
                                                        {SDL_SCANCODE_LCTRL, Key::LeftControl},
                                                        {SDL_SCANCODE_RCTRL, Key::RightControl},
                                                        {SDL_SCANCODE_LSHIFT, Key::LeftShift},
                                                        {SDL_SCANCODE_RSHIFT, Key::RightShift},
                                                        {SDL_SCANCODE_LALT, Key::LeftAlt},
                                                        {SDL_SCANCODE_RALT, Key::RightAlt}};
    auto at = others.find(code);
    return at == others.end() ? Key::None : at->second;
}

/// Fingers are numbered from 0 by the order in which they came down.
void PushTouch(const SDL_TouchFingerEvent& touch, glm::vec2 position) {
    static std::vector<SDL_FingerID> fingers;
    constexpr SDL_FingerID kFree = -1;
    auto at = std::ranges::find(fingers, touch.fingerId);
    if (touch.type == SDL_FINGERDOWN && at == fingers.end()) {
        at = std::ranges::find(fingers, kFree);
        at = at == fingers.end() ? fingers.insert(at, kFree) : at;
        *at = touch.fingerId;
    }
    if (at == fingers.end()) {
        return;
    }
    Input::Push({.kind = touch.type == SDL_FINGERDOWN ? InputKind::PointerDown
                         : touch.type == SDL_FINGERUP ? InputKind::PointerUp
                                                      : InputKind::PointerMove,
                 .pointer = static_cast<int>(at - fingers.begin()),
                 .position = position});
    if (touch.type == SDL_FINGERUP) {
        *at = kFree;
    }
}

/// A window that is larger than the desktop is made smaller, in the same proportions.
glm::ivec2 SizeThatFits(glm::ivec2 wanted) {
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0) {
        return wanted;
    }
    glm::vec2 size(wanted);
    float scale = std::min({1.f, static_cast<float>(desktop.w) / size.x, static_cast<float>(desktop.h) / size.y});
    return size * scale;
}

bool HasDisplay() {
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
}

}  // namespace

Window& Window::Open(const WindowOptions& options) {
    if (s_open) {
        throw std::logic_error("The window is open already");
    }
    s_open = new Window(options);
    Frame::Add(FrameStage::Drawing, [] {
        Camera::DrawAll();
        ImmediateGui::Draw();
        s_open->Show();
    });
    return *s_open;
}

Window& Window::Get() {
    return s_open ? *s_open : Open({.offScreen = true});
}

glm::ivec2 Window::ScreenSize() {
    return s_open ? s_open->Size() : WindowOptions().size;
}

Window::Window(const WindowOptions& options) {
    if (options.offScreen || !HasDisplay() || !OpenOnDesktop(options)) {
        OpenInMemory();
        m_screen = std::make_shared<RenderTexture>(options.size, true);
    }
    // Triangles are clockwise seen from their front, because x goes right, y up and z away.
    glFrontFace(GL_CW);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

bool Window::OpenOnDesktop(const WindowOptions& options) {
    auto failed = [] {
        Log::Warning(std::string("No window can be opened, drawing goes on in memory: ") + SDL_GetError());
        return false;
    };
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        return failed();
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    glm::ivec2 fitting = SizeThatFits(options.size);
    SDL_Window* window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, fitting.x, fitting.y,
                         SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) {
        return failed();
    }
    SDL_GLContext context = SDL_GL_CreateContext(window);
    if (!context) {
        SDL_DestroyWindow(window);
        return failed();
    }
    m_window = window;
    m_context = context;
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    m_screen = std::make_shared<RenderTexture>(size, true);
    Program::SetPoll([this] { Poll(); });
    return true;
}

void Window::OpenInMemory() {
    EGLDisplay display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    const EGLint version[] = {
        EGL_CONTEXT_MAJOR_VERSION,           3,       EGL_CONTEXT_MINOR_VERSION, 3, EGL_CONTEXT_OPENGL_PROFILE_MASK,
        EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT, EGL_NONE};
    EGLContext context = EGL_NO_CONTEXT;
    if (eglInitialize(display, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_API)) {
        context = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    }
    if (context == EGL_NO_CONTEXT || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) {
        throw std::runtime_error(
            "OpenGL 3.3 is missing, on the graphics card and as software (package libgl1-mesa-dri)");
    }
    m_display = display;
    m_context = context;
}

void Window::Poll() const {
    // SDL counts from the upper left corner and, on dense displays, in larger units than pixels.
    glm::ivec2 units;
    SDL_GetWindowSize(static_cast<SDL_Window*>(m_window), &units.x, &units.y);
    glm::vec2 scale = glm::vec2(Size()) / glm::vec2(units);
    auto place = [&](float x, float y) { return glm::vec2(x, static_cast<float>(units.y) - y) * scale; };
    auto mouse = [&](int x, int y) { return place(static_cast<float>(x), static_cast<float>(y)); };
    auto finger = [&](const SDL_TouchFingerEvent& touch) {
        return place(touch.x * static_cast<float>(units.x), touch.y * static_cast<float>(units.y));
    };
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
            case SDL_QUIT:
                Program::Quit();
                break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) {
                    Program::SetPaused(true);
                } else if (event.window.event == SDL_WINDOWEVENT_RESTORED) {
                    Program::SetPaused(false);
                } else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
                    Program::NoteFocus();
                }
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID) {
                    bool down = event.type == SDL_MOUSEBUTTONDOWN;
                    Input::Push({.kind = down ? InputKind::PointerDown : InputKind::PointerUp,
                                 .position = mouse(event.button.x, event.button.y)});
                }
                break;
            case SDL_MOUSEMOTION:
                if (event.motion.which != SDL_TOUCH_MOUSEID) {
                    Input::Push({.kind = InputKind::PointerMove, .position = mouse(event.motion.x, event.motion.y)});
                }
                break;
            case SDL_MOUSEWHEEL:
                Input::Push({.kind = InputKind::Scroll,
                             .position = mouse(event.wheel.mouseX, event.wheel.mouseY),
                             .scroll = {event.wheel.preciseX, event.wheel.preciseY}});
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                PushTouch(event.tfinger, finger(event.tfinger));
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                Input::Push({.kind = event.type == SDL_KEYDOWN ? InputKind::KeyDown : InputKind::KeyUp,
                             .key = KeyOf(event.key.keysym.scancode)});
                break;
            case SDL_TEXTINPUT:
                Input::Push({.kind = InputKind::Text, .text = event.text.text});
                break;
            default:
                break;
        }
    }
}

void Window::Resize(glm::ivec2 size) {
    m_screen->Resize(size);
}

void Window::Show() {
    if (m_window) {
        glm::ivec2 size;
        SDL_GL_GetDrawableSize(static_cast<SDL_Window*>(m_window), &size.x, &size.y);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, m_screen->Framebuffer());
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        glBlitFramebuffer(0, 0, Size().x, Size().y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
        SDL_GL_SwapWindow(static_cast<SDL_Window*>(m_window));
        m_screen->Resize(size);
    }
    Graphics::EndFrame();
}

std::string Window::Clipboard() {
    if (!s_open || !s_open->m_window) {
        return s_ownClipboard;
    }
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

void Window::SetClipboard(const std::string& text) {
    s_ownClipboard = text;
    if (s_open && s_open->m_window) {
        SDL_SetClipboardText(text.c_str());
    }
}

void Window::SetVerticalSync(int frames) {
    if (m_window) {
        SDL_GL_SetSwapInterval(frames);
    }
}

}  // namespace engine
