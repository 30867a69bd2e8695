// What the platform's shop sells, and what it hands over for a sale.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/enum_type.h"
#include "engine/core/members.h"
#include "engine/core/param.h"

namespace gridlane {

struct StoreProduct {
    NAMED_ENUM_IN_CLASS(Availability, int, k_eUnknown = -1, k_eUnavailable, k_eAvailable)

    std::string m_sProductIdentifier{};
    int m_nQuantity = 1;
    std::string m_sGameItem{};     // the name of the currency or bundle that it grants
    bool m_bIsConsumable = false;  // whether it can be bought again and again
    std::string m_sReferencePrice{};

    // The shop gives these.
    Availability m_available = Availability::k_eUnknown;
    std::string m_sTitle{};
    std::string m_sDescription{};
    std::string m_sPrice{};  // "0.99" in every language
    std::string m_sCurrencySymbol{};
    std::string m_sCurrencyCode{};
    std::string m_sFormattedPrice{};
    bool m_bHasBeenPurchased = false;
    std::map<std::string, Param> m_extraData{};

    MEMBERS(StoreProduct, m_sProductIdentifier, m_nQuantity, m_sGameItem, m_bIsConsumable, m_sReferencePrice)
};

using StoreProducts = std::map<std::string, std::shared_ptr<StoreProduct>>;

struct StoreReceipt {
    std::string m_sProductID{};
    std::string m_sTransactionID{};
    std::string m_sData{};
    std::vector<uint8_t> m_rawData{};
    std::string m_sSignature{};
    bool m_bSuccessful = false;
    bool m_bActualPurchase = false;  // false: an earlier purchase was only restored
    DateTime m_paidAt{};             // by the game server's time
};

}  // namespace gridlane
