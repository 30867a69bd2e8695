// Tokens in place of cash, for one card: a single step, or all the way to a preset tune.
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

/// It offers a token where the player has one of the card's tier, and leaves cash to the part's own row. One request
/// runs at a time; after a refusal all is as before.
class FuseAndUpgradeTokenUseController : public Object {
    DESCRIBE(FuseAndUpgradeTokenUseController, Object, m_inventoryService, m_genericNetworkRequestHandler,
             m_fuseAndUpgradeTokensService, m_screenManager, m_analyticsService, m_playerDeckService)
public:
    explicit FuseAndUpgradeTokenUseController(std::shared_ptr<CardRecord> cardRecord);

    void RefreshUI(UICardOptions& options);
    /// Again whenever a part is selected.
    void RefreshUI(UICardUpgradePopup& popup);

private:
    int Tier() const;
    /// None where they can't be used.
    TokenCount HeldTokens() const;
    /// Invalid when the catalogue has none.
    GUID TokenId(CardTokenKind kind) const;
    /// None when the card can't get there, or the player lacks the tokens.
    std::optional<TokenCount> TokensForPreset(int code) const;

    void OnChange(EnumValue code);
    void Show();
    StepOffer OfferFor(CardUpgradeType part);

    void PayWithToken(CardUpgradeType part, CardTokenKind kind);
    void OnMaxUpgradeSelected(int code);
    void OnMaxUpgradeConfirm(const Tune& target, const TokenCount& tokens);
    /// How a refusal is logged.
    struct Failure {
        const char* what;
        const char* method;
    };
    /// `onAnswer` is called also when the popups are gone by then.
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
    bool m_isFuseInProgress = false;  // with cards, which the part's own button confirms
    bool m_isServerTransactionInProgress = false;
};

}  // namespace gridlane
