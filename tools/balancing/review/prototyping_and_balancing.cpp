// The lab's scene "UpgradeTuning": changes how strongly upgrades work, and shows what that does to some cars.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace gridlane {

namespace {

/// The changes last until the program ends, in every scene.
class PrototypingAndBalancing : public Component {
    DESCRIBE(PrototypingAndBalancing, Component, m_upgrades, ApplySettings)
public:
    struct Upgrades {
        float m_engineTopSpeed = 1;
        float m_engineZeroTo60 = 1;
        float m_weightGripContribution = 0.1f;
        MEMBERS(Upgrades, m_engineTopSpeed, m_engineZeroTo60, m_weightGripContribution)
    };
    Upgrades m_upgrades;

    void ApplySettings() {
        // These are static members of CardRecord, so one assignment holds for all cards at once,
        // not for a single record.
        CardRecord::m_engineTopSpeedMultiplier = m_upgrades.m_engineTopSpeed;
        CardRecord::m_engineZeroTo60Multiplier = m_upgrades.m_engineZeroTo60;
        CardRecord::m_weightGripContribution = m_upgrades.m_weightGripContribution;
    }

protected:
    void OnCreated() override { ApplySettings(); }
};
DESCRIBED(PrototypingAndBalancing)

class UpgradeTuningPage : public Component {
    DESCRIBE(UpgradeTuningPage, Component, m_tuning, m_sliders, m_values, m_figures, OnSliderMoved)
protected:
    // Takes the same path as a moved slider, so the labels and figures are filled from the start,
    // and the sliders' positions replace the values that m_tuning began with.
    void OnFirstFrame() override { OnSliderMoved(); }

private:
    void OnSliderMoved() {
        // The sliders must stand in the order of the members of Upgrades: top speed, 0-60, grip
        // from weight. With fewer than three, at() throws.
        m_tuning->m_upgrades = {m_sliders.at(0)->Value(), m_sliders.at(1)->Value(), m_sliders.at(2)->Value()};
        // Has to come before Figures, so that the cards below are calculated with the new values.
        m_tuning->ApplySettings();
        for (size_t i = 0; i < m_sliders.size(); ++i) {
            m_values.at(i)->SetText(Format("{0:0.00}", m_sliders[i]->Value()));
        }
        std::string text;
        for (int tier = 1; tier <= kNumTiers; ++tier) {
            // The first normal card stands for its tier; a tier without one makes at(0) throw.
            text += Figures(*Game::CardList()->GetNormalCardsForTier(tier).at(0));
        }
        m_figures->SetText(text);
    }

    static std::string Figures(const CardData& car) {
        const CardRecord stock(car);
        CardRecord tuned(car);
        for (CardUpgradeType part : {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis}) {
            // Goes on until CanUpgrade refuses, so the figures compare a stock car with one whose
            // engine, weight and chassis are upgraded as far as they go. Gearing is left alone.
            while (tuned.CanUpgrade(part)) {
                tuned.PerformUpgrade(part);
            }
        }
        return fmt::format("<b>{}</b>\n{:.0f} → {:.0f} mph     0-60 {:.1f} → {:.1f} s     handling {:.0f} → {:.0f}\n",
                           car.FullDisplayName(), stock.TopSpeed(), tuned.TopSpeed(), stock.ZeroTo60Time(),
                           tuned.ZeroTo60Time(), stock.Handling(), tuned.Handling());
    }

    Ref<PrototypingAndBalancing> m_tuning;
    std::vector<Ref<Slider>> m_sliders;
    std::vector<Ref<Label>> m_values;
    Ref<Label> m_figures;
};
DESCRIBED(UpgradeTuningPage)

}  // namespace

}  // namespace gridlane
