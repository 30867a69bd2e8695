/*
 * Asks a function for the colour in the direction of each pixel of a cube's six faces, keeps the
 * answers as pictures, and in Create sends these to OpenGL as one texture.
 */
#include "engine/view/cube_map.h"

#include <epoxy/gl.h>

#include <glm/geometric.hpp>

#include "engine/view/send_picture.h"

namespace engine {

DESCRIBED(CubeMap)

namespace {

/// The direction in which a place of a face is seen. Faces are in OpenGL's order; `at` goes from -1 to 1.
glm::vec3 DirectionOf(size_t face, glm::vec2 at) {
    const glm::vec3 directions[] = {{1, -at.y, -at.x}, {-1, -at.y, at.x}, {at.x, 1, at.y},
                                    {at.x, -1, -at.y}, {at.x, -at.y, 1},  {-at.x, -at.y, -1}};
    return glm::normalize(directions[face]);
}

}  // namespace

CubeMap::CubeMap(int faceSize, const std::function<Color(glm::vec3)>& seen) {
    m_size = {faceSize, faceSize};
    SetFilter(TextureFilter::Trilinear);
    for (size_t face = 0; face < m_faces.size(); ++face) {
        m_faces[face] = Picture(m_size);
        for (int y = 0; y < faceSize; ++y) {
            for (int x = 0; x < faceSize; ++x) {
                // The half aims at the middle of a pixel: for 4 pixels, x = 0 gives 0.5 / 4 * 2 -
                // 1 = -0.75, and x = 3 gives 0.75.
                glm::vec2 at = (glm::vec2(x, y) + 0.5f) / glm::vec2(m_size) * 2.f - 1.f;
                m_faces[face].At(x, y) = seen(DirectionOf(face, at)).ToBytes();
            }
        }
    }
}

unsigned CubeMap::Binding() const {
    return GL_TEXTURE_CUBE_MAP;
}

void CubeMap::Create() const {
    glGenTextures(1, &m_handle);
    glBindTexture(GL_TEXTURE_CUBE_MAP, m_handle);
    for (unsigned face = 0; face < m_faces.size(); ++face) {
        // OpenGL numbers the six faces consecutively, in the order of DirectionOf.
        SendPicture(GL_TEXTURE_CUBE_MAP_POSITIVE_X + face, m_faces[face], HasSmallerCopies());
    }
}

}  // namespace engine
