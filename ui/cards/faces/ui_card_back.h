// The back of a card: the car's data sheet, the card's upgrades and its history with the player.
#pragma once

#include "cards/i_card_view.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IPlayerDeckService;

/// Its template "CardBack" has the size of "CardFull". A template may leave out any label.
class UICardBack : public UIElement, public ICardView {
    DESCRIBE(UICardBack, UIElement, m_name, m_zeroToSixtyTimeLabel, m_zeroToHundredTimeTitle, m_zeroToHundredTimeLabel,
             m_sixtyToZeroTimeLabel, m_sixtyToZeroDistanceLabel, m_topSpeedLabel, m_gripLabel, m_weightLabel,
             m_driveLabel, m_enginePositionLabel, m_widthLabel, m_heightLabel, m_tyreTypeLabel, m_rideHeightLabel,
             m_tractionControlLabel, m_absLabel, m_peakPowerLabel, m_peakTorqueLabel, m_fuelLabel, m_bodyStyleLabel,
             m_numberOfSeatsLabel, m_engineStageLabel, m_weightStageLabel, m_chassisStageLabel, m_gearingStageLabel,
             m_ownedForLabel, m_challengesPlayedLabel, m_challengesWinRatioLabel, m_saleCostLabel, m_serviceCostLabel,
             m_description, m_tierEdge, m_magazineAddress, m_playerDeck, OnWebPageClicked)
public:
    void Setup(std::shared_ptr<gridlane::CardRecord> cardRecord);
    /// Shows the current state of the same card.
    void Setup();

    /// Null until a card has been set.
    const std::shared_ptr<gridlane::CardRecord>& CardRecord() const { return m_cardRecord; }
    const gridlane::CardData* CardData() const;
    const gridlane::CardData* ShownCar() const override { return CardData(); }
    std::shared_ptr<gridlane::CardRecord> ShownCard() const override { return m_cardRecord; }

    /// Opens the page of the magazine about the car's maker.
    void OnWebPageClicked();

private:
    void ShowPerformance(const gridlane::CardRecord& card);
    void ShowBuild(const gridlane::CardRecord& card);
    void ShowUpgrades(const gridlane::CardRecord& card);
    void ShowHistory(const gridlane::CardRecord& card);
    std::string OwnedFor(const gridlane::CardRecord& card) const;

    OptionalRef<Label> m_name, m_description;
    OptionalRef<Label> m_topSpeedLabel, m_gripLabel, m_zeroToSixtyTimeLabel, m_zeroToHundredTimeTitle,
        m_zeroToHundredTimeLabel, m_sixtyToZeroTimeLabel, m_sixtyToZeroDistanceLabel, m_peakPowerLabel,
        m_peakTorqueLabel;
    OptionalRef<Label> m_weightLabel, m_widthLabel, m_heightLabel, m_numberOfSeatsLabel, m_driveLabel,
        m_enginePositionLabel, m_tyreTypeLabel, m_rideHeightLabel, m_tractionControlLabel, m_absLabel, m_fuelLabel,
        m_bodyStyleLabel;
    OptionalRef<Label> m_engineStageLabel, m_weightStageLabel, m_chassisStageLabel, m_gearingStageLabel;
    OptionalRef<Label> m_ownedForLabel, m_challengesPlayedLabel, m_challengesWinRatioLabel, m_saleCostLabel,
        m_serviceCostLabel;
    OptionalRef<Graphic> m_tierEdge;
    std::string m_magazineAddress;  // the maker's name is appended to it
    Use<IPlayerDeckService> m_playerDeck;

    std::shared_ptr<gridlane::CardRecord> m_cardRecord;
};

}  // namespace gridlane
