// Shows one card on a face.
#pragma once

#include "engine/scene/scene_object.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

/// Also switches the face on. Without a card it clears the face.
class SimpleUICardController : public Object, public IUIElementController<UICard> {
public:
    explicit SimpleUICardController(std::shared_ptr<CardRecord> cardRecord) : m_cardRecord(std::move(cardRecord)) {}

    void RefreshUI(UICard& card) override {
        card.Owner().SetActive(true);
        card.Setup(m_cardRecord);
    }

private:
    std::shared_ptr<CardRecord> m_cardRecord;
};

}  // namespace gridlane
