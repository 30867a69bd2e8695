/*
 * Keeps one tile in step with its sector and plays its timed looks. Refresh takes the sector from
 * the map, remembers who fights there and calls FollowSector; WantedLook picks the look,
 * ForceAnimState stores it and restarts the timer, and ShowLook paints it. UpdateCallback advances
 * only results and the clock, and returns to FollowSector when they end. While a result plays,
 * Refresh updates the data but leaves the look alone, unless the season has changed.
 */
#include "features/clubs/map_screen/ui_clubs_map_tile.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/animation/easing.h"
#include "engine/assets/assets.h"
#include "engine/program/clock.h"
#include "engine/ui/canvas.h"
#include "engine/view/look.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "platform/audio/play_sound.h"

namespace gridlane {

DESCRIBED(UIClubsMapTile)

namespace {

using enum UIClubsMapTile::AnimState;

constexpr const char* kNobodysSymbol = "clubs/Battle_icon";
constexpr Color kUndecided{0.7f, 0.7f, 0.7f};

}  // namespace

void UIClubsMapTile::Place(int x, int y, const std::string& name) {
    m_xCoord = x;
    m_yCoord = y;
    m_name->SetText(name);
}

// ---- Its sector

bool UIClubsMapTile::IsPlayable() const {
    return m_clubsManager->War().CalculateCanPlayClubEvent(EventId());
}

bool UIClubsMapTile::IsInCooldown() const {
    return m_sectorData && !m_clubsManager->War().IsMapLocked() && m_sectorData->IsInCooldown();
}

float UIClubsMapTile::CooldownProgress() const {
    double passed = (Game::ServerTime() - m_sectorData->m_coolDownStartTime).TotalSeconds();
    double whole = (m_sectorData->m_coolDownEndTime - m_sectorData->m_coolDownStartTime).TotalSeconds();
    // A rest of no length counts as over, which avoids dividing by zero. For a rest of 60 seconds,
    // 15 seconds in gives 0.25.
    return whole > 0 ? static_cast<float>(std::clamp(passed / whole, 0.0, 1.0)) : 1;
}

void UIClubsMapTile::Refresh(const ClubsWarMap& map) {
    std::shared_ptr<ClubsWarMapSector> before = std::exchange(m_sectorData, map.GetSector(m_xCoord, m_yCoord));
    if (!before || !m_sectorData || before->m_factionSeasonId != m_sectorData->m_factionSeasonId) {
        m_animState = IDLE;  // a battle of the last season has no result on this map
    }
    // Saved while the attack lasts, because once it is over the sector has no attacker and may
    // already have its new owner.
    if (AttackerId().IsValid()) {
        m_previousValidOwnerId = OwnerId();
        m_previousValidAttackerId = AttackerId();
    }
    m_border->RefreshTileBorders(m_clubsManager->War().GetWarMapSectorRelationshipDetails(m_xCoord, m_yCoord));
    club_looks::ShowPicture(*m_symbol, OwnerId().IsValid() ? club_looks::Of(OwnerId()).m_miniSymbol : kNobodysSymbol);
    // Runs even during a result, so the badge goes as soon as the contest is over.
    ShowVersusIcon();
    if (!IsPlayingResult()) {
        FollowSector();
    }
}

void UIClubsMapTile::ShowVersusIcon() {
    std::string badge =
        IsContested() ? DesignTable<ClubVersusDataList>()->GetVersusSprite(OwnerId(), AttackerId()) : "";
    badge.empty() ? m_versusIcon->Deactivate() : m_versusIcon->Activate(badge);
}

// ---- Its looks

bool UIClubsMapTile::IsPlayingResult() const {
    return m_animState == DEFENDER_WON || m_animState == ATTACKER_WON;
}

UIClubsMapTile::AnimState UIClubsMapTile::WantedLook() const {
    if (IsInCooldown()) {
        return COOLDOWN;
    }
    // Only a tile that showed the battle gets a result. If A held the sector, B attacked and B now
    // owns it, the owner differs from the saved one and the attacker has won. Once the result
    // shows, this is false, so it can't play twice.
    bool wasFoughtOver = m_animState == CONTESTED || m_animState == PROCESSING;
    if (wasFoughtOver && OwnerId().IsValid() && !AttackerId().IsValid() && m_previousValidOwnerId.IsValid()) {
        return OwnerId() == m_previousValidOwnerId ? DEFENDER_WON : ATTACKER_WON;
    }
    return IsProcessing() ? PROCESSING : IsContested() ? CONTESTED : IsPlayable() ? PLAYABLE : IDLE;
}

void UIClubsMapTile::FollowSector() {
    AnimState wanted = WantedLook();
    if (wanted == m_animState) {
        // The look is the same but the owner or attacker may not be, so it is painted again
        // without restarting the timer.
        ShowLook();
        return;
    }
    bool hasWokenUp = m_animState == COOLDOWN && wanted == PLAYABLE;
    ForceAnimState(wanted);
    if (hasWokenUp) {
        Route(GameEventCode::ClubEvent_RefreshPlayableEventsList, this);
    }
}

void UIClubsMapTile::ForceAnimState(AnimState look) {
    auto isKnown = [](const GUID& faction) { return DesignTable<ClubDataList>()->FindClubData(faction) != nullptr; };
    if (look == CONTESTED && !(isKnown(OwnerId()) && isKnown(AttackerId()))) {
        DebugUtils::LogError(this, "expects ownerClubData & attackerClubData to != null", "Enter");
    } else if (look == COOLDOWN && !isKnown(OwnerId())) {
        DebugUtils::LogError(this, "Oops. Don't know the Club Owner. Setting to IDLE.", "Enter");
        look = IDLE;
    }
    m_animState = look;
    m_currentAnimationTime = 0;
    if (look == COOLDOWN) {
        // Cleared on each entry, so that MarkCooldownClubAnimationAsSeen returns true once more
        // for this rest.
        m_cooldownClubAnimationSeen = false;
        m_cooldownClock->SetAlpha(0);
    }
    ShowLook();
}

void UIClubsMapTile::ShowLook() {
    const ClubData& owner = club_looks::Of(OwnerId());
    if (IsPlayingResult()) {
        ShowResult(0);
    } else if (m_animState == PROCESSING) {
        Paint(kUndecided.WithAlpha(0.7f), kUndecided);
    } else if (m_animState == CONTESTED) {
        Paint(owner.m_colour, club_looks::Of(AttackerId()).m_colour);
    } else {
        Paint(m_animState == IDLE       ? Mix(owner.m_colour, Look::kPage, 0.5f)
              : m_animState == PLAYABLE ? Mix(owner.m_colour, Look::kText, 0.16f)
                                        : owner.m_colour);
    }
    // A contested tile also gets the line if the player may still take part in the battle.
    bool invites = m_animState == PLAYABLE || (m_animState == CONTESTED && IsPlayable());
    m_playableLine->Owner().SetActive(invites);
    if (invites && !owner.m_playableAnimationTexture.empty()) {
        m_playableLine->SetGradientTexture(Assets::Get<Texture>(owner.m_playableAnimationTexture));
    }
    m_cooldownClock->Owner().SetActive(m_animState == COOLDOWN);
    // The clock, the badge or the shield takes the symbol's place.
    m_symbol->SetEnabled(m_animState != COOLDOWN && m_animState != CONTESTED && !IsHQ());
}

void UIClubsMapTile::ShowResult(float progress) {
    Color defender = club_looks::Of(m_previousValidOwnerId).m_colour;
    Color attacker = club_looks::Of(m_previousValidAttackerId).m_colour;
    // Smoothstep eases the blend at both ends: progress 0.25 gives a share of about 0.16. For a
    // defender's win it runs backwards, so both results start from the loser's colour.
    float share = progress * progress * (3 - 2 * progress);
    Paint(Mix(defender, attacker, m_animState == ATTACKER_WON ? share : 1 - share), attacker);
}

void UIClubsMapTile::Paint(const Color& fill, std::optional<Color> stripes) {
    m_hexTileImage->SetColor(fill);
    m_contestedLines->Owner().SetActive(stripes.has_value());
    if (stripes) {
        m_contestedLines->Owner().Find<Image>()->SetColor(fill);  // the colour between the stripes
        m_contestedLines->SetColor(*stripes);
    }
}

void UIClubsMapTile::UpdateCallback() {
    if (!IsPlayingResult() && m_animState != COOLDOWN) {
        return;
    }
    float progress = std::min(m_currentAnimationTime / kIntroDuration, 1.f);
    m_currentAnimationTime += Clock::FrameTime();
    if (IsPlayingResult()) {
        progress < 1 ? ShowResult(progress) : FollowSector();
    } else if (IsInCooldown()) {
        m_cooldownClock->SetAlpha(Ease(EaseCurve::OutBounce, progress));
        m_cooldownClock->SetTimerProgress(CooldownProgress());
    } else {
        // A rest runs out with time and not through an event, so the tile has to notice the end
        // here.
        FollowSector();
    }
}

// ---- Taps

bool UIClubsMapTile::AcceptsPointer(glm::vec2 screenPosition, const Camera*) const {
    const RectTransform& rect = *Owner().GetRect();
    glm::vec2 fromMiddle = glm::abs(Canvas::ScreenToLocal(screenPosition, rect)) / (rect.Size() * 0.5f);
    // Both distances are fractions of the half size, so the hexagon reaches 1 in the middle and
    // 0.5 at its left and right edges. At (0.5, 0.8) the limit is 0.75, so the tap misses although
    // it lies in the rectangle.
    return fromMiddle.x <= 1 && fromMiddle.y <= 1 - fromMiddle.x / 2;
}

void UIClubsMapTile::OnPointerClick(PointerEvent&) {
    // The timer belongs to this tile, so another tile can still be tapped during that second.
    if (Clock::RealTime() > m_tileClickInputBlockTimer && (IsPlayable() || IsContested() || IsInCooldown())) {
        m_tileClickInputBlockTimer = Clock::RealTime() + k_tileClickedInputBlockTime;
        PlaySound(SoundClipName::ButtonForward);
        Route(UIEventCode::ClubEvent_OnTileClicked, this);
    }
}

}  // namespace gridlane
