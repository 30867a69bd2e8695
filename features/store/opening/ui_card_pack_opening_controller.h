// The opening of a pack: the pack is torn open and its cards rise from it one by one, followed by its rewards.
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

/// All movement comes from the animation "PackOpening", which also calls functions of this class. The trigger "Advance"
/// makes it continue. Which way it takes depends on "CardNumber", the number of cards that are still to come, and on
/// "Tier". UIPackOpeningRoom decides what a tap does.
class UICardPackOpeningController : public UIElement {
    DESCRIBE(UICardPackOpeningController, UIElement, m_animator, m_cardPackTopHalf, m_cardPackBottomHalf,
             m_cardPackTypeLabel, m_cardPackQuantityLabel, m_card, m_cardTierKey, m_rewardCard, m_rewardPicture,
             m_rewardKind, m_rewardAmount, m_inventoryItemObjects, m_tierLights, m_locatorUI, m_topTierVFXObject,
             m_cardDropVFXController, m_inventoryService, m_wishlistService, UpdateUI, ShowVignette, PlayParticles)
public:
    Signal<> Updated;      // the pack has come in, a card has left, or all is over
    Signal<int> Revealed;  // passes the tier of the card, or 1 for a reward

    void Setup(const std::shared_ptr<CardPackData>& pack);
    /// The cards appear in the order in which they are given.
    void OpenPack(const CardRecordList& cards);
    void ShowFirstCard();
    void ConsumeCard();
    bool AllCardsConsumed() const { return m_currentCardIndex >= m_steps.size(); }
    void ResetPack();

private:
    /// One thing that rises from the pack: a card or a reward.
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
    std::vector<Ref<Graphic>> m_tierLights;  // in the colour of the card or reward that comes
    Ref<SceneObject> m_locatorUI;            // the place where cards land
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
