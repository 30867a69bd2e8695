#include "features/onboarding/lessons/ftue_lesson_upgrade_part_2.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/fuse/ui_card_fuse_grid.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "features/card_care/fuse/ui_card_fusing.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/information/ui_speed_up_confirmation_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

DESCRIBED(FtueLessonUpgradePart2)

namespace {

bool HasBeenFused(const CardRecord& card) {
    return card.FuseCompleted() || (!card.IsFusing() && !card.IsNextUpgradeCardFusion(CardUpgradeType::Engine));
}

}  // namespace

std::shared_ptr<CardRecord> FtueLessonUpgradePart2::TargetCard() const {
    const CardData& car = LessonData()->m_playerCards.front()->CardData();
    const CardRecordList& kept = m_playerDeckService->KeptCards();
    auto card = std::ranges::find_if(kept, [&car](const auto& any) { return &any->CardData() == &car; });
    return card == kept.end() ? nullptr : *card;
}

bool FtueLessonUpgradePart2::TeachesSpeedUp(const CardRecord& card) const {
    return FeatureSetManager::FTUEIterations() &&
           m_currencyService->CanAfford({CurrencyType::Gold, card.GetCurrentFuseSkipCost(Game::ServerTime())});
}

void FtueLessonUpgradePart2::OnInFront(ScreenBase& front) {
    if (!front.As<PopupBase>() &&
        (front.As<UIPickPlayerDeckScreen>() || GuideTarget(LessonTarget::kMyCarsButton).Find())) {
        Begin();
    }
}

void FtueLessonUpgradePart2::Start(int lessonOrder, bool isRepeat) {
    GuidedLesson::Start(lessonOrder, isRepeat);
    Listen({UIEventCode::Card_FuseConfirm}, &FtueLessonUpgradePart2::OnFuseConfirmed);
    if (std::shared_ptr<CardRecord> card = TargetCard(); !card || HasBeenFused(*card)) {
        Complete();
    }
}

GuidedLesson::Step FtueLessonUpgradePart2::StepFor(ScreenBase& front) {
    std::shared_ptr<CardRecord> card = TargetCard();
    if (!card) {
        return Finish();
    }
    if (auto* garage = front.As<UIPickPlayerDeckScreen>()) {
        return InGarage(*garage, *card);
    }
    if (auto* information = front.As<UICardInfoPopup>()) {
        return InInformation(*information, *card);
    }
    if (auto* upgrades = front.As<UICardUpgradePopup>()) {
        return m_isFuseConfirmed ? std::nullopt : InUpgrades(*upgrades);
    }
    if (front.As<UISpeedUpConfirmationPopup>()) {
        return GuideStep{.part = kPay, .target = LessonTarget::kSpeedUpBuyButton};
    }
    return LeadToGarage(kToTheGarage, front);
}

GuidedLesson::Step FtueLessonUpgradePart2::InGarage(UIPickPlayerDeckScreen& garage, const CardRecord& card) {
    if (HasBeenFused(card) || (m_toldOfWaiting > 0 && !TeachesSpeedUp(card))) {
        return Finish();
    }
    Ref<SceneObject> cell = BringIntoView(*garage.CardDeckGrid(), card);
    if (!cell) {
        return std::nullopt;
    }
    if (card.IsFusing() && m_toldOfWaiting < 2) {
        return Tell(m_toldOfWaiting == 0 ? kItTakesTime : kItCanBeSkipped, cell, m_toldOfWaiting);
    }
    return GuideStep{.part = card.IsFusing() ? kOpenItAgain : kOpenTheCard, .target = cell};
}

GuidedLesson::Step FtueLessonUpgradePart2::InInformation(UICardInfoPopup& popup, const CardRecord& card) {
    if (popup.Card()->CardRecord().get() != &card || (card.IsFusing() && m_toldOfWaiting == 0)) {
        popup.ClosePopup();
        return std::nullopt;
    }
    if (HasBeenFused(card)) {  // the upgrade button is switched off then
        return GuideStep{.part = kBack,
                         .target = LessonTarget::kBackButton,
                         .touch = GuideTouch::Frame,
                         .onTap = WhileAlive(&popup, [&popup] { popup.ClosePopup(); })};
    }
    return GuideStep{.part = card.IsFusing() ? kToTheSpeedUp : kToTheUpgrades,
                     .target = LessonTarget::kUpgradeCardButton};
}

GuidedLesson::Step FtueLessonUpgradePart2::InUpgrades(UICardUpgradePopup& popup) {
    UICardFusing& fusing = popup.CardFusing();
    if (m_toldOfCash == 0) {
        return Tell(kCash, LessonTarget::kCashBalance, m_toldOfCash);
    }
    if (!fusing.IsOpen()) {
        return GuideStep{.part = kStartTheFuse, .target = LessonTarget::kEngineButton};
    }
    if (!fusing.IsFuseAllowed()) {
        return Finish();
    }
    OfferOnlySpareCars(fusing);
    if (m_toldOfSpareCars == 0) {
        return Tell(kSpareCars, LessonTarget::kFuseCandidates, m_toldOfSpareCars);
    }
    return fusing.IsReadyToFuse(fusing.CardFuseSlot().DroppedCardRecords())
               ? GuideStep{.part = kConfirm, .target = LessonTarget::kEngineButton}
               : NextDrag(fusing);
}

void FtueLessonUpgradePart2::OfferOnlySpareCars(UICardFusing& fusing) const {
    const CardRecordList& offered = fusing.CardFuseGrid().FuseableCards();
    CardRecordList spare;
    for (const std::shared_ptr<CardRecord>& wanted : LessonData()->m_playerCards | std::views::drop(1)) {
        auto card = std::ranges::find_if(offered, [&](const auto& any) {
            return &any->CardData() == &wanted->CardData() && std::ranges::count(spare, any) == 0;
        });
        if (card != offered.end()) {
            spare.push_back(*card);
        }
    }
    if (std::ssize(spare) >= fusing.CardFuseSlot().NumCardsRequired() && spare != offered) {
        fusing.CardFuseGrid().SetFuseableCards(std::move(spare));
    }
}

GuidedLesson::Step FtueLessonUpgradePart2::NextDrag(UICardFusing& fusing) const {
    const UICardFuseSlot& slots = fusing.CardFuseSlot();
    const CardRecordList& dropped = slots.DroppedCardRecords();
    auto empty = std::ranges::find(dropped, nullptr) - dropped.begin();
    for (const Ref<UIGridEntry>& entry : fusing.CardFuseGrid().GridEntriesUsed()) {
        UICardGridEntry& cell = entry.As<UICardFuseGridEntry>()->CardSlot();
        if (!slots.HoldsDroppedCard(cell.CardRecord())) {
            return GuideStep{
                .part = kDragThem, .target = cell.Owner(), .dropOn = slots.AreaOf(static_cast<size_t>(empty))};
        }
    }
    return std::nullopt;
}

GuidedLesson::Step FtueLessonUpgradePart2::Finish() {
    CloseGuide();
    m_ftueManager->GetPreviousLesson(FtueLessonId())->OpenSummaryPopup();
    Complete();
    return std::nullopt;
}

}  // namespace gridlane
