// The two popups of an upgrade that an advert pays for: one makes the offer, the other presents the upgraded card.
#pragma once

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "engine/ui/control.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class IProgressiveAdsService;
class IRewardedAdsService;
class ITutorialManager;
class UICard;

/// The popup is opened with the card as it is before the upgrade. Once it is in, the card shows its figures after the
/// upgrade, and RewardedAd_UpgradeSelected announces the upgraded part.
class UIRewardedAdPopupBase : public PopupBase {
    DESCRIBE(UIRewardedAdPopupBase, PopupBase, m_card, m_claimButton, m_cancelButton, m_progressiveAdsService,
             m_rewardedAdsService, m_tutorialManager)
public:
    void SetButtonInteractability(bool interactable);

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

protected:
    /// `farewell` is routed once when the popup closes, whether by a button, the back key or a change of screens.
    explicit UIRewardedAdPopupBase(EnumValue farewell = {}) : m_farewell(farewell) {}
    void SayFarewell();
    void LeaveWithoutFarewell() { m_farewell = {}; }

    void AwakeCallback() override;
    void OnDestroyCallback() override;

    Use<IRewardedAdsService> m_rewardedAdsService;

private:
    Routine ShowUpgrade();

    OptionalRef<UICard> m_card;
    OptionalRef<Button> m_claimButton, m_cancelButton;
    Use<IProgressiveAdsService> m_progressiveAdsService;
    Use<ITutorialManager> m_tutorialManager;

    std::shared_ptr<CardRecord> m_card_record;
    CardUpgradeType m_upgrade = CardUpgradeType::Engine;
    EnumValue m_farewell;
};

/// Closing it in any way but by the advert's button declines the offer.
class UIRewardedAdPopup : public UIRewardedAdPopupBase {
    DESCRIBE(UIRewardedAdPopup, UIRewardedAdPopupBase, OnConfirm, OnCancel)
public:
    UIRewardedAdPopup();
    bool MayBeLeft() const override { return !m_isButtonClicked; }
    void OnConfirm();
    void OnCancel();

private:
    void OnAdError(int code, const std::string& message);

    bool m_isButtonClicked = false;
};

class UIRewardedAdClaimedPopup : public UIRewardedAdPopupBase {
    DESCRIBE(UIRewardedAdClaimedPopup, UIRewardedAdPopupBase, OnCloseButton)
public:
    UIRewardedAdClaimedPopup();
    void OnCloseButton();
};

}  // namespace gridlane
