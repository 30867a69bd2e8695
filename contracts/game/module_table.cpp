#include "contracts/game/module_table.h"

#include "cards/tuner_cards/i_dual_licence_cards_service.h"
#include "contracts/accounts/i_login_process.h"
#include "contracts/accounts/i_login_service.h"
#include "contracts/accounts/i_social_login_service.h"
#include "contracts/accounts/i_social_service.h"
#include "contracts/ads/i_ads_manager.h"
#include "contracts/ads/i_progressive_ads_service.h"
#include "contracts/ads/i_rewarded_ads_service.h"
#include "contracts/analytics/i_ab_test_service.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/analytics/i_analytics_setup_service.h"
#include "contracts/audio/i_audio_service.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/consent/i_startup_consent.h"
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/game/i_save_game_deletion_service.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/home/i_banner_notification_service.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/marketing/i_campaign_interstitial_service.h"
#include "contracts/marketing/i_corvex_campaigns_service.h"
#include "contracts/marketing/i_deep_links_service.h"
#include "contracts/match/i_boss_data_provider.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_facebook_social_service.h"
#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_player_service.h"
#include "contracts/player/i_products_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/progression/i_achievements_service.h"
#include "contracts/progression/i_daily_reward_service.h"
#include "contracts/progression/i_item_leaderboards_service.h"
#include "contracts/progression/i_milestone_end_points.h"
#include "contracts/race_view/i_track_camera.h"
#include "contracts/services/i_notifications_service.h"
#include "contracts/store/i_dynamic_flexible_pack_image_generator.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/store/i_webshop_popup_service.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_input_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/i_vfx_provider.h"
#include "contracts/ui/i_wait_screen_service.h"
#include "platform/assets/i_asset_management_service.h"
#include "platform/assets/i_async_resource_loader.h"

namespace gridlane {

std::multimap<std::string, ModuleTable::Kind>& ModuleTable::Kinds() {
    static std::multimap<std::string, Kind> kinds;
    return kinds;
}

bool ModuleTable::Add(const std::type_info& type, Kind kind) {
    Kinds().emplace(NameOf(type), kind);
    return true;
}

std::string ModuleTable::NameOf(const std::type_info& type) {
    std::string name = TypeName(type);
    return name.substr(name.rfind(':') + 1);
}

void ModuleTable::Create(SceneObject& gameObjects) {
    for (const auto& [name, kind] : Kinds()) {
        Live part{&kind, {}, {}};
        part.keep = kind.make(gameObjects, part.object);
        m_parts.push_back(std::move(part));
    }
}

void ModuleTable::Bind(LightDependencyInjector& injector) const {
    for (const Live& part : m_parts) {
        if (part.kind->bindTo) {
            part.kind->bindTo(injector, *this);
        }
    }
    BindEach<IWebshopPopupService, IEventModeManager, ILadderModeManager, IDailyRewardService, IAsyncResourceLoader,
             IServerDateTimeService, ISaveGameDeletionService, ILocalisationService, IScreenManager, IVFXProvider,
             IMatchEngine, IPlayerOfferService, ITutorialManager, IPlayerDeckService, IPlayerLevelService,
             ISinglePlayerMatchHistoryService, ICardFilteringManager, INetworkSyncService, IABTestService,
             IPlayerPrizeService, IPlayerService, IFacebookSocialService, ISocialService, ISocialLoginService,
             ILoginService, ILoginProcess, ITargetedAdsHelper, IStartupConsent, IAnalyticsSetupService,
             IAnalyticsIdfaPayloadHelper, IClubsManager, ICurrencyService, ICurrencyAdjustmentService, IProductsService,
             IAnalyticsService, IPlayerPrizeNetworkService, IGenericNetworkRequestHandler, IKeyedNetworkRequestHandler,
             IRewardedAdsService, IAdsManager, IAudioService, IInventoryService, ITrackCamera, ICarWishlistService,
             IFlexibleCardPacksManager, IFlexibleCardPacksManagerRuntime, IDynamicFlexiblePackImageGenerator,
             INotificationsService, IDeepLinksService, IProgressiveAdsService, IBannerNotificationService,
             IItemLeaderboardsService, ICampaignInterstitialService, IBossDataProvider, IFuseAndUpgradeTokensService,
             IBackButtonService, IFtueManager, IInputService, IInputLockService, ICorvexCampaignsService,
             IDualLicenceCardsService, IAchievementsService, IWaitScreenService, IAssetManagementService,
             ICurrencyReceiver, IMilestoneEndPoints>(injector);
}

void ModuleTable::Inject(LightDependencyInjector& injector) const {
    for (const Live& part : m_parts) {
        if (part.keep) {
            try {
                injector.Inject(*part.keep);
            } catch (...) {
                Log::Exception(part.keep->Class().name);
            }
        }
    }
}

}  // namespace gridlane
