/*
 * Guides the player through fusing and upgrading the engine of one car, then sends them into the
 * rematch. StepFor looks that car up on each call, asks IsReady whether work remains, and hands
 * over to the method for the screen in front. The told counters and the two flags hold what the
 * card record doesn't show. Steps that change the lesson's state are returned as functions, which
 * GuidedLesson runs once StepFor has returned.
 */
#include "features/onboarding/lessons/ftue_lesson_upgrade_part_2.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/campaign/matches/ui_pick_match_screen.h"
#include "features/card_care/fuse/ui_card_fuse_grid.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "features/card_care/fuse/ui_card_fusing.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/information/ui_speed_up_confirmation_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "features/card_care/upgrade/ui_card_upgrades.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

DESCRIBED(FtueLessonUpgradePart2)

namespace {

UpgradeData EngineOf(const CardRecord& card) {
    return card.GetUpgradeData(CardUpgradeType::Engine);
}

// A card at stage 1 that is fusing again doesn't count, so callers see the fuse as done only when
// its waiting time is over too.
bool HasBeenFused(const CardRecord& card) {
    return !card.IsFusing() && EngineOf(card).m_stageIndex > 0;
}

}  // namespace

// Cars are matched by the address of their CardData, not by its contents. The first kept card of
// that car is taken, and null means that the player keeps none.
std::shared_ptr<CardRecord> FtueLessonUpgradePart2::TargetCard() const {
    const CardData& car = LessonData()->m_playerCards.front()->CardData();
    const CardRecordList& kept = m_playerDeckService->KeptCards();
    auto card = std::ranges::find_if(kept, [&car](const auto& any) { return &any->CardData() == &car; });
    return card == kept.end() ? nullptr : *card;
}

bool FtueLessonUpgradePart2::CanAffordNextStep(const CardRecord& card) const {
    return m_currencyService->CanAfford({CurrencyType::Cash, card.GetNextUpgradeCost(CardUpgradeType::Engine)});
}

bool FtueLessonUpgradePart2::TeachesSpeedUp(const CardRecord& card) const {
    return FeatureSetManager::FTUEIterations() &&
           m_currencyService->CanAfford({CurrencyType::Gold, card.GetCurrentFuseSkipCost(Game::ServerTime())});
}

// During a fuse the card is done with once the waiting message was tapped away, unless the
// speed-up is taught. Otherwise it is done with when no fuse can be made, when the next step would
// be another fuse, or when the cash has run out.
bool FtueLessonUpgradePart2::IsReady(const CardRecord& card) const {
    if (card.IsFusing()) {
        return m_toldOfWaiting > 0 && !TeachesSpeedUp(card);
    }
    bool isFused = HasBeenFused(card);
    bool isAtEndOfStage = isFused && card.IsNextUpgradeCardFusion(CardUpgradeType::Engine);
    // Covers the time between the confirmation and the moment the card shows the result. If the
    // fuse used up the cash, the card is still at stage 0 and the next step can't be paid for;
    // without this flag the rematch would be called too early.
    bool awaitsFuse = m_isFuseConfirmed && !isFused;
    return m_lacksSpareCars || isAtEndOfStage || !(awaitsFuse || CanAffordNextStep(card));
}

void FtueLessonUpgradePart2::OnInFront(ScreenBase& front) {
    // The lesson begins on a plain screen from which the garage can be reached, or in the garage
    // itself, so that its first step has something to point at.
    if (!front.As<PopupBase>() &&
        (front.As<UIPickPlayerDeckScreen>() || GuideTarget(LessonTarget::kMyCarsButton).Find())) {
        Begin();
    }
}

void FtueLessonUpgradePart2::Start(int lessonOrder, bool isRepeat) {
    FtueLessonSimpleMatch::Start(lessonOrder, isRepeat);
    Listen({UIEventCode::Card_FuseConfirm}, &FtueLessonUpgradePart2::OnFuseConfirmed);
}

GuidedLesson::Step FtueLessonUpgradePart2::StepFor(ScreenBase& front) {
    std::shared_ptr<CardRecord> card = TargetCard();
    // A missing card counts as ready. This also protects the calls below, which dereference the
    // card only when isReady is false.
    bool isReady = !card || IsReady(*card);
    if (auto* garage = front.As<UIPickPlayerDeckScreen>()) {
        return isReady ? CallToRematch() : InGarage(*garage, *card);
    }
    if (auto* information = front.As<UICardInfoPopup>()) {
        return isReady ? CallToRematch() : InInformation(*information, *card);
    }
    if (auto* upgrades = front.As<UICardUpgradePopup>()) {
        return isReady ? CallToRematch(upgrades->Owner().FindChild("Panel/Card")) : InUpgrades(*upgrades, *card);
    }
    if (front.As<UISpeedUpConfirmationPopup>()) {
        return GuideStep{.target = LessonTarget::kSpeedUpBuyButton};
    }
    // Once the rematch is selected, the simple match lesson takes over. The screen for picking a
    // match is left out, so from there the player is still led to the garage or called to the
    // rematch.
    if (IsItsMatchSelected() && !front.As<UIPickMatchScreen>()) {
        return FtueLessonSimpleMatch::StepFor(front);
    }
    Step way = LeadToGarage("GUIDE_UPGRADE_GARAGE", front);
    // Only a step that points to the garage is replaced by the call. Wait and PutOff stay as they
    // are, so the call doesn't cover a popup that this lesson doesn't know.
    return isReady && std::holds_alternative<GuideStep>(way) ? CallToRematch() : way;
}

// ---- In the garage

GuidedLesson::Step FtueLessonUpgradePart2::InGarage(UIPickPlayerDeckScreen& garage, const CardRecord& card) {
    Ref<SceneObject> cell = BringIntoView(*garage.CardDeckGrid(), card);
    if (!cell) {
        return Act::Wait;
    }
    // Told once per run of the lesson, because the tap raises m_toldOfWaiting. IsReady and
    // InInformation read the same counter.
    if (card.IsFusing() && m_toldOfWaiting == 0) {
        return Tell(TeachesSpeedUp(card) ? "GUIDE_UPGRADE_SKIP" : "GUIDE_UPGRADE_WAIT", cell, m_toldOfWaiting);
    }
    // The text explains the car on the first visit. When the player comes back during or after a
    // fuse, the cell is pointed at without words.
    bool isSeenAgain = card.IsFusing() || HasBeenFused(card);
    return GuideStep{.text = isSeenAgain ? "" : "GUIDE_UPGRADE_CARD", .target = cell};
}

GuidedLesson::Step FtueLessonUpgradePart2::InInformation(UICardInfoPopup& popup, const CardRecord& card) {
    // Closes the details of a wrong car. It also closes those of the right car if its fuse has
    // started but the waiting message wasn't shown, since InGarage is where that message is given.
    if (popup.Card()->CardRecord().get() != &card || (card.IsFusing() && m_toldOfWaiting == 0)) {
        return [&popup] { popup.ClosePopup(); };
    }
    return GuideStep{.target = LessonTarget::kUpgradeCardButton};
}

GuidedLesson::Step FtueLessonUpgradePart2::InUpgrades(UICardUpgradePopup& popup, const CardRecord& card) {
    if (HasBeenFused(card)) {
        return GuideStep{.text = "GUIDE_UPGRADE_FASTER", .target = LessonTarget::kEngineButton};
    }
    // After the confirmation the lesson holds still until the card shows its new stage, so the
    // player isn't asked to fuse again.
    return m_isFuseConfirmed ? Act::Wait : InFuse(popup);
}

// The checks follow the order in which the player meets things: the cash, the engine button that
// opens the fuse, the spare cars, the drags, and the button again to confirm.
GuidedLesson::Step FtueLessonUpgradePart2::InFuse(UICardUpgradePopup& popup) {
    UICardFusing& fusing = popup.CardFusing();
    if (m_toldOfCash == 0) {
        return Tell("GUIDE_UPGRADE_CASH", LessonTarget::kCashBalance, m_toldOfCash);
    }
    if (!fusing.IsOpen()) {
        return GuideStep{.text = "GUIDE_UPGRADE_ENGINE", .target = LessonTarget::kEngineButton};
    }
    // Setting the flag makes IsReady true, so the next call of StepFor offers the rematch. It is
    // returned as a step because StepFor itself is asked again and again.
    auto goOnWithoutFuse = [this] { m_lacksSpareCars = true; };
    if (!fusing.IsFuseAllowed()) {
        return goOnWithoutFuse;
    }
    // Must come before LeavesNoHand, which tests the cars that stand first in the grid.
    OfferOnlySpareCars(fusing);
    if (LeavesNoHand(popup)) {
        return goOnWithoutFuse;
    }
    if (m_toldOfSpareCars == 0) {
        return Tell("GUIDE_UPGRADE_SPARE", LessonTarget::kFuseCandidates, m_toldOfSpareCars);
    }
    return fusing.IsReadyToFuse(fusing.CardFuseSlot().DroppedCardRecords())
               ? GuideStep{.target = LessonTarget::kEngineButton, .keptInView = LessonTarget::kFuseQuestion}
               : NextDrag(fusing);
}

// Narrows the grid to the cars named after the first in the lesson's data, so the player doesn't
// use up others.
void FtueLessonUpgradePart2::OfferOnlySpareCars(UICardFusing& fusing) const {
    const CardRecordList& offered = fusing.CardFuseGrid().FuseableCards();
    CardRecordList spare;
    for (const std::shared_ptr<CardRecord>& wanted : LessonData()->m_playerCards | std::views::drop(1)) {
        auto card = std::ranges::find_if(offered, [&](const auto& any) {
            // The count keeps one record from being taken twice. If the data names the same car
            // two times, two different records of it are needed.
            return &any->CardData() == &wanted->CardData() && std::ranges::count(spare, any) == 0;
        });
        if (card != offered.end()) {
            spare.push_back(*card);
        }
    }
    // With too few spare cars the grid keeps its own offer. The comparison stops the grid from
    // being set anew on each call, because a second pass finds the same cars in the same order.
    if (std::ssize(spare) >= fusing.CardFuseSlot().NumCardsRequired() && spare != offered) {
        fusing.CardFuseGrid().SetFuseableCards(std::move(spare));
    }
}

bool FtueLessonUpgradePart2::LeavesNoHand(UICardUpgradePopup& popup) {
    CardRecordList feeders = popup.CardFusing().CardFuseGrid().FuseableCards();
    // Tests just as many cars as the fuse takes: with five offered and three required, the first
    // three.
    feeders.resize(static_cast<size_t>(popup.CardFusing().CardFuseSlot().NumCardsRequired()));
    return popup.CardUpgrades().RowOf(CardUpgradeType::Engine).WhyNotFuse(feeders) != nullptr;
}

GuidedLesson::Step FtueLessonUpgradePart2::NextDrag(UICardFusing& fusing) const {
    const UICardFuseSlot& slots = fusing.CardFuseSlot();
    const CardRecordList& dropped = slots.DroppedCardRecords();
    // Index of the first slot without a card. With one car dropped into slot 0 this gives 1, and
    // the next drag leads there.
    auto empty = std::ranges::find(dropped, nullptr) - dropped.begin();
    for (const Ref<UIGridEntry>& entry : fusing.CardFuseGrid().GridEntriesUsed()) {
        UICardGridEntry& cell = entry.As<UICardFuseGridEntry>()->CardSlot();
        // Cars already dropped are passed over, so the guide moves on to the next one in the grid.
        if (!slots.HoldsDroppedCard(cell.CardRecord())) {
            return GuideStep{.text = "GUIDE_UPGRADE_DRAG",
                             .target = cell.Owner(),
                             .dropOn = slots.AreaOf(static_cast<size_t>(empty))};
        }
    }
    return Act::Wait;
}

// ---- The rematch

GuidedLesson::Step FtueLessonUpgradePart2::CallToRematch(GuideTarget about) {
    // WhileAlive guards the tap, which may come after the lesson is gone.
    return GuideStep{.text = "GUIDE_UPGRADE_CALL",
                     .target = std::move(about),
                     .touch = GuideTouch::Anywhere,
                     .onTap = WhileAlive(this, [this] { BeginRematch(); })};
}

void FtueLessonUpgradePart2::BeginRematch() {
    CloseGuide();
    // The list is a copy, so closing popups doesn't disturb the loop. It is walked from the back,
    // to close the latest entry first.
    std::vector<Ref<PopupBase>> popups = m_screenManager->PopupsOpen();
    for (const Ref<PopupBase>& popup : popups | std::views::reverse) {
        m_screenManager->ClosePopup(popup, true);
    }
    Route(UIEventCode::GameMode_RequestExit);  // comes first, because leaving a mode clears its NavigationData
    // Set before the request below, which passes on this same object. It carries the lesson into
    // the mode that is entered.
    m_ftueManager->GameModeEnum()->NavigationData = Param(Self());
    Route(GameEventCode::GameMode_RequestEnterGameMode, m_ftueManager->GameModeEnum());
}

void FtueLessonUpgradePart2::OnCardTapped(UICard& face) {
    if (IsItsMatchSelected()) {  // in the garage, a tap opens the card by itself
        FtueLessonSimpleMatch::OnCardTapped(face);
    }
}

void FtueLessonUpgradePart2::OnNoAwards() {
    m_ftueManager->GetOrderedLesson(FtueLessonId())->OpenSummaryPopup();
}

}  // namespace gridlane
