// One hexagon of the war map on the screen.
#pragma once

#include "engine/ui/pointer.h"
#include "features/clubs/map_screen/tile_parts.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ClubsManager;

/// It has one of seven looks, and moves from one to the next when its sector changes or a timed look has ended:
///   IDLE          the owner's colour, dimmed
///   PLAYABLE      bright, and a line runs round it: the player can attack
///   CONTESTED     stripes of the attacker
///   PROCESSING    grey, while the server decides the battle
///   DEFENDER_WON, ATTACKER_WON    the loser's colour turns into the winner's
///   COOLDOWN      a clock, while the sector rests
class UIClubsMapTile : public UIElement, public IPointerClick, public IPointerFilter {
    DESCRIBE(UIClubsMapTile, UIElement, m_hexTileImage, m_symbol, m_name, m_border, m_playableLine, m_contestedLines,
             m_highlight, m_cooldownClock, m_versusIcon, m_clubsManager)
public:
    NAMED_ENUM_IN_CLASS(AnimState, int, IDLE, PLAYABLE, CONTESTED, PROCESSING, DEFENDER_WON, ATTACKER_WON, COOLDOWN)

    static constexpr double k_tileClickedInputBlockTime = 1;  // seconds
    static constexpr float kIntroDuration = 3;                // in seconds, of a result and of the clock's appearance

    void Place(int x, int y, const std::string& name);
    int X() const { return m_xCoord; }
    int Y() const { return m_yCoord; }
    /// Shows the sector at its place of the map. Outside the map it shows none.
    void Refresh(const ClubsWarMap& map);
    void ForceAnimState(AnimState look);
    AnimState AnimHelperState() const { return m_animState; }
    void SetSectorHighlightActive(bool isActive) { m_highlight->SetActive(isActive); }

    const std::shared_ptr<ClubsWarMapSector>& SectorData() const { return m_sectorData; }
    GUID EventId() const { return m_sectorData ? m_sectorData->m_eventId : GUID::Invalid; }
    GUID OwnerId() const { return m_sectorData ? m_sectorData->m_ownerId : GUID::Invalid; }
    GUID AttackerId() const { return m_sectorData ? m_sectorData->AttackerId() : GUID::Invalid; }
    bool IsHQ() const { return m_sectorData && m_sectorData->m_isHQ; }
    bool IsContested() const { return IsIn(ClubsWarMapSector::State::CONTESTED); }
    bool IsProcessing() const { return IsIn(ClubsWarMapSector::State::ENDED); }
    bool IsPlayable() const;
    /// Always false while the map is locked.
    bool IsInCooldown() const;
    /// Takes values from 0 to 1.
    float CooldownProgress() const;
    /// Returns true once for each rest.
    bool MarkCooldownClubAnimationAsSeen() { return !std::exchange(m_cooldownClubAnimationSeen, true); }

    void OnPointerClick(PointerEvent& event) override;
    /// Tests the hexagon, because the rectangles of neighbouring tiles overlap.
    bool AcceptsPointer(glm::vec2 screenPosition, const Camera* camera) const override;

protected:
    void UpdateCallback() override;

private:
    bool IsIn(ClubsWarMapSector::State state) const { return m_sectorData && m_sectorData->m_currentState == state; }
    bool IsPlayingResult() const;
    AnimState WantedLook() const;
    void FollowSector();
    void ShowLook();
    void ShowResult(float progress);
    void ShowVersusIcon();
    void Paint(const Color& fill, std::optional<Color> stripes = {});

    Ref<Image> m_hexTileImage, m_symbol;
    Ref<Label> m_name;
    Ref<UIClubsMapTileBorder> m_border;
    Ref<SpriteSpinnerWithMaskController> m_playableLine;
    Ref<ScrollingStripesController> m_contestedLines;
    Ref<SceneObject> m_highlight;
    Ref<UIClubsMapTileCooldownTimer> m_cooldownClock;
    Ref<UIClubsWarMapVSIcon> m_versusIcon;
    Use<ClubsManager> m_clubsManager;

    int m_xCoord = 0;
    int m_yCoord = 0;
    std::shared_ptr<ClubsWarMapSector> m_sectorData;
    AnimState m_animState = AnimState::IDLE;
    float m_currentAnimationTime = 0;                        // how long the present look has lasted
    GUID m_previousValidOwnerId, m_previousValidAttackerId;  // of the last battle here
    double m_tileClickInputBlockTimer = 0;
    bool m_cooldownClubAnimationSeen = false;
};

}  // namespace gridlane
