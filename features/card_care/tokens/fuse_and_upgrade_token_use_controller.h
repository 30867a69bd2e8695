// Lets the player pay with tokens in place of cash for one card: for a single upgrade, or for a whole preset tune.
#pragma once

#include "cards/tune.h"
#include "contracts/cards/car_types.h"
#include "features/card_care/tokens/ui_token_count.h"
#include "features/card_care/tokens/ui_token_upgrade_button_panel.h"
#include "foundation/events/router_subscription.h"
#include "network/records/inventory_records.h"
#include "network/records/record.h"

namespace gridlane {

class CardRecord;
struct CardRecordDto;
class IAnalyticsService;
class IFuseAndUpgradeTokensService;
class IGenericNetworkRequestHandler;
class IInventoryService;
class IPlayerDeckService;
class IScreenManager;
class UICardOptions;
class UICardUpgradePopup;

/// It offers to pay with a token if the player has one of the card's tier, and leaves paying with cash to the part's
/// own row. Only one request runs at a time. If the server refuses it, everything is shown as before.
class FuseAndUpgradeTokenUseController : public Object {
    DESCRIBE(FuseAndUpgradeTokenUseController, Object, m_inventoryService, m_genericNetworkRequestHandler,
             m_fuseAndUpgradeTokensService, m_screenManager, m_analyticsService, m_playerDeckService)
public:
    explicit FuseAndUpgradeTokenUseController(std::shared_ptr<CardRecord> cardRecord);

    void RefreshUI(UICardOptions& options);
    /// Call it again whenever the player selects another part.
    void RefreshUI(UICardUpgradePopup& popup);

private:
    int Tier() const;
    /// Zero if the card takes no tokens.
    TokenCount HeldTokens() const;
    /// Invalid if the catalogue has no such token.
    GUID TokenId(CardTokenKind kind) const;
    /// Empty if the card can't reach that tune, or if the player lacks the tokens.
    std::optional<TokenCount> TokensForPreset(int code) const;

    void OnChange(EnumValue code);
    void Show();
    StepOffer OfferFor(CardUpgradeType part);

    void PayWithToken(CardUpgradeType part, CardTokenKind kind);
    void OnMaxUpgradeSelected(int code);
    void OnMaxUpgradeConfirm(const Tune& target, const TokenCount& tokens);
    /// The words with which a refusal is logged.
    struct Failure {
        const char* what;
        const char* method;
    };
    /// `onAnswer` is called even if the popups have closed by then.
    template <class R, class OnAnswer>
    void Send(const R& request, Failure failure, OnAnswer onAnswer);
    void Receive(const OptionalRecords<VirtualItemDto>& inventory, const std::shared_ptr<CardRecordDto>& card);
    void SendTokenUseAnalytic(CardTokenKind kind, int quantity);

    Use<IInventoryService> m_inventoryService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IFuseAndUpgradeTokensService> m_fuseAndUpgradeTokensService;
    Use<IScreenManager> m_screenManager;
    Use<IAnalyticsService> m_analyticsService;
    Use<IPlayerDeckService> m_playerDeckService;

    std::shared_ptr<CardRecord> m_cardRecord;
    RouterSubscription m_subscription;
    Ref<UICardOptions> m_uiCardOptions;
    Ref<UICardUpgradePopup> m_upgradePopup;
    bool m_isFuseInProgress = false;  // the player is adding cards, which the part's own button confirms
    bool m_isServerTransactionInProgress = false;
};

}  // namespace gridlane
