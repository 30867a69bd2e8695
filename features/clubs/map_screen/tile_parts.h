// What lies on a tile of the war map: its borders, its clock, the shield of a headquarters, the badge of a battle.
#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/label.h"
#include "features/clubs/map/war_map_relationship_layer.h"
#include "ui/widgets/effects/shader_controllers.h"

namespace gridlane {

/// A bright line along each side that faces another faction.
class UIClubsMapTileBorder : public Component {
    DESCRIBE(UIClubsMapTileBorder, Component, m_borderTileImages)
public:
    void RefreshTileBorders(const WarMapSectorRelationshipDetails& details);

private:
    std::vector<Ref<SceneObject>> m_borderTileImages;  // in the order of HexSides
};

/// Material RadialClock: a shade that gives way clockwise while a sector rests.
class UIClubsMapTileCooldownTimer : public ShaderController {
    DESCRIBE(UIClubsMapTileCooldownTimer, ShaderController)
public:
    void SetTimerProgress(float progress);
    void SetAlpha(float alpha);
};

/// A faction's shield, with the number of its sectors.
class UIClubsWarMapHQIcon : public Component {
    DESCRIBE(UIClubsWarMapHQIcon, Component, m_image, m_sectorCount, m_animator)
public:
    void SetOwner(const GUID& factionId);
    const GUID& OwnerID() const { return m_ownerId; }
    /// Another number makes it jump.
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
    /// It shrinks away first, where that can be seen.
    void Deactivate();

protected:
    void OnFrame() override;

private:
    Ref<Image> m_image;
    Ref<Animator> m_animator;
    bool m_animationStarted = false;  // of its leaving
};

}  // namespace gridlane
