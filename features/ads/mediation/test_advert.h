// An advert for one of the game's own makers: a car drives in under a slogan.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace gridlane {

/// It covers the whole screen and takes all input, like a video that the device plays. The cross and the back key end
/// it early.
class TestAdvert : public Component {
    DESCRIBE(TestAdvert, Component, m_adverts, m_road, m_car, m_mark, m_maker, m_slogan, m_note, m_countdown, m_ring,
             OnCloseClicked)
public:
    static constexpr float kSeconds = 2;

    struct Advert {
        std::string maker{};   // also the name of the maker's badge and of the car's picture
        std::string slogan{};  // the key of a text
        Color colour{};
        MEMBERS(Advert, maker, slogan, colour)
    };

    /// Raised once. Tells whether the advert was watched to its end.
    Signal<bool> Ended;

    /// Numbers beyond the last advert start again with the first.
    static TestAdvert& Play(size_t number);
    std::string Maker() const { return m_maker->Text(); }

protected:
    void OnFrame() override;

private:
    void Show(const Advert& advert);
    void ShowTimeLeft();
    void OnCloseClicked() { End(); }
    void End();

    std::vector<Advert> m_adverts;
    Ref<Image> m_road, m_car, m_mark, m_ring;
    Ref<Label> m_maker, m_slogan, m_note, m_countdown;
    double m_secondsLeft = kSeconds;
    double m_endsAt = 0;  // by the clock that stops while the window is minimised
};

}  // namespace gridlane
