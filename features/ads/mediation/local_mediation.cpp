/*
 * Simulates an advertising library with a set of loaded unit ids and test screens. Load adds a
 * unit to the set, Show takes it out and plays an advert, and the advert's end raises the revenue,
 * reward and closing signals. Answers to calls go through Later, so the lambdas must hold copies
 * of what they need.
 */
#include "features/ads/mediation/local_mediation.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/while_alive.h"
#include "engine/program/main_thread.h"
#include "features/ads/mediation/ad_settings.h"
#include "features/ads/mediation/test_advert.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

constexpr char kNetworkName[] = "Local";

}  // namespace

void LocalMediation::Later(std::function<void()> answer) {
    MainThread::Answer(WhileAlive(this, std::move(answer)));
}

void LocalMediation::Initialize(const std::string&) {
    Later([this] { Initialized.Raise(); });
}

void LocalMediation::Load(Kind kind, const std::string& unit) {
    Later([=, this] {
        if (AdSettings::Current().loadsFail) {
            EventsOf(kind).LoadFailed.Raise({ErrorCode::NothingToShow, "The settings make loads fail."});
        } else {
            m_loadedUnits.insert(unit);
            EventsOf(kind).Loaded.Raise();
        }
    });
}

void LocalMediation::Show(Kind kind, const std::string& unit, const std::string& placement) {
    AdInfo ad{.adUnitIdentifier = unit, .placement = placement, .networkName = kNetworkName, .networkPlacement = unit};
    // The inner lambda copies the error and the advert, because Show has returned by the time it
    // runs.
    auto fail = [&](ErrorInfo error) { Later([=, this] { EventsOf(kind).DisplayFailed.Raise(error, ad); }); };
    // The unit is used up here even if the settings then make the display fail, so it must be
    // loaded again.
    if (m_loadedUnits.erase(unit) == 0) {
        fail({ErrorCode::NotLoaded, "No advert is loaded."});
    } else if (AdSettings::Current().displaysFail) {
        fail({ErrorCode::CannotBePlayed, "The settings make displays fail."});
    } else {
        TestAdvert& advert = TestAdvert::Play(m_advertsShown++);
        // Must be set before the next line, whose lambda copies ad.
        ad.creativeIdentifier = advert.Maker();
        advert.Ended.Add(this, [=, this](bool wasWatched) { OnAdvertEnded(kind, ad, wasWatched); });
    }
}

void LocalMediation::OnAdvertEnded(Kind kind, const AdInfo& ad, bool wasWatched) {
    // Revenue is raised even for an advert that was closed early.
    EventsOf(kind).RevenuePaid.Raise(ad);
    if (wasWatched && kind == Kind::Rewarded) {
        RewardedEvents.RewardReceived.Raise(ad, 1);
    }
    EventsOf(kind).Hidden.Raise();
}

void LocalMediation::CreateBanner(const std::string&, BannerPosition, const Color& background) {
    m_bannerBackground = background;
    Later([this] { BannerEvents.Loaded.Raise(); });
}

void LocalMediation::ShowBanner(const std::string& unit) {
    // Each call makes a new object and replaces the reference to the former one, so a banner must
    // be hidden before it is shown again. MaxAdsStrategy sees to that with m_isBannerShowing.
    m_banner = &Assets::Get<ObjectTemplate>("TestBanner")->Instantiate();
    m_banner->FindBelow<Image>(Inactive::Skip)->SetColor(m_bannerBackground);
    m_banner->FindBelow<Label>(Inactive::Skip)->SetText(Localisation::Localise("ADVERT_IS_A_TEST"));
    Later([this, unit] { BannerEvents.RevenuePaid.Raise({.adUnitIdentifier = unit, .networkName = kNetworkName}); });
}

void LocalMediation::HideBanner(const std::string&) {
    if (m_banner) {
        m_banner->Destroy();
    }
}

}  // namespace gridlane
