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

/// Made from the template "PrizeDisplay", as large as "CardGrid", or "PrizeDisplayFullCard", as large as "CardFull". Of
/// its four kinds of content it shows one at a time. A tap on a car, on items or on a pack opens their details.
class UIPrizeDisplay : public UIElement {
    DESCRIBE(UIPrizeDisplay, UIElement, m_card, m_inventoryRequirementElement, m_cardPack, m_currencyPrize,
             m_inventoryService, m_screenManager, OnItemClicked, OnPackClicked)
public:
    /// Also takes the prize of a ladder.
    void SetupPrize(const EventPrizeData& prize);
    virtual void SetupPrize(PrizeType prizeType, int value, const GUID& guid);

    /// Shows nothing when there is no such car.
    void SetCardPrize(const GUID& car);
    void SetCardPrize(const CardData& car);
    void SetCardPackPrize(const GUID& pack);
    void SetCardPackPrize(const std::shared_ptr<CardPackData>& pack);
    void SetCurrencyPrize(PrizeType prizeType, int amount, UICurrencyPrize::Sign sign = UICurrencyPrize::Sign::Before);
    virtual void SetInventoryPrize(const GUID& item, int amount);
    void SetupNumericPrize(const std::string& symbol, int amount, const Color& colour);

    void SetActive(bool isActive) { Owner().SetActive(isActive); }
    /// Releases the pictures.
    void Clear();
    virtual void HideAll();

    void OnItemClicked();
    void OnPackClicked();
    void OnWillTransitionIn() override;

private:
    void ShowOnly(Component& face);
    void OnCardSelected(UICard& face);

    Ref<UICard> m_card;
    Ref<UIInventoryRequirementElement> m_inventoryRequirementElement;
    Ref<ICardPackView> m_cardPack;
    Ref<UICurrencyPrize> m_currencyPrize;
    Use<IInventoryService> m_inventoryService;
    Use<IScreenManager> m_screenManager;
    ItemRewardDetails::Item m_item;
    std::shared_ptr<CardPackData> m_pack;
};

class UIPrizeDisplayFullCard : public UIPrizeDisplay {
    DESCRIBE(UIPrizeDisplayFullCard, UIPrizeDisplay)
};

}  // namespace gridlane
