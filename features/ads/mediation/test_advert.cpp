/*
 * Runs one test advert on a screen of its own: Play creates the screen and starts the clock,
 * OnFrame counts down, and End, reached by time, key or cross, destroys the screen and reports the
 * outcome.
 */
#include "features/ads/mediation/test_advert.h"

#include <cmath>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(TestAdvert)

TestAdvert& TestAdvert::Play(size_t number) {
    TestAdvert& screen = *Assets::Get<ObjectTemplate>("TestAdvert")->Instantiate().Find<TestAdvert>();
    // The list must hold at least one advert. With three, number 4 shows the one at index 1.
    screen.Show(screen.m_adverts[number % screen.m_adverts.size()]);
    Input::ClaimKey(Key::Escape, &screen);
    return screen;
}

void TestAdvert::Show(const Advert& advert) {
    m_road->SetColor(advert.colour);
    m_car->SetSprite(Assets::Get<Sprite>("ads/Advert" + advert.maker));
    m_mark->SetSprite(Assets::Get<Sprite>("makers/" + advert.maker + "_Large"));
    m_maker->SetText(advert.maker);
    m_slogan->SetText(Localisation::Localise(advert.slogan));
    m_note->SetText(Localisation::Localise("ADVERT_IS_A_TEST"));
    m_endsAt = Clock::PausableTime() + kSeconds;
    ShowTimeLeft();
}

void TestAdvert::OnFrame() {
    m_secondsLeft = m_endsAt - Clock::PausableTime();
    // If the time runs out in the frame of the key press, the advert counts as watched, as End
    // looks only at the seconds.
    if (m_secondsLeft <= 0 || Input::WentDown(Key::Escape, this)) {
        End();
    } else {
        ShowTimeLeft();
    }
}

void TestAdvert::ShowTimeLeft() {
    // Rounded up, so with 1.2 seconds left the text reads 2 and the ring is 0.6 full.
    m_countdown->SetText(std::to_string(static_cast<int>(std::ceil(m_secondsLeft))));
    m_ring->SetFillAmount(static_cast<float>(m_secondsLeft) / kSeconds);
}

void TestAdvert::End() {
    Owner().SetActive(false);  // no further tap or frame may end it again
    Owner().Destroy();
    Ended.Raise(m_secondsLeft <= 0);
}

}  // namespace gridlane
