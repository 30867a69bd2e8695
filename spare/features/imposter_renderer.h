// Spectators who stand alone, where a crowd would be too much.
#pragma once

#include "features/race_view/crowds/imposters.h"

namespace gridlane {

/// A single spectator.
class ImposterRenderer : public Component {
    DESCRIBE(ImposterRenderer, Component, m_imposterMaterial, m_imposterMesh, m_serialised)
public:
    std::shared_ptr<Material> m_imposterMaterial;
    ImposterCard m_imposterMesh;
    bool m_serialised = false;  // whether the card has been laid out

    /// Replaces all children.
    void CreateMesh();

protected:
    void OnCreated() override;
};

/// Marks an object whose spectators were placed one by one.
class ImposterGenerator : public Component {
    DESCRIBE(ImposterGenerator, Component)
};

}  // namespace gridlane
