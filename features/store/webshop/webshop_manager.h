// Shows the player what they have bought in the web shop.
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/store/i_webshop_popup_service.h"
#include "engine/core/date_time.h"
#include "engine/core/describe.h"

namespace gridlane {

/// One purchase. The player already has its cards and currencies.
struct WebshopPackDatum {
    /// Throws a FormatError when the record is incomplete.
    WebshopPackDatum(const WebshopPackDto& record, const IPlayerDeckService& deck);

    DateTime ReceivedAt;
    std::string Source;
    CardRecordList Cards;
    std::shared_ptr<CardPackData> PackData;  // only for display; its rewards are the currencies
};

/// The purchases come with the boot sync. The game confirms to the server at once that they have arrived, and the home
/// screen then shows them one after another. What it couldn't show before the game ended, the next run opens like any
/// other pack that was bought.
class WebshopManager : public Object, public IWebshopPopupService, public IGamePart {
    DESCRIBE(WebshopManager, Object, m_networkRequestHandler, m_analyticsService)
public:
    void RefreshData(const std::vector<std::shared_ptr<WebshopPackDto>>& packs,
                     Ref<IPlayerDeckService> playerDeck) override;
    Routine DisplayPopups(Ref<IScreenManager> screenManager) override;
    bool HasData() const { return !m_webshopPackDatas.empty(); }

    void ForgetPlayer() override;

private:
    void SendAnalytics(const WebshopPackDatum& item) const;
    void AcknowledgeReceivedData();
    void Show(const std::shared_ptr<WebshopPackDatum>& item);

    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IAnalyticsService> m_analyticsService;
    std::deque<std::shared_ptr<WebshopPackDatum>> m_webshopPackDatas;  // the oldest first
    bool m_isDisplayingPopup = false;
};

}  // namespace gridlane
