// Sells more slots for the garage, with a button for each slot pack of the sheet.
#pragma once

#include "engine/ui/control.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CardSlotPackList;
class ICurrencyService;

class UISlotOptionsPopup : public PopupBase {
    DESCRIBE(UISlotOptionsPopup, PopupBase, m_slotButtons, m_currencyService, m_cardSlotPackList,
             OnBuySlotsButtonClicked)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnBuySlotsButtonClicked(int slotPackIndex);

    std::vector<Ref<Button>> m_slotButtons;  // in the order of the packs
    Use<ICurrencyService> m_currencyService;
    Use<CardSlotPackList> m_cardSlotPackList;
};

}  // namespace gridlane
