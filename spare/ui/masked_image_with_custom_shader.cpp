/*
 * Stores float values by name and writes them into a copy of the base material when the image's
 * material is asked for.
 */
#include "spare/ui/masked_image_with_custom_shader.h"

namespace gridlane {

DESCRIBED(MaskedImageWithCustomShader)

void MaskedImageWithCustomShader::ChangeFloatParameter(const std::string& name, float value) {
    m_customParameters[name] = value;
    MarkChanged();
}

std::shared_ptr<Material> MaskedImageWithCustomShader::ModifiedMaterial(const std::shared_ptr<Material>& base) {
    // Without own values the shared material is returned as it is. Otherwise a copy is needed,
    // since setting values on the base would change the other images that use it.
    std::shared_ptr<Material> own = m_customParameters.empty() ? base : base->Copy();
    for (const auto& [name, value] : m_customParameters) {
        own->Set(name.c_str(), value);
    }
    return own;
}

}  // namespace gridlane
