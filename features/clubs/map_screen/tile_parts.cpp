/*
 * Applies what the caller pushes in (borders, clock progress, owner, sector count, badge) to the
 * pictures and materials of a tile. The shield and the badge remember what they show, so repeated
 * calls don't restart their animations. Hiding a visible badge takes several frames: Deactivate
 * starts the animation, and OnFrame switches the object off once it has finished.
 */
#include "features/clubs/map_screen/tile_parts.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "features/clubs/club_looks.h"
#include "foundation/text/local_text.h"

namespace gridlane {

DESCRIBED(UIClubsMapTileBorder)
DESCRIBED(UIClubsMapTileCooldownTimer)
DESCRIBED(UIClubsWarMapHQIcon)
DESCRIBED(UIClubsWarMapVSIcon)

namespace {

const ValueId kProgress = "_Progress";
const ValueId kColor = "_Color";
constexpr const char* kWarMapHQTextScoreUpdate = "HQIconScoreUpdate";
constexpr const char* kWarMapVSIconInTransition = "ClubsWarMapVSIconIn";
constexpr const char* kWarMapVSIconOutTransition = "ClubsWarMapVSIconOut";

}  // namespace

void UIClubsMapTileBorder::RefreshTileBorders(const WarMapSectorRelationshipDetails& details) {
    // The first line belongs to W, which has the value 0, so the third one lights up for NE.
    for (int side = 0; const Ref<SceneObject>& line : m_borderTileImages) {
        line->SetActive(std::ranges::count(details.m_activeSides, static_cast<HexSides>(side++)) > 0);
    }
}

void UIClubsMapTileCooldownTimer::SetTimerProgress(float progress) {
    Set(kProgress, progress);
}

void UIClubsMapTileCooldownTimer::SetAlpha(float alpha) {
    Set(kColor, glm::vec4(0, 0, 0, alpha));
}

void UIClubsWarMapHQIcon::SetOwner(const GUID& factionId) {
    m_ownerId = factionId;
    club_looks::ShowPicture(*m_image, club_looks::Of(factionId).m_hqShieldIcon);
}

void UIClubsWarMapHQIcon::SetSectorCount(int count) {
    // The count starts at -1, so even a first count of 0 is written.
    if (std::exchange(m_count, count) != count) {
        m_sectorCount->SetText(LocalText::Number(count));
        m_animator->Play(kWarMapHQTextScoreUpdate);
    }
}

void UIClubsWarMapVSIcon::Activate(const std::string& versusSprite) {
    // A badge that is already shrinking counts as hidden, so it plays its entrance again instead
    // of vanishing in OnFrame.
    bool wasShown = Owner().IsActiveSelf() && !m_animationStarted;
    m_animationStarted = false;
    Owner().SetActive(true);
    club_looks::ShowPicture(*m_image, versusSprite);
    if (!wasShown) {
        m_animator->Play(kWarMapVSIconInTransition);
    }
}

void UIClubsWarMapVSIcon::Deactivate() {
    // An object that isn't active in the hierarchy has nothing to animate, so it is switched off
    // directly.
    if (!Owner().IsActiveInHierarchy()) {
        Owner().SetActive(false);
    } else if (!std::exchange(m_animationStarted, true)) {
        m_animator->Play(kWarMapVSIconOutTransition);
    }
}

void UIClubsWarMapVSIcon::OnFrame() {
    if (m_animationStarted && m_animator->HasFinished(kWarMapVSIconOutTransition)) {
        m_animationStarted = false;
        Owner().SetActive(false);
    }
}

}  // namespace gridlane
