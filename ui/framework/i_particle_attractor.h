// Pulls the particles of an effect towards a place.
#pragma once

#include <glm/vec3.hpp>

namespace gridlane {

class IParticleAttractor {
public:
    virtual ~IParticleAttractor() = default;
    virtual void SetAttractorPosition(glm::vec3 position) = 0;
};

}  // namespace gridlane
