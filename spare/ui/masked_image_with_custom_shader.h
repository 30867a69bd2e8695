// An image with its own values for its material, such as how grey a faction's button is.
#pragma once

#include <map>

#include "engine/ui/image.h"

namespace gridlane {

/// Other images with the same material aren't affected.
class MaskedImageWithCustomShader : public Image {
    DESCRIBE(MaskedImageWithCustomShader, Image)
public:
    void ChangeFloatParameter(const std::string& name, float value);

protected:
    std::shared_ptr<Material> ModifiedMaterial(const std::shared_ptr<Material>& base) override;

private:
    std::map<std::string, float> m_customParameters;
};

}  // namespace gridlane
