/*
 * Holds the few bodies that these development components need. The wheel component notes its
 * position in its first frame and from then on passes its distance from there to the shader;
 * ScriptTemplate makes its own object on demand.
 */
#include "tools/debug/development_components.h"

#include <glm/geometric.hpp>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace gridlane {

DESCRIBED(DebugUpdateWheelSpin)
DESCRIBED(MockSystemDialog)
DESCRIBED(UserDebugSetup)
DESCRIBED(BuildCommitNumberData)
DESCRIBED(ScriptTemplate)
DESCRIBED(ConsoleLogDebug)
DESCRIBED(Screenshot)
DESCRIBED(DebugAppium)

void DebugUpdateWheelSpin::OnFirstFrame() {
    originPosition = GetTransform().Position();
}

void DebugUpdateWheelSpin::OnFrame() {
    static const ValueId DISTANCE_TRAVELLED_SHADER_PROPERTY_ID = "_DistanceTravelled";
    // This is the straight distance from the start, not the length of the path: moving 3 units
    // away and back gives 0 again.
    m_wheelMeshRenderer->material->Set(DISTANCE_TRAVELLED_SHADER_PROPERTY_ID,
                                       glm::distance(GetTransform().Position(), originPosition));
}

void MockSystemDialog::ShowMockDialog(const std::string&, const std::string&, const std::string&, const std::string&,
                                      const std::function<void()>&, const std::function<void()>&) {
    Log::Warning("MockSystemDialog::ShowMockDialog - Not intended to be used outside of the Editor!");
}

ScriptTemplate& ScriptTemplate::Get() {
    // Later calls find the instance set here and return the same object.
    if (!g_instance) {
        g_instance = SceneObject::Create("ScriptTemplate").AddComponent<ScriptTemplate>();
        g_instance->Owner().KeepAcrossLoads();
    }
    return *g_instance;
}

}  // namespace gridlane
