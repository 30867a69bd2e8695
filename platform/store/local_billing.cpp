/*
 * Keeps a list of sales that are paid or will be, and hands each one out until it is finished.
 * InitiatePurchase gets an answer from the dialog or the settings, OnAnswer makes a sale of it and
 * saves it, OnFrame delivers it once it is paid, and Finish removes it. m_unfinished is what the
 * disk holds, while m_delivered lives in memory only. Nothing is delivered before Initialize has
 * succeeded.
 */
#include "platform/store/local_billing.h"

#include <algorithm>
#include <functional>

#include "contracts/game/game.h"
#include "engine/core/file.h"
#include "engine/core/guid.h"
#include "engine/core/json.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/program/main_thread.h"
#include "foundation/text/parse.h"
#include "platform/languages/localisation.h"
#include "platform/store/billing_dialog.h"

namespace gridlane {

DESCRIBED(LocalBilling)

namespace {

constexpr std::string_view kSalesKey = "UnfinishedSales";

/// For a sale from before that time was saved: what the device's clock makes of it, if that can be right.
DateTime GuessTimeOnServer(DateTime paidAt) {
    // A sale paid 2 days ago by the device's clock gets the server's time less 2 days. One from 40
    // days ago, or from the future, gets the server's time as it is now.
    TimeSpan ago = Clock::UtcNow() - paidAt;
    bool isLikely = ago >= TimeSpan() && ago <= TimeSpan::FromDays(30);
    return Game::ServerTime() - (isLikely ? ago : TimeSpan());
}

}  // namespace

BillingSettings BillingSettings::Read() {
    // Without the file, each setting takes the default given here. The price list is then empty,
    // so InitiatePurchase refuses every product.
    Json file = ParseJson(File::Read("data/settings/billing.json").value_or("{}"));
    return {EnumFromText<BillingAnswer>(file.value("answer", "")).value_or(BillingAnswer::Ask),
            file.value("available", true), file.value("currencyCode", "USD"), file.value("currencySymbol", "$"),
            file.value("prices", std::map<std::string, std::string>())};
}

bool BillingSale::IsPaid() const {
    // With 60 seconds for a late payment, a sale 45 seconds ahead is still unpaid. One an hour
    // ahead can't come from that delay and counts as paid, or the player would wait for the clock
    // to catch up.
    double seconds = (paidAt - Clock::UtcNow()).TotalSeconds();
    return seconds <= 0 || seconds > LocalBilling::kSecondsUntilPaidLater;  // the clock has been put back meanwhile
}

void LocalBilling::OnCreated() {
    m_settings = BillingSettings::Read();
    for (const Json& sale : ParseJson(m_file.GetString(kSalesKey, "[]"))) {
        m_unfinished.push_back({sale.value("product", ""), sale.value("transaction", ""), sale.value("account", ""),
                                DateTime(sale.value("paidAt", int64_t{0})),
                                DateTime(sale.value("paidAtOnServer", int64_t{0}))});
    }
}

bool LocalBilling::Save() {
    Json sales = Json::array();
    for (const BillingSale& sale : m_unfinished) {
        sales.push_back({{"product", sale.product},
                         {"transaction", sale.transaction},
                         {"account", sale.account},
                         {"paidAt", sale.paidAt.ticks},
                         {"paidAtOnServer", sale.paidAtOnServer.ticks}});
    }
    m_file.SetString(kSalesKey, sales.dump());
    return !m_file.Dirty();
}

std::string LocalBilling::FormattedPrice(const std::string& product) const {
    auto price = m_settings.prices.find(product);
    return price == m_settings.prices.end() ? ""
                                            : Localisation::LocaliseFormat("BILLING_PRICE", m_settings.currencySymbol,
                                                                           Parse<double>(price->second).value_or(0));
}

void LocalBilling::Initialize() {
    MainThread::Answer(WhileAlive(this, [this] {
        if (!m_settings.isAvailable) {
            InitializeFailed.Raise("PurchasingUnavailable");
            return;
        }
        Initialized.Raise();
        m_isInitialized = true;
        // Forgetting the deliveries makes OnFrame deliver the unfinished sales again, also when
        // Initialize is called a second time.
        m_delivered.clear();
    }));
}

void LocalBilling::InitiatePurchase(const std::string& product, const std::string& title) {
    std::function<void(BillingAnswer)> answered =
        WhileAlive(this, [this, product](BillingAnswer answer) { OnAnswer(product, answer); });
    // A product without a price fails before any dialog is shown, whatever answer the settings
    // give.
    BillingAnswer answer = FormattedPrice(product).empty() ? BillingAnswer::Fail : m_settings.answer;
    if (answer == BillingAnswer::Ask) {
        BillingDialog::Show(title, FormattedPrice(product), answered);
    } else {
        MainThread::Answer([answered, answer] { answered(answer); });
    }
}

void LocalBilling::OnAnswer(const std::string& product, BillingAnswer answer) {
    if (answer == BillingAnswer::Fail || answer == BillingAnswer::Cancel) {
        Refused.Raise(answer);
        return;
    }
    bool isLater = answer == BillingAnswer::PayLater;
    TimeSpan untilPaid = TimeSpan::FromSeconds(isLater ? kSecondsUntilPaidLater : 0);
    m_unfinished.push_back(
        {product, GUID::Generate().ToString(), m_account, Clock::UtcNow() + untilPaid, Game::ServerTime() + untilPaid});
    if (!Save()) {
        // The sale is taken back and the shorter list saved, so that a purchase reported as failed
        // isn't written later and delivered after all.
        m_unfinished.pop_back();
        Save();
        Refused.Raise(BillingAnswer::Fail);
    } else if (isLater) {
        Deferred.Raise(product);
    }
}

std::vector<std::string> LocalBilling::UnfinishedPurchases() const {
    std::vector<std::string> products;
    for (const BillingSale& sale : m_unfinished) {
        if (sale.account == m_account) {
            products.push_back(sale.product);
        }
    }
    return products;
}

void LocalBilling::OnFrame() {
    // Finds one sale at most, so several that are due are delivered in successive frames, in the
    // order of the list.
    auto due = std::ranges::find_if(m_unfinished, [this](const BillingSale& sale) {
        return sale.account == m_account && !m_delivered.contains(sale.transaction) && sale.IsPaid();
    });
    if (m_isInitialized && due != m_unfinished.end()) {
        // Noted before the signal, so the sale isn't delivered again in each frame until Finish.
        m_delivered.insert(due->transaction);
        if (due->paidAtOnServer == DateTime()) {
            due->paidAtOnServer = GuessTimeOnServer(due->paidAt);
        }
        // Listeners get a copy, because one that calls Finish erases the entry that `due` points
        // to.
        Delivered.Raise(BillingSale(*due));
    }
}

void LocalBilling::Finish(const std::string& transaction) {
    // An unknown or already finished transaction erases nothing, and then nothing is written.
    if (std::erase_if(m_unfinished, [&](const BillingSale& sale) { return sale.transaction == transaction; })) {
        Save();
    }
}

}  // namespace gridlane
