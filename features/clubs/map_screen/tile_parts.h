// The parts of a tile on the war map: its borders, its clock, the shield of a headquarters, and the badge of a battle.
#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/label.h"
#include "features/clubs/map/war_map_relationship_layer.h"
#include "ui/widgets/effects/shader_controllers.h"

namespace gridlane {

/// Draws a bright line along each side that borders another faction.
class UIClubsMapTileBorder : public Component {
    DESCRIBE(UIClubsMapTileBorder, Component, m_borderTileImages)
public:
    void RefreshTileBorders(const WarMapSectorRelationshipDetails& details);

private:
    std::vector<Ref<SceneObject>> m_borderTileImages;  // in the order of HexSides
};

/// Uses the material RadialClock: a shade that disappears clockwise while a sector rests.
class UIClubsMapTileCooldownTimer : public ShaderController {
    DESCRIBE(UIClubsMapTileCooldownTimer, ShaderController)
public:
    void SetTimerProgress(float progress);
    void SetAlpha(float alpha);
};

/// The shield of a faction, with the number of its sectors.
class UIClubsWarMapHQIcon : public Component {
    DESCRIBE(UIClubsWarMapHQIcon, Component, m_image, m_sectorCount, m_animator)
public:
    void SetOwner(const GUID& factionId);
    const GUID& OwnerID() const { return m_ownerId; }
    /// The icon jumps when the number changes.
    void SetSectorCount(int count);

private:
    Ref<Image> m_image;
    Ref<Label> m_sectorCount;
    Ref<Animator> m_animator;
    GUID m_ownerId;
    int m_count = -1;
};

class UIClubsWarMapVSIcon : public Component {
    DESCRIBE(UIClubsWarMapVSIcon, Component, m_image, m_animator)
public:
    void Activate(const std::string& versusSprite);
    /// If the icon is visible, it shrinks before it disappears.
    void Deactivate();

protected:
    void OnFrame() override;

private:
    Ref<Image> m_image;
    Ref<Animator> m_animator;
    bool m_animationStarted = false;  // it has begun to shrink
};

}  // namespace gridlane
