/*
 * Works out which token payments a card can have now, hands them to the open popups, and sends the
 * chosen payment to the server. Events and the RefreshUI calls all end in Show, which rebuilds the
 * offers from the current card and token counts. A chosen offer leads to PayWithToken, or through
 * a confirmation to OnMaxUpgradeConfirm, and both use Send. The answer goes to Receive, which
 * passes on the new inventory and card, and the resulting events bring control back to Show. Two
 * flags guard this: one withdraws offers during a fusion, the other blocks a second request.
 */
#include "features/card_care/tokens/fuse_and_upgrade_token_use_controller.h"

#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/fuse_paths.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/card_care/bulk_upgrade_analytic.h"
#include "features/card_care/information/ui_card_options.h"
#include "features/card_care/tokens/ui_fuse_and_upgrade_token_display.h"
#include "features/card_care/tokens/ui_max_upgrade_token_use_confirmation_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "features/card_care/upgrade/ui_card_upgrades.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/records/card_records.h"
#include "network/requests/card_care_requests.h"
#include "network/side_data.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/inventory/inventory_analytics.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

DESCRIBED(FuseAndUpgradeTokenUseController)

FuseAndUpgradeTokenUseController::FuseAndUpgradeTokenUseController(std::shared_ptr<CardRecord> cardRecord)
    : m_cardRecord(std::move(cardRecord)),
      m_subscription(EventRouter::Global().Subscribe(
          this,
          {GameEventCode::PlayerCardUpgrades_CardUpgraded, GameEventCode::Inventory_UpdatedPlayerInventory,
           UIEventCode::Card_FuseStart},
          &FuseAndUpgradeTokenUseController::OnChange)) {}

// Card_FuseStart sets the flag and CardUpgraded clears it. An inventory update leaves it alone,
// because it can arrive in the middle of a fusion and says nothing about it.
void FuseAndUpgradeTokenUseController::OnChange(EnumValue code) {
    if (code != EnumValue(GameEventCode::Inventory_UpdatedPlayerInventory)) {
        m_isFuseInProgress = code == EnumValue(UIEventCode::Card_FuseStart);
    }
    Show();
}

int FuseAndUpgradeTokenUseController::Tier() const {
    return m_cardRecord->CardData().Tier();
}

TokenCount FuseAndUpgradeTokenUseController::HeldTokens() const {
    // The service is tested first, as it may be absent. Zero counts are enough to withdraw the
    // token from each step, since OfferFor reads the counts through here.
    if (!m_fuseAndUpgradeTokensService || !FeatureSetManager::FuseAndUpgradeTokens() || !TakesTokens(*m_cardRecord)) {
        return {};
    }
    return {m_fuseAndUpgradeTokensService->GetUpgradeTokenCountByTier(Tier()),
            m_fuseAndUpgradeTokensService->GetFuseTokenCountByTier(Tier())};
}

GUID FuseAndUpgradeTokenUseController::TokenId(CardTokenKind kind) const {
    std::vector<GUID> ids = kind == CardTokenKind::Fuse
                                ? m_fuseAndUpgradeTokensService->GetFuseTokenGuidsByTier(Tier())
                                : m_fuseAndUpgradeTokensService->GetUpgradeTokenGuidsByTier(Tier());
    // Tokens of one kind and tier count as interchangeable, so the first id will do. Invalid makes
    // PayWithToken stop before it sends anything.
    return ids.empty() ? GUID::Invalid : ids.front();
}

std::optional<TokenCount> FuseAndUpgradeTokenUseController::TokensForPreset(int code) const {
    std::optional<Tune> preset = Tune::Preset(code);
    std::optional<TokenCount> needed = preset ? Tune::Of(*m_cardRecord).TokensToReach(*preset) : std::nullopt;
    TokenCount held = HeldTokens();
    // Each kind must suffice by itself. If a preset needs 5 upgrade tokens and 1 fuse token,
    // holding 9 and 0 gives an empty result.
    return needed && needed->upgradeTokens <= held.upgradeTokens && needed->fuseTokens <= held.fuseTokens
               ? needed
               : std::nullopt;
}

// ---- What the popups show

void FuseAndUpgradeTokenUseController::RefreshUI(UICardOptions& options) {
    m_uiCardOptions = &options;
    Show();
}

void FuseAndUpgradeTokenUseController::RefreshUI(UICardUpgradePopup& popup) {
    m_upgradePopup = &popup;
    // Also reached when another part is selected. A fusion begun before that must not go on hiding
    // the offers, which it would do until the next CardUpgraded.
    m_isFuseInProgress = false;
    Show();
}

// Either popup may be absent, so each is tested separately. It is cheap to reason about because
// nothing is updated in part: each call sets the counts, the step and the presets anew.
void FuseAndUpgradeTokenUseController::Show() {
    if (m_uiCardOptions) {
        m_uiCardOptions->SetTokenPanels(Tier(), HeldTokens());
    }
    if (m_upgradePopup) {
        UIFuseAndUpgradeTokenDisplay& display = m_upgradePopup->FuseAndUpgradeDisplay();
        CardUpgradeType part = m_upgradePopup->SelectedUpgradeType();
        display.SetTokenQuantities(Tier(), HeldTokens());
        display.OfferStep(part, OfferFor(part));
        // The first callback is used only during this call, so it can hold a plain pointer. The
        // second stays with the buttons and may be called later, hence WhileAlive.
        display.OfferPresets([this](int code) { return !m_isFuseInProgress && TokensForPreset(code); },
                             WhileAlive(this, &FuseAndUpgradeTokenUseController::OnMaxUpgradeSelected));
    }
}

StepOffer FuseAndUpgradeTokenUseController::OfferFor(CardUpgradeType part) {
    UICardUpgrade& row = m_upgradePopup->CardUpgrades().RowOf(part);
    // An empty offer clears the part's panel. During a fusion this leaves the player with the
    // part's own button.
    if (!m_cardRecord->CanUpgrade(part) || m_isFuseInProgress) {
        return {};
    }
    bool isFuse = m_cardRecord->IsNextUpgradeCardFusion(part);
    CardTokenKind kind = isFuse ? CardTokenKind::Fuse : CardTokenKind::Upgrade;
    StepOffer offer{Localisation::Localise(isFuse ? "CARD_FUSE" : "CARD_UPGRADE"), row.GetNextUpgradeCost(), kind,
                    Tier()};
    // For a plain upgrade the token replaces cash, while a fusion keeps both. With 2 upgrade
    // tokens a plain upgrade offers only the token, and with 0 only cash. A fusion with 1 fuse
    // token offers both, and with 0 only cash.
    if ((isFuse ? HeldTokens().fuseTokens : HeldTokens().upgradeTokens) > 0) {
        offer.payWithToken = WhileAlive(this, [this, part, kind] { PayWithToken(part, kind); });
    }
    if (isFuse || !offer.payWithToken) {
        // Bound to the row instead of the controller, because it is the row's method that will
        // run.
        offer.payWithCash = WhileAlive(&row, &UICardUpgrade::OnUpgradeClicked);
    }
    return offer;
}

// ---- Spending tokens

template <class R, class OnAnswer>
void FuseAndUpgradeTokenUseController::Send(const R& request, Failure failure, OnAnswer onAnswer) {
    // The shared reference keeps the controller alive until the answer comes, which is why the
    // callers' onAnswer may capture a plain this. Send doesn't test the flag itself, so callers
    // must do so first.
    auto self = Ref(this).Share();
    auto answered = [self, onAnswer](const std::shared_ptr<typename R::Answer>& answer) {
        // Cleared before onAnswer, so that whatever reacts to the answer already finds the
        // controller free for another request.
        self->m_isServerTransactionInProgress = false;
        onAnswer(*answer);
    };
    auto failed = [self, failure](int statusCode, const std::string& message) {
        self->m_isServerTransactionInProgress = false;
        DebugUtils::LogError(
            self.get(), Format("Error Processing {0}, Code: {1} - Message: {2}", failure.what, statusCode, message),
            failure.method);
    };
    // Set before sending. If the handler answered at once, setting it afterwards would leave the
    // controller blocked for good.
    m_isServerTransactionInProgress = true;
    m_genericNetworkRequestHandler->Send(request, answered, failed);
}

void FuseAndUpgradeTokenUseController::Receive(const OptionalRecords<VirtualItemDto>& inventory,
                                               const std::shared_ptr<CardRecordDto>& card) {
    // The inventory goes first, so that the refresh set off by CardUpgraded counts the tokens that
    // are left after the payment. Without a card in the answer, only the inventory is passed on.
    RouteItems(inventory);
    if (card) {
        m_playerDeckService->NetworkUpdateKeptCardWithEvent(*card, GameEventCode::PlayerCardUpgrades_CardUpgraded);
    }
}

void FuseAndUpgradeTokenUseController::PayWithToken(CardUpgradeType part, CardTokenKind kind) {
    GUID token = TokenId(kind);
    // Drops a second tap while a request is running, and a payment for which no token id is known.
    if (m_isServerTransactionInProgress || !token.IsValid()) {
        return;
    }
    bool isFuse = kind == CardTokenKind::Fuse;
    // WhyNotFuse gives null if nothing prevents the fusion, otherwise the key of the message to
    // show. It is asked before any sound, event or request, so a refusal here has no other effect.
    // Plain upgrades skip it.
    if (const char* reason = isFuse ? m_upgradePopup->CardUpgrades().RowOf(part).WhyNotFuse({}) : nullptr) {
        m_screenManager->ShowMessage(Localisation::Localise(reason));
        return;
    }
    CardFuseUpgradeConfirmParams purchase{
        .CardRecord = m_cardRecord, .UpgradeType = part, .CurrencyUsed = isFuse ? "FuseToken" : "UpgradeToken"};
    // The sound, events and analytics go out before the server answers, unlike in
    // OnMaxUpgradeConfirm. A fusion routes Card_FuseConfirm and then Card_Upgrade, a plain upgrade
    // only the latter.
    PlaySound(isFuse ? SoundClipName::Fuse : SoundClipName::Upgrade);
    if (isFuse) {
        Route(UIEventCode::Card_FuseConfirm, purchase);
    }
    Route(UIEventCode::Card_Upgrade, purchase);
    SendTokenUseAnalytic(kind, 1);

    constexpr Failure kFailure{"Fuse/Upgrade Token use", "OnTokenUseServerFail"};
    auto answered = [this](const FuseOrUpgradeTokenUseResponseDto& answer) {
        Receive(answer.inventory, answer.upgradedCard);
    };
    if (isFuse) {
        Send(FuseCardWithTokenRequest{m_cardRecord->Guid(), PartName(part), token}, kFailure, answered);
    } else {
        Send(UpgradeCardWithTokenRequest{m_cardRecord->Guid(), PartName(part), token}, kFailure, answered);
    }
}

void FuseAndUpgradeTokenUseController::OnMaxUpgradeSelected(int code) {
    // Checked again, because the tokens or the card may have changed since the buttons were drawn.
    std::optional<TokenCount> tokens = TokensForPreset(code);
    if (!tokens) {
        return;
    }
    // Can't be empty here: TokensForPreset has a result only if the code names a preset.
    Tune target = *Tune::Preset(code);
    m_screenManager->Open<UIMaxUpgradeTokenUseConfirmationPopup>(Param::Of(
        MaxUpgradeQuestion{.text = Localisation::LocaliseFormat("TOKENS_MAXUPGRADE_CONFIRMATION",
                                                                m_cardRecord->CardData().Name(), target.ToString()),
                           .tier = Tier(),
                           .tokens = *tokens,
                           .onConfirmed = WhileAlive(this, [=, this] { OnMaxUpgradeConfirm(target, *tokens); })}));
}

void FuseAndUpgradeTokenUseController::OnMaxUpgradeConfirm(const Tune& target, const TokenCount& tokens) {
    // Another request may have started while the question was open.
    if (m_isServerTransactionInProgress) {
        return;
    }
    // Built before the request, while the card still has its old levels, but sent only once the
    // server has agreed. It is shared so that it lives on in the callback.
    auto analytic = std::make_shared<BulkUpgradeAnalytic>(*m_cardRecord, target, "Tokens", tokens);
    Send(TurboUpgradeCardRequest{m_cardRecord->Guid(), target.Levels()}, {"MaxUpgrade", "OnMaxUpgradeFail"},
         [=, this](const TurboUpgradeResponseDto& answer) {
             PlaySound(SoundClipName::Upgrade);
             m_analyticsService->SendAnalytic(*analytic);
             SendTokenUseAnalytic(CardTokenKind::Fuse, tokens.fuseTokens);
             SendTokenUseAnalytic(CardTokenKind::Upgrade, tokens.upgradeTokens);
             // Comes last, so that the analytics above still describe the card before its upgrade.
             Receive(answer.inventory, answer.playerCard);
         });
}

void FuseAndUpgradeTokenUseController::SendTokenUseAnalytic(CardTokenKind kind, int quantity) {
    // If the id has no item definition, nothing is reported.
    if (std::shared_ptr<InventoryItem> token = m_inventoryService->GetItemDefinition(TokenId(kind))) {
        ItemUsedAnalytic used(*token, quantity, m_cardRecord.get());
        m_analyticsService->SendAnalytic(used);
    }
}

}  // namespace gridlane
