// A picture that was made while the game runs. It is shared by all elements that show it.
#pragma once

#include <memory>

#include "contracts/ui/i_dynamic_image_generator.h"
#include "engine/view/texture.h"

namespace gridlane {

/// The generator of the picture counts the elements that show it. After the last Release it may use the texture for
/// another picture.
class DynamicImageHandle : public Object {
public:
    DynamicImageHandle(std::shared_ptr<engine::Texture> texture, IDynamicImageGenerator* generator,
                       int32_t targetHandleId)
        : m_texture(std::move(texture)), m_generator(generator), m_targetHandleId(targetHandleId) {}

    /// Null when the picture couldn't be made.
    const std::shared_ptr<engine::Texture>& Texture() const { return m_texture; }
    /// A hash of what the picture shows.
    int32_t TargetHandleId() const { return m_targetHandleId; }

    int ReferenceCount() const { return m_referenceCount; }
    void IncrementReferenceCount() { ++m_referenceCount; }
    void DecrementReferenceCount() { --m_referenceCount; }
    /// Every element that has shown the picture must call it once.
    void Release() {
        if (m_generator) {
            m_generator->ReleaseTexture(*this);
        }
    }

private:
    std::shared_ptr<engine::Texture> m_texture;
    Ref<IDynamicImageGenerator> m_generator;
    int32_t m_targetHandleId;
    int m_referenceCount = 0;
};

}  // namespace gridlane
