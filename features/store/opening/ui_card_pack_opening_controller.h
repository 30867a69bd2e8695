// The pack that is torn open, and the cards that rise from it one by one; its rewards follow as cards of their own.
#pragma once

#include <memory>
#include <vector>

#include "cards/card_record.h"
#include "cards/packs/card_pack_data.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/match/prize_type.h"
#include "engine/animation/animator.h"
#include "engine/core/guid.h"
#include "engine/core/signal.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphic.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICard;
class UICardDropVFXController;
class UICardTierKey;
class UIInventoryRequirementElement;
class UILoadedImage;
class ICarWishlistService;
class IInventoryService;

/// All that moves is the animation "PackOpening". It goes on at the trigger "Advance", chooses its way by "CardNumber"
/// (how many are still to come) and "Tier", and calls back. UIPackOpeningRoom decides what a tap does.
class UICardPackOpeningController : public UIElement {
    DESCRIBE(UICardPackOpeningController, UIElement, m_animator, m_cardPackTopHalf, m_cardPackBottomHalf,
             m_cardPackTypeLabel, m_cardPackQuantityLabel, m_card, m_cardTierKey, m_rewardCard, m_rewardPicture,
             m_rewardKind, m_rewardAmount, m_inventoryItemObjects, m_tierLights, m_locatorUI, m_topTierVFXObject,
             m_cardDropVFXController, m_inventoryService, m_wishlistService, UpdateUI, ShowVignette, PlayParticles)
public:
    Signal<> Updated;      // the pack floats, a card has left, or all is over
    Signal<int> Revealed;  // the tier; 1 for a reward
    Signal<> Landed;

    void Setup(const std::shared_ptr<CardPackData>& pack);
    /// The cards come in this order.
    void OpenPack(const CardRecordList& cards);
    void ShowFirstCard();
    void ConsumeCard();
    bool AllCardsConsumed() const { return m_currentCardIndex >= m_steps.size(); }
    void ResetPack();

private:
    /// A card or a reward.
    struct Step {
        PrizeType type = PrizeType::Card;
        int amount = 0;
        std::shared_ptr<CardRecord> card{};
        GUID item{};
        bool wasWishlisted = false;

        int Tier() const;  // 0 for a reward
    };

    // Called by the animation.
    void UpdateUI();
    void ShowVignette();
    void PlayParticles();

    void AddRewardSteps();
    void PutInPlace(const Step& step);
    void PlayNextCardSoundAfter(double seconds);

    Ref<Animator> m_animator;
    Ref<UILoadedImage> m_cardPackTopHalf, m_cardPackBottomHalf;
    Ref<Label> m_cardPackTypeLabel, m_cardPackQuantityLabel;
    Ref<UICard> m_card;
    Ref<UICardTierKey> m_cardTierKey;
    Ref<SceneObject> m_rewardCard;
    Ref<Image> m_rewardPicture;
    Ref<Label> m_rewardKind, m_rewardAmount;
    Ref<UIInventoryRequirementElement> m_inventoryItemObjects;
    std::vector<Ref<Graphic>> m_tierLights;  // take the colour of what comes
    Ref<SceneObject> m_locatorUI;            // where cards land
    Ref<SceneObject> m_topTierVFXObject;
    Ref<UICardDropVFXController> m_cardDropVFXController;
    Use<IInventoryService> m_inventoryService;
    Use<ICarWishlistService> m_wishlistService;

    std::shared_ptr<CardPackData> m_cardPackData;
    std::vector<Step> m_steps;
    size_t m_currentCardIndex = 0;
    Started m_delayedSound;
};

}  // namespace gridlane
