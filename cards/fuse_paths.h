// Which cards may be used up by a fuse, and how many it takes.
#pragma once

#include <string>
#include <unordered_set>

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "engine/core/object.h"

namespace gridlane {

class ICardFilteringManager;

/// The slot of the fuse screen into which the player drops cards.
class ICardFuseSlot {
public:
    virtual ~ICardFuseSlot() = default;
    /// One card for each place of the slot, null where it is empty.
    virtual const CardRecordList& DroppedCardRecords() const = 0;
    virtual int NumberOfCardsDropped() const = 0;
    virtual void SetNumberOfCardsRequired(int count) = 0;
    virtual void ClearCards() = 0;
    virtual void AttachCard(const std::shared_ptr<CardRecord>& card) = 0;
};

class IFusePath {
public:
    virtual ~IFusePath() = default;
    /// May move the cards that suit the fuse best to the front of `fuseableCards`.
    virtual void SelectFuseableCards(const CardRecord& cardToFuse, const CardRecordList& keptCards,
                                     CardRecordList& fuseableCards) = 0;
    virtual bool CanDoFuse(const CardRecordList& droppedCards) const = 0;
    virtual void OnCardAttachedToFuseSlot(ICardFuseSlot& slot) = 0;
    virtual int NumberOfCardsRequired() const = 0;
};

/// Takes any three cards.
class StandardFusePath : public Object, public IFusePath {
public:
    void SelectFuseableCards(const CardRecord&, const CardRecordList&, CardRecordList&) override {}
    bool CanDoFuse(const CardRecordList& droppedCards) const override;
    void OnCardAttachedToFuseSlot(ICardFuseSlot&) override {}
    int NumberOfCardsRequired() const override { return 3; }
};

/// Takes a single legendary card, if the player has its car twice.
class DuplicateLegendariesFusePath : public Object, public IFusePath {
public:
    explicit DuplicateLegendariesFusePath(const Ref<ICardFilteringManager>& filteringManager);

    void SelectFuseableCards(const CardRecord& cardToFuse, const CardRecordList& keptCards,
                             CardRecordList& fuseableCards) override;
    bool CanDoFuse(const CardRecordList& droppedCards) const override;
    void OnCardAttachedToFuseSlot(ICardFuseSlot& slot) override;
    int NumberOfCardsRequired() const override { return 1; }

private:
    bool IsDuplicate(const std::shared_ptr<CardRecord>& card) const { return m_foundDuplicatesHashSet.contains(card); }

    Ref<ICardFilteringManager> m_filteringManager;
    std::unordered_set<std::shared_ptr<CardRecord>> m_foundDuplicatesHashSet;
};

/// The upgrade or fuse that the player has confirmed. Sent with UIEventCode::Card_Upgrade and Card_FuseConfirm.
struct CardFuseUpgradeConfirmParams {
    std::shared_ptr<CardRecord> CardRecord{};
    CardUpgradeType UpgradeType{};
    std::string CurrencyUsed{};  // "FuseToken" or "UpgradeToken" when a token pays
    CardRecordList CardsUsedToFuse{};
    bool IsUsingCardsToFuse = false;
};

}  // namespace gridlane
