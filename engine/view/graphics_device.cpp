#include "engine/view/graphics_device.h"

#include <epoxy/gl.h>

#include "engine/view/window.h"

namespace engine {

const GraphicsDevice& GraphicsDevice::Get() {
    static const GraphicsDevice device = [] {
        Window::Get();
        auto text = [](GLenum what) { return std::string(reinterpret_cast<const char*>(glGetString(what))); };
        auto number = [](GLenum what) {
            GLint value = 0;
            glGetIntegerv(what, &value);
            return value;
        };
        return GraphicsDevice{text(GL_RENDERER), text(GL_VENDOR), text(GL_VERSION), number(GL_MAX_TEXTURE_SIZE),
                              number(GL_MAX_DRAW_BUFFERS)};
    }();
    return device;
}

}  // namespace engine
