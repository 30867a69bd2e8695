// Where no consent dialog decides it: may advertising be made for this player?
#pragma once

#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/i_game_part.h"
#include "engine/core/describe.h"

namespace gridlane {

/// Keeps the player's answer, and tells the advertising networks.
class CorvexTargetedAdsHelper : public Object, public ITargetedAdsHelper, public IGamePart {
    DESCRIBE(CorvexTargetedAdsHelper, Object)
public:
    void OnGameCreated() override;

    void DontLimitDateUse() override { Answer(TargetedAdsConsent::DontLimitDataUse); }
    void LimitDataUse() override { Answer(TargetedAdsConsent::LimitDataUse); }
    /// For this run only: nothing is stored, and no network hears of it.
    void SetConsent(TargetedAdsConsent consent) override { m_consent = consent; }
    TargetedAdsConsent Consent() const override { return m_consent; }

private:
    static std::string PrefsKey();
    void Answer(TargetedAdsConsent answer);

    TargetedAdsConsent m_consent = TargetedAdsConsent::None;
};

}  // namespace gridlane
