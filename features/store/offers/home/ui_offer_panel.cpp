/*
 * Fills the offer tiles and side panels of the home screen, and greets a new player in a routine.
 * RefreshPanel works out the whole panel afresh from the current offers and the player's flags,
 * both on a content refresh and on the events registered in OnWillTransitionIn. The greeting
 * starts when the transition in has ended and is stopped by the transition out. Two keys in the
 * player's prefs keep its steps from being repeated.
 */
#include "features/store/offers/home/ui_offer_panel.h"

#include "contracts/game/game_event_code.h"
#include "contracts/marketing/popup_state_report.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/desktop.h"
#include "features/home/screens/ui_options_screen.h"
#include "features/store/offers/home/player_offer_controller.h"
#include "features/store/offers/player_offers.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "features/store/offers/popups/ui_starter_offer_popup.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "player/prefs_of_player.h"

namespace gridlane {

DESCRIBED(UIOfferPanel)

namespace {

/// Campaign messages wait for these popups, so this tells them whether the popup has opened.
void Report(const std::string& popup, bool isOpened) {
    Route(UIEventCode::Interstitials_ReportOptionalPopupStatus,
          PopupStateReport{popup, isOpened ? PopupState::WaitingToClose : PopupState::WontDisplay});
}

}  // namespace

void UIOfferPanel::DoPrewarm() {
    m_corvexTVPanelImage->Setup(m_corvexTVPanelImageName, ScreenImageFlags::Home, true);
}

bool UIOfferPanel::HasPrewarmed() const {
    // A failed load counts as done, so that a missing picture can't keep a caller waiting.
    return m_corvexTVPanelImage->IsImageLoaded() || m_corvexTVPanelImage->LastImageLoadFailed();
}

void UIOfferPanel::OnRefreshContent(const Param& /*parameter*/) {
    if (HasFinishedFirstMatches()) {
        m_offers->SetCanCheckOfferAvailability(true);
    }
    RefreshPanel();
}

void UIOfferPanel::OnWillTransitionIn() {
    Listen({GameEventCode::PlayerOffers_OfferTriggered, GameEventCode::PlayerOffers_OfferExpired,
            GameEventCode::Network_RefreshedOffers, GameEventCode::Network_ReceivedUserProfile},
           &UIOfferPanel::RefreshPanel);
}

void UIOfferPanel::OnHasTransitionedIn() {
    // Two greetings side by side could both pass the key checks before either writes its key, and
    // so open the same popup twice.
    StopRoutine(m_greeting);
    m_greeting = StartRoutine(Greet());
}

void UIOfferPanel::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    // A greeting stopped while it waits for its turn hasn't written that step's key yet, so the
    // step is tried again next time.
    StopRoutine(m_greeting);
}

/// Until the player's offers are known, the panel is empty.
void UIOfferPanel::RefreshPanel() {
    bool isReady = m_offers->CanOffersBeDisplayed();
    bool hasReceipts = m_offers->NetworkReceiptsReceived() || m_offers->IsRefreshing();
    // This is a copy, so removing the store-only offers below leaves the shared list as it is.
    OfferList offers = isReady && hasReceipts ? *m_offers->AvailableOffers() : OfferList();
    std::erase_if(offers, [](const auto& offer) { return offer->Priority < 0; });
    // `place` moves on only when a tile is filled. With two tiles and one offer, the first tile
    // takes offer 0, then `place` is 1 and the second tile is hidden and cleared.
    for (size_t place = 0; const Ref<UIOffer>& tile : m_offerButtons) {
        tile->Owner().SetActive(place < offers.size());
        if (place < offers.size()) {
            tile->Setup(std::make_shared<PlayerOfferController>(offers[place++]));
        } else {
            tile->Clear();
        }
    }
    // The side panels fill the places that offers leave in a pair. No offers: the forum, with the
    // Facebook panel before the like and the TV panel after it. One offer: the Facebook panel
    // before the like, the forum after it. Two or more: none.
    bool hasLiked = m_playerService->IsFlagSet(ProfileFlags::ClaimedFacebookLike);
    m_facebookLikePanelRoot->SetActive(isReady && offers.size() < 2 && !hasLiked);
    m_corvexTVPanelRoot->SetActive(isReady && offers.empty() && hasLiked);
    m_forumPanelRoot->SetActive(isReady && (offers.empty() || (offers.size() == 1 && hasLiked)));
    if (m_corvexTVPanelRoot->IsActiveSelf()) {
        DoPrewarm();
    }
}

// ---- Greeting a new player

bool UIOfferPanel::HasFinishedFirstMatches() const {
    return m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch);
}

bool UIOfferPanel::CanShowTutorialLockedBox() const {
    return !PrefsOfPlayer::HasKey(kTutorialLockedBoxShownKey) && HasFinishedFirstMatches() &&
           StarterOffers::AreDefaultConditionsMet();
}

bool UIOfferPanel::CanShowStarterOffer() const {
    if (PrefsOfPlayer::HasKey(StarterOffers::kTutorialSpecialOfferShownKey) || !HasFinishedFirstMatches()) {
        return false;
    }
    bool hasItsMomentCome = m_offers->CanStarterOfferBeDisplayed();
    // Where there are triggers, they alone decide the moment; the default conditions are only the
    // substitute.
    return m_offers->HasStarterOfferTriggers() ? hasItsMomentCome : StarterOffers::AreDefaultConditionsMet();
}

Routine UIOfferPanel::WaitForItsTurn() {
    AWAIT(Until([this] { return m_offers->HasSettled() && m_offers->IsHomeScreenFree(*m_screenManager); }));
}

/// Greets the player with the welcome box, then the starter offer. What the server doesn't offer counts as shown.
Routine UIOfferPanel::Greet() {
    AWAIT(NextFrame);
    std::shared_ptr<OfferData> box;
    if (CanShowTutorialLockedBox()) {
        AWAIT(WaitForItsTurn());
        box = m_offers->FindAvailableOffer(OfferData::kTutorialLockedBoxDescription).Share<OfferData>();
        PrefsOfPlayer::SetInt(kTutorialLockedBoxShownKey, 1);
    }
    // Sent even when the box was shown in an earlier run, because the campaign messages wait for
    // an answer either way.
    Report(UIOfferPopupBase::kTutorialLockedBoxPopupName, box != nullptr);
    if (box) {
        UIOfferPopupBase::Open(box);
    }

    std::string opened;
    if (CanShowStarterOffer()) {
        // The welcome box may still be open here, so this wait also keeps the starter offer behind
        // it.
        AWAIT(WaitForItsTurn());
        opened = OpenStarterOffer();
        PrefsOfPlayer::SetInt(StarterOffers::kTutorialSpecialOfferShownKey, 1);
        m_analyticsService->SendAnalytic("StarterOfferPopupShown");
    }
    // At most one of the two names matches. If `opened` is empty, both are reported as not
    // displayed.
    for (const std::string& popup :
         {TemplateNameOf<UIStarterOfferPopup>(), std::string(UIOfferPopupBase::kTutorialSpecialOfferPopupName)}) {
        Report(popup, popup == opened);
    }
}

std::string UIOfferPanel::OpenStarterOffer() {
    auto offer = m_offers->FindAvailableOffer(OfferData::kTutorialSpecialOfferDescription).Share<OfferData>();
    if (offer && !offer->IsIAPOffer()) {
        UIOfferPopupBase::Open(offer);
        return UIOfferPopupBase::kTutorialSpecialOfferPopupName;
    }
    // Checked before the product, so that no warning is sent where such offers aren't allowed
    // anyway.
    if (!offer || !FeatureSetManager::AllowIAPStarterOffer()) {
        return "";
    }
    if (!offer->IsValidIAPOffer()) {
        m_analyticsService->SendAnalytic("WARNING: Invalid IAP Starter Offer");
        return "";
    }
    m_screenManager->Open<UIStarterOfferPopup>(offer);
    return TemplateNameOf<UIStarterOfferPopup>();
}

// ---- The side panels

void UIOfferPanel::OnFacebookLikeClicked() {
    if (HasFinishedFirstMatches()) {
        Route(UIEventCode::Social_FacebookLike);
        OpenLink(&UIOptionsScreen::FacebookLink);
    }
}

void UIOfferPanel::OnCorvexTVClicked() {
    OpenLink(&UIOptionsScreen::CorvexTVLink);
}

void UIOfferPanel::OnForumClicked() {
    OpenLink(&UIOptionsScreen::GameForumLink);
}

void UIOfferPanel::OpenLink(const std::string& (UIOptionsScreen::*link)() const) const {
    Ref<UIOptionsScreen> options = m_screenManager->Get<UIOptionsScreen>();
    // Without the options screen, or with an empty link, a click opens nothing.
    if (options && !((*options).*link)().empty()) {
        Desktop::Open(((*options).*link)());
    }
}

}  // namespace gridlane
