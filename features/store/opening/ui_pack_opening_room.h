// The dark room in which packs are opened. It lies over the pack store or a popup.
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

/// Made from the template "PackOpeningRoom". Taps count only when the pack has come in, or when a card has been shown
/// for a while: a tap that was meant to hurry things along must not take a card away unseen.
class UIPackOpeningRoom : public UIElement {
    DESCRIBE(UIPackOpeningRoom, UIElement, m_room, m_cardPackOpeningController, m_cardPackOpeningEventTrigger, m_prompt,
             m_vignette, m_vignetteTierToAlpha, OnClicked, OnCardSeen)
public:
    NAMED_ENUM_IN_CLASS(State, int, None = -1, Intro, ShowFirstCard, ConsumeCard, OutroStarted, OutroLastCardOffscreen,
                        OutroFinished)

    Signal<int> Revealed;  // passes the tier of the card
    Signal<> Closing;
    /// Raised when the opening is over. For an empty pack that is at once.
    Signal<> Closed;

    /// Opens the pack, and adds the cards to the player's deck.
    void OpenPack(const std::shared_ptr<CardPackData>& pack, const CardRecordList& cards);
    State CurrentState() const { return m_state; }
    /// False before the first pack was opened.
    bool AllCardsConsumed() const;
    /// Stops the opening without raising a signal, for when the screen around it goes away.
    void Leave();

protected:
    void AwakeCallback() override;

private:
    void OnClicked();
    /// Called by the animation. It counts the frames that were drawn, so on a slow machine the card stays longer.
    void OnCardSeen();
    void OnUpdated();
    void OnRevealed(int tier);
    /// Goes on from where the vignette is.
    void FadeVignette(int tier);
    void AwaitTap(std::string_view promptKey);
    void Finish();

    Ref<SceneObject> m_room;
    Ref<UICardPackOpeningController> m_cardPackOpeningController;
    Ref<SceneObject> m_cardPackOpeningEventTrigger;  // catches the tap
    Ref<Label> m_prompt;
    Ref<Graphic> m_vignette;
    std::vector<float> m_vignetteTierToAlpha;
    Started m_vignetteFade;
    State m_state = State::None;
};

}  // namespace gridlane
