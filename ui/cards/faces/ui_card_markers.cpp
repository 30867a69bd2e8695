// What a face shows besides the car itself: pips, markers on the picture, and banners with countdowns.
#include "cards/card_record.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/match/i_match_engine.h"
#include "engine/animation/animator.h"
#include "engine/program/clock.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/match_bonus.h"
#include "match/events/event_gl.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

namespace {

constexpr float kUnlit = 0.2f;  // opacity of pips that aren't earned yet
constexpr int kLevelsOfAPip = 8;
constexpr std::array kUpgradeStates = {"UpgradeNone", "UpgradeStage1", "UpgradeStage2", "UpgradeStage3"};
constexpr std::array kServiceStates = {"ServiceNow", "Service1", "Service2"};  // the index is the number of races left
constexpr const char* kServiceNoneState = "ServiceNone";

/// On a narrow banner the line breaks before the time, and not within it, as long as the time fits on one line.
std::string TimeUntil(DateTime end) {
    constexpr size_t kLettersInALine = 14;
    std::string time = TimeUtils::BuildTimeText(end - Game::ServerTime());
    if (time.size() <= kLettersInALine) {
        for (size_t space = time.find(' '); space != time.npos; space = time.find(' ')) {
            time.replace(space, 1, "\u00A0");
        }
    }
    return time;
}

}  // namespace

// ---- Pips

void UICard::ShowUpgradeIndicator() {
    int levels = 0;
    for (const std::optional<UpgradeData>& part : m_cardRecord->Upgrades()) {
        levels += part ? part->GetUpgradeLookupIndex() : 0;
    }
    size_t pips = std::clamp(levels / kLevelsOfAPip, 0, 3);
    UIUtils::SetImageAlpha(m_upgradeIndicator1, pips >= 1 ? 1 : kUnlit);
    UIUtils::SetImageAlpha(m_upgradeIndicator2, pips >= 2 ? 1 : kUnlit);
    UIUtils::SetImageAlpha(m_upgradeIndicator3, pips >= 3 ? 1 : kUnlit);
    if (m_upgradeIndicatorController) {
        m_upgradeIndicatorController->Play(kUpgradeStates[pips]);
    }
}

void UICard::ShowLicenceIndicator() {
    LicenceType licence = CardData()->Licence();
    UIUtils::SetImageAlpha(m_licenceIndicator, licence == LicenceType::CompletedDual ? 1
                                               : licence == LicenceType::StockDual   ? kUnlit
                                                                                     : 0);
}

void UICard::ShowServiceIndicator() {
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
    std::shared_ptr<EventGL> event = m_bonusPointLabel && m_match ? m_match->SelectedEvent() : nullptr;
    MatchBonus bonus = event ? MatchBonus::Of(*event, m_cardFilteringManager.Get()) : MatchBonus();
    bool earnsBonus = bonus.cars && bonus.cars->Admits(m_cardRecord);
    UIUtils::SetGameObjectActive(m_bonusPointLabel, earnsBonus);
    if (earnsBonus) {
        UIUtils::SetText(m_bonusPointMultiplierLabel, "x" + event->m_eventData.GetEventBonusMultiplierAsString());
    }
}

void UICard::ShowWishlisted() {
    UIUtils::SetGameObjectActive(m_wishlistedDisplay, m_carWishlistService && m_carWishlistService->IsInitialised() &&
                                                          m_carWishlistService->IsCarInAWishlist(CardData()->Guid()));
}

void UICard::ShowRetuneIcon() {
    SetActiveRetuneIconImage(
        m_useRetuneIconImage && !IsStockCard() && m_cardRecord->CanBeRetuned() &&
        FeatureSetManager::IsFeatureEnabledAndCurrent(FeatureIdentifier::RETUNING, *m_serverDateTimeService));
}

void UICard::SetActiveRetuneIconImage(bool isActive) {
    m_isRetuningUIOn = isActive;
    UIUtils::SetGameObjectActive(m_retuneIconImage, isActive);
}

void UICard::WatchRetuneExpiry() {
    constexpr FeatureIdentifier kRetuning = FeatureIdentifier::RETUNING;
    if (m_isRetuningUIOn && FeatureSetManager::HasFeatureAnExpiryDate(kRetuning) &&
        FeatureSetManager::GetFeatureExpiryDate(kRetuning) <= m_serverDateTimeService->GetServerDateTime()) {
        SetActiveRetuneIconImage(false);
    }
}

// ---- Banners

/// A banner first shows only the name of the state. The time appears when its countdown is started, so that the time of
/// the last card is never seen.
void UICard::ResetBanners() {
    m_nextTimeLabelUpdate.reset();
    UIUtils::SetGameObjectActive(m_holdingRoot, false);
    UIUtils::SetText(m_serviceLabel, Localisation::Localise("CARD_FACE_SERVICE"));
    UIUtils::SetText(m_fusingLabel, Localisation::Localise("CARD_FACE_FUSING"));
    FollowCardWithBanners();
}

void UICard::FollowCardWithBanners() {
    UIUtils::SetGameObjectActive(m_serviceRoot, IsServiceCard() && !IsStockCard());
    UIUtils::SetGameObjectActive(m_fusingRoot, IsFusingCard() && !IsStockCard());
}

void UICard::ShowServicingState() {
    if (IsServiceCard()) {
        ShowStateBanner();
    }
}

void UICard::ShowHoldingState() {
    if (IsHoldingCard()) {
        ShowStateBanner();
    }
}

void UICard::ShowFusingState() {
    if (IsFusingCard()) {
        ShowStateBanner();
    }
}

void UICard::ShowStateBanner() {
    UpdateTimeLabels();
    UIUtils::SetGameObjectActive(m_holdingRoot, m_isHoldingCard);
    FollowCardWithBanners();
}

void UICard::UpdateTimeLabels() {
    const gridlane::CardRecord& card = *m_cardRecord;
    if (m_isHoldingCard) {
        std::string time = TimeUntil(card.DateTime());
        UIUtils::SetText(m_holdingLabel, m_holdingLabelFormat.empty()
                                             ? time
                                             : Localisation::LocaliseFormat(m_holdingLabelFormat, time));
    } else if (card.FuseRequested()) {
        UIUtils::SetText(m_fusingLabel,
                         Localisation::LocaliseFormat("CARD_FUSING_TIME", TimeUntil(card.FuseCompletesAtDateTime())));
    } else if (card.RequiresService()) {
        UIUtils::SetText(m_serviceLabel, TimeUntil(card.ServiceCompletesAtDateTime()));
    }
    m_nextTimeLabelUpdate = Clock::UnscaledTime() + 1;
}

}  // namespace gridlane
