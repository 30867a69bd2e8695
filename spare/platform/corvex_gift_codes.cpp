/*
 * Fills a table of gift codes from the A/B test attributes, at creation and again when test data
 * is received. Redeeming marks a code as used in the table and in the player prefs, so that
 * neither a refill nor a restart makes it redeemable again. Only then is the signal raised for the
 * listener.
 */
#include "spare/platform/corvex_gift_codes.h"

#include "foundation/text/hex_digest.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

DESCRIBED(CorvexGiftCodes)

void CorvexGiftCodes::OnCreated() {
    CorvexAnalytics::Create()->ABTestDataReceived.Add(this, &CorvexGiftCodes::SetupGiftCodes);
    SetupGiftCodes();
}

void CorvexGiftCodes::SetupGiftCodes() {
    for (int i = 0; i < m_nMaxGiftCodes; ++i) {
        // For i = 0 the attributes are GiftCode0_Code, GiftCode0_Gift and GiftCode0_Active. A slot
        // without a code or gift falls back to "", which AddGiftCode turns down.
        std::string attribute = fmt::format("GiftCode{}_", i);
        AddGiftCode(CorvexAnalytics::GetABTestAttributeString(attribute + "Code", ""),
                    CorvexAnalytics::GetABTestAttributeString(attribute + "Gift", ""),
                    CorvexAnalytics::GetABTestAttributeBool(attribute + "Active", true));
    }
}

bool CorvexGiftCodes::AddGiftCode(const std::string& code, const std::string& gift, bool isActive) {
    if (code.empty() || gift.empty()) {
        return false;
    }
    GiftCode& entry = m_giftCodes[code];
    // The right side is built before the assignment, so entry.m_bUsed is still the old value and a
    // refill keeps a used code used.
    entry = {code, gift, isActive, entry.m_bUsed || CorvexPlayerPrefs::GetInt(m_sCodeUsedKey + code, 0) == 1};
    CorvexCore::Log(fmt::format("CorvexGiftCodes: gift code added: {} => {} {} {}", code, gift,
                                isActive ? "[active]" : "[inactive]", entry.m_bUsed ? "[used]" : "[unused]"));
    return true;
}

const CorvexGiftCodes::GiftCode* CorvexGiftCodes::GetGiftCode(const std::string& code) const {
    auto entry = m_giftCodes.find(code);
    return entry == m_giftCodes.end() ? nullptr : &entry->second;
}

bool CorvexGiftCodes::IsGiftCodeRedeemable(const std::string& code) const {
    const GiftCode* entry = GetGiftCode(code);
    return entry && entry->m_bActive && !entry->m_bUsed;
}

bool CorvexGiftCodes::RedeemGiftCode(const std::string& code) {
    if (!IsGiftCodeRedeemable(code)) {
        return false;
    }
    GiftCode& entry = m_giftCodes[code];
    entry.m_bUsed = true;
    // Stored before the signal, so a listener that tries the same code again gets false.
    CorvexPlayerPrefs::SetInt(m_sCodeUsedKey + code, 1);
    GiftCodeRedeemed.Raise(code, entry.m_sGift);
    CorvexCore::Log(fmt::format("CorvexGiftCodes: gift code redeemed: {} => {}", code, entry.m_sGift));
    return true;
}

std::string CorvexGiftCodes::CalculateMD5Hash(std::string_view text) {
    return Md5Hex(text);
}

}  // namespace gridlane
