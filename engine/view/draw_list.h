// What a frame asks of the graphics card, step by step. A frame that asks the same as the one before isn't drawn again.
#pragma once

#include <variant>
#include <vector>

#include "engine/view/shader.h"

namespace engine {

/// Only engine/view uses it; whatever is drawn needn't know of it. While the steps of a frame equal those of the last
/// frame they are held back, and at the first difference all of them are carried out. Steps outside a frame are carried
/// out at once.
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
        std::vector<ShaderValue> values;                      // one for each uniform of the program,
        std::vector<std::pair<unsigned, unsigned>> textures;  // and for those that are textures their kind and name
        glm::uvec4 blend{0};                                  // factors: new and old colour, new and old alpha
        int vertices = 0;
        size_t first = 0;
        size_t count = 0;
        bool operator==(const Drawing&) const = default;
    };

    template <class Step>
    static void Add(const Step& step);

    /// Must be called before anything that a step may use is made, changed, read or deleted.
    static void NoteChange();
    /// Whether a frame is being drawn. What is drawn outside one is drawn only once, and must be right at once.
    static bool IsInFrame();

    static void BeginFrame();
    /// Returns false when the frame was not drawn, because the screen shows the same already.
    static bool EndFrame();
    /// The number of frames drawn since the program began.
    static int64_t FramesDrawn();
};

}  // namespace engine
