/*
 * Lets the player rearrange a card's points on a working copy while the real record stays as it
 * was. Each move replaces one part's level in the copy and routes an event, on which the rows, the
 * panel and the card's face fill themselves again from this controller. Confirming, by the OK
 * button or a preset, checks the target tune against the real card, asks the player and then sends
 * it. The answer updates the kept card and closes the upgrade popup. Both timer callbacks also
 * watch the offer's expiry and close the popups when it is over.
 */
#include "features/card_care/retune/card_retuning_controller.h"

#include "cards/card_record.h"
#include "cards/tune.h"
#include "cards/upgrade_data.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/card_care/bulk_upgrade_analytic.h"
#include "features/card_care/information/card_info_controllers.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "features/home/popups/yes_no_popup.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/records/card_records.h"
#include "network/requests/card_care_requests.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_identifier.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

DESCRIBED(CardRetuningController)

namespace {

/// The parameter of the retuning events, which reach all faces of cards. Only the face in the upgrade popup shows the
/// working copy; the others keep showing the card as it is.
class CardRetuneUpgradeDataController : public Object, public IUIElementController<UICard> {
public:
    CardRetuneUpgradeDataController(std::shared_ptr<CardRecord> workingCard,
                                    std::optional<CardUpgradeType> previewedPart)
        : m_workingCardRecord(std::move(workingCard)), m_upgradeType(previewedPart) {}

    void RefreshUI(UICard& face) override {
        // Compares pointers, not contents: right after a reset both records hold the same
        // upgrades, and only the identity of the record tells the working copy's face from the
        // others.
        if (face.CardRecord() != m_workingCardRecord) {
            return;
        }
        face.SetupDetailsOnly(m_workingCardRecord);
        // A reset passes no part, so no preview is drawn then. After a move the part's next level
        // is previewed, unless the part can go no further.
        if (m_upgradeType && m_workingCardRecord->CanUpgrade(*m_upgradeType)) {
            face.ShowPotentialUpgrade(*m_upgradeType);
        }
    }

private:
    std::shared_ptr<CardRecord> m_workingCardRecord;
    std::optional<CardUpgradeType> m_upgradeType;
};

}  // namespace

CardRetuningController::CardRetuningController(std::shared_ptr<CardRecord> cardRecord)
    : m_cardRecord(std::move(cardRecord)), m_workingCardRecord(std::make_shared<CardRecord>(m_cardRecord->CardData())) {
    // The copy is a second record over the same card data. Sharing one record would change the
    // player's real card with each point moved, and leave nothing to compare with or to reset to.
    m_workingCardRecord->Copy(*m_cardRecord);
}

// ---- The information popup

void CardRetuningController::RefreshUI(UICardInfoPopup& popup) {
    m_cardInfoPopup = &popup;
    popup.SetCardRecord(m_cardRecord);
}

void CardRetuningController::RefreshUI(UICardOptions& options) {
    // Both numbers are the slots in use, since a retune keeps the number of points: a card with 6
    // used slots reads "6/6".
    options.OfferRetune(Format("{0}/{0}", m_cardRecord->UpgradeSlotsUsed()));
    options.Setup(m_cardRecord);
}

void CardRetuningController::OnUpgradeCardButtonClicked(UICardOptions& options) {
    // A card with a requested fuse takes the ordinary upgrade path of the options instead of a
    // retune.
    if (m_cardRecord->FuseRequested()) {
        options.UpgradeCardClicked();
    } else {
        // Discards moves left from an earlier visit, so the popup opens on the card's present
        // tune.
        ResetRetune();
        m_screenManager->Open<UICardUpgradePopup>(Param(static_cast<Object*>(this)));
    }
}

// ---- Moving points

void CardRetuningController::RefreshUI(UICardUpgradePopup& popup) {
    m_upgradePopup = &popup;
    popup.SetupUICard(m_workingCardRecord);
}

void CardRetuningController::RefreshUI(UICardRetunePanel& panel) {
    panel.ShowPoints(Tune::Of(*m_workingCardRecord), Tune::Of(*m_cardRecord));
    // The panel keeps this callback, so it is bound to the life of the controller. Passing null
    // for a card that is not fully upgraded hides the presets.
    std::function<void(int)> onPreset = WhileAlive(this, &CardRetuningController::OnMaxUpgradeButtonClicked);
    panel.SetMaxUpgradeButtonCallbacks(m_cardRecord->IsFullyUpgraded() ? onPreset : nullptr);
}

void CardRetuningController::RefreshUI(UICardRetuneElement& element) {
    CardUpgradeType part = element.UpgradeType();
    element.Show(*m_workingCardRecord, {.canRefund = !m_workingCardRecord->GetUpgradeData(part).IsStageZeroed(),
                                        .canSpend = CanSpendPoint(part)});
}

// A point can be spent only if one was taken from some part before. With 9 upgrade points on the
// real card and 9 placed the answer is no; after one refund 8 < 9 allows it. Fuse points are
// counted apart, so a freed upgrade point cannot pay for a fusion, nor the other way round.
bool CardRetuningController::CanSpendPoint(CardUpgradeType part) const {
    Tune placed = Tune::Of(*m_workingCardRecord);
    Tune all = Tune::Of(*m_cardRecord);
    if (m_workingCardRecord->IsNextUpgradeCardFusion(part)) {
        return placed.FusePoints() < all.FusePoints();
    }
    // A part at the end of its stage takes no more upgrade points, even if some are free.
    return !m_workingCardRecord->GetUpgradeData(part).IsStageMaxed() && placed.UpgradePoints() < all.UpgradePoints();
}

void CardRetuningController::OnSpendPointButtonClicked(UICardRetuneElement& element) {
    // Asks again although the row disables its button by the same rule, so that the points placed
    // never exceed those of the real card.
    if (CardUpgradeType part = element.UpgradeType(); CanSpendPoint(part)) {
        UpgradeData next =
            m_workingCardRecord->GetUpgradeData(part).GetNextUpgradeData(m_cardRecord->CardData().TierData());
        MovePoint(part, next, UIEventCode::Retuning_SpendUpgradePoint);
    }
}

void CardRetuningController::OnRefundPointButtonClicked(UICardRetuneElement& element) {
    CardUpgradeType part = element.UpgradeType();
    // Has no check of its own: it relies on the row disabling this button while the part's stage
    // is zeroed.
    MovePoint(part, m_workingCardRecord->GetUpgradeData(part).GetPreviousUpgradeData(),
              UIEventCode::Retuning_RefundUpgradePoint);
}

// Replaces the level of one part and applies all parts together. The part's enum value is its
// index in the upgrades. The event must come last, because its listeners read the working copy at
// once to show points and buttons.
void CardRetuningController::MovePoint(CardUpgradeType part, const UpgradeData& level, UIEventCode announcement) {
    CardRecord::UpgradeDatas upgrades = m_workingCardRecord->Upgrades();
    upgrades.at(static_cast<size_t>(part)) = level;
    m_workingCardRecord->ApplyUpgradesForBatchResolve(upgrades);
    Route(EnumValue(announcement), std::make_shared<CardRetuneUpgradeDataController>(m_workingCardRecord, part));
}

void CardRetuningController::ResetRetune() {
    m_workingCardRecord->ApplyUpgradesForBatchResolve(m_cardRecord->Upgrades());
    // No part is named, so the faces drop the preview of a next level.
    Route(UIEventCode::Retuning_Reset,
          std::make_shared<CardRetuneUpgradeDataController>(m_workingCardRecord, std::nullopt));
}

void CardRetuningController::OnRetuningCancelButtonClicked(UICardRetunePanel&) {
    // Cancelling takes back the moves but leaves the popup open.
    ResetRetune();
}

void CardRetuningController::OnWillTransitionOut(UICardRetunePanel&) {
    // The popup is going away, so neither a late answer nor the expiry may try to close it again.
    m_upgradePopup = nullptr;
}

// ---- Confirming the retune

void CardRetuningController::OnRetuningOKButtonClicked(UICardRetunePanel&) {
    FireRetuneConfirmationPopup(Tune::Of(*m_workingCardRecord));
}

void CardRetuningController::OnMaxUpgradeButtonClicked(int code) {
    // The preset depends on the code of the button and on the card's fuse points. It goes straight
    // to confirmation and leaves the working copy as it is.
    std::optional<Tune> preset = Tune::Preset(code, Tune::Of(*m_cardRecord).FusePoints());
    if (!m_cardRecord->IsFullyUpgraded()) {
        DebugUtils::LogError(this, "Warning: original card is not eligible for a MaxUpgrade");
    } else if (!preset) {
        DebugUtils::LogError(this, "Warning: could not establish upgrade values from button notification code");
    } else {
        FireRetuneConfirmationPopup(*preset);
    }
}

void CardRetuningController::FireRetuneConfirmationPopup(const Tune& target) {
    // The common gate for the OK button and the presets, checked before the player is asked
    // anything.
    if (!Tune::Of(*m_cardRecord).CanBeRetunedTo(target)) {
        DebugUtils::LogError(this, "Attempt to apply an incomplete tune !");
        return;
    }
    const auto& [engine, weight, chassis] = target.parts;
    std::string question = Localisation::LocaliseFormat("CARD_RETUNE_CONFIRM", engine.AnalyticsString(),
                                                        weight.AnalyticsString(), chassis.AnalyticsString());
    // The target is captured by value: the caller's tune may be a temporary that is gone when the
    // player answers. If the controller is gone by then, nothing is sent.
    UIYesNoPopup::Ask(*m_screenManager, question, WhileAlive(this, [this, target] { Send(target); }));
}

void CardRetuningController::Send(const Tune& target) {
    // Built before the request, while the card still has its old tune to compare with the target.
    auto analytic = std::make_shared<BulkUpgradeAnalytic>(*m_cardRecord, target, "CarRespec");
    // The callback shares ownership of the controller, which therefore lives until the answer even
    // if its popups are closed meanwhile. The analytics event goes out on each answer, but the
    // card changes only if the answer holds one.
    auto answered = [self = Ref(this).Share(), analytic](const std::shared_ptr<RetuneCardResponseDto>& answer) {
        Route(AnalyticsEventCode::Generic_Event, analytic);
        if (answer->upgradedCard) {
            self->OnRetuned(*answer->upgradedCard);
        }
    };
    m_genericNetworkRequestHandler->Send(RetuneCardRequest{m_cardRecord->Guid(), target.Levels()}, answered);
}

void CardRetuningController::OnRetuned(const CardRecordDto& card) {
    PlaySound(SoundClipName::Upgrade);
    // The member is emptied before the popup closes, so that code running during the close finds
    // no popup here.
    if (Ref<UICardUpgradePopup> popup = std::exchange(m_upgradePopup, nullptr)) {
        popup->ClosePopup();
    }
    m_playerDeckService->NetworkUpdateKeptCardWithEvent(card, GameEventCode::PlayerCardUpgrades_CardUpgraded);
    // Asked only after the deck service has received the new card. If no further retune is
    // possible, the open information popup is handed a preview controller in place of this one.
    if (m_cardInfoPopup && !m_cardRecord->CanBeRetuned()) {
        m_cardInfoPopup->BroadcastOnRefreshContent(
            std::make_shared<CardPopupPreviewController>(m_cardRecord, *m_dependencyInjector));
    }
}

// ---- Retuning may be offered for a limited time

void CardRetuningController::OnUpdate(UICardOptions& options) {
    std::string timeLeft = WatchTimeLeft();
    options.SetRetuneExpiryTimerText(timeLeft.empty() ? "" : Localisation::Localise("LADDER_ENDS_IN") + " " + timeLeft);
}

void CardRetuningController::OnUpdate(UICardRetunePanel& panel) {
    panel.SetRespecTimerExpiry(WatchTimeLeft());
}

// Runs from both OnUpdate methods. With time left it only builds the text; at zero or below it
// also closes the popups. Repeated calls after that do no harm, as the popup references are
// already empty.
std::string CardRetuningController::WatchTimeLeft() {
    std::string text;
    if (!FeatureSetManager::HasFeatureAnExpiryDate(FeatureIdentifier::RETUNING)) {
        return text;
    }
    TimeSpan left = FeatureSetManager::GetFeatureExpiryDate(FeatureIdentifier::RETUNING) - Game::ServerTime();
    TimeUtils::BuildDynamicLocalisedTimeText(text, left);
    if (left <= TimeSpan()) {
        HandleFeatureExpiry();
    }
    return text;
}

void CardRetuningController::HandleFeatureExpiry() {
    // Both members are emptied while the list is built, before the first popup closes. The upgrade
    // popup comes first because it was opened from the information popup.
    for (Ref<PopupBase> popup : {Ref<PopupBase>(std::exchange(m_upgradePopup, nullptr)),
                                 Ref<PopupBase>(std::exchange(m_cardInfoPopup, nullptr))}) {
        // A reference may outlast the popup's time on screen, so only popups that the manager
        // still counts as open are closed.
        if (popup && std::ranges::count(m_screenManager->PopupsOpen(), popup) > 0) {
            popup->ClosePopup();
        }
    }
}

}  // namespace gridlane
