/*
 * Lines up the cards and rewards of a pack as steps and shows them one after another in a single
 * set of objects, which is refilled for each step. Setup stores the pack and must come before
 * OpenPack, which reads the rewards from it, builds the list of steps and starts the animation.
 * The animation calls back to fill in and decorate the step at the current index. ShowFirstCard
 * and ConsumeCard let it continue, and ConsumeCard also moves the index on, so that the next
 * UpdateUI finds the following step.
 */
#include "features/store/opening/ui_card_pack_opening_controller.h"

#include "cards/card_data.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/item_handle.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/format.h"
#include "engine/core/param.h"
#include "engine/scene/call_later.h"
#include "engine/view/color.h"
#include "engine/view/look.h"
#include "engine/view/sprite.h"
#include "features/store/opening/ui_foil_pack.h"
#include "foundation/events/event_router.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/local_text.h"
#include "platform/audio/play_sound.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "ui/cards/decorations/ui_card_drop_vfx_controller.h"
#include "ui/cards/decorations/ui_card_tier_key.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/items/ui_inventory_requirement_element.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardPackOpeningController)

namespace {

constexpr std::string_view kAdvanceTriggerName = "Advance";
// This is also the last index of kHapticsForTier, so a higher tier would read past the end of that
// array.
constexpr int kLegendary = 7;
// Seconds between a tap and the moment at which the next card can be seen.
constexpr double kCardSFXDelayTime = 0.5;
constexpr double kFirstCardSFXDelayTime = 0.8;

/// Indexed by the tier of the card. The first entry is for rewards.
constexpr HapticFeedback kHapticsForTier[] = {HapticFeedback::LightImpact,  HapticFeedback::LightImpact,
                                              HapticFeedback::LightImpact,  HapticFeedback::MediumImpact,
                                              HapticFeedback::MediumImpact, HapticFeedback::HeavyImpact,
                                              HapticFeedback::HeavyImpact,  HapticFeedback::Success};

}  // namespace

// The 0 of a reward picks the first entry of kHapticsForTier. ShowVignette raises it to 1 before
// passing it on.
int UICardPackOpeningController::Step::Tier() const {
    return card ? card->CardData().Tier() : 0;
}

void UICardPackOpeningController::Setup(const std::shared_ptr<CardPackData>& pack) {
    m_cardPackData = pack;
    // Five cards with a multiplier of 2 are labelled "x10". A count below 1 leaves the label
    // empty.
    int count = pack->Quantity() * pack->Multiplier();
    m_cardTierKey->HideImmediate();
    m_cardPackTypeLabel->SetText(pack->Name());
    m_cardPackQuantityLabel->SetText(count < 1 ? "" : Format("x{0}", count));
    ShowPackArt(*m_cardPackTopHalf, *pack);
    ShowPackArt(*m_cardPackBottomHalf, *pack);
}

void UICardPackOpeningController::OpenPack(const CardRecordList& cards) {
    ResetPack();
    for (const std::shared_ptr<CardRecord>& card : cards) {
        // The answer is kept in the step, so a wishlist that changes during the opening makes no
        // difference. UIPackOpeningRoom adds the cards to the deck only after this call.
        m_steps.push_back(
            {.card = card, .wasWishlisted = m_wishlistService->IsCarInAWishlist(card->CardData().Guid())});
    }
    AddRewardSteps();
    // A trigger left over from an earlier opening must not carry the new one past its wait for the
    // first tap.
    m_animator->ResetTrigger(kAdvanceTriggerName);
    m_animator->Play("Intro");
}

void UICardPackOpeningController::AddRewardSteps() {
    for (const PackReward& reward : m_cardPackData->AmountRewards()) {
        m_steps.push_back({.type = reward.type, .amount = reward.amount});
    }
    for (const ItemHandle& items : m_cardPackData->AwardedInventoryItems()) {
        // PutInPlace needs the definition to show the item, so an item without one gets no step
        // and isn't counted in "CardNumber" either.
        if (m_inventoryService->GetItemDefinition(items.item)) {
            m_steps.push_back({.type = PrizeType::InventoryItems, .amount = items.count, .item = items.item});
        }
    }
}

// The index stays at 0, because UpdateUI has already put the first step in place by the time the
// room accepts a tap.
void UICardPackOpeningController::ShowFirstCard() {
    Route(AudioEventCode::Play_OneShotSound, "PackTear");
    PlayNextCardSoundAfter(kFirstCardSFXDelayTime);
    m_animator->SetTrigger(kAdvanceTriggerName);
}

void UICardPackOpeningController::ConsumeCard() {
    // Reads the step that leaves and moves the index on at once, since PlayNextCardSoundAfter
    // looks at the step that comes. After the last step, at() throws.
    bool wasCard = m_steps.at(m_currentCardIndex++).card != nullptr;
    Route(UIEventCode::CardPack_CardConsumed, wasCard ? m_card : nullptr);
    PlayNextCardSoundAfter(kCardSFXDelayTime);
    PlaySound(SoundClipName::CardMoveOffScreen);
    m_animator->SetTrigger(kAdvanceTriggerName);
    m_topTierVFXObject->SetActive(false);
    m_cardDropVFXController->StopCardDropVFX();
    m_cardTierKey->HideImmediate();
}

// Replaces a sound that is still waiting, so at most one is pending. The sound is chosen now and
// captured by value, which makes it independent of the steps when the time is up.
void UICardPackOpeningController::PlayNextCardSoundAfter(double seconds) {
    StopRoutine(m_delayedSound);
    if (!AllCardsConsumed()) {
        const Step& next = m_steps[m_currentCardIndex];
        SoundClipName sound = next.card ? UICardDropVFXController::ChimeOf(next.Tier()) : SoundClipName::PrizeCardTurn;
        m_delayedSound = CallLater(*this, seconds, [sound] { PlaySound(sound); });
    }
}

void UICardPackOpeningController::UpdateUI() {
    // With three cards and one reward this is 4 at first, 3 after one call of ConsumeCard, and 0
    // when all have gone.
    m_animator->Set("CardNumber", static_cast<float>(m_steps.size() - m_currentCardIndex));
    if (!AllCardsConsumed()) {
        PutInPlace(m_steps[m_currentCardIndex]);
    }
    // Raised even when no step is left, because the room needs these calls to get through its
    // outro. It comes last, as a listener may end in ResetPack, which clears the steps.
    Updated.Raise();
}

// Exactly one of the three objects is active afterwards: the card, the inventory item or the
// reward. An item keeps the default light, while the other two bring their own colour.
void UICardPackOpeningController::PutInPlace(const Step& step) {
    bool isItem = step.type == PrizeType::InventoryItems;
    m_animator->Set("Tier", static_cast<float>(step.Tier()));
    m_card->Owner().SetActive(step.card != nullptr);
    m_inventoryItemObjects->Owner().SetActive(isItem);
    m_rewardCard->SetActive(!step.card && !isItem);
    Color light = Look::kLink;
    if (step.card) {
        m_card->Setup(step.card);
        m_cardTierKey->Setup(*step.card);
        light = UIUtils::GetTierColour(step.Tier());
    } else if (isItem) {
        m_inventoryItemObjects->Setup(m_inventoryService->GetItemDefinition(step.item).get(),
                                      LocalText::Format("x{0}", step.amount));
    } else {
        light = PrizeIcons::GetPrizeColor(step.type);
        // The text of the type forms both names: "Abc" would lead to the sprite "PrizeAbc" and the
        // key "PACK_REWARD_ABC". A new type of reward needs both.
        m_rewardPicture->SetSprite(Assets::Get<Sprite>("Prize" + ToText(step.type)));
        m_rewardKind->SetText(Localisation::Localise("PACK_REWARD_" + ToUpper(ToText(step.type))));
        m_rewardAmount->SetText(LocalText::Format("{0}{1}", PrizeIcons::GetPrizeSymbol(step.type), step.amount));
        m_rewardAmount->SetColor(light);
    }
    for (const Ref<Graphic>& graphic : m_tierLights) {
        graphic->SetColor(light);
    }
}

void UICardPackOpeningController::ShowVignette() {
    int tier = m_steps.at(m_currentCardIndex).Tier();
    // The room subtracts 1 from this to find its alpha value, so the 0 of a reward must not get
    // through.
    Revealed.Raise(std::max(tier, 1));
    if (tier == kLegendary) {
        m_topTierVFXObject->SetActive(true);
        Route(AudioEventCode::Play_OneShotSound, "PackFanfare");
    }
}

void UICardPackOpeningController::PlayParticles() {
    const Step& step = m_steps.at(m_currentCardIndex);
    if (step.card) {
        m_cardTierKey->Show();
    }
    Haptics::Play(kHapticsForTier[step.Tier()]);
    m_cardDropVFXController->PlayCardBackDropVFX(m_cardDropVFXController->Owner(), step.type, step.Tier());
    m_cardDropVFXController->PlayCardFrontDropVFX(*m_locatorUI, step.type, step.Tier());
    if (step.wasWishlisted) {
        m_cardDropVFXController->PlayCardDropWishlist(m_cardDropVFXController->Owner(), *m_locatorUI);
    }
}

void UICardPackOpeningController::ResetPack() {
    // Else the sound of the next card could still be heard after the room was left.
    StopRoutine(m_delayedSound);
    m_steps.clear();
    m_currentCardIndex = 0;
    m_topTierVFXObject->SetActive(false);
    m_cardDropVFXController->StopCardDropVFX();
}

}  // namespace gridlane
