/*
 * Asks OpenGL once for the name and limits of what draws, and keeps the answers for the rest of
 * the program. The questions need a drawing context, so the window is opened first.
 */
#include "engine/view/graphics_device.h"

#include <epoxy/gl.h>

#include "engine/view/window.h"

namespace engine {

const GraphicsDevice& GraphicsDevice::Get() {
    Window::Get();  // not while `device` is being made: a window that opens asks for it too
    static const GraphicsDevice device = [] {
        auto text = [](GLenum what) { return std::string(reinterpret_cast<const char*>(glGetString(what))); };
        auto number = [](GLenum what) {
            GLint value = 0;
            glGetIntegerv(what, &value);
            return value;
        };
        std::string name = text(GL_RENDERER);
        bool isSoftware = name.starts_with("llvmpipe") || name.starts_with("softpipe");
        // Software renderers are treated as if they lacked the extension, even if they offer it.
        // The limit is asked for only where the extension exists, because the query is an error
        // without it.
        bool hasAnisotropy = !isSoftware && epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic");
        return GraphicsDevice{name,
                              text(GL_VENDOR),
                              text(GL_VERSION),
                              number(GL_MAX_TEXTURE_SIZE),
                              number(GL_MAX_DRAW_BUFFERS),
                              isSoftware,
                              hasAnisotropy ? static_cast<float>(number(GL_MAX_TEXTURE_MAX_ANISOTROPY_EXT)) : 1};
    }();
    return device;
}

}  // namespace engine
