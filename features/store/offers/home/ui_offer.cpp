/*
 * Shows an offer on a tile whose content comes from a controller. Setup attaches the controller,
 * which fills the tile through the setters; UpdateCallback then keeps it current, and taps are
 * passed on to it. Clear detaches it, after which updates and taps do nothing until the next
 * Setup.
 */
#include "features/store/offers/home/ui_offer.h"

#include "contracts/game/game_event_code.h"
#include "features/store/opening/ui_foil_pack.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIOffer)

void UIOffer::Setup(const std::shared_ptr<IUIOfferController>& controller) {
    m_controller = controller;
    // A tile can be set up again without Clear, and would otherwise listen to the same events
    // twice.
    ClearEventSubscriptions();
    Listen({GameEventCode::PlayerOffers_OfferClaimed, GameEventCode::Products_StorePurchaseComplete,
            GameEventCode::Products_StorePurchaseDeferred},
           &UIOffer::OnOfferClaimed);
    // The controller must not be null here, unlike in UpdateCallback and OnClicked. OnUpdate
    // follows at once, so the countdown doesn't stay blank or stale until the next update.
    m_controller->SetupUI(*this);
    m_controller->OnUpdate(*this);
}

void UIOffer::Clear() {
    m_controller = nullptr;
    ClearEventSubscriptions();
    if (m_offerImage) {
        m_offerImage->UnRegister();
    }
}

void UIOffer::UpdateCallback() {
    if (m_controller) {
        m_controller->OnUpdate(*this);
    }
}

void UIOffer::OnClicked() {
    // This is a copy, because the call may replace the controller.
    if (std::shared_ptr<IUIOfferController> controller = m_controller) {
        controller->HandleOnButtonClicked();
    }
}

void UIOffer::SetOfferNameLabel(const std::string& text) {
    UIUtils::SetText(m_offerNameLabel, text);
}

void UIOffer::SetOfferNameLabel(const Color& colour, const std::string& text) {
    UIUtils::SetTextColour(m_offerNameLabel, colour);
    SetOfferNameLabel(text);
}

void UIOffer::SetOfferColour(const Color& colour) {
    UIUtils::SetColour(m_offerBorder, colour);
    UIUtils::SetColour(m_offerBackground, colour);
}

void UIOffer::SetOfferIcon(Icon icon) {
    // Any icon other than Clock and Padlock shows the present.
    UIUtils::SetSprite(m_offerIcon, icon == Icon::Clock     ? m_clockIconSprite
                                    : icon == Icon::Padlock ? m_padlockIconSprite
                                                            : m_presentIconSprite);
}

void UIOffer::SetupOfferImage(const CardPackData& pack, const std::string& fallback) {
    if (!m_offerImage) {
        return;
    }
    // Generated pictures are upright and fit as they are. Others are wide, and only their middle is shown.
    m_offerImage->InternalRawImage()->SetWindow(pack.ShouldUseGeneratedImage() ? Rect{{0, 0}, {1, 1}}
                                                                               : Rect{{0.26f, 0}, {0.48f, 1}});
    if (pack.ShouldUseGeneratedImage()) {
        ShowPackArt(*m_offerImage, pack);
    } else {
        // The callback holds its own copy of the fallback path, since it may run after this method
        // has returned.
        m_offerImage->Setup(pack.GetPackImagePathForPanel(), ScreenImageFlags::Panel, false, nullptr,
                            [fallback](UILoadedImage& image) { image.Setup(fallback, ScreenImageFlags::Panel); });
    }
}

void UIOffer::SetOfferCountdownTitle(const std::string& text) {
    // An empty title hides the whole countdown layout, not just the title; controllers use this
    // for offers without a countdown.
    UIUtils::SetGameObjectActive(m_countdownLayout, !text.empty());
    UIUtils::SetText(m_offerCountdownTitle, text);
}

void UIOffer::SetOfferCountdownLabel(const std::string& text) {
    UIUtils::SetText(m_offerCountdownLabel, text);
}

void UIOffer::SetNumClaimsRemainingLabelText(const std::string& text) {
    UIUtils::SetText(m_numClaimsRemainingLabel, text);
}

void UIOffer::SetOfferOpenLabelActive(bool isActive) {
    UIUtils::SetGameObjectActive(m_offerOpenLabel, isActive);
}

}  // namespace gridlane
