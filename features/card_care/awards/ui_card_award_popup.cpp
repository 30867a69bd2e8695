/*
 * Shows one prize at a time on behalf of a controller, which gets the popup on every refresh and
 * every tap. The three setup methods all go through Present, which clears the stage and remembers
 * the kind of prize in m_currentPrizeType. ProcessCardAwards later takes the remembered prize and
 * forgets it. That memory ties the calls together: it lets a prize be taken on a tap or when the
 * popup has gone, but not twice.
 */
#include "features/card_care/awards/ui_card_award_popup.h"

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/ui/i_vfx_provider.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/view/look.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"
#include "ui/cards/decorations/ui_card_drop_vfx_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/screen_vfx.h"
#include "ui/items/ui_inventory_requirement_element.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardAwardPopup)

/// As in a pack. Only that of a legendary car is shorter, because the car can already be seen.
static std::string SoundOf(int tier) {
    SoundClipName chime = UICardDropVFXController::ChimeOf(tier);
    return chime == SoundClipName::Legendary ? "AwardLegendary" : ToText(chime);
}

void UICardAwardPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_controller = parameter.Share<ICardAwardPopupController>();
    if (!m_controller) {
        DebugUtils::LogError(this, "Trying to use UICardAwardPopup without a controller, aborting");
        ClosePopup();
        // m_controller stays null while the popup closes, which is why OnFullscreenClicked tests
        // it again.
        return;
    }
    m_controller->RefreshUI(*this);
}

void UICardAwardPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    // Input stays off until OnHasTransitionedIn turns it on again, so a tap can't take a prize
    // that is still coming in.
    Route(UIEventCode::Screen_EnableInput, false);
}

void UICardAwardPopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    Route(UIEventCode::Screen_EnableInput, true);
}

void UICardAwardPopup::OnHasTransitionedOut() {
    PopupBase::OnHasTransitionedOut();
    m_cardDropVFXController->StopCardDropVFX();
    ProcessCardAwards();  // the player may have left the screen before taking the prize
}

bool UICardAwardPopup::CloseBeforeGoingBack() {
    // Going back obeys the same button as a tap, so it can't take a prize while the button refuses
    // taps. The result is true in either case.
    if (m_takeButton->TakesTaps()) {
        OnFullscreenClicked();
    }
    return true;
}

void UICardAwardPopup::OnFullscreenClicked() {
    if (m_controller) {
        m_controller->FullScreenClick(*this);
    }
}

// Returns the first place for that kind, or null. The pointer leads into m_cardAwards, so it must
// not be kept if that list changes.
const UICardAwardPopup::CardAwardData* UICardAwardPopup::SlotOf(PrizeType prizeType) const {
    auto slot = std::ranges::find(m_cardAwards, prizeType, &CardAwardData::m_prizeType);
    return slot == m_cardAwards.end() ? nullptr : &*slot;
}

// The kind is remembered and the lights, animation and sound are started even if the layout has no
// place for the prize. Callers that get null only have no label or card to fill.
const UICardAwardPopup::CardAwardData* UICardAwardPopup::Present(PrizeType prizeType, const Color& light,
                                                                 const std::string& sound) {
    m_currentPrizeType = prizeType;
    m_cardDropVFXController->StopCardDropVFX();
    for (const CardAwardData& slot : m_cardAwards) {
        slot.m_root->SetActive(slot.m_prizeType == prizeType);
    }
    for (const Ref<Graphic>& graphic : m_lights) {
        graphic->SetColor(light);
    }
    m_stageAnimator->Play("Present");
    Route(AudioEventCode::Play_OneShotSound, sound);
    CarefulButton::NoteNewMeaning(m_takeButton->Owner());  // a double tap must not take the next prize unseen
    return SlotOf(prizeType);
}

void UICardAwardPopup::SetupCardAward(const std::shared_ptr<CardRecord>& cardRecord, const GUID& source,
                                      bool wasWishlisted) {
    if (!cardRecord) {
        DebugUtils::LogError(this, "CardAwardPopup:SetupCardAward received a null CardRecord!");
        return;
    }
    // Without a valid source the card keeps the source ID it already has.
    if (source.IsValid()) {
        cardRecord->SetSourceID(source.ToString());
    }
    int tier = cardRecord->CardData().Tier();
    const CardAwardData* slot = Present(PrizeType::Card, UIUtils::GetTierColour(tier), SoundOf(tier));
    slot->m_card->Setup(cardRecord);
    UIUtils::SetText(slot->m_label, Localisation::Localise("HELD_CARD_AWARD_MESSAGE"));

    SceneObject& face = slot->m_card->Owner();
    // These effects have to start after Present, which stops any card effect that is running.
    m_cardDropVFXController->PlayCardBackDropVFX(face, PrizeType::Card, tier);
    m_cardDropVFXController->PlayCardFrontDropVFX(face, PrizeType::Card, tier);
    if (wasWishlisted) {
        m_cardDropVFXController->PlayCardDropWishlist(face, face);
    }
}

void UICardAwardPopup::SetupValueAward(PrizeType prizeType, int amount) {
    // A currency lights the stage and its label in its own colour, any other prize in the link
    // colour.
    Color colour = PrizeIcons::IsCurrencyPrize(prizeType) ? PrizeIcons::GetPrizeColor(prizeType) : Look::kLink;
    if (const CardAwardData* slot = Present(prizeType, colour)) {
        UIUtils::SetText(slot->m_label, LocalText::Format("{0}{1}", PrizeIcons::GetPrizeSymbol(prizeType), amount));
        UIUtils::SetTextColour(slot->m_label, colour);
    }
}

// The item has its own view, so the place that Present returns isn't needed. A quantity of 3 is
// shown as "x3".
void UICardAwardPopup::ShowRewardCardInventoryItem(const GUID& item, int quantity) {
    Present(PrizeType::InventoryItems, Look::kLink);
    m_inventoryItemObject->Setup(m_inventoryService->GetItemDefinition(item).get(),
                                 LocalText::Format("x{0}", quantity));
}

void UICardAwardPopup::ProcessCardAwards() {
    // Resetting the kind makes a second call harmless: after a tap has taken the prize, the call
    // from OnHasTransitionedOut no longer finds it. A place that shows a card record sends the
    // card off to be held, and its effect name is then ignored.
    const CardAwardData* slot = SlotOf(std::exchange(m_currentPrizeType, PrizeType::NULL_));
    if (slot && slot->m_card && slot->m_card->CardRecord()) {
        Route(UIEventCode::Card_Hold, slot->m_card.Get());
    } else if (slot && !slot->m_VFXName.empty()) {
        m_vfxProvider->GetScreenVFX()->SpawnVFXForMatchPrize(slot->m_VFXName, slot->m_prizeType);
    }
}

}  // namespace gridlane
