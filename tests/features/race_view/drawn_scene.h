// For tests that look at what the cameras of a race draw.
#pragma once

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "engine/view/graphics.h"
#include "engine/view/light.h"
#include "engine/view/renderer.h"
#include "engine/view/window.h"
#include "features/race_view/rendering/camera_settings.h"
#include "features/race_view/rendering/shader_lods.h"
#include "tests/support/heard_log.h"

namespace gridlane {

/// Opens a small window with the middle quality level, and restores everything afterwards. Any error in the log fails
/// the test.
class DrawnScene : public testing::Test, protected TestFrame {
protected:
    static constexpr glm::ivec2 kSize{160, 90};

    DrawnScene() {
        Window::Get().Resize(kSize);
        Graphics::SetDrawing(true);
        Surroundings::SwitchFogOff();  // an earlier track may have left it on
        SetQuality(ShaderLods::MidLod);
    }
    ~DrawnScene() override {
        EXPECT_THAT(m_log.Lines(), testing::ElementsAreArray(m_expectedLog));
        Window::Get().Resize(m_sizeBefore);
        SetQuality(m_qualityBefore);
    }

    static void SetQuality(int level) {
        Graphics::SetQualityLevel(level);
        ShaderLods::Create();
    }
    static SceneObject& Instantiate(const std::string& name, SceneObject* parent = nullptr) {
        return Ref(Assets::Get<ObjectTemplate>(name).get())->Instantiate(parent);
    }
    static Camera& AddRaceCamera(glm::vec3 position, glm::vec3 target) {
        SceneObject& camera = Instantiate("RaceCamera");
        camera.Find<CameraSettings>()->m_enablePostEffects = true;
        camera.GetTransform().SetPosition(position);
        camera.GetTransform().LookAt(target);
        return *camera.Find<Camera>();
    }
    /// The colour at a place of the next frame; (0, 0) is the lower left corner, (1, 1) the upper right one.
    static Color32 Seen(glm::vec2 place = glm::vec2(0.5f)) {
        RunFrames(1);
        glm::ivec2 pixel = place * glm::vec2(kSize);
        return Window::Get().Read().At(pixel.x, pixel.y);
    }
    template <class T>
    static T Global(ValueId id) {
        const T* value = Graphics::Globals().Find<T>(id);
        return value ? *value : T();
    }

    std::vector<std::string> m_expectedLog;

private:
    HeardLog m_log;
    glm::ivec2 m_sizeBefore = Window::ScreenSize();
    int m_qualityBefore = Graphics::QualityLevel();
};

}  // namespace gridlane
