/*
 * Fills the back of a card with its detailed figures, build, upgrade stages and history. Setup
 * with a record stores it and goes on to the plain Setup, which writes the heading and then calls
 * the four Show methods in turn. Calling the plain Setup again redraws the stored card from its
 * current values. Nothing here listens for events, so the owner has to do that when the card
 * changes.
 */
#include "ui/cards/faces/ui_card_back.h"

#include "cards/car_type_texts.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/format.h"
#include "engine/program/desktop.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/card_figures.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardBack)

namespace {

using CardFigures::Tenths;
using CardFigures::Whole;

std::string YesOrNo(bool has) {
    return Localisation::Localise(has ? "BUTTON_YES" : "BUTTON_NO");
}

// The second style is added only if both are set. With None as the primary body, only the text for
// None is returned, whatever the secondary one is.
std::string BodyStyles(const CardRecord& card) {
    std::string styles = BodyStyleTypeToString(card.PrimaryBody());
    if (card.PrimaryBody() != BodyStyleType::None && card.SecondaryBody() != BodyStyleType::None) {
        styles += ", " + BodyStyleTypeToString(card.SecondaryBody());
    }
    return styles;
}

}  // namespace

void UICardBack::Setup(std::shared_ptr<gridlane::CardRecord> cardRecord) {
    m_cardRecord = std::move(cardRecord);
    Setup();
}

void UICardBack::Setup() {
    // Without a record the labels keep their texts, and OnWebPageClicked does nothing.
    if (!m_cardRecord) {
        return;
    }
    UIUtils::SetText(m_name, ToUpper(CardData()->Name()));
    UIUtils::SetText(m_description, CardData()->Description());
    UIUtils::SetColour(m_tierEdge, UIUtils::GetTierColour(CardData()->Tier()));
    ShowPerformance(*m_cardRecord);
    ShowBuild(*m_cardRecord);
    ShowUpgrades(*m_cardRecord);
    ShowHistory(*m_cardRecord);
}

const CardData* UICardBack::CardData() const {
    // Points into the stored record, so it is valid only while that record is held.
    return m_cardRecord ? &m_cardRecord->CardData() : nullptr;
}

void UICardBack::OnWebPageClicked() {
    if (m_cardRecord) {
        // The name is appended as it is, so m_magazineAddress must end exactly where the name
        // begins.
        Desktop::Open(m_magazineAddress + CardData()->ManufacturerDisplayName());
    }
}

void UICardBack::ShowPerformance(const gridlane::CardRecord& card) {
    UIUtils::SetText(m_topSpeedLabel, Whole(card.TopSpeed()));
    UIUtils::SetText(m_gripLabel, Whole(card.Handling()));
    // The top speed is passed along because a car may never reach sixty, and then has no time to
    // show.
    UIUtils::SetText(m_zeroToSixtyTimeLabel, CardFigures::ZeroToSixty(card.ZeroTo60Time(), card.TopSpeed()));
    // The target speed differs between cards, so the title is written from the record too and must
    // stay in step with the time below it.
    UIUtils::SetText(m_zeroToHundredTimeTitle,
                     Localisation::LocaliseFormat("CARD_ZERO_TO_X_TIME", card.AccelPoint2Speed()));
    UIUtils::SetText(m_zeroToHundredTimeLabel, Tenths(card.AccelPoint2Time()));
    UIUtils::SetText(m_sixtyToZeroTimeLabel, Tenths(card.SixtyTo0Time()));
    UIUtils::SetText(m_sixtyToZeroDistanceLabel, Whole(card.SixtyTo0Distance()));
    UIUtils::SetText(m_peakPowerLabel, Whole(card.HorsepowerDisplay()));
    // A negative torque stands for a car without that figure; zero is still shown as a number.
    UIUtils::SetText(m_peakTorqueLabel,
                     card.Torque() < 0 ? Localisation::Localise("NOT_APPLICABLE") : Whole(card.Torque()));
}

void UICardBack::ShowBuild(const gridlane::CardRecord& card) {
    UIUtils::SetText(m_weightLabel, Whole(card.Mass()));
    UIUtils::SetText(m_widthLabel, Tenths(card.Width()));
    UIUtils::SetText(m_heightLabel, Tenths(card.Height()));
    UIUtils::SetText(m_numberOfSeatsLabel, card.Seats());
    UIUtils::SetText(m_driveLabel, std::string(DriveTypeToString(card.DriveTractionType())));
    UIUtils::SetText(m_enginePositionLabel, EnginePositionTypeTypeToString(card.EnginePosition()));
    UIUtils::SetText(m_tyreTypeLabel, CardFigures::Tyres(card.CardData().TyreType()));
    // Uses the full text for the clearance, while the front of the card has the short one.
    UIUtils::SetText(m_rideHeightLabel, GroundClearanceTypeToString(card.GroundClearance()));
    UIUtils::SetText(m_tractionControlLabel, YesOrNo(card.TractionControl()));
    UIUtils::SetText(m_absLabel, YesOrNo(card.ABS()));
    UIUtils::SetText(m_fuelLabel, FuelTypeToString(card.Fuel()));
    UIUtils::SetText(m_bodyStyleLabel, BodyStyles(card));
}

void UICardBack::ShowUpgrades(const gridlane::CardRecord& card) {
    // Gives the text for one part: its current stage, or the text for the maximum once the card's
    // tier data allows no further upgrade.
    auto stage = [&](CardUpgradeType part) {
        UpgradeData upgrade = card.GetUpgradeData(part);
        return upgrade.CanUpgrade(card.CardData().TierData()) ? upgrade.DisplayString()
                                                              : Localisation::Localise("UPGRADE_MAX");
    };
    UIUtils::SetText(m_engineStageLabel, stage(CardUpgradeType::Engine));
    UIUtils::SetText(m_weightStageLabel, stage(CardUpgradeType::Weight));
    UIUtils::SetText(m_chassisStageLabel, stage(CardUpgradeType::Chassis));
    UIUtils::SetText(m_gearingStageLabel, stage(CardUpgradeType::Gearing));
}

void UICardBack::ShowHistory(const gridlane::CardRecord& card) {
    UIUtils::SetText(m_ownedForLabel, OwnedFor(card));
    UIUtils::SetText(m_challengesPlayedLabel, card.ChallengesPlayed());
    // The ratio is a fraction, so 0.667 becomes 66.7 and is shown as 67 percent.
    UIUtils::SetText(m_challengesWinRatioLabel,
                     Localisation::LocaliseFormat("PERCENT", RoundToInt(card.ChallengesWinRatio() * 100)));
    UIUtils::SetText(m_saleCostLabel, CurrencyAmount{CurrencyType::Cash, card.SaleValue()}.ToString());
    UIUtils::SetText(m_serviceCostLabel, card.GetServiceCostData().ToString());
}

std::string UICardBack::OwnedFor(const gridlane::CardRecord& card) const {
    // Only cards that the deck service reports as kept have a time of ownership. Others, such as a
    // card made just for display, get the text for not available, as does every card when there is
    // no service.
    if (!m_playerDeck || !m_playerDeck->GetKeptCard(card.Guid())) {
        return Localisation::Localise("NOT_AVAILABLE");
    }
    // The cast cuts off part days, so 1.9 days count as 1 and get the singular text. The lower
    // limit gives 0 if the card's date is ahead of the server's time, and 0 takes the plural text.
    int days = std::max(0, static_cast<int>((Game::ServerTime() - card.DateTime()).TotalDays()));
    return days == 1 ? Localisation::Localise("CARD_OWNED_SINGLE_DAY")
                     : Localisation::LocaliseFormat("CARD_OWNED_MULTIPLE_DAYS", days);
}

}  // namespace gridlane
