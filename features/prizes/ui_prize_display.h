// One prize of any kind: a car, a pack, an amount or some items.
#pragma once

#include "contracts/player/item_reward_details.h"
#include "contracts/store/i_card_pack_view.h"
#include "features/prizes/ui_currency_prize.h"

namespace gridlane {

class EventPrizeData;
class IInventoryService;
class UICard;
class UIInventoryRequirementElement;

/// The template "PrizeDisplay" is as large as "CardGrid", "PrizeDisplayFullCard" as "CardFull". It shows one of its
/// four faces at a time. A tap on a car or on items tells more of them.
class UIPrizeDisplay : public UIElement {
    DESCRIBE(UIPrizeDisplay, UIElement, m_card, m_inventoryRequirementElement, m_cardPack, m_currencyPrize,
             m_inventoryService, m_screenManager, OnItemClicked)
public:
    /// A ladder's prize is one too.
    void SetupPrize(const EventPrizeData& prize);
    virtual void SetupPrize(PrizeType prizeType, int value, const GUID& guid);

    /// A car that doesn't exist shows nothing.
    void SetCardPrize(const GUID& car);
    void SetCardPrize(const CardData& car);
    void SetCardPackPrize(const GUID& pack);
    void SetCardPackPrize(const std::shared_ptr<CardPackData>& pack);
    void SetCurrencyPrize(PrizeType prizeType, int amount, UICurrencyPrize::Sign sign = UICurrencyPrize::Sign::Before);
    virtual void SetInventoryPrize(const GUID& item, int amount);
    void SetupNumericPrize(const std::string& symbol, int amount, const Color& colour);

    void SetActive(bool isActive) { Owner().SetActive(isActive); }
    /// Lets go of the pictures.
    void Clear();
    virtual void HideAll();

    void OnItemClicked();
    void OnWillTransitionIn() override;

private:
    void ShowOnly(Component& face);
    void OnCardSelected(const Param& card);

    Ref<UICard> m_card;
    Ref<UIInventoryRequirementElement> m_inventoryRequirementElement;
    Ref<ICardPackView> m_cardPack;
    Ref<UICurrencyPrize> m_currencyPrize;
    Use<IInventoryService> m_inventoryService;
    Use<IScreenManager> m_screenManager;
    ItemRewardDetails::Item m_item;
};

class UIPrizeDisplayFullCard : public UIPrizeDisplay {
    DESCRIBE(UIPrizeDisplayFullCard, UIPrizeDisplay)
};

}  // namespace gridlane
