// Codes that can be exchanged for a gift, once on each device. They come with the remote configuration.
#pragma once

#include <map>
#include <string>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

class CorvexGiftCodes : public CorvexSingleton<CorvexGiftCodes> {
    DESCRIBE(CorvexGiftCodes, CorvexSingleton<CorvexGiftCodes>)
public:
    struct GiftCode {
        std::string m_sCode = "XXXX";
        std::string m_sGift = "none";
        bool m_bActive = false;
        bool m_bUsed = false;
    };

    static constexpr int m_nMaxGiftCodes = 10;

    /// Raised with the code and the gift. The listener gives the player the gift.
    static inline Signal<std::string, std::string> GiftCodeRedeemed;

    /// The gift code, or null.
    const GiftCode* GetGiftCode(const std::string& code) const;
    bool IsGiftCodeRedeemable(const std::string& code) const;
    bool RedeemGiftCode(const std::string& code);
    /// Adds a code. Returns false when the code or the gift is empty.
    bool AddGiftCode(const std::string& code, const std::string& gift, bool isActive);
    static std::string CalculateMD5Hash(std::string_view text);

protected:
    void OnCreated() override;

private:
    static constexpr const char* m_sCodeUsedKey = "GiftCodeUsed_";

    void SetupGiftCodes();

    std::map<std::string, GiftCode> m_giftCodes;
};

}  // namespace gridlane
