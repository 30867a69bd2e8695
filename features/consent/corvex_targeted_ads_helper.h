// Whether the player may get personalised adverts, in regions where no consent dialog decides that.
#pragma once

#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/i_game_part.h"
#include "engine/core/describe.h"

namespace gridlane {

/// Stores the player's answer, and tells it to the advertising networks.
class CorvexTargetedAdsHelper : public Object, public ITargetedAdsHelper, public IGamePart {
    DESCRIBE(CorvexTargetedAdsHelper, Object)
public:
    void OnGameCreated() override;

    void DontLimitDateUse() override { Answer(TargetedAdsConsent::DontLimitDataUse); }
    void LimitDataUse() override { Answer(TargetedAdsConsent::LimitDataUse); }
    /// Applies only to this run: nothing is stored, and the networks aren't told.
    void SetConsent(TargetedAdsConsent consent) override { m_consent = consent; }
    TargetedAdsConsent Consent() const override { return m_consent; }

private:
    static std::string PrefsKey();
    void Answer(TargetedAdsConsent answer);

    TargetedAdsConsent m_consent = TargetedAdsConsent::None;
};

}  // namespace gridlane
