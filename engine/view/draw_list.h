// What a frame asks of the graphics card, step by step. A frame that asks the same as the one before isn't drawn again.
#pragma once

#include <variant>
#include <vector>

#include "engine/view/shader.h"

namespace engine {

/// Only for engine/view. Nothing that is drawn has to know of it: while the steps of a frame equal those of the last
/// one they are held back, and at the first difference they are made up for. Outside a frame they are taken at once.
class DrawList {
public:
    // The numbers in the steps are OpenGL's.
    struct Target {
        unsigned framebuffer;
        bool operator==(const Target&) const = default;
    };
    struct Viewport {
        glm::ivec2 corner, size;
        bool operator==(const Viewport&) const = default;
    };
    struct Clearing {
        unsigned buffers;
        glm::vec4 color;
        bool operator==(const Clearing&) const = default;
    };
    struct Mirror {
        bool isOn;
        bool operator==(const Mirror&) const = default;
    };
    struct Drawing {
        const Shader* shader = nullptr;
        Shader::Program* program = nullptr;
        std::vector<ShaderValue> values;                      // for the program's uniforms, in their order,
        std::vector<std::pair<unsigned, unsigned>> textures;  // and for those that are textures: kind and name
        glm::uvec4 blend{0};                                  // new and old colour, new and old alpha
        int vertices = 0;
        size_t first = 0;
        size_t count = 0;
        bool operator==(const Drawing&) const = default;
    };

    template <class Step>
    static void Add(const Step& step);

    /// To be called before anything that a step may use is made, changed, read or deleted.
    static void NoteChange();
    /// What is drawn outside a frame is drawn once, and must be right at once.
    static bool IsInFrame();

    static void BeginFrame();
    /// False when the screen is as it was.
    static bool EndFrame();
    /// Since the program began.
    static int64_t FramesDrawn();
};

}  // namespace engine
