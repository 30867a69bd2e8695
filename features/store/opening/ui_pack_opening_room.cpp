/*
 * Leads the player through an opening with a state that is moved on from two sides. Taps take it
 * from ShowFirstCard to ConsumeCard and, once the last step has gone, to OutroStarted. The
 * controller's Updated signal takes it out of the intro and through the outro to Finish. Taps are
 * caught only after AwaitTap, and each one switches the catcher off again.
 */
#include "features/store/opening/ui_pack_opening_room.h"

#include <algorithm>
#include <cmath>

#include "contracts/audio/audio_event_code.h"
#include "engine/program/clock.h"
#include "features/store/opening/ui_card_pack_opening_controller.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/log/debug_utils.h"
#include "foundation/maths/curve_utils.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIPackOpeningRoom)

void UIPackOpeningRoom::AwakeCallback() {
    m_cardPackOpeningController->Updated.Add(this, &UIPackOpeningRoom::OnUpdated);
    m_cardPackOpeningController->Revealed.Add(this, &UIPackOpeningRoom::OnRevealed);
}

void UIPackOpeningRoom::OpenPack(const std::shared_ptr<CardPackData>& pack, const CardRecordList& cards) {
    m_state = State::Intro;
    m_room->SetActive(true);
    m_cardPackOpeningEventTrigger->SetActive(false);
    // FadeVignette starts from the alpha it finds, so this clears what an earlier opening left
    // behind.
    m_vignette->SetAlpha(0);
    FadeVignette(1);
    m_cardPackOpeningController->Setup(pack);
    m_cardPackOpeningController->OpenPack(cards);
    PackPurchase::AddToDeck(cards);
    if (AllCardsConsumed()) {
        Finish();
    } else {
        PlaySound(SoundClipName::PackOpen);
    }
}

// Before the first opening the controller's list is empty, which alone would count as consumed.
bool UIPackOpeningRoom::AllCardsConsumed() const {
    return m_state != State::None && m_cardPackOpeningController->AllCardsConsumed();
}

void UIPackOpeningRoom::AwaitTap(std::string_view promptKey) {
    m_prompt->SetText(Localisation::Localise(promptKey));
    m_cardPackOpeningEventTrigger->SetActive(true);
}

void UIPackOpeningRoom::OnClicked() {
    m_cardPackOpeningEventTrigger->SetActive(false);
    if (m_state == State::ShowFirstCard) {
        m_state = State::ConsumeCard;
        m_cardPackOpeningController->ShowFirstCard();
    } else if (m_state == State::ConsumeCard) {
        m_cardPackOpeningController->ConsumeCard();
        if (AllCardsConsumed()) {
            m_state = State::OutroStarted;
        }
    } else {
        DebugUtils::LogError(this, "Open pack called with wrong state: " + ToText(m_state), "OnCardPackOpeningClicked");
    }
}

// During ConsumeCard nothing happens here, since the next tap has to wait for OnCardSeen. The
// outro takes two calls: the first raises Closing, the second finishes.
void UIPackOpeningRoom::OnUpdated() {
    if (m_state == State::Intro) {
        m_state = State::ShowFirstCard;
        AwaitTap("PACK_TAP_TO_OPEN");
    } else if (m_state == State::OutroStarted) {
        m_state = State::OutroLastCardOffscreen;
        Closing.Raise();
    } else if (m_state == State::OutroLastCardOffscreen) {
        Finish();
    }
}

void UIPackOpeningRoom::OnCardSeen() {
    AwaitTap("PACK_TAP_TO_GO_ON");
}

void UIPackOpeningRoom::OnRevealed(int tier) {
    FadeVignette(tier);
    Revealed.Raise(tier);
}

void UIPackOpeningRoom::FadeVignette(int tier) {
    constexpr double kSeconds = 1.15;
    float from = m_vignette->GetColor().a;
    // Tier 1 reads entry 0 and tier 7 entry 6. A tier of 0, or one beyond the list, makes at()
    // throw.
    float to = m_vignetteTierToAlpha.at(static_cast<size_t>(tier - 1));
    // Two fades at once would both write the alpha in each frame.
    StopRoutine(m_vignetteFade);
    m_vignetteFade = StartRoutine([this, from, to, start = Clock::GameTime()]() -> Routine {
        for (double share = 0; share < 1;) {
            AWAIT(NextFrame);
            // The share is capped at 1, so a late frame can't overshoot, and the last pass always
            // runs with exactly 1.
            share = std::min((Clock::GameTime() - start) / kSeconds, 1.);
            m_vignette->SetAlpha(std::lerp(from, to, CurveUtils::CubicIn(static_cast<float>(share))));
        }
    });
}

void UIPackOpeningRoom::Finish() {
    // The room is left before the signal is raised, so a listener can open the next pack at once
    // without having its state reset afterwards.
    Leave();
    Closed.Raise();
}

void UIPackOpeningRoom::Leave() {
    m_state = State::OutroFinished;
    m_cardPackOpeningController->ResetPack();
    m_room->SetActive(false);
}

}  // namespace gridlane
