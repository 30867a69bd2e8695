// The dark room in which a pack is opened, over the pack store or a popup.
#pragma once

#include <memory>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/card_fwd.h"
#include "engine/core/signal.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphic.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardPackOpeningController;

/// The template "PackOpeningRoom". A tap counts only once the pack floats or the card has landed.
class UIPackOpeningRoom : public UIElement {
    DESCRIBE(UIPackOpeningRoom, UIElement, m_room, m_cardPackOpeningController, m_cardPackOpeningEventTrigger, m_prompt,
             m_vignette, m_vignetteTierToAlpha, OnClicked)
public:
    NAMED_ENUM_IN_CLASS(State, int, None = -1, Intro, ShowFirstCard, ConsumeCard, OutroStarted, OutroLastCardOffscreen,
                        OutroFinished)

    Signal<int> Revealed;  // the tier
    Signal<> Closing;
    /// Raised at once for an empty pack.
    Signal<> Closed;

    /// Also puts the cards in the deck.
    void OpenPack(const std::shared_ptr<CardPackData>& pack, const CardRecordList& cards);
    State CurrentState() const { return m_state; }
    /// False before the first opening.
    bool AllCardsConsumed() const;
    /// Ends the opening without raising a signal, when its screen is taken away.
    void Leave();

protected:
    void AwakeCallback() override;

private:
    void OnClicked();
    void OnUpdated();
    void OnRevealed(int tier);
    void AwaitTap(std::string_view promptKey);
    void Finish();

    Ref<SceneObject> m_room;
    Ref<UICardPackOpeningController> m_cardPackOpeningController;
    Ref<SceneObject> m_cardPackOpeningEventTrigger;  // catches the tap
    Ref<Label> m_prompt;
    Ref<Graphic> m_vignette;
    std::vector<float> m_vignetteTierToAlpha;
    State m_state = State::None;
};

}  // namespace gridlane
