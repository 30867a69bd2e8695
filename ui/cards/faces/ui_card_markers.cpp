// What a face shows besides the car itself: pips, and markers on the picture.
#include "cards/card_record.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/match/i_match_engine.h"
#include "engine/animation/animator.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/match_bonus.h"
#include "match/events/event_gl.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

namespace {

constexpr float kUnlit = 0.2f;  // opacity of pips that aren't earned yet
// One pip stands for this many upgrade levels, added up over all parts of the car.
constexpr int kLevelsOfAPip = 8;
// The index is the number of lit pips, so the order matters and there must be four entries.
constexpr std::array kUpgradeStates = {"UpgradeNone", "UpgradeStage1", "UpgradeStage2", "UpgradeStage3"};
constexpr std::array kServiceStates = {"ServiceNow", "Service1", "Service2"};  // the index is the number of races left
constexpr const char* kServiceNoneState = "ServiceNone";

}  // namespace

// ---- Pips

void UICard::ShowUpgradeIndicator() {
    // A slot without an upgrade counts as zero. Parts at 9, 5 and 3 add up to 17, and 17 / 8 gives
    // two lit pips, a faint third one and the state UpgradeStage2.
    int levels = 0;
    for (const std::optional<UpgradeData>& part : m_cardRecord->Upgrades()) {
        levels += part ? part->GetUpgradeLookupIndex() : 0;
    }
    // The upper limit keeps the index inside kUpgradeStates when the sum reaches 32 or more.
    size_t pips = std::clamp(levels / kLevelsOfAPip, 0, 3);
    UIUtils::SetImageAlpha(m_upgradeIndicator1, pips >= 1 ? 1 : kUnlit);
    UIUtils::SetImageAlpha(m_upgradeIndicator2, pips >= 2 ? 1 : kUnlit);
    UIUtils::SetImageAlpha(m_upgradeIndicator3, pips >= 3 ? 1 : kUnlit);
    if (m_upgradeIndicatorController) {
        m_upgradeIndicatorController->Play(kUpgradeStates[pips]);
    }
}

void UICard::ShowLicenceIndicator() {
    // There are three outcomes: full opacity for a completed dual licence, faint for a stock dual
    // one, and fully transparent for any other type.
    LicenceType licence = CardData()->Licence();
    UIUtils::SetImageAlpha(m_licenceIndicator, licence == LicenceType::CompletedDual ? 1
                                               : licence == LicenceType::StockDual   ? kUnlit
                                                                                     : 0);
}

void UICard::ShowServiceIndicator() {
    // As an unsigned number, a negative interval would become huge and fall into the "none" case
    // instead of indexing before the array. With 2 races left the state is Service2; with 3 it is
    // ServiceNone.
    auto racesLeft = static_cast<size_t>(m_cardRecord->ServiceInterval());
    if (m_serviceIndicatorController) {
        bool isDueSoon = !IsStockCard() && racesLeft < kServiceStates.size();
        m_serviceIndicatorController->Play(isDueSoon ? kServiceStates[racesLeft] : kServiceNoneState);
    }
}

// ---- Markers

void UICard::ShowMarkers() {
    UIUtils::SetGameObjectActive(m_eventPrizeIndicator, CardData()->IsPrizeCar());
    ShowEventBonus();
    ShowWishlisted();
    ShowRetuneIcon();
}

void UICard::ShowEventBonus() {
    // The event is looked up only if there is a label to show and a match to ask. Otherwise a
    // default bonus is used, and the marker is hidden as long as that bonus names no cars.
    std::shared_ptr<EventGL> event = m_bonusPointLabel && m_match ? m_match->SelectedEvent() : nullptr;
    MatchBonus bonus = event ? MatchBonus::Of(*event, m_cardFilteringManager.Get()) : MatchBonus();
    bool earnsBonus = bonus.cars && bonus.cars->Admits(m_cardRecord);
    UIUtils::SetGameObjectActive(m_bonusPointLabel, earnsBonus);
    // The multiplier is read from the event, so earnsBonus must never be true without one.
    if (earnsBonus) {
        UIUtils::SetText(m_bonusPointMultiplierLabel, "x" + event->m_eventData.GetEventBonusMultiplierAsString());
    }
}

void UICard::ShowWishlisted() {
    // The marker stays hidden while the wishlist service is absent or not yet initialised, so the
    // wishlists are queried only when they are ready.
    UIUtils::SetGameObjectActive(m_wishlistedDisplay, m_carWishlistService && m_carWishlistService->IsInitialised() &&
                                                          m_carWishlistService->IsCarInAWishlist(CardData()->Guid()));
}

void UICard::ShowRetuneIcon() {
    // All conditions must hold: the face uses the icon, the card isn't a stock card, it can be
    // retuned, and the feature is enabled and current by the server's clock.
    SetActiveRetuneIconImage(
        m_useRetuneIconImage && !IsStockCard() && m_cardRecord->CanBeRetuned() &&
        FeatureSetManager::IsFeatureEnabledAndCurrent(FeatureIdentifier::RETUNING, *m_serverDateTimeService));
}

void UICard::SetActiveRetuneIconImage(bool isActive) {
    // The flag remembers what is shown, so that WatchRetuneExpiry can skip its date checks while
    // the icon is off.
    m_isRetuningUIOn = isActive;
    UIUtils::SetGameObjectActive(m_retuneIconImage, isActive);
}

// This can only take the icon away. It comes back through ShowRetuneIcon, which checks the card
// and the feature again. The moment of expiry itself already counts as expired, and a feature
// without an expiry date is left alone.
void UICard::WatchRetuneExpiry() {
    constexpr FeatureIdentifier kRetuning = FeatureIdentifier::RETUNING;
    if (m_isRetuningUIOn && FeatureSetManager::HasFeatureAnExpiryDate(kRetuning) &&
        FeatureSetManager::GetFeatureExpiryDate(kRetuning) <= m_serverDateTimeService->GetServerDateTime()) {
        SetActiveRetuneIconImage(false);
    }
}

}  // namespace gridlane
