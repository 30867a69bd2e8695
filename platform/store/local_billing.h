// Stands in for the billing service of a phone. No real money is involved.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/signal.h"
#include "engine/scene/component.h"
#include "platform/prefs.h"

namespace gridlane {

NAMED_ENUM(BillingAnswer, int, Ask, Buy, PayLater, Fail, Cancel)

/// The settings in data/settings/billing.json: the price list, an answer that is given instead of asking the player,
/// and whether the service can be reached at all.
struct BillingSettings {
    BillingAnswer answer = BillingAnswer::Ask;
    bool isAvailable = true;
    std::string currencyCode{};
    std::string currencySymbol{};
    std::map<std::string, std::string> prices{};

    static BillingSettings Read();
};

struct BillingSale {
    std::string product{};
    std::string transaction{};
    std::string account{};
    DateTime paidAt{};          // by the device's clock; in the future for a sale that is paid later
    DateTime paidAtOnServer{};  // the same by the game server's time, by which it had told what a payment brings

    bool IsPaid() const;
    /// The proof of the payment. Like a real one, it must never be logged.
    std::string Receipt() const { return "receipt:" + product + ":" + transaction; }
};

/// A sale is saved before it is delivered, and delivered at each start until it is finished: whatever happens to the
/// game meanwhile, the player gets what they paid for. One that can't be saved isn't made.
class LocalBilling : public Component {
    DESCRIBE(LocalBilling, Component)
public:
    static constexpr int kSecondsUntilPaidLater = 60;

    Signal<> Initialized;
    Signal<std::string> InitializeFailed;  // the reason
    Signal<BillingSale> Delivered;
    Signal<std::string> Deferred;  // the product
    Signal<BillingAnswer> Refused;

    BillingSettings& Settings() { return m_settings; }
    /// The price as text; empty for a product that the price list lacks.
    std::string FormattedPrice(const std::string& product) const;

    void Initialize();
    /// Sets the player's account. Only the sales of that account are delivered.
    void SetAccount(std::string account) { m_account = std::move(account); }
    void InitiatePurchase(const std::string& product, const std::string& title);
    void Finish(const std::string& transaction);
    /// The products that the player has bought and hasn't got yet, one for each sale.
    std::vector<std::string> UnfinishedPurchases() const;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnAnswer(const std::string& product, BillingAnswer answer);
    /// False when the disk doesn't take it.
    bool Save();

    BillingSettings m_settings;
    Prefs m_file{"billing", true, Prefs::Copies::LastGood};
    std::vector<BillingSale> m_unfinished;
    std::set<std::string> m_delivered;  // the sales delivered since it was initialised
    std::string m_account;
    bool m_isInitialized = false;
};

}  // namespace gridlane
